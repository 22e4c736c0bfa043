using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Places the windows that were drawn for the phone: at the edge of the screen that their design names. In English: "mobile reference: placement".</summary>
public static partial class MobilRefYerlesim
{
    /// <summary>Designs from this version on were drawn for the phone.</summary>
    public const int MinGeneratorVersion = UiWindowRoot.ReferenceDesign;

    /// <summary>How wide the stage is for which whole screens were drawn. In English: "stage width".</summary>
    public const float SahneW = 2522;

    /// <summary>How wide the drawing of it is. In English: "stage width in the mock-up".</summary>
    public const float SahneMockW = 1560;

    /// <summary>Screens narrower than this share of the stage shrink their HUD. In English: "narrow threshold".</summary>
    public const float DarEsik = 0.8f;

    /// <summary>Pixels of the stage for one of the drawing.</summary>
    public const float MobilRef_K = 1.6166666f;

    // What the device may cover at most, as a share of the screen; one that claims more than half of it is not believed.
    private const float MostCovered = 0.12f, LeastFree = 0.5f;
    private const float SmallestScale = 0.0005f, SmallestOwnScale = 0.001f;

    private static readonly Vector2 s_topLeft = new(0, 1);

    /// <summary>Whether a window was drawn for the phone, and says where on the screen it belongs.</summary>
    public static bool IsRef(UiWindow? w) => w && Anchor(w.Root) is not null;

    /// <summary>What the device covers, in design pixels: left, top, right, bottom.</summary>
    public static Vector4 Inset(UiSetRoot set)
    {
        var safe = AppWindow.SafeArea;
        float width = Graphics.Width, height = Graphics.Height;
        if (width < 1 || height < 1 || safe.Width < width * LeastFree || safe.Height < height * LeastFree)
            return default;
        var toDesign = set.DesignH / height;
        return new Vector4(
            Capped(safe.X, width),
            Capped(height - safe.Y - safe.Height, height),
            Capped(width - safe.X - safe.Width, width),
            Capped(safe.Y, height));

        float Capped(float covered, float whole) => MathF.Round(Math.Min(covered, MostCovered * whole) * toDesign);
    }

    /// <summary>Sizes, scales and places a window; false for one that was not drawn for the phone.</summary>
    /// <param name="w">The window.</param>
    /// <param name="keepTaller">Leaves a window higher that the game has made higher than its design.</param>
    public static bool Place(UiWindow? w, bool keepTaller)
    {
        if (!w || w is not { Root: { } root, Set: { } set } || Anchor(root) is not { } anchor)
            return false;
        if (w.Id.Value == Card)
            return PlaceSharedCard(w, anchor, set);
        TakeDesignSize(w.Rect, root.designSize, keepTaller);

        var size = Vector2.Max(w.Rect.Rect.Size, Vector2.One);
        var insets = Inset(set);
        var narrow = DarOlcek(set.DesignW);
        var scale = ScaleOf(w, anchor, size, Room(set, insets), narrow, IsOfHud(w));
        Scale(w.Entity, scale);
        w.ScreenShare = IsOfHud(w) && !FillsStage(w.Rect) ? narrow : 1;

        size *= scale;
        var at = anchor.kullanici ? Held(w, anchor.kullaniciKonum, size) : Home(w, anchor, size);
        at = new Vector2(MathF.Round(at.X), MathF.Round(at.Y));
        Pin(w.Rect);
        w.Rect.Pos = at with { Y = -at.Y };

        // Only the HUD has its parts dragged, and does so itself.
        if (w.Entity.Get<UiWindowDrag>() is { } drag)
            drag.Enabled = false;
        if (FillsStage(w.Rect) && w.Rect.Rect.Height >= set.DesignH - FrameTolerance && w.Entity.Get<GuiGraphic>() is { } frame)
            frame.Hits = false;
        Genislet(w, set.DesignW, at.X, anchor.guvenliAlan ? insets : default);
        SyncPort(w);
        MobilStandart.Uygula(w, false);
        if (MobilRefHud.Instance is { } hud)
            hud.Yerlesti(w);
        return true;
    }

