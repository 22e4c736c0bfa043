using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Stands beside the menu button for an event's entry window that the player has put away. In English: "mobile event icon".</summary>
public sealed partial class MobilEtkinlikSimge : Component
{
    private const double SearchSeconds = 0.5;
    private const float GapToMenu = 14, NameShare = 0.27f, TimeShare = 0.21f;

    private static readonly Color s_nameColor = new Color32(255, 222, 110, 255), s_timeColor = new Color32(240, 240, 228, 255);

    private static MobilEtkinlikSimge? s_ornek; // In English: "instance".
    private static double s_araAn; // In English: "moment of the search".

    private RectNode _rt = null!;

    // The player can drag the menu button, and the icon goes with it: at its right, or at its left where it would be out of reach.
    private RectNode _menu = null!;
    private Vector2 _fromMenu, _leftOfMenu;

    // Name and time, and what they say. In English: "name", "time" and "last".
    private GuiText _ad = null!, _sure = null!;
    private string _sonAd = "";
    private int _sonSn = -1;

    /// <summary>Joins it to the game, with each new set of windows. In English: "reset".</summary>
    public static void Sifirla()
    {
        ResetStatics();
        CUITempleEnter25.KucukDegisti79 = Degisti;
    }

    protected override void OnUpdate() => Refresh();

    protected override void OnDestroy()
    {
        if (ReferenceEquals(s_ornek, this))
            s_ornek = null;
    }

    // The entry window that was put away. In English: "small".
    private static CUITempleEnter25? Kucuk() => CGameProcedure.s_pProcMain is not { } main ? null
        : main.m_pUIBdwEnter25 is { SimgeGor79: true } defence ? defence
        : main.m_pUIChaosEnter25 is { SimgeGor79: true } chaos ? chaos : null;

    // In English: "changed".
    private static void Degisti()
    {
        if (!s_ornek && Kucuk() != null && Clock.Unscaled >= s_araAn)
        {
            s_araAn = Clock.Unscaled + SearchSeconds;
            var buttons = new List<GuiButton>();
            World.Find(buttons);
            if (buttons.Find(static button => button.Name == "btn_menu" && button.Entity.Parent?.Name == MobilRefHud.HudId) is { Entity.Rect: { } menu })
                Kur(menu);
        }
        if (s_ornek)
            s_ornek.Refresh();
    }

    // In English: "set up".
    private static void Kur(RectNode menu)
    {
        var picture = LargestPicture(menu) ?? menu;
        var side = Math.Max(picture.Rect.Width, picture.Rect.Height);
        var parent = menu.Entity.Parent!;
        var rect = new Entity("mobil_etkinlik_simge", parent, rect: true, menu.Entity.Layer).Rect!;
        rect.AnchorMin = menu.AnchorMin;
        rect.AnchorMax = menu.AnchorMax;
        rect.Pivot = menu.Pivot;
        rect.Size = new Vector2(side);
        RectF around = MobilPencereDuzen.Yer(picture.Entity, parent), own = MobilPencereDuzen.Yer(rect.Entity, parent);
        rect.Pos += new Vector2(around.Max.X + GapToMenu - own.X, own.Y - around.Y);
        rect.Entity.SiblingIndex = menu.Entity.SiblingIndex + 1;

        var image = rect.Entity.Add<GuiImage>();
        image.Sprite = Zemin();
        var button = rect.Entity.Add<GuiButton>();
        button.Look = GuiLook.None;
        button.Clicked.Add(Dokun);
        var icon = s_ornek = rect.Entity.Add<MobilEtkinlikSimge>();
        icon._rt = rect;
        icon._menu = menu;
        icon._fromMenu = rect.Pos - menu.Pos;
        icon._leftOfMenu = icon._fromMenu - new Vector2(around.Width + 2 * GapToMenu + side, 0);
        icon._ad = Caption(rect.Entity, "ad", 0.5f, 0.8f, side * NameShare, s_nameColor);
        icon._ad.Bits = FontBits.Bold;
        icon._sure = Caption(rect.Entity, "sure", 0.21f, 0.5f, side * TimeShare, s_timeColor);
        icon.Show(false);
    }

    private static RectNode? LargestPicture(RectNode menu)
    {
        var images = new List<GuiImage>();
        menu.Entity.All(images, inactive: true);
        return images.Where(image => image.Entity != menu.Entity && image.Sprite).Select(static image => image.Entity.Rect!)
            .MaxBy(static rect => rect.Rect.Width * rect.Rect.Height);
    }

    private static GuiText Caption(Entity icon, string name, float low, float high, float size, Color color)
    {
        var rect = new Entity(name, icon, rect: true, icon.Layer).Rect!;
        (rect.AnchorMin, rect.AnchorMax) = (new Vector2(0.2f, low), new Vector2(0.8f, high));
        rect.OffsetMin = rect.OffsetMax = Vector2.Zero;
        rect.Entity.Add<UiYaziIz>().muaf = true;
        MobilYaziSerbest.Kur(rect.Entity);
        var text = rect.Entity.Add<GuiText>();
        text.Hits = text.Wrap = false;
        text.Align = TextAlign.Center | TextAlign.Middle;
        text.AutoSize = true;
        text.AutoMin = size / 2;
        text.AutoMax = size;
        text.Color = color;
        return text;
    }

    // In English: "touch".
    private static void Dokun()
    {
        Kucuk()?.Buyut79();
        if (s_ornek)
            s_ornek.Refresh();
    }

    private void Refresh()
    {
        var window = Kucuk();
        Show(window != null);
        if (window == null)
            return;
        if (_menu)
            Follow(_menu);
        if (window.SimgeAd79 is var name && name != _sonAd)
            _ad.Text = _sonAd = name;
        if (window.KalanSn79 is var left && left != _sonSn)
            _sure.Text = $"{(_sonSn = left) / 60:00}:{left % 60:00}";
    }

    private void Follow(RectNode menu)
    {
        _rt.Pos = menu.Pos + _fromMenu;
        if (MobilRefHud.Instance is { } hud && !hud.IsInReach(Entity))
            _rt.Pos = menu.Pos + _leftOfMenu;
    }

    // The object stays on, so that it sees when the window is put away again.
    private void Show(bool on)
    {
        foreach (var child in _rt.Entity)
            child.Active = on;
        if (Entity.Get<GuiImage>() is { } ground && ground.Enabled != on)
            ground.Enabled = on;
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_ornek = null;
        s_araAn = 0;
        s_zemin = null;
    }
}
