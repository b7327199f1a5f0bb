/*
 * Holds bytes in one array with a read position and a write position, for building frames to send
 * and taking received ones apart. Writes reserve room through Grow, which moves the writer, and
 * then store through the Set methods. The numeric reads move the reader through Take and then
 * fetch through the Get methods. Numbers are big-endian unless the name ends in LE. The header
 * fields travel beside the bytes and are not part of them.
 */
using System.Buffers.Binary;
using System.Text;

namespace Kestrune.Network;

/// <summary>
/// A growable byte buffer with the header fields of the frame it holds. Reads past the written bytes give 0 and
/// writes at a position outside the array do nothing, so a short frame never throws.
/// </summary>
public sealed class ByteBuf
{
    public int BufType;      // protocol code
    public int BufClientNo;  // our number when sent; the number the server acknowledges when received
    public int BufServerNo;  // the server's number of a received frame, 0 = unnumbered
    public int BufResult;

    /// <summary>
    /// May be shared with the caller that passed it in or with a Duplicate. Sharing ends when
    /// AddCapacity swaps in a larger array; later writes on one side no longer show on the other.
    /// </summary>
    private byte[] data;
    private int readerIndex;
    private int writerIndex;
    private int markReader;
    private int markWriter;

    public ByteBuf(int capacity) => data = new byte[capacity];

    /// <summary>Wraps the array without copying it.</summary>
    public ByteBuf(byte[] content)
    {
        data = content;
        writerIndex = content.Length;
    }

    /// <summary>
    /// Has bytes of its own, while Duplicate shares them. Both carry over indices and marks but not
    /// the Buf header fields, which start at 0 in the new buffer.
    /// </summary>
    public ByteBuf Copy() => WithIndicesOf(this, (byte[])data.Clone());
    public ByteBuf Duplicate() => WithIndicesOf(this, data);

    /// <summary>
    /// The constructor puts the writer at the end of the array; the initialiser runs after it and
    /// restores the source's real writer.
    /// </summary>
    private static ByteBuf WithIndicesOf(ByteBuf source, byte[] content) => new(content)
    {
        readerIndex = source.readerIndex,
        writerIndex = source.writerIndex,
        markReader = source.markReader,
        markWriter = source.markWriter,
    };

    /// <summary>Whether it asks for the same, whatever its number.</summary>
    public bool IsSameAs(ByteBuf other) => BufType == other.BufType && Written.AsSpan().SequenceEqual(other.Written);

    /// <summary>All bytes up to the writer, read or not.</summary>
    public ArraySegment<byte> Written => new(data, 0, writerIndex);

    public byte[] GetRaw() => data;

    public ByteBuf SetRaw(byte[] _data)
    {
        data = _data;
        writerIndex = _data.Length;
        return this;
    }

    // Room and indices

    public int Capacity() => data.Length;
    public int ReadableBytes() => writerIndex - readerIndex;
    public int WritableBytes() => data.Length - writerIndex;
    public int MaxWritableBytes() => WritableBytes();

    /// <summary>
    /// Takes the total size wanted, not an increment: with 10 bytes, asking for 4 changes nothing.
    /// Growth is exact, so a series of writes past the end copies the array again and again unless
    /// room is reserved first, as ProtobufPackage.Pack does.
    /// </summary>
    public ByteBuf AddCapacity(int nc)
    {
        if (data.Length < nc) Array.Resize(ref data, nc);
        return this;
    }

    /// <summary>
    /// Moves the indices and marks but keeps the array, so a reused buffer need not allocate again.
    /// Old bytes and header fields stay until they are overwritten.
    /// </summary>
    public ByteBuf Clear()
    {
        readerIndex = writerIndex = markReader = markWriter = 0;
        return this;
    }

    public int ReaderIndex() => readerIndex;
    public int WriterIndex() => writerIndex;
    public ByteBuf ReaderIndex(int readerIndex) => SetIndex(readerIndex, writerIndex);
    public ByteBuf WriterIndex(int writerIndex) => SetIndex(readerIndex, writerIndex);

