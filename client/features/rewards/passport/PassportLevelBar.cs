/*
 * Draws level and experience from its own curExp and curLevel, which may differ from PassportMgr
 * while a motion runs. Reset copies the manager's values at once; Expect and PlayExpProgressAnim
 * start a tween whose Step moves both fields and redraws through Show.
 */
namespace Kestrune.Client;

/// <summary>The level of the pass and the way to the next. It follows its own motion, which waits for the flying icons.</summary>
public sealed class PassportLevelBar : UIParts
{
    private const float DelaySeconds = 0.7f, RunSeconds = 0.5f;

    private Tween? expTween;
    private int curExp, curLevel;

    public RectTransform medal = null!;
    public Image expProgressTrans = null!;
    public Text passLevelTxt = null!, passProgressTxt = null!;
    public ImageProgress passProgress = null!;

    private static int Span => PassportMgr.Ins.LevelNeedExp;
    private int LevelStart => BattlePassLevelConfigTable.Ins.GetExpByLevel(curLevel);

    public void Reset()
    {
        expTween?.Kill();
        (curExp, curLevel) = (PassportMgr.Ins.PassportExp, PassportMgr.Ins.PassportLevel);
        // Capped at a full bar, since total experience can exceed what the level spans.
        Show(Math.Min(Span, curExp - LevelStart));
    }

    /// <summary>Before the server has answered.</summary>
    public void Expect(int more) => PlayExpProgressAnim(curExp + more);

    public void PlayExpProgressAnim(int target)
    {
        // The old motion is stopped first, or two would write curExp. The new one starts from
        // curExp, so a changed target does not make the bar jump back.
        expTween?.Kill();
        expTween = Tween.Value(curExp, target, RunSeconds, Step).Ease(Ease.Linear).Delay(DelaySeconds).Link(this);
    }

    private void Step(float exp)
    {
        curExp = (int)exp;
        // Taken before LevelUp moves LevelStart, hence the subtraction of Span below. With a Span
        // of 100 and a level starting at 100, exp 205 gives 105: the level rises and the bar shows
        // 5.
        float inLevel = exp - LevelStart;
        if (inLevel >= Span)
        {
            if (curLevel < PassportMgr.Ins.PassportMaxLevel) LevelUp();
            inLevel = Math.Min(inLevel - Span, Span);
        }
        Show(inLevel);
    }

    private void LevelUp()
    {
        curLevel++;
        SoundMgr.Ins.PlayByAudioId(SoundId.LevelUp);
        // Stops the pulse of a level just gained, so that two do not drive the scale together.
        Tween.KillAll(medal);
        medal.LocalScale = new System.Numerics.Vector3(1.4f);
        Tween.Scale(medal, 1, 0.4f).Ease(Ease.OutBack);
    }

    private void Show(float inLevel)
    {
        passLevelTxt.Content = $"{curLevel}";
        passProgressTxt.Content = $"{(int)inLevel}/{Span}";
        passProgress.FillAmount = inLevel / Span;
    }
}
