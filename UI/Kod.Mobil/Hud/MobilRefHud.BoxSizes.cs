using System.Collections;
using System.Numerics;

namespace Velquor.UI.Mobil;

// The player enlarges the boxes of chat and information, up and to the right.
public sealed partial class MobilRefHud
{
    private const string SizeKey = "VelquorHudBoy.";
    private const float ChatWidthShare = 0.6f, InfoWidthShare = 0.3f, HeightShare = 0.7f, SmallestScale = 0.01f;

    // What is as wide or high as this share of what it stands in grows with it; what lies beyond the others moves.
    private const float GrowingShare = 0.6f, MovingShare = 0.7f, TopShare = 0.3f;

    // How much larger than designed each box is, and which are. In English: "extra" and "large".
    private readonly Dictionary<string, Vector2> _ek85 = new(StringComparer.Ordinal);
    private readonly HashSet<string> _buyuk = new(StringComparer.Ordinal);

    // Others have come or gone since the boxes were fitted into the room between them.
    private bool _hasRoomChanged;

    /// <summary>How much higher than designed a window shows. In English: "how much it was enlarged".</summary>
    public static float BuyukEk79(UiWindow? w) => Instance is { } hud && w ? hud.BoyutEk85(w.Id.Value).Y * w.Entity.LocalScale.Y : 0;

    /// <summary>How much larger than designed a box is. In English: "extra size".</summary>
    internal Vector2 BoyutEk85(string id) => _ek85.GetValueOrDefault(id);

    /// <summary>Has a box be so much larger than designed, as far as there is room; false when nothing has changed. In English: "set the size".</summary>
    internal bool BoyutAyarla85(string id, Vector2 wanted)
    {
        if (Part(id) is not { } box)
            return false;
        var extra = BoyutSinir85(id, wanted);
        var by = extra - BoyutEk85(id);
        if (Math.Abs(by.X) < LeastGrowth && Math.Abs(by.Y) < LeastGrowth)
            return false;
        _ek85[id] = extra;
        if (extra.X > LeastGrowth || extra.Y > LeastGrowth)
            _buyuk.Add(id);
        else
            _buyuk.Remove(id);
        if (Math.Abs(by.X) >= LeastGrowth)
            Widen(box, by.X);
        if (Math.Abs(by.Y) >= LeastGrowth)
        {
            BuyutDikey(box, id, BoyutAct85(id), BoyutPort85(id), by.Y);
            return true;
        }
        MobilRefYerlesim.Place(box, false);
        Run(BuyutPortCo(id, BoyutPort85(id), 0, null));
        Run(JoystickOrtuCo());
        return true;
    }

    /// <summary>Keeps a box's size for the character. In English: "store the size".</summary>
    internal void BoyutKaydet85(string id)
    {
        var extra = BoyutEk85(id);
        _hasRoomChanged |= _halkaKaymis; // what fits beside the shifted ring may lie below it in its place
        HudMemory.Keep(BoyutAnahtar85(id), extra is { X: < LeastGrowth, Y: < LeastGrowth } ? null : extra);
    }

    // In English: "size limit".
    private Vector2 BoyutSinir85(string id, Vector2 wanted)
    {
        if (Part(id) is not { Set: { } set } box)
            return default;
        var local = box.Entity.LocalScale;
        var scale = Vector2.Max(new Vector2(local.X, local.Y), new Vector2(SmallestScale));
        Vector2 size = box.Rect.Rect.Size, at = box.Rect.Pos, designed = size - BoyutEk85(id);
        var share = id == ChatBox ? ChatWidthShare : InfoWidthShare;
        var room = EndOfRoom(Kutu(box), set) - at.X;
        if (id == ChatBox && InfoThatMakesRoom is { } info)
        {
            // The information goes on to the right with it, and may have to give back what the player has added.
            var beside = Varsayilan(info);
            room = Math.Min(room, scale.X * size.X + EndOfRoom(beside, set) - beside.Max.X + BoyutEk85(InfoBox).X * ScaleOf(info));
        }
        var widest = Math.Max(designed.X, Math.Min(share * set.DesignW, room) / scale.X);
        var wider = Limited(wanted.X, widest - designed.X);
        // The lower edge stays where it is.
        var below = scale.Y * size.Y - at.Y;
        var highest = Math.Max(designed.Y, Math.Min(HeightShare * set.DesignH, below - TopOfRoom(at.X, at.X + scale.X * (designed.X + wider), below, set)) / scale.Y);
        return new Vector2(wider, Limited(wanted.Y, highest - designed.Y));

        static float Limited(float wanted, float most) => Math.Clamp(MathF.Round(wanted), 0, Math.Max(0, MathF.Round(most)));
    }

    // The information, while it stands beside the chat and not where the player has put it.
    private UiWindow? InfoThatMakesRoom => Part(InfoBox) is { } info && info.Entity.Get<MobilRefAnchor>() is { yatay: MobilRefYatay.Voz, kullanici: false } ? info : null;

    // How far to the right a box may reach: below the ring its corner could be taken hold of no more.
    private float EndOfRoom(in RectF box, UiSetRoot set)
    {
        var end = set.DesignW - MobilRefYerlesim.Inset(set).Z;
        return RingAtHome() is { } ring && box.X < ring.X && box.Max.Y > ring.Y ? Math.Min(end, ring.X - Ara) : end;
    }

    // How far up a box may reach: the pet's lie in front of it, and below them its corner could be taken hold of no more.
    private float TopOfRoom(float left, float right, float lower, UiSetRoot set)
    {
        var top = MobilRefYerlesim.Inset(set).Y;
        foreach (var id in s_petBoxes)
        {
            if (LastOpen(id) is { } pet && Kutu(pet) is var taken && left < taken.Max.X && taken.X < right && taken.Max.Y < lower)
                top = Math.Max(top, taken.Max.Y + Ara);
        }
        return top;
    }

