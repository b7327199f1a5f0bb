using System.Globalization;
using System.Numerics;
using Google.Protobuf.Reflection;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>Attribute bundles as maps, and attribute values, counts and huge numbers as the short texts of the screens.</summary>
public static class AttrUtil
{
    private const int Percent = 0, Fixed = 1;

    private static readonly FieldDescriptor[] _fields = [.. AttrSet.Descriptor.Fields.InFieldNumberOrder()];

    /// <summary>Writes every attribute that the bundle carries, a 0 too; what it does not carry stays as it was.</summary>
    public static void ParseToMap(AttrSet? attrs, IDictionary<int, long> attrDict)
    {
        if (attrs == null) return;
        foreach (FieldDescriptor field in _fields)
            if (field.Accessor.HasValue(attrs)) attrDict[field.FieldNumber] = Read(field, attrs);
    }

    /// <summary>For a bundle that is the whole truth: what it does not carry is gone.</summary>
    public static void Refill(this IDictionary<int, long> attrDict, AttrSet? attrs)
    {
        attrDict.Clear();
        ParseToMap(attrs, attrDict);
    }

    public static void ParseToAttrSet(AttrSet? attrs, AttrSet target)
    {
        if (attrs != null) target.MergeFrom(attrs);
    }

    public static long GetAttrVal(AttrSet? attrs, int attrId) =>
        attrs != null && attrId >= 1 && attrId <= _fields.Length ? Read(_fields[attrId - 1], attrs) : 0;

    private static long Read(FieldDescriptor field, AttrSet attrs) =>
        Convert.ToInt64(field.Accessor.GetValue(attrs), CultureInfo.InvariantCulture);

    public static string AttrName(int attrId) => AttributeDescConfigTable.Ins.GetConfigItemById(attrId)?.cname ?? "";

    public static string AttrIcon(int attrId) =>
        $"UIAssets/Atlas/Attr[attr_{AttributeDescConfigTable.Ins.GetConfigItemById(attrId)?.attrName}]";

    public static string AttrValueShow(int attrId, long attrVal, int divideForPercent, int divideForFix) =>
        AttrValueShow(attrId, (BigInteger)attrVal, divideForPercent, divideForFix);

    public static string AttrValueShow(int attrId, BigInteger attrVal, int divideForPercent, int divideForFix) =>
        AttributeDescConfigTable.Ins.GetConfigItemById(attrId)?.numberType switch
        {
            Fixed => ConverBigAttrToDisplay(attrVal, divideForFix, 100),
            Percent => ConverBigAttrToDisplay(attrVal * 100, divideForPercent, 100) + "%",
            _ => attrVal.ToString(CultureInfo.InvariantCulture),
        };

    /// <summary>A count, a price or a power as all screens write it: 999, 1.23A.</summary>
    public static string Short(BigInteger number) => ConverBigAttrToDisplay(number, 1, 10);

    public static string Short(string number) => NumberShow(number, 1, 10);

    public static string NumberShow(long attrVal, int divideCount, int factorCount) =>
        ConverBigAttrToDisplay(attrVal, divideCount, factorCount);

    public static string NumberShow(string attrVal, int divideCount, int factorCount) =>
        ConverBigAttrToDisplay(BigInteger.Parse(attrVal, CultureInfo.InvariantCulture), divideCount, factorCount);

    /// <summary>
    /// A value divided by <paramref name="divideCount"/>: up to 999 with its decimals, above with a letter for each
    /// thousand (1.23A, 45.6B). What does not fit is dropped, never rounded: nobody sees more than he has.
    /// </summary>
    public static string ConverBigAttrToDisplay(BigInteger attrVal, int divideCount, int factorCount)
    {
        BigInteger whole = BigInteger.DivRem(attrVal, divideCount, out BigInteger rest);
        if (BigInteger.Abs(whole) >= 1000) return WithLetter(whole);

        int step = divideCount < 2 ? 0 : divideCount / factorCount;
        int fraction = step == 0 ? 0 : Math.Abs((int)rest / step);
        int digits = $"{factorCount - 1}".Length;
        return fraction == 0 ? $"{whole}" : $"{whole}." + $"{fraction}".PadLeft(digits, '0');
    }

    private static string WithLetter(BigInteger number)
    {
        char letter = 'A';
        for (; BigInteger.Abs(number) >= 1_000_000; letter++) number /= 1000;

        int units = (int)number / 1000, hundredths = Math.Abs((int)number % 1000) / 10;
        string decimals =
            units >= 100 || hundredths == 0 ? ""
            : hundredths % 10 == 0 || units >= 10 && hundredths >= 10 ? $".{hundredths / 10}"
            : $".{hundredths:D2}";
        return $"{units}{decimals}{letter}";
    }

    /// <summary>The amount of a reward line, whose large form takes the place of the plain one.</summary>
    public static BigInteger GetShowItemCount(ShowItem? item) =>
        item == null ? 0 : item.HasLargeCount ? BigInteger.Parse(item.LargeCount, CultureInfo.InvariantCulture) : item.Count;
}
