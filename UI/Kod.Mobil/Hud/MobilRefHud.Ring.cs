using System.Collections;
using System.Numerics;

namespace Velquor.UI.Mobil;

// The ring of skills makes room for the windows at the right.
public sealed partial class MobilRefHud
{
    private const string RingColumn = "Hotkey_vertical";
    private const float RingGap = 12;

    private static readonly string[] s_ringParts = ["btn_saldir", "btn_sonraki_hedef", "btn_hedef_iptal", "btn_yakin_canavar", "btn_dusman_oyuncu"];
    private static readonly string[] s_ringBeginnings = ["button.slotR", "zemin:", "mobil_cd_", "strpage", "btn_sayfa_"];

    // Buttons of the HUD that the ring may come to lie on.
    private static readonly string[] s_besideRing = ["btn_serit", "duzen_bilgi_ac", "duzen_sohbet_ac"];

    // Where all parts of the ring stand while no window pushes them. In English: "the ring's original places".
    private readonly Dictionary<RectNode, Vector2> _halkaOrj = [];

    private bool _halkaKaymis; // In English: "the ring is shifted".

    // The boxes that the shifted ring hides, and where that of messages belongs while it stands beside the ring.
    private readonly HashSet<string> _behindRing = new(StringComparer.Ordinal);
    private RectF? _infoHome;

    private bool _isMakingWay;

    /// <summary>Has the ring make room for the windows beside it, or take its place again. In English: "shift the ring".</summary>
    public void HalkaKaydir() => Run(HalkaKaydirCo());

    /// <summary>The nearest place for something that the player puts there, so that no part of it lies below the ring: he could never take hold of that again.</summary>
    internal Vector2 BesideRing(Vector2 at, Vector2 size)
    {
        if (RingAtHome() is not { } ring || !Overlap(ring, RectF.From(at, size)))
            return at;
        var (left, above) = (ring.X - Ara - size.X, ring.Y - Ara - size.Y);
        return above < 0 || at.X - left < at.Y - above ? at with { X = left } : at with { Y = above };
    }

    /// <summary>Whether an object reaches neither over the right edge of the screen nor below the ring.</summary>
    internal bool IsInReach(Entity node)
    {
        var box = TasarimKutu(node);
        return Layer is { } layer && box.Max.X <= layer.Rect.Width && BesideRing(box.Min, box.Size) == box.Min;
    }

    // Whether an object of the column belongs to the ring. In English: "node of the ring".
    private static bool HalkaDugumu(string name) =>
        name is [>= '0' and <= '9'] || s_ringParts.Contains(name) || Array.Exists(s_ringBeginnings, beginning => name.StartsWith(beginning, StringComparison.Ordinal));

    private IEnumerator HalkaKaydirCo()
    {
        yield return null; // the windows are laid out by then
        ShiftRing();
    }

    private void ShiftRing()
    {
        if (Part(SkillRing) is { } ring && RingAtHome() is { } home)
            ShiftRing(ring, home);
    }

    private void ShiftRing(UiWindow ring, in RectF home)
    {
        var limit = WindowRightOf(home.X);
        var shift = home.Max.X + RingGap > limit ? Math.Max(limit - RingGap - home.Max.X, -home.X) : 0;
        var aside = shift == 0 ? home : AboveStrip(home with { X = home.X + shift });

        var by = new Vector2(shift, home.Y - aside.Y) / ScaleOf(ring);
        var hasMoved = false;
        foreach (var (part, place) in _halkaOrj)
        {
            if (!part.Alive || part.Pos == place + by)
                continue;
            part.Pos = place + by;
            hasMoved = true;
        }
        _halkaKaymis = by != default;
        if (_halkaKaymis)
            ring.Entity.SiblingIndex = ring.Entity.Parent!.ChildCount - 1;
        HudOrtu(_halkaKaymis ? aside : null);
        if (_hasRoomChanged && !_halkaKaymis)
            FitBoxes();
        if (!hasMoved)
            return;
        PortBridge.Current?.RequestSyncFromNative(ring);
        Run(HalkaSimgeleriCo());
    }

    private RectF AboveStrip(in RectF ring) => Part(Strip) is { Entity.ActiveInTree: true } strip && TasarimKutu(strip.Entity) is var bar && Overlap(ring, bar)
        ? ring with { Y = Math.Max(0, bar.Y - Ara - ring.Height) }
        : ring;

    // What the ring covers of the screen while no window pushes it: in design pixels, y down.
    private RectF? RingAtHome()
    {
        if (Part(SkillRing) is not { } ring || ring.Entity.Child(RingColumn)?.Rect is not { } column)
            return null;
        if (!_halkaKaymis)
            NoteRing(column);
        if (RingBox() is not { } box)
            return null;
        // On narrow screens the ring is smaller than designed.
        var scale = ScaleOf(ring);
        var corner = (ring.Rect.Pos + column.Pos * scale) * new Vector2(1, -1);
        return RectF.From(corner + box.Min * scale, box.Size * scale);
    }

