namespace Kestrune.Engine;

/// <summary>Hears the pointer and shows nothing.</summary>
public class HitArea : Graphic
{
    public override bool RaycastTarget { get; set; } = true;

    protected internal override void Draw(DrawList list, float alpha) { }
}
