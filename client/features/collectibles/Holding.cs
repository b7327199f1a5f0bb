namespace Kestrune.Client;

/// <summary>How the player stands with one weapon, armour, companion or skill. What he does not own reads as level 1.</summary>
/// <param name="Cost">The copies that its next step takes: a level, or at the top a merge. 0 when there is none.</param>
/// <param name="IsAtTop">Its next step is a merge.</param>
/// <param name="CanGrow">That step can be taken now.</param>
public readonly record struct Holding(int Id, bool IsOwned, bool IsWorn, int Level, int Copies, int Cost, bool IsAtTop, bool CanGrow);
