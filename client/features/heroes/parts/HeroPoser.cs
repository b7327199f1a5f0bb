namespace Kestrune.Client;

/// <summary>Lets a hero in a view show his blow: now and then, and whenever he is tapped.</summary>
public sealed class HeroPoser : Component, IPointerClick
{
    private const float RestSeconds = 6;

    private float _rested;

    private FigurePlayer? Player => GetComponent<FigureImage>()!.Player;

    public void OnPointerClick(PointerEvent e) => Strike();

    public void Strike()
    {
        _rested = 0;
        Player?.Play("attack");
    }

    protected override void Update()
    {
        _rested += Time.UnscaledDeltaTime;
        if (_rested >= RestSeconds) Strike();
        else if (Player is { HasEnded: true } player) player.Play("idle", loop: true);
    }
}
