namespace Kestrune.Engine;

/// <summary>A named place in the scene tree that carries components.</summary>
public sealed class GameObject : EngineObject
{
    /// <summary>The components of the tree that is being built, if one is.</summary>
    private static List<Component>? _sleeping;

    private readonly List<Component> _components = [];
    private bool _activeSelf = true;

    public GameObject(string name, Transform? parent = null) : this(name, new Transform(), parent) { }

    private GameObject(string name, Transform transform, Transform? parent)
    {
        Name = name;
        Transform = transform;
        transform.GameObject = this;
        _components.Add(transform);
        if (parent != null) transform.SetParent(parent, keepWorldPosition: false);
        else SceneTree.AddRoot(this);
        ActiveInHierarchy = _activeSelf && (parent == null || parent.GameObject.ActiveInHierarchy);
    }

    /// <summary>An object whose place is an anchored rectangle, for views.</summary>
    public static GameObject NewRect(string name, Transform? parent = null) => new(name, new RectTransform(), parent);

    public string Name { get; set; }
    public string Tag { get; set; } = "";

    /// <summary>The template this object is the root of, if it was made from one.</summary>
    public Template? Source { get; private set; }

    /// <summary>The line of a template from which it was made.</summary>
    public TemplateNode? Node { get; internal set; }

    public Transform Transform { get; }
    public RectTransform Rect => (RectTransform)Transform;
    public bool ActiveInHierarchy { get; private set; }

    /// <summary>The object's own switch; it is shown only when every object above is active, too.</summary>
    public bool ActiveSelf => _activeSelf;

    public void SetActive(bool active)
    {
        if (_activeSelf == active || IsDestroyed) return;
        _activeSelf = active;
        RefreshActive();
        Transform.NotifyLayout();
    }

    public IReadOnlyList<Component> Components => _components;

    public T AddComponent<T>() where T : Component, new() => (T)Attach(new T());

    public Component AddComponent(Type type) => Attach((Component)Activator.CreateInstance(type)!);

    private Component Attach(Component component)
    {
        component.GameObject = this;
        _components.Add(component);
        if (_sleeping != null) _sleeping.Add(component);
        else component.WakeUp();
        return component;
    }

    /// <summary>The first component of this class, base class or interface.</summary>
    public T? GetComponent<T>() where T : class
    {
        for (int i = 0; i < _components.Count; i++)
            if (_components[i] is T found) return found;
        return null;
    }

    public Component? GetComponent(Type type)
    {
        for (int i = 0; i < _components.Count; i++)
            if (type.IsInstanceOfType(_components[i])) return _components[i];
        return null;
    }

    public T GetOrAddComponent<T>() where T : Component, new() => GetComponent<T>() ?? AddComponent<T>();

    /// <summary>This object's component, or the nearest one above.</summary>
    public T? GetComponentInParent<T>() where T : class
    {
        for (Transform? at = Transform; at != null; at = at.Parent)
            if (at.GameObject.GetComponent<T>() is { } found) return found;
        return null;
    }

    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !ActiveInHierarchy) return null;
        if (GetComponent<T>() is { } own) return own;
        for (int i = 0; i < Transform.ChildCount; i++)
            if (Transform.GetChild(i).GameObject.GetComponentInChildren<T>(includeInactive) is { } found) return found;
        return null;
    }

    /// <summary>All components of a kind in this object and below, in tree order.</summary>
    public void GetComponentsInChildren<T>(List<T> found, bool includeInactive = false) where T : class
    {
        if (!includeInactive && !ActiveInHierarchy) return;
        for (int i = 0; i < _components.Count; i++)
            if (_components[i] is T it) found.Add(it);
        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).GameObject.GetComponentsInChildren(found, includeInactive);
    }

    public List<T> GetComponentsInChildren<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        GetComponentsInChildren(found, includeInactive);
        return found;
    }

    /// <summary>
    /// A new object like this one was in its template: lists make their rows from the one that was written down.
    /// What was changed since is not copied.
    /// </summary>
    public GameObject Copy(Transform? parent = null) =>
        Build(Node ?? throw new InvalidOperationException($"{Name} comes from no template, so there is nothing to copy"), parent);

    /// <summary>Makes a whole tree before any of its components wakes. A build inside another leaves the waking to that one.</summary>
    internal static GameObject Build(TemplateNode node, Transform? parent, Template? source = null)
    {
        bool isOutermost = _sleeping == null;
        List<Component> made = _sleeping ??= [];
        try
        {
            GameObject root = node.Make(parent);
            root.Source = source;
            return root;
        }
        finally
        {
            if (isOutermost)
            {
                _sleeping = null;
                foreach (Component component in made) component.WakeUp();
            }
        }
    }

    /// <summary>Marks an object and all below it; it reads as absent at once and is torn down at the end of the frame.</summary>
    public static void Destroy(GameObject? it)
    {
        if (!it.Exists()) return;
        SceneTree.MarkForDestruction(it);
    }

    /// <summary>Takes a single component off its object.</summary>
    public static void Destroy(Component? it)
    {
        if (!it.Exists() || it is Transform) return;
        it.GameObject._components.Remove(it);
        it.Remove();
    }

    internal void MarkDestroyed()
    {
        IsDestroyed = true;
        for (int i = 0; i < Transform.ChildCount; i++) Transform.GetChild(i).GameObject.MarkDestroyed();
    }

    /// <summary>Disables everything first, then runs the destroy callbacks, children before their parents.</summary>
    internal void TearDown()
    {
        Silence();
        RemoveAll();
    }

    private void Silence()
    {
        // What was hung here after the object was destroyed goes, too.
        IsDestroyed = true;
        for (int i = 0; i < _components.Count; i++) _components[i].Silence();
        for (int i = 0; i < Transform.ChildCount; i++) Transform.GetChild(i).GameObject.Silence();
    }

    private void RemoveAll()
    {
        for (int i = Transform.ChildCount - 1; i >= 0; i--) Transform.GetChild(i).GameObject.RemoveAll();
        for (int i = _components.Count - 1; i >= 0; i--) _components[i].Remove();
    }

    internal void RefreshActive()
    {
        bool active = _activeSelf && (Transform.Parent == null || Transform.Parent.GameObject.ActiveInHierarchy);
        if (active == ActiveInHierarchy) return;
        ActiveInHierarchy = active;
        // By index and with a fresh count: callbacks may add components and children.
        for (int i = 0; i < _components.Count; i++)
        {
            if (!active) _components[i].StopAllRoutines();
            _components[i].RefreshLive();
        }
        for (int i = 0; i < Transform.ChildCount; i++) Transform.GetChild(i).GameObject.RefreshActive();
    }

    public override string ToString() => Name;
}
