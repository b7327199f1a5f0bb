namespace Kestrune.Client;

public static class Rows
{
    /// <summary>
    /// Shows one row for each entry. The template has the first row; the others are copies beside it, which are used
    /// again the next time. Listeners of a row belong into <paramref name="show"/>, through SetListener.
    /// <code>_uib.SkillRow.ShowRows(skills, (row, skill) => row.NameTxt.Content = skill.Name);</code>
    /// </summary>
    public static void ShowRows<TRow, TEntry>(this TRow first, IEnumerable<TEntry> entries, Action<TRow, TEntry> show)
        where TRow : Component
    {
        Transform parent = first.Transform.Parent!;
        int at = first.Transform.SiblingIndex;
        TRow? row = first;
        foreach (TEntry entry in entries)
        {
            row ??= first.GameObject.Copy(parent).GetComponent<TRow>()!;
            row.GameObject.SetActive(true);
            show(row, entry);
            row = Next();
        }
        for (; row != null; row = Next()) row.GameObject.SetActive(false);

        TRow? Next()
        {
            while (++at < parent.ChildCount)
                if (parent.GetChild(at).GameObject is var it && it.Node == first.GameObject.Node && it.Exists())
                    return it.GetComponent<TRow>();
            return null;
        }
    }
}
