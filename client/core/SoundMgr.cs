namespace Kestrune.Client;

/// <summary>Plays music and effects by audio id. Music changes with a cross-fade, effects may overlap.</summary>
public sealed class SoundMgr : MonoSingleton<SoundMgr>
{
    public const float SoundDefaultVolume = 1, MusicDefaultVolume = 0.5f;
    public const string MusicVolumeStorageKey = "AudioSysMusicVolume", SoundVolumeStorageKey = "AudioSysSoundVolume";

    private const int Music = 1, Effect = 2;
    private const float FadeSeconds = 1;

    private readonly AudioSource _asSound = new();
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
        set
        {
            value = Math.Clamp(value, 0, 1);
            PlayerPrefs.SetFloat(SoundVolumeStorageKey, value);
            _asSound.Volume = value;
        }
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
        else if (config.AudioType == Effect) PlaySound(config.AudioPath, _asSound, share);
    }

    public void PlaySound(string clipPath) => PlaySound(clipPath, _asSound);
    public void PlaySound(AudioClip clip) => PlaySound(clip, _asSound);

    public void PlaySound(string clipPath, AudioSource audioSource, float share = 1)
    {
        if (IsSound() && Audio.Find(clipPath) is { } clip) PlaySound(clip, audioSource, share);
    }

    public void PlaySound(AudioClip clip, AudioSource audioSource, float share = 1)
    {
        if (!IsSound()) return;
        audioSource.Volume = SoundVolume;
        audioSource.PlayOneShot(clip, share);
    }

    public void PlayMusic(string clipPath)
    {
        if (Audio.Find(clipPath) is { } clip) PlayMusic(clip);
    }

    /// <summary>There is one music at a time, whatever the source.</summary>
    public void PlayMusic(AudioClip clip, AudioSource audioSource) => PlayMusic(clip);

    /// <summary>The first music starts at once; later ones fade in after the one before has faded out.</summary>
    public void PlayMusic(AudioClip clip)
    {
        _fade?.Stop();
        if (_asMusic == null) _asMusic = Audio.Play(clip, MusicVolume, loop: true, music: true);
        else _fade = StartRoutine(CrossFade(clip));
    }

    // In real time: a battle at double speed must not hurry its music.
    private IEnumerator<Wait> CrossFade(AudioClip clip)
    {
        float loud = _asMusic!.Volume;
        for (float timer = 0; timer < FadeSeconds; timer += Time.UnscaledDeltaTime)
        {
            _asMusic.Volume = Math.Min(loud, MusicVolume) * (1 - timer / FadeSeconds);
            yield return Wait.Frame;
        }

        _asMusic.Stop();
        _asMusic = Audio.Play(clip, 0, loop: true, music: true);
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
