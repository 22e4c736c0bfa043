/*
 * Shows the contents of a box in a window with pages of 25 cells, or 20 on small screens. Load
 * finds the controls, Show opens the window empty for a box, and Fill takes the entries and resets
 * page and selection. Refresh draws everything from _box, m_Entries, m_iPage and m_iSel, so a
 * change to one of these must be followed by it. Exchange hands the box and the chosen reward to
 * AskToOpen.
 */
using static Velquor.Core.ControlNumbers;

namespace Velquor.Core;

// The window with its pages of cells.
public sealed partial class COffline2622RightExchange
{
    /// <summary>The cells (hücre) of a page.</summary>
    public const int CELLS = 25, MOBIL_HUCRE25 = 20;

    private const uint ClanPremiumVoucher = 399300000;

    /// <summary>For small screens: how many (adet) cells of the page are filled.</summary>
    public static int MobilAdet25;

    /// <summary>For small screens: the details (ayrıntı) of what shows.</summary>
    public static string MobilAyrinti25 = "";

    /// <summary>For small screens: whether there are pages (sayfa var).</summary>
    public static bool MobilSayfaVar25;

    private readonly CQ7UIBase?[] m_pCells = new CQ7UIBase?[CELLS];
    private readonly __IconItemSkill?[] m_Icons = new __IconItemSkill?[CELLS];
    private List<Entry> m_Entries = [];
    private CQ7UIBase? m_pSelected, m_pPercents;
    private Box _box;
    /// <summary>
    /// m_iSel is an index into m_Entries across all pages, not a cell, and -1 means that nothing is
    /// chosen.
    /// </summary>
    private int m_iSel = -1, m_iPage;
    private bool m_bBusy;

    /// <summary>The cells of a page (sayfa) in the set that is in use.</summary>
    public static int SayfaHucre => COfflineUI.Mobil25 ? MOBIL_HUCRE25 : CELLS;

