namespace Kestrune.Client;

/// <summary>Plays music and effects by audio id. Music changes with a cross-fade, effects may overlap.</summary>
public sealed class SoundMgr : MonoSingleton<SoundMgr>
{
    public const float SoundDefaultVolume = 1, MusicDefaultVolume = 0.5f;
    public const string MusicVolumeStorageKey = "AudioSysMusicVolume", SoundVolumeStorageKey = "AudioSysSoundVolume";

    private const int Music = 1, Effect = 2;
    private const float FadeSeconds = 1;

    private IVoice? _asMusic;
    private Routine? _fade;
    private bool _isInit;

    public float MusicVolume
    {
        get => PlayerPrefs.GetFloat(MusicVolumeStorageKey, MusicDefaultVolume);
        set
        {
            value = Math.Clamp(value, 0, 1);
            PlayerPrefs.SetFloat(MusicVolumeStorageKey, value);
            if (_asMusic != null) _asMusic.Volume = value;
        }
    }

    public float SoundVolume
    {
        get => PlayerPrefs.GetFloat(SoundVolumeStorageKey, SoundDefaultVolume);
        set => PlayerPrefs.SetFloat(SoundVolumeStorageKey, Math.Clamp(value, 0, 1));
    }

    /// <summary>Says once at which volumes the game begins.</summary>
    public void Init()
    {
        if (_isInit) return;
        _isInit = true;
        LogUtil.Debug($"当前音乐和音效的音量分别是：{MusicVolume}，{SoundVolume}");
    }

    public bool IsMusic() => MusicVolume > 0;
    public bool IsSound() => SoundVolume > 0;

    public void ToggleMusic() => MusicVolume = MusicVolume == 0 ? MusicDefaultVolume : 0;
    public void ToggleSound() => SoundVolume = SoundVolume == 0 ? SoundDefaultVolume : 0;

    /// <param name="share">Of the set volume; for effects.</param>
    public void PlayByAudioId(int audioId, float share = 1)
    {
        Init();
        AudioConfig? config = AudioConfigTable.Ins.GetConfigItemById(audioId);
        if (config == null)
        {
            LogUtil.Error("音效配置表不存在!!!");
            return;
        }
        if (config.AudioType == Music) PlayMusic(config.AudioPath);
        else if (config.AudioType == Effect) PlaySound(config.AudioPath, share);
    }

    public void PlaySound(string clipPath, float share = 1)
    {
        if (IsSound()) Audio.Play(clipPath, SoundVolume * share);
    }

    /// <summary>The first music starts at once; later ones fade in after the one before has faded out.</summary>
    public void PlayMusic(string clipPath)
    {
        _fade?.Stop();
        if (_asMusic == null) _asMusic = Audio.Play(clipPath, MusicVolume, loop: true, music: true);
        else _fade = StartRoutine(CrossFade(clipPath));
    }

    // In real time: a battle at double speed must not hurry its music.
    private IEnumerator<Wait> CrossFade(string clipPath)
    {
        float loud = _asMusic!.Volume;
        for (float timer = 0; timer < FadeSeconds; timer += Time.UnscaledDeltaTime)
        {
            _asMusic.Volume = Math.Min(loud, MusicVolume) * (1 - timer / FadeSeconds);
            yield return Wait.Frame;
        }

        _asMusic.Stop();
        _asMusic = Audio.Play(clipPath, 0, loop: true, music: true);
        if (_asMusic == null) yield break;
        // The setting is read at every step: music that is switched off meanwhile must not come back.
        for (float timer = 0; timer < FadeSeconds; timer += Time.UnscaledDeltaTime)
        {
            _asMusic.Volume = MusicVolume * (timer / FadeSeconds);
            yield return Wait.Frame;
        }
        _asMusic.Volume = MusicVolume;
    }

    protected override void OnDestroy() => _asMusic?.Stop();
}
