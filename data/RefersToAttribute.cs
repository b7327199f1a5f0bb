namespace Kestrune.Data;

/// <summary>
/// The field names rows of another table; the pack builder checks that they are there. 0 names none. In a text, the key
/// stands in front of the "_" of each entry, as in "90001_100,90002_5".
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class RefersToAttribute(Type record) : Attribute
{
    public Type Record => record;

    /// <summary>Set where a text holds nothing but keys, joined by this character.</summary>
    public char JoinedBy { get; init; }

    /// <summary>How many digits stand behind the key, such as three of a level.</summary>
    public int DropDigits { get; init; }

    /// <summary>Digits that make a whole key of it, such as the "01" of a stage's first wave.</summary>
    public string AddDigits { get; init; } = "";
}

/// <inheritdoc/>
public sealed class RefersToAttribute<T>() : RefersToAttribute(typeof(T)) where T : IConfig;