    private void Widen(UiWindow box, float by)
    {
        var before = box.Rect.Rect.Width;
        foreach (var child in box.Entity)
            BoyutDugumYatay85(child.Rect, before, by);
        box.Rect.Size += new Vector2(by, 0);
        if (box.Root is { } root)
            root.designSize = root.designSize with { X = MathF.Round(before + by) };
        if (box.Id.Value != ChatBox || Part(InfoBox) is not { } info || info.Entity.Get<MobilRefAnchor>() is not { yatay: MobilRefYatay.Voz } anchor)
            return;
        // The information makes room; one that the player has put elsewhere has its usual place there when it comes back.
        anchor.uzaklik += new Vector2(by * box.Entity.LocalScale.X / MobilRefYerlesim.DarOlcek(box.Set!.DesignW), 0);
        MobilRefYerlesim.Place(info, false);
        BoyutAyarla85(InfoBox, KeptSize(InfoBox)); // there is less room now, or again as much as it had
    }

    // In English: "size of a node, across".
    private static void BoyutDugumYatay85(RectNode? node, float parentWidth, float dx)
    {
        if (!node)
            return;
        var width = node.Rect.Width;
        if (!node.AnchorMin.X.Equals(node.AnchorMax.X))
        {
            width = parentWidth; // follows by itself
        }
        else if (width >= GrowingShare * parentWidth)
        {
            node.Size += new Vector2(dx, 0);
        }
        else
        {
            if (node.Pos.X + width / 2 > MovingShare * parentWidth)
                node.Pos += new Vector2(dx, 0);
            return;
        }
        foreach (var child in node.Entity)
            BoyutDugumYatay85(child.Rect, width, dx);
    }

    // In English: "enlarge upwards".
    private void BuyutDikey(UiWindow w, string id, string act, CQ7UIBase? port, float dy)
    {
        var before = w.Rect.Rect.Height;
        foreach (var child in w.Entity)
            BuyutDugum(child.Rect, before, dy, act);
        if (port is CUIChat && w.Rt("text0") is { } lines)
        {
            lines.Pos += new Vector2(0, dy);
            lines.Size += new Vector2(0, dy);
        }
        w.Rect.Size += new Vector2(0, dy);
        var hidden = dy < 0 ? HideLines(w) : null;
        if (w.Root is { } root)
            root.designSize = root.designSize with { Y = MathF.Round(before + dy) };
        if (w.Entity.Get<MobilRefAnchor>() is { kullanici: true } anchor)
            anchor.kullaniciKonum -= new Vector2(0, w.Entity.LocalScale.Y * dy);
        MobilRefYerlesim.Place(w, false);
        Run(BuyutPortCo(id, port, (int)MathF.Round(dy), hidden));
        Run(JoystickOrtuCo());
    }

    // In English: "enlarge a node".
    private static void BuyutDugum(RectNode? node, float parentHeight, float dy, string act)
    {
        if (!node)
            return;
        var height = node.Rect.Height;
        if (node.AnchorMin != node.AnchorMax)
        {
            height = parentHeight; // follows by itself
        }
        else if (height >= GrowingShare * parentHeight)
        {
            node.Size += new Vector2(0, dy);
        }
        else
        {
            var staysAbove = node.Entity.Get<MobilRefAction>()?.act == act || height / 2 - node.Pos.Y < TopShare * parentHeight;
            if (!staysAbove)
                node.Pos -= new Vector2(0, dy);
            return;
        }
        foreach (var child in node.Entity)
            BuyutDugum(child.Rect, height, dy, act);
    }

    // The lines of a smaller box would show at their old places until the game has broken them anew.
    private static List<GuiText> HideLines(UiWindow w)
    {
        List<GuiText> hidden = [];
        foreach (var child in w.Entity)
        {
            if (child.Get<GuiText>() is not { } text || child.Get<MobilRefAction>() is not null)
                continue;
            text.Alpha = 0;
            hidden.Add(text);
        }
        return hidden;
    }

    // From the designed sizes on: on another screen there is other room. In English: "load the sizes".
    private void BoyutYukle85()
    {
        foreach (var id in s_aboveStrip)
            BoyutAyarla85(id, default);
        FitBoxes();
    }

    // Whoever reads older lines keeps his place in a box that stays as it is.
    private void FitBoxes()
    {
        _hasRoomChanged = _halkaKaymis; // beside the shifted ring they have other room than in their places
        foreach (var id in s_aboveStrip)
            BoyutAyarla85(id, KeptSize(id));
    }

    // The pet's boxes have come or gone, for which others leave them room.
    private IEnumerator FollowPetCo()
    {
        yield return null; // they are in their place by then
        PlaceMiddleBoxes();
        _hasRoomChanged = true;
        ShiftRing();
    }

    private static Vector2 KeptSize(string id) => HudMemory.Read(BoyutAnahtar85(id)) ?? default;

    // Under which the character's size of a box is kept. In English: "size's key".
    private static string BoyutAnahtar85(string id) => $"{SizeKey}{id}.{HudMemory.NameOrNobody}";

    // What the button that enlarges a box is marked with. In English: "size's act".
    private static string BoyutAct85(string id) => id == ChatBox ? "chatbig" : "infobig";

    // The game's window behind a box. In English: "size's ported window".
    private static CQ7UIBase? BoyutPort85(string id) =>
        CGameProcedure.s_pProcMain is not { } main ? null : id == ChatBox ? main.m_pUIChatDlg : main.m_pUIMsgDlg;
}
