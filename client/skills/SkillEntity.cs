using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>One skill of one unit: its own copy of the definition, the numbers of its level, and whether it is ready.</summary>
public sealed class SkillEntity
{
    /// <summary>What buffs add to the first four numbers of the level.</summary>
    public int ArgBonus_0, ArgBonus_1, ArgBonus_2, ArgBonus_3;

    /// <summary>More damage by the worn necklace, supplies and treasures, per 10000.</summary>
    public int Necklace_Damage, Wuzi_Damage, Star_Damge;

    public SkillConfigData Config { get; private set; } = null!;
    public Combat Owner { get; private set; } = null!;
    public int Id => Config.Id;
    public int Quality => Config.Quality;
    public int Level { get; private set; }
    public int Arg0 { get; private set; }
    public int Arg1 { get; private set; }
    public int Arg2 { get; private set; }
    public int Arg3 { get; private set; }
    public int Arg4 { get; private set; }
    public SkillState State { get; private set; }

    /// <summary>Seconds left of the release, and of the cool-down that follows it.</summary>
    public float SpellTimer { get; private set; }
    public float CoolingTime { get; private set; }

    /// <summary>None when there is no such skill.</summary>
    public static SkillEntity? Create(int skillId, int level, Combat owner)
    {
        if (SkillLogicConfig.Ins.GetConfigItemById(skillId) is not { } definition) return null;
        var skill = new SkillEntity();
        skill.Init(definition, owner);
        skill.SetLevel(level);
        return skill;
    }

    /// <summary>A new skill begins with a whole cool-down, or changing skills would be a way around it.</summary>
    public void Init(SkillConfigData data, Combat owner)
    {
        (Config, Owner, Level) = (data, owner, 1);
        (State, SpellTimer, CoolingTime) = (SkillState.Cooling, 0, data.Cd);
    }

    public void SetLevel(int level)
    {
        Level = level;
        (Arg0, Arg1, Arg2, Arg3, Arg4) = SkillLevelConfigTable.Ins.GetConfigByLevel(Id, level) is { } row
            ? (row.param0, row.param1, row.param2, row.param3, row.param4) : default;
    }

    public bool IsCanDeploy() => State == SkillState.Ready;

    /// <summary>Casts it, ready or not.</summary>
    public void DeploySkill()
    {
        // Only the hero's rate is ever computed; that of the others reads 0.
        long rate = Owner.unitType == UnitTypes.Hero ? Owner.GetIntAttrValue(AttrId.SkillCdPercent, true) : PerTenThousand.One;
        (State, SpellTimer, CoolingTime) = (SkillState.Releasing, Config.SpellTime, rate * Config.Cd / PerTenThousand.One);
        foreach (BaseOperation operation in Config.OperationList)
            operation.HandleEvent(new SkillSender(Owner, this, null, Owner.GetPosition() + Config.SpellPos));
    }

    /// <summary>The damage with what necklace, supplies and treasures add to this skill.</summary>
    public BigInteger WithBonuses(BigInteger damage) => damage
        .Times(PerTenThousand.One + Necklace_Damage).Times(PerTenThousand.One + Wuzi_Damage).Times(PerTenThousand.One + Star_Damge);

    public void Simulate(float timeScale)
    {
        float seconds = Time.FixedDeltaTime * timeScale;
        switch (State)
        {
            case SkillState.Releasing when SpellTimer > 0:
                SpellTimer -= seconds;
                Announce(SpellTimer, Config.SpellTime);
                break;
            case SkillState.Releasing:
                State = SkillState.Cooling;
                break;
            case SkillState.Cooling when CoolingTime > 0:
                CoolingTime -= seconds;
                Announce(CoolingTime, Config.Cd);
                break;
            case SkillState.Cooling:
                OnReset();
                break;
        }
    }

    /// <summary>Only changes a cool-down that is running.</summary>
    public void SetCoolingTime(float value)
    {
        if (State != SkillState.Cooling) return;
        if (value > 0) CoolingTime = value;
        else OnReset();
    }

    /// <summary>Makes it ready.</summary>
    public void OnReset()
    {
        (State, SpellTimer, CoolingTime) = (SkillState.Ready, 0, 0);
        Announce(0, 0);
    }

    private void Announce(float left, float total) =>
        EventDispatcher.TriggerEvent(EventID.SKILL_STATE_UPDATE, Id, State, left, total);
}
