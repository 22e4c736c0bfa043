/*
 * Joins the cells of the auto-hunt window to their slots and keeps what they show up to date. Kur
 * adds one component per window, whose Bagla finds cells, buttons and sliders once; the tab names
 * and the callback that opens the list are set at each call. While the window is open,
 * OnLateUpdate refreshes visible cells, button skins, tab names and slider fills in each frame.
 * Ekle gives a cell its icon and touch area, and a tap passes the cell's current slot to the
 * auto-hunt.
 */
using System.Globalization;
using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>
/// The slots of the auto-hunt's window by finger: each shows what it holds, and a tap opens the list of what fits. Keeps nothing itself: what
/// shows is read from the auto-hunt in each frame. In English: "mobile: auto-hunt slot".
/// </summary>
public sealed partial class MobilGenieYuva : Component
{
    /// <summary>
    /// NoNumber is negative because Hucre.Show writes a number only for a difference of 0 or more.
    /// </summary>
    private const int AttackCells = 8, SupportCells = 12, FirstSupport = COffline2622Genie.FirstAssist, NoNumber = -1;
    private const float IconInset = 6;
    private const string PlusName = "span.kgn-plus", NumberName = "i '";

    // In English: "cells".
    private readonly List<Hucre> _h = [];

    private UiWindow _w = null!;
    private GuiText? _artiSablon; // In English: "model of the plus".

    /// <summary>Prepares the window, and has the list open in it. In English: "set up".</summary>
    public static void Kur(UiWindow? w)
    {
        if (!w)
            return;
        var slots = w.Entity.Get<MobilGenieYuva>();
        if (slots == null)
        {
            slots = w.Entity.Add<MobilGenieYuva>();
            // Needed before Bagla, which searches this window.
            slots._w = w;
            slots.Bagla();
        }
        slots.NameModes();
        // The callback is shared, so the list opens in the window that was set up last.
        COffline2622Genie.MobilSeciciAc = slot => MobilGenieSecici.Ac(w, slot);
    }

    protected override void OnLateUpdate()
    {
        if (!_w || !_w.IsOpen)
            return;
        foreach (var cell in _h)
        {
            // A hidden cell is skipped and catches up once it shows again, because Refresh
            // compares with what the cell showed last.
            if (cell.Rt is { Alive: true, Entity.ActiveInTree: true })
                cell.Refresh();
        }
        DressButtons();
        KeepModeNames();
        MoveFills();
    }

    // In English: "bind".
    private void Bagla()
    {
        var texts = new List<GuiText>();
        _w.Entity.All(texts, inactive: true);
        // Has to be found before the first Ekle, which copies it into cells that lack a plus.
        _artiSablon = texts.Find(static text => text.Name.StartsWith(PlusName, StringComparison.Ordinal));

        var attack = MobilPencereDuzen.Bul(_w.Entity, "attack");
        // An attack cell serves two slots: cell 3 is slot 3 while attacks show and 3 + 8 = 11
        // while healing skills do. With a difference of 0 it shows just that number.
        for (var slot = 1; slot <= AttackCells; slot++)
            Ekle(attack?.Child(slot.ToString(CultureInfo.InvariantCulture)), slot, slot + AttackCells, 0);

        var support = MobilPencereDuzen.ChildrenCalled(MobilPencereDuzen.Bul(_w.Entity, "div.kgn-ast"), "div.kgn-astc");
        // The first support cell gets slot FirstSupport and shows FirstSupport - (FirstSupport -
        // 1) = 1, the same number that YuvaAdi gives it. Cells beyond the twelfth stay untouched.
        for (var i = 0; i < Math.Min(support.Count, SupportCells); i++)
            Ekle(support[i].Child("button.nvas"), FirstSupport + i, 0, FirstSupport - 1);

        var potions = MobilPencereDuzen.Bul(_w.Entity, "recovery");
        foreach (var slot in (int[])[COffline2622Genie.FirstPotion + COffline2622Genie.HpPotion, COffline2622Genie.FirstPotion + COffline2622Genie.MpPotion])
            Ekle(potions?.Child(slot.ToString(CultureInfo.InvariantCulture)), slot, 0, NoNumber);
        FindButtons();
        FindSliders();
    }

    // In English: "add".
    private void Ekle(Entity? node, int a, int b, int fark)
    {
        // A cell that the window lacks is passed over, so the callers hand on null without a
        // check.
        if (node?.Rect is not { } rect)
            return;
        var icon = Over(node, "gn_simge", IconInset).Add<GuiImage>();
        icon.Hits = icon.Enabled = false;
        // Above the cell's ground, which is its picture.
        icon.Entity.SiblingIndex = MobilPencereDuzen.ChildrenCalled(node, "resim").Count;

        var cell = new Hucre
        {
            Rt = rect, A = a, B = b, Fark = fark, Simge = icon,
            Arti = LastText(node, PlusName) ?? CopyPlus(node), No = LastText(node, NumberName),
        };
        if (cell.Arti is { } plus)
        {
            var place = plus.Entity.Rect!;
            place.AnchorMin = place.AnchorMax = place.Pivot = new Vector2(0.5f);
            place.Pos = Vector2.Zero;
            plus.Align = TextAlign.Center | TextAlign.Middle;
            plus.Hits = false;
        }
        if (cell.No is { } number)
            number.Hits = false;

        // Made last, so that it lies above icon and texts; its transparent image is there to catch
        // the finger.
        var touch = Over(node, "gn_dokun", 0);
        touch.Add<GuiImage>().Color = Color.Clear;
        // The slot is asked for at the tap and not now, since the same cell changes between A and
        // B.
        touch.Add<MobilGenieDokun>().Tik = () => COffline2622Genie.MobilYuvaDokun25(cell.Yuva);
        _h.Add(cell);
    }

    private GuiText? CopyPlus(Entity cell) => _artiSablon ? _artiSablon.Entity.Clone(cell, "span.kgn-plus '+'").Get<GuiText>() : null;

    private static GuiText? LastText(Entity cell, string beginning) =>
        MobilPencereDuzen.ChildrenCalled(cell, beginning).FindLast(static child => child.Get<GuiText>() != null)?.Get<GuiText>();

    private static Entity Over(Entity parent, string name, float inset)
    {
        var rect = new Entity(name, parent, rect: true, parent.Layer).Rect!;
        rect.Fill(new Vector2(inset));
        return rect.Entity;
    }
}
