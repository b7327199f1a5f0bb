/*
 * Adds a skill's cooldown and description to what the shared slot detail shows, taking them from
 * the config tables by ItemId and level.
 */
using System.Globalization;

namespace Kestrune.Client;

public sealed class SkillDetailUIBingding : SlotDetailBinding
{
    public Text ShowCd = null!;
    public HyperlinkText ShowDesc = null!;
    public AnimatedButton DressBtn = null!;

    public override AnimatedButton Wear => DressBtn;
}

/// <summary>A skill, what it does at its level, and how often.</summary>
public sealed class SkillDetailUIView : SlotDetail<SkillDetailUIBingding>
{
    protected override string _resKey => "UIAssets/Skill/SkillDetailUIView";
    protected override SlotFeature Feature { get; } = SlotFeature.Skills;

    protected override void InitInfo()
    {
        base.InitInfo();
        // Without a config row both texts stay as they were; only the base class has filled its
        // part.
        if (SkillDetailConfigTable.Ins.GetConfigItemById(ItemId) is not { } skill) return;

        // The invariant culture keeps the decimal point a dot on every device.
        _uib.ShowCd.Content = string.Create(CultureInfo.InvariantCulture, $"技能冷却时间{PerTenThousand.Real(skill.CD)}秒");
        // The level's row supplies the values for the description; a level without a row shows the
        // raw text.
        _uib.ShowDesc.Content = SkillLevelConfigTable.Ins.GetConfigByLevel(ItemId, Item.Level) is { } row
            ? UIUtil.ParserDescription(skill.CN_Description, row)
            : skill.CN_Description;
    }
}
