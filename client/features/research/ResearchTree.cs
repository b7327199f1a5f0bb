/*
 * Builds the research tree from the config table. Build copies a row for each list of nodes and an
 * item for each node, then InitLine lays everything out and draws a link from each child to each
 * father in the tree. The father's view receives the link and colours it by its own level.
 */
using System.Numerics;

namespace Kestrune.Client;

/// <summary>The rows of research nodes, with a link from each node to its fathers.</summary>
public sealed class ResearchTree : UIParts
{
    private readonly OrderedDictionary<int, ResearchItemView> _itemDic = [];

    public RectTransform VerticalRoot = null!, LineRoot = null!;
    public GameObject RowRoot = null!, ItemTemp = null!, lineTemp = null!;

    /// <summary>From the top, row by row.</summary>
    public IReadOnlyList<ResearchItemView> Nodes => _itemDic.Values;

    /// <summary>
    /// To be called once: a second call would add the same node ids again, and Add throws on a
    /// duplicate.
    /// </summary>
    public void Build(Action<ResearchItemView> tapped)
    {
        foreach (List<ResearchRescConfig> nodes in ResearchRescConfigTable.Ins.GetRcList())
        {
            GameObject row = ShowCopy(RowRoot, VerticalRoot);
            foreach (ResearchRescConfig node in nodes)
            {
                var item = ShowCopy(ItemTemp, row.Transform).GetComponent<ResearchItemView>()!;
                item.GameObject.Name = $"Node{node.TypeId}";
                item.InitData(node, tapped);
                _itemDic.Add(node.TypeId, item);
            }
        }
        // Replaces the name given in the loop, so the first node is not found under its Node name.
        // At least one node is required.
        Nodes[0].GameObject.Name = "GuideItem";
        Nodes[0].Transform.Parent!.GameObject.Name = "GuideRow";
        InitLine();
    }

    public void ScrollTo(ResearchItemView node) => GetComponent<ScrollViewNevigation>()!.Nevigate(node.Rect);

    private void InitLine()
    {
        // Links need the places that the rows give their nodes.
        LayoutSystem.Update();
        // A father id without a view yields null, which OfType drops, so no link is drawn for it.
        foreach (ResearchItemView child in Nodes)
            foreach (ResearchItemView father in child.FatherIds.Select(_itemDic.GetValueOrDefault).OfType<ResearchItemView>())
                father.AddSonLink(DrawLink(PlaceOf(child), PlaceOf(father)));
    }

    /// <summary>
    /// Nodes sit in different rows, so their centres are only comparable once converted to the
    /// space of LineRoot.
    /// </summary>
    private Vector2 PlaceOf(ResearchItemView node) => LineRoot.InverseTransformPoint(node.Rect.TransformPoint(node.Rect.Area.Center));

    private Image DrawLink(Vector2 from, Vector2 to)
    {
        GameObject link = ShowCopy(lineTemp, LineRoot);
        // The image is stretched to the distance, centred halfway and turned. From (0, 0) to (30,
        // 40) it is 50 long, lies at (15, 20) and is turned by about 53 degrees.
        Vector2 way = to - from;
        link.Rect.Size = link.Rect.Size with { X = way.Length() };
        link.Rect.LocalPosition = new Vector3(from + way / 2, 0);
        link.Rect.LocalRotation = GetLinkAngle(way);
        return link.GetComponent<Image>()!;
    }

    private static float GetLinkAngle(Vector2 way) => float.RadiansToDegrees(MathF.Atan2(way.Y, way.X));

    private static GameObject ShowCopy(GameObject original, Transform parent)
    {
        GameObject copy = original.Copy(parent);
        // A copy of a template that is switched off would otherwise stay hidden.
        copy.SetActive(true);
        return copy;
    }
}
