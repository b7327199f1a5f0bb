/*
 * Draws a talent tree as rows of nodes joined by lines, and reports clicks through onClickNode.
 * Plant comes first: it picks the pictures, computes the place of each node and sets the height of
 * the content. InitTree then draws nodes and lines at those places and can be repeated when levels
 * or the selection change. Celebrate and the scrolling read the same places, so they too depend on
 * Plant.
 */
using System.Numerics;

namespace Kestrune.Client;

/// <summary>A talent tree from its roots to its crown: the nodes in layers, and a vine from each to its fathers.</summary>
public sealed class TalentTreeView : UIParts
{
    private const float RootHeight = 140, LayerHeight = 180, CrownHeight = 230, NodeSpacing = 224;
    private const string Autumn = "?leaf=#d9782f&bark=#7a4640", Dusk = "?high=#4a1c48&middle=#8c3454&low=#e0805a";
    private const string LevelEffect = "Effect/Prefab/Ui/FX_Ui_tianfu01";

    public Image TreePanelBg = null!, Roots = null!, Crown = null!, Line = null!;
    public RawImage Trunk = null!;
    public ScrollView TreeRect = null!;
    public RectTransform TreePanelContent = null!;
    public Transform EffectNode = null!;
    public TalentNode Item = null!;

    private readonly OrderedDictionary<int, Vector2> _places = [];

    public Signal<int> onClickNode { get; } = new();

    /// <summary>Lays out another tree and scrolls to one of its nodes.</summary>
    public void Plant(TalentProgress progress, int inSight)
    {
        string season = progress.IsCommon ? "" : Autumn;
        TreePanelBg.Picture = Picture("sky") + (progress.IsCommon ? "" : Dusk);
        Roots.Picture = Picture("roots") + season;
        Trunk.Picture = Picture("trunk") + season;
        Crown.Picture = Picture("crown") + season;

        _places.Clear();
        // Each layer is centred on x = 0: two nodes stand at -112 and 112, three at -224, 0 and
        // 224. The layer with index 2 lies at y = 140 + 2 * 180 = 500.
        foreach ((int height, List<int> layer) in progress.Tree.Layers.Index())
            foreach ((int column, int node) in layer.Index())
                _places[node] = new Vector2((column - (layer.Count - 1) / 2f) * NodeSpacing, RootHeight + height * LayerHeight);
        // Five layers give 140 + 4 * 180 + 230 = 1090. ScrollTo reads this height, so it is set
        // before the call.
        TreePanelContent.Height = RootHeight + (progress.Tree.GetTotalCeng() - 1) * LayerHeight + CrownHeight;
        ScrollTo(inSight);
    }

    public void InitTree(TalentProgress progress, int selection)
    {
        Item.ShowRows(_places.Keys, (item, node) =>
        {
            item.Rect.AnchoredPosition = _places[node];
            item.ShowOnTree(progress, node, node == selection);
            var button = item.GetComponent<FlagButton>()!;
            button.Flag = $"{node}";
            button.onClick.SetListener((_, _) => onClickNode.Invoke(node));
        });
        // Pairs each node with the nodes that GetChildrenNodeIds names, here called fathers. Both
        // ends need a place, as the indexer below throws for a node that was not laid out.
        var links = _places.Keys.SelectMany(progress.Tree.GetChildrenNodeIds, (node, father) => (node, father));
        Line.ShowRows(links, (line, link) =>
            ShowLine(line, _places[link.father], _places[link.node], progress.GetNodeState(link.father) == TalentState.Mastered));
    }

    public void Celebrate(int node)
    {
        // A node that is not in the planted tree gets no effect.
        if (!_places.TryGetValue(node, out Vector2 place)) return;
        // Places are relative to the parent of the node items, so that parent turns them into
        // world coordinates.
        EffectNode.Position = new Vector3(Item.Transform.Parent!.TransformPoint(place), 0);
        SpriteUtil.LoadEffectAsync(EffectNode, LevelEffect);
    }

    private void ScrollTo(int node)
    {
        float window = TreeRect.Rect.Height, way = TreePanelContent.Height - window;
        // Puts the node in mid-window where it can. With content 1090 and window 600, way is 490,
        // and a node at 500 gives (500 - 300) / 490, about 0.41; one at 140 falls below 0 and is
        // held at the bottom. Content that fits the window is not scrolled, which also avoids
        // dividing by 0.
        if (way > 0) TreeRect.VerticalPosition = Math.Clamp((_places.GetValueOrDefault(node).Y - window / 2) / way, 0, 1);
    }

    private static void ShowLine(Image line, Vector2 from, Vector2 to, bool isGrown)
    {
        line.Picture = Picture(isGrown ? "line_on" : "line_off");
        Vector2 way = to - from;
        // The picture is placed by its middle, stretched to the distance and turned. From (0, 140)
        // to (224, 320) the middle is (112, 230), the width about 287 and the angle about 39
        // degrees.
        line.Rect.AnchoredPosition = from + way / 2;
        line.Rect.Width = way.Length();
        line.Rect.LocalRotation = float.RadiansToDegrees(MathF.Atan2(way.Y, way.X));
    }

    private static string Picture(string part) => $"UIAssets/Atlas/Talent[tianfu_{part}]";
}
