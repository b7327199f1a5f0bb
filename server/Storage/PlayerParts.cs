using Kestrune.Data;

namespace Kestrune.Server;

/// <summary>One player's parts during one login. An act works on copies, which are saved together or forgotten.</summary>
internal sealed class PlayerParts
{
    private readonly long _player;
    private readonly Store _store;
    private readonly long _login;
    private readonly Dictionary<string, string> _stored = [];
    private readonly Dictionary<string, (object Part, Func<string> ToJson)> _open = [];

    /// <summary>Parts as they were last saved, so that the next act need not read them again. One that takes a part takes it out.</summary>
    private readonly Dictionary<string, object> _saved = [];
    private readonly HashSet<string> _unreadable = [];

    public PlayerParts(long player, Store store)
    {
        _player = player;
        _store = store;
        _login = store.Open(player, _stored);
    }

    /// <summary>A newer program has converted some of them, and this one would misread those.</summary>
    public bool AreNewer => _stored.Any(part => PartJson.IsNewer(part.Key, part.Value));

    public bool HasChanges => Changes().Any();

    public T Get<T>() where T : class, IPart, new()
    {
        if (_open.TryGetValue(T.Key, out var open)) return (T)open.Part;

        var part = _saved.Remove(T.Key, out object? saved) ? (T)saved : Stored<T>();
        _open.Add(T.Key, (part, () => PartJson.Write(part)));
        return part;
    }

    public bool IsOpen<T>() where T : IPart => _open.ContainsKey(T.Key);

    /// <summary>A copy of the part as it was before this act.</summary>
    /// <exception cref="UnreadablePartException">It is never opened then, and so never overwritten.</exception>
    public T Stored<T>() where T : class, IPart, new()
    {
        if (!_stored.TryGetValue(T.Key, out string? json)) return new T();
        try
        {
            return PartJson.Read<T>(json);
        }
        catch (Exception e)
        {
            if (_unreadable.Add(T.Key))
                LogUtil.Error($"part {T.Key} of player {_player} cannot be read and is left as it is: {e.Message}");
            throw new UnreadablePartException();
        }
    }

    /// <exception cref="LoginLostException">Another login owns the player now.</exception>
    public void Save()
    {
        var changes = Changes().ToList();
        if (changes.Count > 0 && !_store.Save(_player, _login, changes)) throw new LoginLostException();
        foreach (var (key, json) in changes)
            _stored[key] = json;
        foreach (var (key, open) in _open)
            _saved[key] = open.Part;
    }

    public void Forget() => _open.Clear();

    private IEnumerable<KeyValuePair<string, string>> Changes() => _open
        .Select(open => KeyValuePair.Create(open.Key, open.Value.ToJson()))
        .Where(part => _stored.GetValueOrDefault(part.Key) != part.Value);
}

/// <summary>A stored part does not fit its class. Its feature rests; the others go on.</summary>
internal sealed class UnreadablePartException : Exception;

/// <summary>The player has logged in again elsewhere; this login can no longer change anything.</summary>
internal sealed class LoginLostException : Exception;
