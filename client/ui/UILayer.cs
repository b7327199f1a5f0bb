namespace Kestrune.Client;

/// <summary>The layers of views. Their order on the screen is that of <see cref="UIRoot"/>, not of the numbers.</summary>
public enum UILayer
{
    SceneMain = -1,
    Default = 0,
    PopUp = 1,
    Top = 2,
    Battle = 3,
    IdlePanel = 4,
}

/// <summary>Whether a view class has one instance or one for each show.</summary>
public enum UIType
{
    Single = 0,
    Multiple = 1,
}
