/*
 * Adds to the bonus fields of a worn skill, which are read together with its level's numbers
 * whenever a value is asked for. The skill and the amounts are remembered at switching on, and
 * taking back subtracts just those. Switching on again or upgrading therefore takes back first and
 * then gives anew.
 */
namespace Kestrune.Skill.SkillSystem;

/// <summary>Raises the numbers of one active skill, if that is worn when the modifier is switched on.</summary>
public sealed class SuperiorSkillModifier() : BaseModifier(ModifierType.SuperiorSkill)
{
    private SkillEntity? _skillCache;
    /// <summary>
    /// Kept as numbers because the sources follow the level: after an upgrade they would no longer
    /// yield what was added.
    /// </summary>
    private int[] _given = [];

    public int SkillID { get; set; }
    public ValueSource arg0_bonus { get; set; } = ValueSource.Zero;
    public ValueSource arg1_bonus { get; set; } = ValueSource.Zero;
    public ValueSource arg2_bonus { get; set; } = ValueSource.Zero;
    public ValueSource arg3_bonus { get; set; } = ValueSource.Zero;

    /// <summary>More damage, counted for the treasures or the supplies as <see cref="system"/> says.</summary>
    public ValueSource arg4_bonus { get; set; } = ValueSource.Zero;

    public ApplySystemType system { get; set; }

    public override void InForceModifier()
    {
        // If 500 was given and the new level gives 700, this removes 500 before 700 is added, so
        // 700 stands and not 1200.
        TakeBack();
        _skillCache = Owner.skillComp?.GetEquipSkillById(SkillID);
        _given = Array.ConvertAll([arg0_bonus, arg1_bonus, arg2_bonus, arg3_bonus, arg4_bonus], bonus => bonus.GetValue(Creator));
        Apply(1);
    }

    public override void TakeBack()
    {
        // Without a remembered skill this does nothing, so the empty array is not read before the
        // first giving.
        Apply(-1);
        _skillCache = null;
    }

    protected override void OnUpgrade() => InForceModifier();

    private void Apply(int sign)
    {
        if (_skillCache is not { } skill) return;
        skill.ArgBonus_0 += sign * _given[0];
        skill.ArgBonus_1 += sign * _given[1];
        skill.ArgBonus_2 += sign * _given[2];
        skill.ArgBonus_3 += sign * _given[3];
        if (system == ApplySystemType.StarTreasuresSystem) skill.Star_Damge += sign * _given[4];
        if (system == ApplySystemType.SuppliesesSystem) skill.Wuzi_Damage += sign * _given[4];
    }
}
