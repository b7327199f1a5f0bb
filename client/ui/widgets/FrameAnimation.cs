using System.Numerics;

namespace Kestrune.Client;

/// <summary>A flip-book: the picture of its <see cref="RawImage"/> is a square of frames, read row by row from the top.</summary>
public sealed class FrameAnimation : Component
{
    private RawImage _image = null!;
    private bool isShowing;
    private float timer;

    /// <summary>Frames along each side.</summary>
    public int m_Row { get; set; } = 5;

    /// <summary>Rows a second.</summary>
    public float speed { get; set; } = 8.5f;

    public void Init()
    {
        _image = GetComponent<RawImage>()!;
        _image.UvSize = new Vector2(1f / m_Row);
        ShowFrame(0);
    }

    /// <summary>Plays once and rests on the last frame.</summary>
    public void ShowEffect() => (isShowing, timer) = (true, 0);

    protected override void Awake() => Init();

    protected override void Update()
    {
        if (!isShowing) return;
        timer += Time.DeltaTime * speed;
        isShowing = timer < m_Row;
        ShowFrame(Math.Min((int)(timer * m_Row), m_Row * m_Row - 1));
    }

    private void ShowFrame(int frame) => _image.UvPosition = new Vector2(frame % m_Row, m_Row - 1 - frame / m_Row) / m_Row;
}
