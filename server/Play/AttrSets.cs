using Google.Protobuf.Reflection;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>Makes the attribute message of what rows grant by attribute id.</summary>
internal static class AttrSets
{
    extension(AttrSet)
    {
        /// <summary>Values of one attribute add up.</summary>
        public static AttrSet Sum(IEnumerable<(int AttrId, int Value)> grants)
        {
            var attributes = new AttrSet();
            foreach (var same in grants.GroupBy(grant => grant.AttrId, grant => grant.Value))
            {
                var field = AttrSet.Descriptor.FindFieldByNumber(same.Key);
                long sum = same.Sum(value => (long)value);
                field.Accessor.SetValue(attributes, field.FieldType == FieldType.Int64 ? sum : (object)int.CreateSaturating(sum));
            }
            return attributes;
        }
    }
}
