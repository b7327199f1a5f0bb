namespace Kestrune.Studio;

/// <summary>Every key of a picture, a template or a sound in a row names something that is there.</summary>
internal sealed class TableKeysExist : Check
{
    public override IEnumerable<string> Faults(Content content) =>
        from cell in content.Cells()
        where (Content.IsKey(cell.Text) || cell.Field == nameof(AudioConfig.AudioPath)) && !Content.Exists(cell.Text)
        select $"{Content.Place(cell.Row)} {cell.Field}: nothing is called {cell.Text}";
}