    /// <summary>
    /// Keeps 0 &lt;= reader &lt;= writer &lt;= array length. A pair that breaks this is ignored
    /// whole: with reader 3 and writer 8, WriterIndex(2) leaves both as they were.
    /// </summary>
    public ByteBuf SetIndex(int readerIndex, int writerIndex)
    {
        if (0 <= readerIndex && readerIndex <= writerIndex && writerIndex <= data.Length)
        {
            this.readerIndex = readerIndex;
            this.writerIndex = writerIndex;
        }
        return this;
    }

    public ByteBuf MarkReaderIndex()
    {
        markReader = readerIndex;
        return this;
    }

    public ByteBuf MarkWriterIndex()
    {
        markWriter = writerIndex;
        return this;
    }

    /// <summary>
    /// Goes through SetIndex, so a mark that no longer fits is ignored: a reader mark of 6 does
    /// nothing once the writer stands at 4.
    /// </summary>
    public ByteBuf ResetReaderIndex() => ReaderIndex(markReader);
    public ByteBuf ResetWriterIndex() => WriterIndex(markWriter);

    public ByteBuf SkipBytes(int length)
    {
        // Added as long, so a huge length cannot wrap round to a valid position. A negative length
        // steps back; a target beyond the writer moves nothing.
        long target = (long)readerIndex + length;
        return target is >= 0 and <= int.MaxValue ? ReaderIndex((int)target) : this;
    }

    // Reading

    public bool ReadBool() => ReadByte() != 0;
    public byte ReadByte() => Take(1) is var at and >= 0 ? data[at] : (byte)0;
    public short ReadShort() => Take(2) is var at and >= 0 ? GetShort(at) : (short)0;
    public short ReadShortLE() => Take(2) is var at and >= 0 ? GetShortLE(at) : (short)0;
    public int ReadInt() => Take(4) is var at and >= 0 ? GetInt(at) : 0;
    public int ReadIntLE() => Take(4) is var at and >= 0 ? GetIntLE(at) : 0;

    /// <summary>
    /// The Get methods take a position in the array, leave the reader alone and are bounded by the
    /// array's length, not by the writer.
    /// </summary>
    public byte GetByte(int index) => Fits(index, 1) ? data[index] : (byte)0;
    public short GetShort(int index) => Fits(index, 2) ? BinaryPrimitives.ReadInt16BigEndian(data.AsSpan(index)) : (short)0;
    public short GetShortLE(int index) => Fits(index, 2) ? BinaryPrimitives.ReadInt16LittleEndian(data.AsSpan(index)) : (short)0;
    public int GetInt(int index) => Fits(index, 4) ? BinaryPrimitives.ReadInt32BigEndian(data.AsSpan(index)) : 0;
    public int GetIntLE(int index) => Fits(index, 4) ? BinaryPrimitives.ReadInt32LittleEndian(data.AsSpan(index)) : 0;

    public string ReadUTF8() => ReadUTF8(ReadShort());
    public string ReadUTF8LE() => ReadUTF8(ReadShortLE());

    public string ReadUTF8(int byteSize)
    {
        string value = GetUTF8(byteSize);
        readerIndex += byteSize;
        writerIndex = Math.Max(writerIndex, readerIndex);
        return value;
    }

    public string GetUTF8(int byteSize) => Encoding.UTF8.GetString(data, readerIndex, byteSize);

    // Writing

    public ByteBuf WriteBool(bool value) => WriteByte(value ? 1 : 0);
    /// <summary>
    /// Grow runs first as the argument, so the position it returns already has room when the Set
    /// method tests it.
    /// </summary>
    public ByteBuf WriteByte(int value) => SetByte(Grow(1), value);
    public ByteBuf WriteShort(int value) => SetShort(Grow(2), value);
    public ByteBuf WriteShortLE(int value) => SetShortLE(Grow(2), value);
    public ByteBuf WriteInt(int value) => SetInt(Grow(4), value);
    public ByteBuf WriteIntLE(int value) => SetIntLE(Grow(4), value);

