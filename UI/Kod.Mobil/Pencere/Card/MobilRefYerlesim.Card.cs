using System.Numerics;

namespace Velquor.UI.Mobil;

// The card of an item never lies on the item that was tapped, nor on others of its window as long as there is room elsewhere.
public static partial class MobilRefYerlesim
{
    private const string Card = "re_newtooltip", Stall = "re_tradeinventory", Trade = "re_personaltrade", Consent = "btn_trade_my";

    /// <summary>How far the card keeps from the upper and lower edge of the safe area. In English: "card's margin".</summary>
    private const float KartPay = 12;

    private const float CardGap = 8;

    /// <summary>How high the prices below the card are, with the gap above them; 0 without them. In English: "price panel".</summary>
    public static float s_fFiyatPanel82;

    // Most windows have a card of their own. Some share one, which is a window by itself.
    private static bool PlaceSharedCard(UiWindow card, MobilRefAnchor anchor, UiSetRoot set)
    {
        TakeDesignSize(card.Rect, card.Root!.designSize, keepTaller: false);
        Pin(card.Rect);
        KartBoyu(card.Rect);
        var size = Vector2.Max(card.Rect.Rect.Size, Vector2.One);
        var shrunk = FitHeight(set, size.Y);
        size *= shrunk;
        Scale(card.Entity, shrunk);
        var at = PlaceCard(card.Rect, OwnerOf(card.Entity), set, anchor.Yerlestir(set.DesignW, set.DesignH, size.X, size.Y, Inset(set), 1), size);
        card.Rect.Pos = at with { Y = -at.Y };
        SyncPort(card);
        MobilStandart.Uygula(card, false);
        return true;
    }

    // Of an item with very many lines all has to show, above all the buttons below them.
    private static float FitHeight(UiSetRoot set, float height)
    {
        var insets = Inset(set);
        return Math.Min(1, (set.DesignH - insets.Y - insets.W - 2 * KartPay) / height);
    }

    private static Vector2 PlaceCard(RectNode card, UiWindow? host, UiSetRoot set, Vector2 at, Vector2 size)
    {
        var hostId = host?.Id.Value ?? "";
        KartZemin(card);
        KartDugmeleri(card, hostId);
        size.Y += s_fFiyatPanel82;
        var insets = Inset(set);
        float top = insets.Y + KartPay, lowest = set.DesignH - insets.W - size.Y - KartPay;
        at.Y = Math.Min(at.Y, Math.Max(top, lowest));

        var around = host is null ? default : BoxOf(host);
        if (host is not null && hostId == Stall)
            return new Vector2(Beside(around, insets.X), Math.Clamp(around.Y, top, Math.Max(top, lowest)));
        if (CUIImageTooltipDlg.MobilCapaGuncel25(out var tapped))
        {
            var owner = host ?? (PortBridge.Current?.TapSelIcon == null ? null : OwnerOf(card.Entity));
            var item = OnScreen(tapped, owner, owner is null ? around : BoxOf(owner));
            at = new Vector2(Beside(owner is null ? item : WithPanel(owner), AtEdge(item)), Math.Clamp(item.Y, top, Math.Max(top, lowest)));
            return owner?.Id.Value == Trade ? AboveConsent(owner, at, size, top) : at;
        }
        if (host is null || !Overlap(around, new RectF(at.X, at.Y, size.X, size.Y)))
            return at;
        return new Vector2(Beside(around, at.X), at.Y < top ? top : Math.Min(at.Y, Math.Max(top, lowest)));

        // Left of a box, else right of it, else where there is room.
        float Beside(RectF box, float otherwise)
        {
            var left = box.X - CardGap - size.X;
            if (left >= insets.X)
                return left;
            var right = box.X + box.Width + CardGap;
            return right + size.X > set.DesignW - insets.Z ? otherwise : right;
        }

        // At the edge of the screen that is farther from the item, and beside the item where even that would cover it.
        float AtEdge(RectF item)
        {
            var rightmost = Math.Max(insets.X, set.DesignW - insets.Z - size.X);
            var isItemRight = item.Center.X > insets.X + (set.DesignW - insets.X - insets.Z) / 2;
            var edge = isItemRight ? insets.X : rightmost;
            return edge < item.Max.X && item.X < edge + size.X ? Beside(item, rightmost) : edge;
        }
    }

    // On narrow screens the card lies over the trade: a second tap where its button was must not agree to that. A card that is too long to end above has its button below.
    private static Vector2 AboveConsent(UiWindow trade, Vector2 at, Vector2 size, float top)
    {
        if (trade.Node(Consent) is not { } button)
            return at;
        var consent = MobilPencereDuzen.Yer(button, trade.Entity.Parent!);
        var above = consent.Y - CardGap - size.Y;
        return above >= top && Overlap(consent, RectF.From(at, size)) ? at with { Y = above } : at;
    }

    // The game knows of no scales: in an enlarged window an item stands elsewhere than it says.
    private static RectF OnScreen(in _RECT item, UiWindow? host, RectF around)
    {
        int width = item.right - item.left, height = item.bottom - item.top;
        if (host is not PortBridgeWindow { Port.m_rcRegion: var window })
            return new RectF(item.left, item.top, width, height);
        float x = ScaleOr1(host.Entity.LocalScale.X), y = ScaleOr1(host.Entity.LocalScale.Y);
        return new RectF(around.X + (item.left - window.left) * x, around.Y + (item.top - window.top) * y, width * x, height * y);
    }

    // On the screen, y down.
    private static RectF BoxOf(UiWindow window)
    {
        Vector2 at = window.Rect.Pos, size = window.Rect.Rect.Size;
        var scale = window.Entity.LocalScale;
        return new RectF(at.X, -at.Y, size.X * (scale.X <= 0 ? 1 : scale.X), size.Y * (scale.Y <= 0 ? 1 : scale.Y));
    }

    // The bag's costumes open beyond its window.
    private static RectF WithPanel(UiWindow window)
    {
        var box = BoxOf(window);
        if (window.Id.Value != Inventory)
            return box;
        var beyond = Math.Max(0, -MobilTakimCerceve.GorunurVoz(window)) * ScaleOr1(window.Entity.LocalScale.X);
        return new RectF(box.X - beyond, box.Y, box.Width + beyond, box.Height);
    }

    private static bool Overlap(RectF a, RectF b) =>
        a.X < b.X + b.Width && b.X < a.X + a.Width && a.Y < b.Y + b.Height && b.Y < a.Y + a.Height;

    [Reset(Lifetime.Host)]
    private static void ResetCard() => s_fFiyatPanel82 = 0;
}