    /// <summary>The upper left corner of a window that the player has not moved, y down.</summary>
    internal static Vector2 Home(UiWindow w, MobilRefAnchor anchor, Vector2 size)
    {
        var set = w.Set!;
        var isHud = IsOfHud(w);
        var at = anchor.Yerlestir(set.DesignW, set.DesignH, size.X, size.Y, Inset(set), isHud ? DarOlcek(set.DesignW) : 1);
        return isHud && MobilRefHud.Instance is { } hud ? hud.BesidePet(anchor, at, size) : at;
    }

    /// <summary>The nearest place to one that the player has chosen: only what is clear around a window may leave the safe area, and no part of the HUD lies below the ring.</summary>
    internal static Vector2 Held(UiWindow w, Vector2 at, Vector2 size)
    {
        var set = w.Set!;
        Vector4 insets = Inset(set), clear = MobilHudSurukle.SaydamPay(w);
        float left = insets.X - clear.X, top = insets.Y - clear.Y;
        at = new Vector2(
            Math.Clamp(at.X, left, Math.Max(left, set.DesignW - insets.Z - size.X + clear.Z)),
            Math.Clamp(at.Y, top, Math.Max(top, set.DesignH - insets.W - size.Y + clear.W)));
        return MobilRefHud.Instance is { } hud && hud.IsHudPart(w) ? hud.BesideRing(at, size) : at;
    }

    /// <summary>Has the game's controls follow the objects of a window. In English: "sync with the ported window".</summary>
    public static void SyncPort(UiWindow? w)
    {
        if (w is PortBridgeWindow { Port: not null })
            PortBridge.Current?.RequestSyncFromNative(w);
    }

    /// <summary>How much smaller the HUD is on a screen of this width. In English: "narrow scale".</summary>
    public static float DarOlcek(float width) => Math.Min(1, width / (SahneW * DarEsik));

    private static MobilRefAnchor? Anchor(UiWindowRoot? root) =>
        root is { generatorVersion: >= MinGeneratorVersion } ? root.Entity.Get<MobilRefAnchor>() : null;

    private static void TakeDesignSize(RectNode rect, Vector2 designed, bool keepTaller)
    {
        if (designed is not { X: > 0, Y: > 0 })
            return;
        var now = rect.Rect.Size;
        if (keepTaller && Math.Abs(now.X - designed.X) <= 1 && now.Y > designed.Y)
            designed.Y = now.Y;
        if (rect.AnchorMin != s_topLeft || rect.AnchorMax != s_topLeft)
            rect.AnchorMin = rect.AnchorMax = s_topLeft;
        rect.Size = designed;
    }

    private static float ScaleOf(UiWindow w, MobilRefAnchor anchor, Vector2 size, Vector2 room, float narrow, bool isHud)
    {
        if (FillsStage(w.Rect))
            return narrow < 1 && HasSlots(w.Entity) ? narrow : 1;
        var most = Math.Min(room.X / size.X, room.Y / size.Y);
        var scale = Math.Min(1, most);
        if (isHud && scale >= narrow)
            scale = narrow;
        return anchor.olcek > 0 && Math.Abs(anchor.olcek - 1) > SmallestOwnScale ? Math.Min(scale * anchor.olcek, most) : scale;
    }

    private static Vector2 Room(UiSetRoot set, Vector4 insets) =>
        Vector2.Max(new Vector2(set.DesignW - insets.X - insets.Z, set.DesignH - insets.Y - insets.W), Vector2.One);

    private static bool IsOfHud(UiWindow w) => MobilRefHud.HudParcalari.Contains(w.Id.Value) || w.Root is { family: "Hud" };

    private static void Scale(Entity entity, float scale)
    {
        if (Math.Abs(entity.LocalScale.X - scale) > SmallestScale)
            entity.LocalScale = new Vector3(scale, scale, 1);
    }

    private static void Pin(RectNode rect)
    {
        if (rect.AnchorMin != s_topLeft || rect.AnchorMax != s_topLeft)
            rect.AnchorMin = rect.AnchorMax = s_topLeft;
        rect.Pivot = s_topLeft;
    }
}
