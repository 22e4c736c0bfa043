using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Has the player drag a part of the HUD. In English: "mobile HUD: drag".</summary>
public sealed partial class MobilHudSurukle : Component
{
    /// <summary>How far nothing shows inside a window's edges: left, top, right, bottom. In English: "transparent margin".</summary>
    public static Vector4 SaydamPay(UiWindow w) => w.Id.Value == "re_hpbar" ? new Vector4(14, 8, 60, 34) : default;

    /// <summary>Makes a part one that can be dragged. In English: "set up".</summary>
    public static void Kur(UiWindow w)
    {
    }

    /// <summary>Brings the character's own place of a part back; false without one. In English: "load".</summary>
    public static bool Yukle(UiWindow w) => false;
}