    private void NoteRing(RectNode column)
    {
        _halkaOrj.Clear();
        foreach (var node in column.Entity)
        {
            if (node.Rect is { } part && HalkaDugumu(node.Name))
                _halkaOrj[part] = part.Pos;
        }
    }

    // What the unshifted ring covers of its column, y down; null when nothing of it shows.
    private RectF? RingBox()
    {
        Vector2 min = new(float.PositiveInfinity), max = new(float.NegativeInfinity);
        foreach (var (part, place) in _halkaOrj)
        {
            if (!part.Alive || !part.Entity.Active)
                continue;
            var size = part.Rect.Size;
            var corner = new Vector2(place.X, -place.Y) + size * new Vector2(-part.Pivot.X, part.Pivot.Y - 1);
            min = Vector2.Min(min, corner);
            max = Vector2.Max(max, corner + size);
        }
        return min.X <= max.X ? RectF.From(min, max - min) : null;
    }

    // Where the leftmost of the windows begins that the ring would lie on or behind; one that stands left of the ring does not push it.
    private float WindowRightOf(float ring)
    {
        var limit = float.PositiveInfinity;
        foreach (var window in _set.OpenWindows)
        {
            if (!window || !window.IsOpen || !SagPencereler.Contains(window.Id.Value) || window.Rect.Pos.X + window.Rect.Rect.Width * ScaleOf(window) <= ring)
                continue;
            var frames = window.Id.Value == "re_inventory" ? MobilTakimCerceve.GorunurVoz(window) : 0;
            limit = Math.Min(limit, window.Rect.Pos.X + frames * ScaleOf(window));
        }
        return limit;
    }

    // Makes room for the shifted ring: what it would lie on steps aside or hides. In English: "cover the HUD".
    private void HudOrtu(RectF? ring)
    {
        _behindRing.Clear();
        if (Part(ChatBox) is { } chat && Part(InfoBox) is { } info)
        {
            if (_infoHome is not null)
                BringBack(info);
            if (ring is { } taken)
                MakeWay(taken, chat, info);
        }
        ShowBoxes();
        foreach (var id in s_petBoxes)
        {
            if (LastOpen(id) is { } box)
                Show(GroupOf(box), !(ring is { } covered && Overlap(covered, Kutu(box))));
        }
        if (!_hud)
            return;
        foreach (var id in s_besideRing)
        {
            if ((_hud.Node(id) ?? _hud.Entity.Child(id)) is { Rect: { } button } node)
                MobilPencereDuzen.GorunurYap(node, !(ring is { } covered && node.ActiveInTree && Overlap(covered, OnStage(button))));
        }
    }

    private void BringBack(UiWindow info)
    {
        _infoHome = null;
        _isMakingWay = true;
        MobilRefYerlesim.Place(info, false);
        _isMakingWay = false;
    }

    // Messages may answer what is done in the bag, so they stay in sight: left of the ring, above the chat.
    private void MakeWay(in RectF ring, UiWindow chat, UiWindow info)
    {
        var (talk, box) = (Kutu(chat), Kutu(info));
        if (Overlap(ring, talk))
            _behindRing.Add(ChatBox);
        if (!Overlap(ring, box))
            return;
        // What the player has enlarged a hidden chat by is free.
        var above = talk.Y + (_behindRing.Contains(ChatBox) ? BuyukEk79(chat) : 0);
        var at = new Vector2(ring.X - Ara - box.Width, above - Ara - box.Height);
        if (at.X < MobilRefYerlesim.Inset(_set).X || at.Y < 0 || HudNode(MenuButton) is { } menu && Overlap(RectF.From(at, box.Size), TasarimKutu(menu)))
        {
            _behindRing.Add(InfoBox);
            return;
        }
        info.Rect.Pos = at with { Y = -at.Y };
        _infoHome = box;
        MobilRefYerlesim.SyncPort(info);
    }

    // In design pixels from the upper left corner of the screen, y down.
    private RectF OnStage(RectNode node)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        node.Corners(corners);
        var (upperLeft, lowerRight) = (InHud(corners[1]), InHud(corners[3]));
        return RectF.From(upperLeft, lowerRight - upperLeft);

        Vector2 InHud(Vector3 corner)
        {
            var local = Vector3.Transform(corner, _hud!.Entity.ToLocal);
            return (_hud.Rect.Pos + new Vector2(local.X, local.Y) * ScaleOf(_hud)) * new Vector2(1, -1);
        }
    }

    private static bool Overlap(in RectF a, in RectF b) => a.Max.X > b.X && b.Max.X > a.X && a.Max.Y > b.Y && b.Max.Y > a.Y;

    // The game's icons follow the slots, which have followed the objects by then. In English: "the ring's icons".
    private IEnumerator HalkaSimgeleriCo()
    {
        yield return Wait.Frames(2);
        if (CGameProcedure.s_pProcMain?.m_pUIHotKeyDlg is { } bar)
            Guard(bar.MobilSimgeleriAlanlara25, "halka simgeleri");
    }

    private static float ScaleOf(UiWindow w) => w.Entity.LocalScale.X is > 0 and var scale ? scale : 1;
}
