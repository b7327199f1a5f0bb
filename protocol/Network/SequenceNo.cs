/*
 * Counts up within the positive range of a short, skipping 0, which frames use for "unnumbered".
 */
namespace Kestrune.Network;

/// <summary>Gives out 1, 2, ... 32767, 1, 2, ...</summary>
public sealed class SequenceNo
{
    public const int IDMAX = 32767;

    private int sequenceId;

    public int GetNew()
    {
        if (sequenceId >= IDMAX) sequenceId = 0;
        return ++sequenceId;
    }

    public void reset() => sequenceId = 0;
}
