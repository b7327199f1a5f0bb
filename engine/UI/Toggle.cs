namespace Kestrune.Engine;

/// <summary>Is on or off. A child called "On" shows only while it is on, one called "Off" only while it is off.</summary>
public sealed class Toggle : Component, IPointerClick
{
    private GameObject? _on, _off;
    private bool _isOn;

    public bool Interactable { get; set; } = true;

    public Signal<bool> onValueChanged { get; } = new();

    /// <summary>The group it belongs to: the nearest one above.</summary>
    public ToggleGroup? Group { get; private set; }

    /// <summary>Setting it reports the change; <see cref="SetSilently"/> does not.</summary>
    public bool IsOn
    {
        get => _isOn;
        set => Set(value, report: true);
    }

    public void SetSilently(bool isOn) => Set(isOn, report: false);

    protected internal override void Awake()
    {
        _on = Transform.Find("On")?.GameObject;
        _off = Transform.Find("Off")?.GameObject;
        Show();
    }

    protected internal override void OnEnable()
    {
        Group = GameObject.GetComponentInParent<ToggleGroup>();
        Group?.Add(this);
    }

    protected internal override void OnDisable() => Group?.Remove(this);

    public void OnPointerClick(PointerEvent e)
    {
        if (!Interactable || e.Button != PointerButton.Left) return;
        if (_isOn && Group is { AllowNone: false }) return;
        PointerInput.NoteSwitched(GameObject);
        IsOn = !_isOn;
    }

    private void Set(bool isOn, bool report)
    {
        if (_isOn == isOn) return;
        _isOn = isOn;
        Show();
        if (isOn) Group?.SwitchOffOthers(this, report);
        if (report) onValueChanged.Invoke(isOn);
    }

    private void Show()
    {
        _on?.SetActive(_isOn);
        _off?.SetActive(!_isOn);
    }
}
