namespace Kestrune.Data;

/// <summary>What copies of a weapon, armour, companion or skill merge into.</summary>
public interface ICombineConfig : IConfig
{
    (int NextId, int Cost) GetMerge();
}