    // Small screens have the detail text in place of tooltips.
    public override bool OfflineOwnTooltip => COfflineUI.Mobil25;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        FixShortStrings(this);
        // The controls are numbered from 1 and the array from 0. A control that is not found
        // leaves null, which the later code allows for.
        for (var cell = 0; cell < CELLS; cell++)
            m_pCells[cell] = Find(Numbered("item_", cell + 1));
        (m_pSelected, m_pPercents) = (Find("grp_selected"), Find("grp_percents"));
        ShowAll(false, "base_item", "grp_selected");
        COfflineUI.SetButtonText(Find("btn_exchange"), Q7Lang.L("Open", "Aç"));
        return true;
    }

    /// <summary>A tap chooses a reward among several.</summary>
    public override bool TakesTap25(CQ7UIIcon icon) => true;

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        // Presses go to the base class unless they hit a visible cell of a box with a choice, or
        // of any box on small screens. FillCell hides cells without an entry, so a selection made
        // here always has one.
        if (!IsPress(flags) || (_box.Type != ChooseOne && !COfflineUI.Mobil25) || CellAt(current) is not (>= 0 and var cell))
            return base.MouseProc(flags, current, previous);
        if (_box.Type == ChooseOne)
        {
            // Cell 3 on the second page of 25 is entry 28.
            m_iSel = m_iPage * SayfaHucre + cell;
            Refresh();
        }
        // On small screens a press on a cell of another box type is taken too, but selects
        // nothing.
        return Q7UIDef.UI_MOUSEPROC_DONESOMETHING | Q7UIDef.UI_MOUSEPROC_INREGION;
    }

    public override void Close()
    {
        m_Icons.DropIcons();
        base.Close();
    }

    public override bool OnMouseWheelEvent(int delta) => base.OnMouseWheelEvent(delta) || TurnPages(delta, "btn_down", "btn_next");

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        switch (id)
        {
            case "btn_next" or "btn_down":
                // The page may step past either end here; Refresh clamps it.
                m_iPage += id == "btn_next" ? 1 : -1;
                Refresh();
                return true;
            case "btn_exchange":
                Exchange();
                return true;
            default:
                return base.OnButton(id, sender);
        }
    }

    private int CellAt(_POINT point) => Array.FindIndex(m_pCells, cell => cell is { m_bVisible: true } && cell.IsIn(point.x, point.y));

    private void Show(Box box)
    {
        // Starting without entries keeps the rewards of the previous box from showing in the new
        // one.
        Fill(box, []);
        Open();
        HostInfo?.Invoke(box.Type, box.Item);
    }

    private void Fill(Box box, List<Entry> entries)
    {
        _box = box;
        // A copy, so later changes to the caller's list do not shift the entries under m_iSel.
        m_Entries = [.. entries];
        m_bBusy = false;
        m_iSel = -1;
        m_iPage = 0;
        Refresh();
    }

    private void Exchange()
    {
        if (m_bBusy)
            return;
        if (_box.Type == ChooseOne && m_iSel < 0)
        {
            SystemMsg(Q7Lang.L("Select a reward first.", "Önce bir ödül seç."));
            return;
        }
        // Set only after the check above, so a press without a selection does not block the
        // button. Fill clears it.
        m_bBusy = true;
        // Without a selection the reward is 0, which is the case for boxes that offer no choice.
        AskToOpen(_box, m_iSel < 0 ? 0 : m_Entries[m_iSel].Item);
    }

    private void Refresh()
    {
        var (cells, count) = (SayfaHucre, m_Entries.Count);
        // Rounds up and keeps at least one page: 51 entries in pages of 25 give 3, and none give
        // 1.
        var pages = Math.Max(1, (count + cells - 1) / cells);
        m_iPage = Math.Clamp(m_iPage, 0, pages - 1);
        Text("page", FormattableString.Invariant($"{m_iPage + 1}/{pages}"));
        var first = m_iPage * cells;
        // The last page may be partly filled: of 51 entries the third page shows 1.
        var filled = Math.Min(cells, count - first);
        m_Icons.DropIcons();
        // Runs over all 25 cells even when a page has 20, so that the remaining ones are hidden.
        for (var cell = 0; cell < CELLS; cell++)
            FillCell(cell, cell < filled ? m_Entries[first + cell] : null);

        // Entry 28 marks cell 3 when the page starts at 25. For a selection on another page, or
        // -1, the difference is too large or turns huge as uint, and the marker is hidden.
        var chosen = (uint)(m_iSel - first) < filled ? m_pCells[m_iSel - first] : null;
        m_pSelected?.SetVisible(chosen != null);
        if (chosen != null)
            m_pSelected?.SetPos(chosen.m_rcRegion.left, chosen.m_rcRegion.top);

        if (COfflineUI.Mobil25)
        {
            // These static values are renewed at each refresh, since the details depend on the
            // selection and the number of cells on the page.
            MobilAyrinti25 = Q7Lang.FromGame(Details());
            MobilSayfaVar25 = count > cells;
            MobilAdet25 = filled;
        }
        Text("txt_title", ItemName(_box.Item) + (COfflineUI.Mobil25 ? "" : _box.Type switch
        {
            RandomOne => Q7Lang.L(" — random result", " — rastgele sonuç"),
            ChooseOne => Q7Lang.L(" — choose one", " — birini seç"),
            _ => Q7Lang.L(" — all of these", " — hepsi verilir"),
        }));
    }

    private void FillCell(int index, Entry? shown)
    {
        var cell = m_pCells[index];
        var chance = Str(m_pPercents, Numbered("percent_", index + 1));
        var isRandom = _box.Type == RandomOne;
        var count = Str(Numbered("count_", index + 1));
        // Visibility and count are set before the return below, so an empty cell does not keep
        // those of the last page.
        cell?.SetVisible(shown != null);
        count?.SetString(shown is { Count: > 1 } several && !isRandom ? FormattableString.Invariant($"x{several.Count}") : "");
        chance?.SetVisible(shown != null && isRandom);
        if (shown is not { } entry)
            return;
        // The icon goes into area_slot where the cell has one, else into the cell itself. A count
        // too large for int becomes the largest int instead of wrapping to a negative number.
        m_Icons[index] = (COfflineUI.Find(cell, "area_slot") ?? cell).ShowItem(entry.Item, isRandom ? 1 : int.CreateSaturating(entry.AtLeastOne));
        if (isRandom)
            chance?.SetString(Chance(entry, m_Entries));
    }

    private string Details() => WhatItGives() + (EsyaVermez25(_box.Type) && m_Entries.Count > 0
        ? Q7Lang.L("\nThe items shown are given as well.", "\nSimgedeki eşyalar da verilir (çantada yer gerekir).")
        : "");

    /// <summary>
    /// The order of the arms matters: the choice without a selection comes first because the next
    /// arm uses m_iSel as an index, and the clan voucher must come before the general premium arm.
    /// The last two tell a single item from several, where one entry with a count above 1 counts as
    /// several.
    /// </summary>
    private string WhatItGives() => _box.Type switch
    {
        ChooseOne when m_iSel < 0 => Q7Lang.L("Tap the reward you want, then Open.", "İstediğin ödüle dokun, sonra Aç."),
        ChooseOne => string.Join('\n', CUIImageTooltipDlg.CospreBonusLines25(m_Entries[m_iSel].Item) ?? [ItemName(m_Entries[m_iSel].Item)]),
        PremiumVoucher when CGameBase.BaseNumber(_box.Item) == ClanPremiumVoucher => Q7Lang.L(
            "Clan leader only: gives your clan 30 days of Clan Premium (adds to the remaining time).\n"
            + "Clan bank, +5 NP per enemy kill, 50% repair discount.",
            "Yalnız klan lideri: klanına 30 gün Klan Premiumu verir (kalan süreye eklenir).\n"
            + "Klan bankası, düşman öldürme başına +5 NP, %50 tamir indirimi."),
        PremiumVoucher => Q7Lang.L("Activates the premium service (adds to the remaining time).",
            "Premium hizmetini etkinleştirir (kalan süreye eklenir)."),
        CashVoucher => Q7Lang.L("Loads Tirnavel Cash to your account.", "Hesabına Velquor Cash yükler."),
        RandomOne => Q7Lang.L("Random result - one of these.", "Rastgele sonuç - bunlardan biri."),
        BalanceVoucher => Q7Lang.L("Loads TL balance to your account.", "Hesabına TL bakiyesi yükler."),
        _ when m_Entries is [{ Count: <= 1 }] => Q7Lang.L("This item will be given.", "Bu eşya verilir."),
        _ => Q7Lang.L("All of these will be given.", "Bunların hepsi verilir."),
    };
}
