using Google.Protobuf;
using Google.Protobuf.Collections;
using Kestrune.Protocol;

namespace Kestrune.Network;

/// <summary>The heartbeat and its answer. They pass for as long as the game runs, so each is made once and filled anew.</summary>
internal sealed class Heartbeat
{
    /// <summary>More numbers than a fight brings between two beats.</summary>
    private const int UsualNumbers = 64;

    private readonly C2SHeartbeat _request = new() { ServerSequenceNO = { Capacity = UsualNumbers } };
    private readonly S2CHeartbeat _answer = new() { ClientSequenceNO = { Capacity = UsualNumbers } };
    private readonly ByteBuf _buffer = new(UsualNumbers * sizeof(int)) { BufType = (int)Game.GtPlayerHeartbeat };

    /// <summary>Of the last answer: the numbers of our requests that the server has heard since the one before.</summary>
    public RepeatedField<int> Heard => _answer.ClientSequenceNO;

    /// <summary>A beat that still waits for its turn to leave becomes this one, which reports all that it did.</summary>
    public ByteBuf Reporting(List<int> received)
    {
        _request.ServerSequenceNO.Clear();
        _request.ServerSequenceNO.AddRange(received);
        _request.WriteTo(_buffer.Clear().Append(_request.CalculateSize()));
        return _buffer;
    }

    public int ServerTimeOf(ByteBuf answer)
    {
        _answer.ClientSequenceNO.Clear();
        _answer.ServerTime = 0;
        ProtobufSerializer.Deserialize(_answer, answer);
        return _answer.ServerTime;
    }
}
