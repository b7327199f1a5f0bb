/*
 * Fills one day's cell and plays the stamp that marks it as taken. SetData draws the reward from
 * the config tables and PlayRewardAnim runs the flight; both reach the same taken look through
 * SetReward. The flight moves and scales rewardImg, and brings it back to its starting place at
 * scale 1.
 */
using System.Numerics;

namespace Kestrune.Client;

/// <summary>A day of the sign-in. The seventh keeps its gift wrapped: it has no parts to fill.</summary>
public sealed class WeekSignItem : UIParts
{
    private const string itemRewardSpr = "UIAssets/Atlas/WeekSign[qiandao_bg_di02]";
    private const float StepSeconds = 0.3f;

    public Image itemBg = null!, rewardedObj = null!;
    public RectTransform rewardImg = null!;
    public Text? dayTxt, name, count;
    public IconImage? icon;

    public void SetData(int day, int status)
    {
        // Leaves before the nullable parts are touched, which the seventh day lacks; the lines
        // below rely on that.
        if (day == WeekSignInConfigTable.Days) return;
        if (status == WeekSignInConfigTable.Taken) SetReward();
        if (WeekSignInConfigTable.Ins.GetConfigItemById(day) is not { } row) return;
        ItemConfig? item = ItemConfigTable.Ins.GetConfigItemById(row.ItemID);
        dayTxt!.Content = $"第{day}天";
        icon!.SetIconKey(item?.Icon ?? "");
        name!.Content = item?.Name ?? "";
        count!.Content = $"x{row.Value}";
    }

    /// <summary>The stamp flies in from the upper left and comes down.</summary>
    public void PlayRewardAnim()
    {
        rewardedObj.Enabled = false;
        rewardedObj.GameObject.SetActive(true);
        // Read before the image is moved, as this is where it must land; it starts 300 to the left
        // and 300 up, at three times its size.
        Vector3 place = rewardImg.LocalPosition;
        rewardImg.LocalScale = new Vector3(3);
        rewardImg.LocalPosition = place + new Vector3(-300, 300, 0);

        Sequence stamp = Tween.Sequence();
        // The image lands at 0.3 seconds, just as the sound plays, and shrinks from 3 to 1 by 0.6;
        // only then does SetReward turn the picture on.
        stamp.Insert(0, Tween.Move(rewardImg, place.AsVector2(), StepSeconds).Ease(Ease.InExpo));
        stamp.InsertCall(StepSeconds, static () => SoundMgr.Ins.PlayByAudioId(SoundId.QuestDone));
        stamp.Insert(StepSeconds, Tween.Scale(rewardImg, 1, StepSeconds).Ease(Ease.OutBack));
        stamp.Link(this).OnComplete(SetReward);
    }

    private void SetReward()
    {
        rewardedObj.GameObject.SetActive(true);
        rewardedObj.Enabled = true;
        itemBg.Picture = itemRewardSpr;
    }
}
