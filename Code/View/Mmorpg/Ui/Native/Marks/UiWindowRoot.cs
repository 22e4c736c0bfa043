using System.Numerics;

namespace Velquor.View;

/// <summary>Stands on the root of each window and of each window inside a window, with what the layout says of it as a whole.</summary>
public sealed class UiWindowRoot : Component
{
    /// <summary>Designs from this version on keep their own places and looks, whatever the game's side says.</summary>
    public const int ReferenceDesign = 200;

    public string windowId = "";
    public string source = "";
    public UiSet set;

    /// <summary>"Hud", or "Giris" for the screens before the game.</summary>
    public string family = "";

    public bool used = true;
    public WindowScope scope;

    /// <summary>The UISTYLE_ bits.</summary>
    public uint style;

    /// <summary>Whole numbers. Windows change it while they run.</summary>
    public Vector2 designSize;

    /// <summary>The top-left corner, y down; whole numbers.</summary>
    public Vector2 designPos;

    public MobilKural mobil;
    public int generatorVersion;
    public string sourceHash = "";
}

/// <summary>Whose places of a window are kept.</summary>
public enum WindowScope
{
    Character,
    Shared,
}

/// <summary>What becomes of a window on a small screen. In English: "mobile rule".</summary>
public enum MobilKural
{
    /// <summary>It keeps its place.</summary>
    Ayni,
    /// <summary>It fills the screen.</summary>
    TamEkran,
    /// <summary>It floats.</summary>
    Yuzer,
    /// <summary>It is a part of the new HUD.</summary>
    HudYeni,
    /// <summary>There is none.</summary>
    Yok,
}
