namespace Kestrune.Client;

/// <summary>An entry of <see cref="ItemViewUIView"/>: how far the player is with a companion or skill. A tap explains it.</summary>
public sealed class LinkedItem : UIParts
{
    public Image frame = null!, icon = null!;
    public ImageProgress Bar = null!;
    public Text shuzi = null!, level = null!;
    public GameObject @lock = null!;

    public void Show(Holding held)
    {
        frame.Picture = ItemConfigTable.Ins.GetGradeDKByItemId(held.Id);
        ItemFace.ShowIcon(icon, held.Id);
        @lock.SetActive(!held.IsOwned);
        level.Content = held.IsOwned ? $"lv.{held.Level}" : "";

        Bar.ShowCopies(held.Copies, held.Cost);
        shuzi.Content = held.Cost == 0 ? "MAX" : $"{held.Copies}/{held.Cost}";
        GetComponent<FlagButton>()!.onClick.SetListener((_, _) => ItemFace.Explain(Transform, held.Id));
    }
}
