namespace Kestrune.Client;

/// <summary>The letter of a necklace's grade, and a light of its colour behind the necklace.</summary>
public sealed class NecklaceGrade : UIParts
{
    public IconImage letter = null!;
    public Image[] lightBg = [];

    public void Show(int quality)
    {
        letter.SetIconKey(GradeConfigTable.Ins.GetLetterImagePath(quality));
        foreach (Image light in lightBg) light.Color = Color.Parse(GradeConfigTable.Ins.GetColour(quality));
    }
}
