namespace Kestrune.Client;

/// <summary>What the main screen shows of the campaign; its mode drives it.</summary>
public sealed partial class MainUIView
{
    /// <summary>Distance of both portraits from the middle, before and after they came in.</summary>
    private const float PortraitsFrom = 600, PortraitsAt = 185;

    /// <summary>Up to here players are told what a boss is for.</summary>
    private const int LastStageWithTips = 300052;

    private const int WarningSeconds = 5;
    private static readonly Color _warning = new(0xff, 0x9b, 0x85);

    /// <summary>How full the bar is while each round runs: up to the round's own mark.</summary>
    private static readonly float[] roundPercent = [0.125f, 0.375f, 0.625f, 0.875f];

    /// <param name="time">What is left of a boss's time, 0 to 1.</param>
    /// <param name="inCycle">The stage goes round until the player calls the boss.</param>
    public void ShowStage(string name, int round, float time, bool inCycle)
    {
        bool isBoss = round >= MainStageConfigTable.BossRound;
        _uib.stageName.Content = name;
        _uib.bossTips.GameObject.SetActive(MainStageMgr.Ins.TopStageId < LastStageWithTips);
        _uib.bossTips.Content = inCycle && !isBoss ? "首领太强？提升属性后再来挑战" : "击败首领，前往下一关";
        _uib.bossRoot.SetActive(isBoss);
        _uib.roundRoot.SetActive(!isBoss && !inCycle);
        _uib.btnBoss.GameObject.SetActive(!isBoss && inCycle);
        _uib.cycleIcon.SetActive(!isBoss && inCycle);
        if (isBoss) _uib.bossTimeFg.FillAmount = time;
        else if (!inCycle) _uib.roundFg.FillAmount = roundPercent[round - 1];
    }

    /// <summary>The digits beside the boss's clock; the last ones warn.</summary>
    public void ShowBossSeconds(float left)
    {
        int seconds = Math.Max(0, (int)MathF.Ceiling(left));
        _uib.bossSeconds.Content = $"{seconds}秒";
        _uib.bossSeconds.Color = seconds <= WarningSeconds ? _warning : Color.White;
    }

    /// <summary>The display as a whole.</summary>
    public void ShowStageView(bool show)
    {
        _uib.mainStageRoot.SetActive(show);
        _uib.victroy.GameObject.SetActive(false);
    }

    /// <summary>Hero and boss face each other before their fight.</summary>
    public void ShowBossFade(bool show, string heroKey = "", string bossKey = "")
    {
        if (show)
        {
            _uib.roundRoot.SetActive(false);
            _uib.bossRoot.SetActive(false);
            _uib.btnBoss.GameObject.SetActive(false);
            _uib.cycleIcon.SetActive(false);
            SoundMgr.Ins.PlayByAudioId(SoundId.BossWarning);
            LoadPortrait(_uib.leftHero, heroKey);
            LoadPortrait(_uib.rightBoss, bossKey);
            SlideIn(_uib.leftHero.Transform, -1);
            SlideIn(_uib.rightBoss.Transform, 1);
        }
        _uib.bossFadeGo.SetActive(show);
    }

    private static void SlideIn(Transform it, int side)
    {
        Tween.KillAll(it);
        it.SetLocalPos_x(side * PortraitsFrom);
        Tween.MoveX(it, side * PortraitsAt, 0.4f).Ease(Ease.OutBack).Unscaled();
    }

    private static void LoadPortrait(Image image, string key)
    {
        SpriteUtil.LoadSpriteToImageAsync(image, key).Completed += load =>
        {
            if (load.Succeeded) LogUtil.Debug($"LoadAsset {key} from addressabe complete");
            else LogUtil.Error($"LoadAsset {key} from addressabe failed");
        };
    }

    public void ShowVictory() => VictoryBanner.Play(_uib.victroy, from: -284.5f, to: -800);

    // ---- Speed-up

    private void OnSpeedUpChange()
    {
        int left = MainStageMgr.Ins.SpeedAddDuration;
        bool free = AdMgr.Ins.IsRemoveAd, runs = free ? MainStageMgr.Ins.IsSpeedAdd : left >= 1;
        _uib.speedUpAddIcon.SetActive(free || runs);
        _uib.speedUpAdIcon.SetActive(!free && !runs);
        _uib.speedUpAddText.SetActive(!free && !runs);
        _uib.speedUpTimeText.GameObject.SetActive(!free && runs);
        if (!free && runs) _uib.speedUpTimeText.Content = MathUtil.SecondToTime(left);
        _uib.speedUpBg.ShowGroundUsable(runs);
    }

    private void OnSpeedUpClick()
    {
        if (AdMgr.Ins.IsRemoveAd)
        {
            MainStageMgr.Ins.DoubleSpeed(!MainStageMgr.Ins.IsSpeedAdd);
            OnSpeedUpChange();
        }
        else if (MainStageMgr.Ins.SpeedAddDuration < 1)
        {
            MainStageMgr.Ins.WatchAdSpeedUp();
        }
    }
}
