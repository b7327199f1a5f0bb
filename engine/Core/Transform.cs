using System.Numerics;

namespace Kestrune.Engine;

/// <summary>
/// Place, turn and size of an object relative to its parent. Pictures are flat: x and y span the picture plane
/// (y up), z is the depth, and turning happens around z.
/// </summary>
public class Transform : Component
{
    private readonly List<Transform> _children = [];
    private Vector3 _position;
    private Vector3 _scale = Vector3.One;
    private float _rotation;
    private bool _dirty = true;
    private Matrix3x2 _world;
    private float _worldZ;

    public Transform? Parent { get; private set; }
    public int ChildCount => _children.Count;
    public Transform GetChild(int index) => _children[index];
    public IReadOnlyList<Transform> Children => _children;

    public virtual Vector3 LocalPosition
    {
        get => _position;
        set
        {
            if (_position == value) return;
            _position = value;
            MarkDirty();
        }
    }

    public Vector3 LocalScale
    {
        get => _scale;
        set
        {
            if (_scale == value) return;
            _scale = value;
            MarkDirty();
        }
    }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float LocalRotation
    {
        get => _rotation;
        set
        {
            if (_rotation == value) return;
            _rotation = value;
            MarkDirty();
        }
    }

    /// <summary>From the object's own plane to the plane of the world, or of the canvas in a view.</summary>
    public Matrix3x2 WorldMatrix
    {
        get
        {
            if (_dirty) Refresh();
            return _world;
        }
    }

    public Vector3 Position
    {
        get
        {
            if (_dirty) Refresh();
            return new Vector3(_world.Translation, _worldZ);
        }
        set
        {
            if (Parent == null)
            {
                LocalPosition = value;
                return;
            }
            Matrix3x2.Invert(Parent.WorldMatrix, out Matrix3x2 inverse);
            LocalPosition = new Vector3(Vector2.Transform(new Vector2(value.X, value.Y), inverse), value.Z - Parent.Position.Z);
        }
    }

    /// <summary>Size of one own unit in the world, along x.</summary>
    public float WorldScale => WorldMatrix.ScaleAlongX();

    public int SiblingIndex
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null) return;
            Parent._children.Remove(this);
            Parent._children.Insert(Math.Clamp(value, 0, Parent._children.Count), this);
            NotifyLayout();
        }
    }

    public void SetAsFirstSibling() => SiblingIndex = 0;
    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;

    public void SetParent(Transform? parent, bool keepWorldPosition = true)
    {
        if (parent == Parent) return;
        for (Transform? at = parent; at != null; at = at.Parent)
            if (at == this) throw new InvalidOperationException($"{GameObject.Name} can't hang below itself");

        Vector3 position = keepWorldPosition ? Position : default;
        if (Parent != null)
        {
            NotifyLayout();
            Parent._children.Remove(this);
        }
        else
        {
            SceneTree.RemoveRoot(GameObject);
        }

        Parent = parent;
        if (parent != null) parent._children.Add(this);
        else SceneTree.AddRoot(GameObject);

        MarkDirty(force: true);
        if (keepWorldPosition) Position = position;
        GameObject.RefreshActive();
        NotifyLayout();
    }

    /// <summary>The first object below with this name, at any depth, or by a path such as "handle/icon".</summary>
    public Transform? Find(string path)
    {
        int slash = path.IndexOf('/');
        string name = slash < 0 ? path : path[..slash];
        if (FindByName(name) is not { } found) return null;
        return slash < 0 ? found : found.Find(path[(slash + 1)..]);
    }

    private Transform? FindByName(string name)
    {
        foreach (Transform child in _children)
            if (child.GameObject.Name == name) return child;
        foreach (Transform child in _children)
            if (child.FindByName(name) is { } found) return found;
        return null;
    }

    public Vector2 TransformPoint(Vector2 local) => Vector2.Transform(local, WorldMatrix);

    public Vector2 InverseTransformPoint(Vector2 world) =>
        Matrix3x2.Invert(WorldMatrix, out Matrix3x2 inverse) ? Vector2.Transform(world, inverse) : default;

    internal void Detach()
    {
        if (Parent != null)
        {
            NotifyLayout();
            Parent._children.Remove(this);
            Parent = null;
        }
        else
        {
            SceneTree.RemoveRoot(GameObject);
        }
    }

    /// <summary>Tells whoever arranges this object among its siblings that something changed.</summary>
    internal virtual void NotifyLayout() { }

    /// <summary>A dirty transform has only dirty ones below it, so marking stops at the first that is.</summary>
    protected void MarkDirty(bool force = false)
    {
        if (_dirty && !force) return;
        _dirty = true;
        for (int i = 0; i < _children.Count; i++) _children[i].MarkDirty(force);
    }

    /// <summary>Works out what depends on the parent's size, before the matrix is built.</summary>
    protected virtual void RefreshGeometry(Transform? parent) { }

    private void Refresh()
    {
        Transform? parent = Parent;
        if (parent is { _dirty: true }) parent.Refresh();
        RefreshGeometry(parent);
        _dirty = false;

        Vector3 position = LocalPosition;
        Matrix3x2 local;
        if (_rotation == 0)
        {
            local = new Matrix3x2(_scale.X, 0, 0, _scale.Y, position.X, position.Y);
        }
        else
        {
            (float sin, float cos) = MathF.SinCos(_rotation * (MathF.PI / 180));
            local = new Matrix3x2(cos * _scale.X, sin * _scale.X, -sin * _scale.Y, cos * _scale.Y, position.X, position.Y);
        }
        _world = parent == null ? local : local * parent._world;
        _worldZ = parent == null ? position.Z : parent._worldZ + position.Z;
    }

    protected void EnsureFresh()
    {
        if (_dirty) Refresh();
    }
}