    public ByteBuf SetByte(int index, int value)
    {
        if (Fits(index, 1)) data[index] = (byte)value;
        return this;
    }

    public ByteBuf SetShort(int index, int value)
    {
        if (Fits(index, 2)) BinaryPrimitives.WriteInt16BigEndian(data.AsSpan(index), (short)value);
        return this;
    }

    public ByteBuf SetShortLE(int index, int value)
    {
        if (Fits(index, 2)) BinaryPrimitives.WriteInt16LittleEndian(data.AsSpan(index), (short)value);
        return this;
    }

    public ByteBuf SetInt(int index, int value)
    {
        if (Fits(index, 4)) BinaryPrimitives.WriteInt32BigEndian(data.AsSpan(index), value);
        return this;
    }

    public ByteBuf SetIntLE(int index, int value)
    {
        if (Fits(index, 4)) BinaryPrimitives.WriteInt32LittleEndian(data.AsSpan(index), value);
        return this;
    }

    public ByteBuf SetBytes(int index, byte[] src, int from, int len)
    {
        // A target range that overruns the array drops the whole copy, not just its tail.
        if (Fits(index, len)) Array.Copy(src, from, data, index, len);
        return this;
    }

    public ByteBuf WriteBytes(ByteBuf src) => WriteBytes(src, src.ReadableBytes());

    public ByteBuf WriteBytes(ByteBuf src, int len)
    {
        // The source's reader moves after the copy, so a copy that throws leaves it in place.
        WriteBytes(src.data, src.readerIndex, len);
        if (len > 0) src.readerIndex += len;
        return this;
    }

    public ByteBuf WriteBytes(byte[] src) => WriteBytes(src, 0, src.Length);

    public ByteBuf WriteBytes(byte[] src, int off, int len) => len > 0 ? SetBytes(Grow(len), src, off, len) : this;

    public ByteBuf WriteBytes(ReadOnlySpan<byte> src)
    {
        src.CopyTo(Append(src.Length));
        return this;
    }

    /// <summary>Room at the end, which counts as written: the caller fills it.</summary>
    public Span<byte> Append(int length)
    {
        // Grow must come before data is read, since it may replace the array. For the same reason
        // the span has to be filled before a later write grows the buffer. It can hold bytes from
        // before a Clear.
        int at = Grow(length);
        return data.AsSpan(at, length);
    }

    public ByteBuf WriteUTF8(string value)
    {
        // Encoded first because the prefix counts bytes, not characters: "é" is written as 0, 2
        // and then its two bytes.
        byte[] bytes = Encoding.UTF8.GetBytes(value);
        return WriteShort(bytes.Length).WriteBytes(bytes);
    }

    public ByteBuf WriteUTF8LE(string value)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(value);
        return WriteShortLE(bytes.Length).WriteBytes(bytes);
    }

    /// <summary>
    /// The sum is taken as long, so an index near the largest int cannot overflow and pass. In an
    /// array of 6, two bytes fit at 4 but not at 5.
    /// </summary>
    private bool Fits(int index, int width) => index >= 0 && width >= 0 && (long)index + width <= data.Length;

    /// <summary>Steps over the next bytes and gives their position, or -1 when there are too few.</summary>
    private int Take(int width)
    {
        // All or nothing: ReadInt with 3 bytes left gives 0 and consumes none of them, so a
        // ReadByte after it still gets the first.
        if (ReadableBytes() < width) return -1;
        readerIndex += width;
        return readerIndex - width;
    }

    private int Grow(int width)
    {
        // With the writer at 5 and a width of 4, the array gets at least 9 bytes, the writer goes
        // to 9 and 5 is returned.
        AddCapacity(writerIndex + width);
        writerIndex += width;
        return writerIndex - width;
    }
}
