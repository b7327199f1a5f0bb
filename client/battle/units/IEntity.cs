using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// Whatever takes part in the battle: a point on its plane with an owner, stepped by its manager. x grows to the right,
/// where the party walks.
/// </summary>
public interface IEntity
{
    void Initialize(Vector2 pos);

    /// <summary>One fixed step.</summary>
    void Simulate();

    /// <summary>One frame.</summary>
    void Visualize();

    /// <summary>It leaves the battle for good.</summary>
    void Deactive();

    bool IsAlive();
    Vector2 GetPosition();
    void SetPosition(Vector2 pos);

    /// <summary>The hero belongs to the player, and whoever stands beside him to the hero.</summary>
    IEntity? GetOwner();

    void SetOwner(IEntity? value);

    void EmitSound(string sound);
    void EmitSoundParams(string sound, int pitch, float volume, float delay);
    void StopSound(string sound);

    /// <summary>Whether it is a unit that fights.</summary>
    bool IsCombat();
}
