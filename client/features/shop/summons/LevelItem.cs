/*
 * Fills one row with a grade's frame, letter, name and chance, looking up the looks by grade id.
 */
namespace Kestrune.Client;

/// <summary>One grade's line among the chances of a summon.</summary>
public sealed class LevelItem : UIParts
{
    private const float WeightOfPercent = 10000;

    public IconImage grade = null!, letter = null!;
    public Text gradeTxt = null!, probability = null!;
    public ImageProgress share = null!;

    public void Show(int gradeId, int weight)
    {
        GradeConfigTable grades = GradeConfigTable.Ins;
        // A weight of 25000 gives 2.5, shown as "2.5%", and fills the bar to 0.025.
        float percent = weight / WeightOfPercent;
        grade.Load(grades.GetFrameResc(gradeId));
        letter.Load(grades.GetLetterImagePath(gradeId));
        gradeTxt.Content = grades.GetName(gradeId);
        // The invariant culture keeps a point as the decimal separator whatever the device's
        // language.
        probability.Content = FormattableString.Invariant($"<color={grades.GetColour(gradeId)}>{percent}%</color>");
        share.GetComponent<Image>()!.Color = Color.Parse(grades.GetColour(gradeId));
        share.FillAmount = percent / 100;
    }
}
