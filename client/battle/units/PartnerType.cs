namespace Kestrune.GamePlay;

/// <summary>Kinds of companions, to which worn items and buffs grant attributes.</summary>
[Flags]
public enum PartnerType
{
    None = 0,
    Machine = 1,
    Fly = 2,
    Dog = 4,
    Games = 8,
    Sloth = 16,
    Raccoon = 32,
    Botany = 64,
    Lizard = 128,
    Orangutan = 256,
    Normal = 512,
    All = 1023,
}
