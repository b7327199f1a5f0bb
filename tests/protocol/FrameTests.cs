/*
 * Checks the bytes that go over the wire and the buffer under them. Requests are packed by
 * ProtobufPackage and read by ServerFrame, replies go the other way, so both sides must agree on
 * the layout. The callbacks must run before Pack or Unpack returns, since the tests use what they
 * captured right after.
 */
using Kestrune.Network;

namespace Kestrune.Tests.Protocol;

public class FrameTests
{
    [Fact]
    public void A_request_reaches_the_server_with_its_code_and_number()
    {
        var request = NetUtil.Serialize(Game.HeroStrength, true, new C2SHeroStrength { ItemConfigId = 100001, Exp = 1 });

        byte[] frame = [];
        new ProtobufPackage().Pack(request, packed => frame = packed.ToArray());

        Assert.Equal("000007EF", Convert.ToHexString(frame[..4]));
        // In protobuf 08 and 10 are the tags of fields 1 and 2. A1 8D 06 holds seven bits a byte,
        // lowest first: 33 + 13 * 128 + 6 * 16384 = 100001.
        Assert.Equal("08A18D061001", Convert.ToHexString(frame[6..]));
        Assert.True(ServerFrame.TryUnpack(frame, out int code, out int clientNo, out var message));
        Assert.Equal((int)Game.HeroStrength, code);
        Assert.Equal(request.BufClientNo, clientNo);
        Assert.Equal(100001, C2SHeroStrength.Parser.ParseFrom(message).ItemConfigId);
    }

    [Fact]
    public void A_reply_can_be_read_by_several_handlers()
    {
        var sent = new S2CTips { TipsId = 7, TipsContent = "" };
        ByteBuf? received = null;
        new ProtobufPackage().Unpack(ServerFrame.Pack((int)Game.TipsInfo, 32767, 12, sent), buffer => received = buffer);

        Assert.NotNull(received);
        Assert.Equal(((int)Game.TipsInfo, 32767, 12), (received.BufType, received.BufServerNo, received.BufClientNo));
        Assert.Equal(sent, NetUtil.Deserialize<S2CTips>(received));
        // Read again on purpose: Deserialize must not use the buffer up, or a second handler would
        // get an empty message.
        Assert.Equal(sent, NetUtil.Deserialize<S2CTips>(received));
        Assert.True(NetUtil.Deserialize<S2CTips>(received).HasTipsContent);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(8, false)]
    [InlineData(9, true)]  // a bare header is an empty message
    public void Short_frames(int length, bool arrives)
    {
        ByteBuf? received = null;
        new ProtobufPackage().Unpack(new byte[length], buffer => received = buffer);

        Assert.Equal(arrives, received != null);
        if (received != null) Assert.Equal(new S2CTips(), NetUtil.Deserialize<S2CTips>(received));
    }

    [Fact]
    public void Numbers_start_again_at_one()
    {
        var numbers = new SequenceNo();
        for (int i = 1; i <= 32767; i++) Assert.Equal(i, numbers.GetNew());
        // 32767 is the largest signed 16-bit number; the next must be neither negative nor 0.
        Assert.Equal(1, numbers.GetNew());
    }

    [Fact]
    public void A_buffer_never_reads_or_writes_outside_itself()
    {
        // 70000 is 0x11170, of which a short keeps 0x1170, so the bytes are 11 70 01 00 00 00 with
        // three written. ReadInt needs four written bytes and gives 0 without moving; GetInt only
        // has to stay within the capacity.
        var buffer = new ByteBuf(6).WriteShort(70000).WriteByte(1);

        Assert.Equal(0, buffer.ReadInt());
        Assert.Equal(0, buffer.ReaderIndex());
        Assert.Equal(0x11700100, buffer.GetInt(0));
        Assert.Equal(0, buffer.GetInt(3));
        Assert.Equal(0, buffer.SetInt(3, -1).SetBytes(5, [1, 2], 0, 2).GetShort(4));
        // Writing goes on at index 3 and needs 3 + 4 = 7 bytes, so here the buffer grows, where
        // SetInt and SetBytes did nothing.
        Assert.Equal(7, buffer.WriteInt(5).Capacity());
        Assert.Equal(0x1170, buffer.ReadShort());
        Assert.Equal(2, buffer.SkipBytes(100).SkipBytes(-3).ReaderIndex());
    }

    [Fact]
    public void Text_keeps_its_characters()
    {
        // Starts without room, so the writes must grow it; the texts are read in the order and by
        // the variant they were written with.
        var buffer = new ByteBuf(0).WriteUTF8("英雄").WriteUTF8LE("x");
        Assert.Equal("英雄", buffer.ReadUTF8());
        Assert.Equal("x", buffer.ReadUTF8LE());
        Assert.Equal(0, buffer.ReadableBytes());
    }
}
