using System.Numerics;

namespace Velquor.UI.Mobil;

// Brings everything to its place that depends on where the HUD's windows stand. In English: "arrangement".
public sealed partial class MobilRefHud
{
    /// <summary>How many design pixels lie between neighbours in the HUD. In English: "gap".</summary>
    internal const float Ara = 13;

    /// <summary>How high a row of the HUD is: the server's box, a folded box, the chat's tabs. In English: "row".</summary>
    internal const float Satir = 71;

    /// <summary>The side of the small buttons that enlarge and fold. In English: "small".</summary>
    internal const float Kucuk = 58;

    private const string LootWindow = "re_droppeditem", SkillRing = "re_hotkey";

    private bool _duzenda; // In English: "being arranged".

    // Something shows at another scale than before, and its texts have to follow.
    private bool _isRescaled;

    // The whole screen, in design pixels.
    private RectNode? Layer => _hud ? _hud.Entity.Parent?.Rect : null;

    private float LayerHeight => Layer?.Rect.Height ?? MobilRef_DesignH;

    /// <summary>Lays out all parts; for whatever has changed one of them. In English: "arrange".</summary>
    public void Duzenle()
    {
        // Windows that are placed here tell of it.
        if (_duzenda)
            return;
        _duzenda = true;
        try
        {
            Guard(DuzenKur, "düzen kurulumu");
            Guard(HpVeMenu, "oyuncu kutusu / Menü");
            Guard(UstSag, "sunucu kutusu / kamera");
            Guard(SohbetIc, "sohbet");
            Guard(BilgiIc, "bilgi kutusu");
            Guard(Katlama, "katlama");
            Guard(PartiAdlari, "parti adları");
            Guard(MenuBasarim, "M menü başarımlar");
            FollowScale();
        }
        finally
        {
            _duzenda = false;
        }
    }

    /// <summary>The same, for others. In English: "arrange again".</summary>
    public void YenidenDuzenle() => Duzenle();

    /// <summary>A window was placed that was drawn for the phone, or the player drags it. In English: "settled in its place".</summary>
    public void Yerlesti(UiWindow? w)
    {
        if (!w)
            return;
        if (w.Id.Value == SkillRing)
            MobilHalkaYuva.Kur(w);
        if (_ready && !_duzenda && _hud && w.Id.Value != LootWindow && IsHudPart(w))
            Duzenle();
        // It may have come back below the shifted ring, and the strip may have gone from there.
        if (_halkaKaymis && !_isMakingWay && Array.IndexOf(s_aboveStrip, w.Id.Value) >= 0)
            ShiftRing();
    }

    /// <summary>Places an object of the HUD's window, wherever it hangs: in design pixels from the screen's upper left corner. In English: "put".</summary>
    internal void KoyDis(Entity? node, float x, float y, float w, float h)
    {
        Koy(node, x, y, w, h);
        FollowScale();
    }

    /// <summary>The box of a window as it stands. In English: "box".</summary>
    internal static RectF Kutu(UiWindow w)
    {
        Vector2 at = w.Rect.Pos, size = SizeOf(w);
        return new RectF(at.X, -at.Y, size.X, size.Y);
    }

    /// <summary>Where a window stands as long as the player has not moved it. In English: "default".</summary>
    internal static RectF Varsayilan(UiWindow w)
    {
        if (w.Entity.Get<MobilRefAnchor>() is not { } anchor || !w.Set)
            return Kutu(w);
        var size = SizeOf(w);
        return RectF.From(MobilRefYerlesim.Home(w, anchor, size), size);
    }

    /// <summary>Has a text stay in one line, whole. In English: "single line".</summary>
    internal static void TekSatir(GuiText? text)
    {
        if (!text)
            return;
        text.Wrap = false;
        if (text.Overflow is TextOverflow.Ellipsis or TextOverflow.Truncate)
            text.Overflow = TextOverflow.Overflow;
    }

    internal static Vector2 SizeOf(UiWindow w)
    {
        var scale = w.Entity.LocalScale;
        return w.Rect.Rect.Size * new Vector2(scale.X, scale.Y);
    }

    // In English: "put".
    private void Koy(Entity? node, float x, float y, float w, float h)
    {
        if (!node || !_hud)
            return;
        // From now on the placement of the window leaves it alone.
        if (node.Get<MobilRefDuzenli>() is null)
            node.Add<MobilRefDuzenli>();
        _isRescaled |= node.LocalScale != Vector3.One;
        node.LocalScale = Vector3.One;
        if (Layer is not { } layer || node is not { Rect: { } rect, Parent: { Rect: { } parent } above })
            return;
        var screen = layer.Rect;
        var corner = Vector3.Transform(Vector3.Transform(new Vector3(screen.X + x, screen.Max.Y - y, 0), layer.Entity.ToWorld), above.ToLocal);
        var ratio = layer.Entity.WorldScale.X is > 0 and var unit && above.WorldScale.X / unit is > 0 and var share ? share : 1;
        var topLeft = new Vector2(0, 1);
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = topLeft;
        rect.Pos = new Vector2(MathF.Round(corner.X - parent.Rect.X), MathF.Round(corner.Y - parent.Rect.Max.Y));
        rect.Size = new Vector2(MathF.Round(w / ratio), MathF.Round(h / ratio));
    }

    private void FollowScale()
    {
        if (_isRescaled && _hud)
            UiYaziStandardi.ApplyWindow(_hud, force: true);
        _isRescaled = false;
    }

    // The box of an object on the screen. In English: "design box".
    private RectF TasarimKutu(Entity node) => Layer is { } layer ? MobilPencereDuzen.Yer(node, layer.Entity) : default;

    private static void SingleLines(Entity? root)
    {
        if (!root)
            return;
        var texts = new List<GuiText>();
        root.All(texts, inactive: true);
        texts.ForEach(TekSatir);
    }
}
