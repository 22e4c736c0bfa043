using System.Numerics;

namespace Velquor.UI.Mobil;

// What stands beside and below the player's bars.
public sealed partial class MobilRefHud
{
    private const string MenuButton = "btn_menu", Strip = "re_taskbar_main", QuestList = "re_quest_mini_tip", PartyList = "re_party";
    private const float StatusIndent = 20, StatusBelow = 4, StatusHeight = 42, StatusGap = 18, BelowStatus = 8, LeastShiftDown = 0.5f;

    // A whisper has the same size on all screens. The members show below it, also on narrow ones, where the HUD is smaller.
    private const float BelowWhisper = 510;

    // The status texts, and the widest thing that each of them says.
    private static readonly (string Id, string Sample)[] s_status =
        [("txt_fps", "FPS 120"), ("txt_ping", "Ping 9999 ms"), ("txt_saat", "23:59"), ("txt_pil", "Pil %100")];

    // How far the windows below the status texts stood from their edge at first. In English: "first distance".
    private readonly Dictionary<string, Vector2> _ilkUzaklik = new(StringComparer.Ordinal);

    // The widths of the status texts, and their size when those were measured.
    private readonly float[] _fpsEn = new float[4];
    private float _fpsW = -1;

    private Vector2 _menuHome;

    // In English: "life bar and menu".
    private void HpVeMenu()
    {
        if (Part(LifeBar) is not { } bar || !_hud)
            return;
        var life = Varsayilan(bar);
        PlaceMenuButton(life);
        PlaceMenuList();
        var top = life.Max.Y + StatusBelow;
        PlaceStatus(life.X + StatusIndent, top);
        if (Part(QuestList) is not { } quests)
            return;
        MobilGorevKaydir.Kur(quests);
        PlaceBelow(quests, top + StatusHeight + BelowStatus);
        // A tracker that has never shown has neither its place nor its height yet.
        if (Part(PartyList) is { } party)
            PlaceBelow(party, Math.Max(quests.IsOpen ? Kutu(quests).Max.Y + BelowStatus : 0, BelowWhisper) - AboveMembers(party));
    }

    // The button that folds the list, which has room beside the quests.
    private static float AboveMembers(UiWindow party) => party.Rt(s_partyRows[0]) is { } first ? -first.Pos.Y * ScaleOf(party) : 0;

    private void PlaceMenuButton(RectF life)
    {
        if (_hud!.Rt(MenuButton) is not { } button)
            return;
        var size = button.Rect.Size;
        _menuHome = new Vector2(life.Max.X + Ara, life.Center.Y - size.Y / 2);
        var drag = MobilMenuSurukle.Kur(button, Layer);
        drag.Varsayilan ??= () => _menuHome;
        drag.Koy ??= PutMenuButton;
        if (!drag.Tasiyor)
            PutMenuButton(MobilMenuSurukle.Kayitli() ?? _menuHome);
    }

    // Never outside the screen, nor below the ring of skills.
    private void PutMenuButton(Vector2 at)
    {
        if (_hud?.Rt(MenuButton) is not { } button || Layer is not { } layer)
            return;
        var size = button.Rect.Size;
        at = BesideRing(Vector2.Max(Vector2.Min(at, layer.Rect.Size - size), Vector2.Zero), size);
        Koy(button.Entity, at.X, at.Y, size.X, size.Y);
    }

    private void PlaceMenuList()
    {
        if (_hud?.Node(MenuButton) is not { } button || _hud.Node(MenuList) is not { } list)
            return;
        var menu = TasarimKutu(button);
        var bottom = Part(Strip) is { Entity.ActiveInTree: true } strip ? TasarimKutu(strip.Entity).Y - Ara : LayerHeight;
        var top = menu.Max.Y + Ara;
        var size = MenuListeDuzen(list, bottom - top);
        if (Layer is { } layer && layer.Rect.Height < top + size.Y)
            top = menu.Y - Ara - size.Y;
        if (top < 0)
        {
            PlaceMenuListBeside(menu, list, bottom);
            return;
        }
        var mostLeft = Math.Max((Layer?.Rect.Width ?? size.X) - size.X, 0);
        Koy(list, Math.Clamp(menu.X - Ara, 0, mostLeft), top, size.X, size.Y);
    }

    // From a button in the middle of the screen the list fits neither below nor above. Beside it the whole height is free.
    private void PlaceMenuListBeside(RectF menu, Entity list, float bottom)
    {
        var (atLeft, atRight) = (menu.X - Ara, (Layer?.Rect.Width ?? 0) - menu.Max.X - Ara);
        var size = MenuListeDuzen(list, bottom, Math.Max(atLeft, atRight));
        var top = Math.Clamp(menu.Center.Y - size.Y / 2, 0, Math.Max(bottom - size.Y, 0));
        Koy(list, atRight >= atLeft ? menu.Max.X + Ara : atLeft - size.X, top, size.X, size.Y);
    }

    private void PlaceStatus(float x, float y)
    {
        var size = _hud!.Txt(s_status[0].Id)?.Size ?? _fpsW;
        var isMeasured = Math.Abs(size - _fpsW) <= 0.05f;
        for (var i = 0; i < s_status.Length; i++)
        {
            if (_hud.Txt(s_status[i].Id) is not { } text)
                continue;
            if (!isMeasured || _fpsEn[i] <= 0)
                _fpsEn[i] = MathF.Ceiling(text.Preferred(s_status[i].Sample, float.PositiveInfinity, float.PositiveInfinity).X) + 2;
            Koy(text.Entity, x, y, _fpsEn[i], StatusHeight);
            x += _fpsEn[i] + StatusGap;
        }
        _fpsW = size;
    }

    // Moves a window down as far as it has to go.
    private void PlaceBelow(UiWindow w, float top)
    {
        if (w.Entity.Get<MobilRefAnchor>() is not { } anchor || !w.Set)
            return;
        if (!_ilkUzaklik.TryGetValue(w.Id.Value, out var first))
            _ilkUzaklik[w.Id.Value] = first = anchor.uzaklik;
        // The placement makes distances smaller on narrow screens.
        var wanted = Math.Max(first.Y, (top - MobilRefYerlesim.Inset(w.Set).Y) / MobilRefYerlesim.DarOlcek(w.Set.DesignW));
        if (Math.Abs(anchor.uzaklik.Y - wanted) <= LeastShiftDown)
            return;
        anchor.uzaklik = anchor.uzaklik with { Y = wanted };
        MobilRefYerlesim.Place(w, false);
    }
}
