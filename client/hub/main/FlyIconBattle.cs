using System.Numerics;

namespace Kestrune.Client;

/// <summary>Coins of fallen enemies, behind the windows of the main screen.</summary>
public sealed class FlyIconBattle : FlyIcons
{
    private static FlyIconBattle? _ins;

    public static FlyIconBattle Ins => Get(ref _ins, UILayer.Battle);

    /// <summary>A whole wave may fall at once, and its coins must not bury the fight.</summary>
    protected override float IconScale => 0.6f;

    protected override Action PlayFlySound => static () => BattleSound.Play(SoundId.Fly);

    public static void Fly(int itemId, Vector2 start, Vector2 end, int count, Action? done) =>
        Ins.Start(PictureOf(itemId), start, end, count, done);

    public static void SetRoot(Transform root)
    {
        Ins.Transform.SetParent(root, keepWorldPosition: false);
        Ins.Transform.LocalPosition = Vector3.Zero;
        Ins.Transform.LocalScale = Vector3.One;
    }
}
