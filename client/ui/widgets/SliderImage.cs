namespace Kestrune.Client;

/// <summary>A bar that is uncovered from the left and keeps its ends in shape.</summary>
public sealed class SliderImage : Image
{
    public SliderImage() => Fill = Engine.Fill.Right;
}
