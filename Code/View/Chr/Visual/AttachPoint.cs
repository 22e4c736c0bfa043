using System.Numerics;

namespace Velquor.View;

/// <summary>Marks the place on a character at which an item hangs.</summary>
public sealed class AttachPoint : Component
{
    // As the table of items has them.
    private const int WingsPoint = 110, FairyPoint = 111, TalismanPoint = 113, EmblemPoint = 114;

    public int jointIndex = -1;
    public AttachKind kind = AttachKind.Unknown;
    public string itemKey = "";

    /// <summary>The kind for an item's attach point, or else for the hand that holds it.</summary>
    public static AttachKind KindOf(int plugPosition, int attachPoint) => (attachPoint, plugPosition) switch
    {
        (WingsPoint, _) => AttachKind.Wings,
        (FairyPoint, _) => AttachKind.Fairy,
        (TalismanPoint, _) => AttachKind.Talisman,
        (EmblemPoint, _) => AttachKind.Emblem,
        (_, GameDef.PLUG_POS_RIGHTHAND) => AttachKind.RightHand,
        (_, GameDef.PLUG_POS_LEFTHAND) => AttachKind.LeftHand,
        _ => AttachKind.Unknown,
    };

    public void SetOffset(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        Entity.LocalPosition = position;
        Entity.LocalRotation = rotation;
        Entity.LocalScale = scale;
    }
}
