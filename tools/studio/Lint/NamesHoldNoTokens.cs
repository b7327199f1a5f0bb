namespace Kestrune.Studio;

/// <summary>Names are put into descriptions, and filling in one that brings a new token would never end.</summary>
internal sealed class NamesHoldNoTokens : Check
{
    public override IEnumerable<string> Faults(Content content) =>
        from cell in content.Cells()
        where cell.Field.EndsWith("Name", StringComparison.OrdinalIgnoreCase) || cell.Field == nameof(StarListConfig.StarInro)
        where cell.Text.Contains("<param")
        select $"{Content.Place(cell.Row)} {cell.Field}: what fills other texts can't hold a token";
}
