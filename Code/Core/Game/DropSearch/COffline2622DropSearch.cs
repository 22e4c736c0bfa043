/*
 * Turns a typed name into a list of drops in one shared window, s_pInstance. Search fills m_Found
 * from the local name table, and OnListSelect sends the chosen number out through HostMob. The
 * answer comes back later through Drops, which stores it and either refreshes the window or opens
 * it. Refresh then draws one page of the grid and the block panel. IsUnwanted, set by Close and
 * cleared by Open and by each stored answer, decides whether an answer may open a closed window.
 */
using System.Globalization;
using static Velquor.Core.ControlNumbers;

namespace Velquor.Core;

/// <summary>Finds a monster by its name and shows what the server says that it drops.</summary>
public sealed partial class COffline2622DropSearch : COffline2622Window
{
    /// <summary>
    /// Cells on one page. The grid's controls are numbered from 1, the cells in code from 0.
    /// </summary>
    public const int CELLS = 25;

    private const string Layout = @"ui\re_search_monster_drop.uif";
    private const int MoveBar = 30, ShortestSearch = 2, LongestSearch = 30, MostFound = 200;

    public static COffline2622DropSearch? s_pInstance;

    /// <summary>Asks for the drops of a kind of monster.</summary>
    public static Action<ushort>? HostMob;

    /// <summary>Asks for the drops of a monster in the world.</summary>
    public static Action<uint>? HostTarget;

    /// <summary>
    /// Runs parallel to the rows of m_pList: the selected row is an index into it, so both must be
    /// cleared and filled together.
    /// </summary>
    private readonly List<(uint Number, string Name)> m_Found = [];
    private readonly List<Drop> m_Drops = [];
    /// <summary>
    /// Icons of the current page only, by cell and not by index in m_Drops.
    /// </summary>
    private readonly __IconItemSkill?[] m_Icons = new __IconItemSkill?[CELLS];
    private CQ7UIList? m_pList;
    private CQ7UIEdit? m_pSearch;
    private CQ7UIBase? m_pPercents, m_pItems;
    private int m_iPage;
    private ushort m_wMob;
    private string m_szMob = "";

    public IReadOnlyList<Drop> MobilDrops25 => m_Drops;

    public string MobilMob25 => m_szMob;

    /// <summary>How many lists the server has sent. One that shows may be that of an earlier monster.</summary>
    public int Answers { get; private set; }

    /// <summary>Whoever asked for the next list has closed its window, so it opens none.</summary>
    public bool IsUnwanted { get; set; }

    /// <summary>Changes with the list, the monster and its name. İmza: signature.</summary>
    public int MobilImza25 =>
        (m_Drops.Count > 0 ? (int)m_Drops[0].Item : 0) ^ (m_wMob * 397) ^ (m_Drops.Count * 31) ^ m_szMob.GetHashCode(StringComparison.Ordinal);

    public static void Open(bool toggle)
    {
        if ((s_pInstance = Made(s_pInstance, Layout, MoveBar)) is { } window && !window.ClosedAsToggle(toggle))
            window.Open();
    }

    /// <summary>Shows a list of the server. Without a name the one that shows stays.</summary>
    public static void Drops(ushort monster, List<Drop> drops, string? name)
    {
        // An answer that finds no window is discarded, so the window has to exist before the
        // request goes out.
        if (s_pInstance is not { } window)
            return;
        // The mobile panel compares this count with the one it noted when it opened, and so tells
        // a new list from an old one.
        window.Answers++;
        (window.m_wMob, window.m_iPage) = (monster, 0);
        // Only an answer about a target brings a name. For a searched monster OnListSelect has
        // already set it.
        if (!string.IsNullOrEmpty(name))
            window.m_szMob = name;
        window.m_Drops.Clear();
        window.m_Drops.AddRange(drops);
        // Open refreshes by itself, so each branch draws the list once. An unwanted answer is
        // still stored.
        if (window.m_bVisible)
            window.Refresh();
        else if (!window.IsUnwanted)
            window.Open();
        // The flag holds for a single answer; the next one may open the window again.
        window.IsUnwanted = false;
    }

    /// <summary>Makes the window ready (hazır) to take lists for the mobile panel, which needs no layout for that.</summary>
    public static void MobilHazir25()
    {
        // Needed for an existing window too: its last Close set the flag, and the mobile panel
        // notices an answer by this window becoming visible.
        s_pInstance?.IsUnwanted = false;
        if (s_pInstance != null || CGameProcedure.s_pUIMgr is not { } manager)
            return;
        s_pInstance = new COffline2622DropSearch();
        if (s_pInstance.Create(Layout, MoveBar))
        {
            s_pInstance.SetSounds("", ""); // nobody sees it: the panel closes it at once
            return;
        }
        // Without a layout the instance is kept all the same, hidden, so that Drops has somewhere
        // to store its list.
        s_pInstance.Init(manager);
        s_pInstance.SetVisibleWithNoSound(false);
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        FixShortStrings(this);
        (m_pList, m_pSearch) = (Find<CQ7UIList>("Drop_list"), Find<CQ7UIEdit>("edit_search"));
        m_pBlock = Find("base_block");
        m_pPercents = Find("grp_percents");
        m_pItems = Find("base_item");
        m_pSearch?.SetMaxString(LongestSearch);
        m_pBlock?.SetVisibleWithNoSound(false);
        Text("txt_monster_name", "");
        Text("text_page", "");
        LoadBlockList();
        return true;
    }

    public override void Open()
    {
        IsUnwanted = false;
        base.Open();
        LoadBlockList();
        UncoverResults();
        Refresh();
    }

    public override void Close()
    {
        // The mobile panel closes this window itself and then clears the flag, so that later
        // answers still open it.
        IsUnwanted = true;
        m_pSearch?.KillFocus();
        // The icons live only while the window is open; Refresh, called by Open, makes them again.
        m_Icons.DropIcons();
        m_BlockIcons.DropIcons();
        base.Close();
    }

    public override bool OnMouseWheelEvent(int delta) => base.OnMouseWheelEvent(delta) || TurnPages(delta, "btn_previously", "btn_next");

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        switch (id)
        {
            case "btn_previously" or "btn_next":
                // May step outside the range, such as from 0 to -1; Refresh clamps it.
                m_iPage += id == "btn_next" ? 1 : -1;
                Refresh();
                return true;
            case "btn_search":
                Search();
                return true;
            case "btn_blocked":
                sender.Toggles(m_pBlock, ShowBlockList);
                return true;
            case "btn_save":
                SaveBlockList();
                return true;
            case "btn_reset":
                ClearBlockList();
                return true;
            default:
                return id is "btn_left" or "btn_right" || base.OnButton(id, sender);
        }
    }

    public override bool OnEditReturn(CQ7UIEdit edit)
    {
        Search();
        return true;
    }

    public override bool OnListSelect(CQ7UIList list, bool isDouble)
    {
        // The cast turns a selection of -1 into a huge number, so one comparison rejects both no
        // selection and an index past the end.
        if (list != m_pList || (uint)list.m_iCurSel >= (uint)m_Found.Count)
            return false;
        (var number, m_szMob) = m_Found[list.m_iCurSel];
        // The name changes at once, while the grid keeps the earlier drops until the answer
        // arrives.
        Text("txt_monster_name", m_szMob);
        HostMob?.Invoke((ushort)number);
        return true;
    }

    private void Search()
    {
        var wanted = Q7Lang.Plain(m_pSearch?.GetString()).Trim();
        // Old results go before the length is tested, so a search that is too short leaves an
        // empty list.
        m_Found.Clear();
        m_pList?.ResetContent();
        UncoverResults();
        if (wanted.Length < ShortestSearch)
        {
            SystemMsg(Q7Lang.L("Type at least 2 letters.", "En az 2 harf yaz."));
            return;
        }
        // Take ends the scan at 200 matches, in the order of the table.
        m_Found.AddRange(CGameBase.s_pTbl_MobNames25.Select(row => (row.Key, row.Value.szName))
            .Where(monster => Q7Lang.Finds(monster.szName, wanted)).Take(MostFound));
        // The number tells monsters of the same name apart.
        m_pList?.Fill(m_Found.Select(static monster => string.Create(CultureInfo.InvariantCulture, $"{monster.Name} ({monster.Number})")));
        if (m_Found.Count == 0)
            SystemMsg(Q7Lang.L("No monster found.", "Canavar bulunamadı."));
    }

    private void Refresh()
    {
        // Rounds up, with at least one page: 0 or 25 drops give 1, 26 give (26 + 24) / 25 = 2.
        var pages = Math.Max(1, (m_Drops.Count + CELLS - 1) / CELLS);
        m_iPage = Math.Clamp(m_iPage, 0, pages - 1);
        Text("text_page", string.Create(CultureInfo.InvariantCulture, $"{m_iPage + 1} / {pages}"));
        Text("txt_monster_name", m_szMob);
        m_Icons.DropIcons();
        for (var cell = 0; cell < CELLS; cell++)
        {
            // On the second page (m_iPage 1) cell 0 shows drop 25, in the controls numbered 1.
            var (index, chance) = (m_iPage * CELLS + cell, Str(m_pPercents, Numbered("percent_", cell + 1)));
            chance?.SetVisible(index < m_Drops.Count);
            if (index >= m_Drops.Count)
                continue;
            m_Icons[cell] = COfflineUI.Find(m_pItems, Numbered("bArea", cell + 1)).ShowItem(m_Drops[index].Item);
            // 1250 becomes "%12.5" and 10000 becomes "%100".
            chance?.SetString(string.Create(CultureInfo.InvariantCulture, $"%{m_Drops[index].Percent / 100m:0.##}"));
        }
        RefreshBlockPanel();
    }

    /// <summary>
    /// Window and hooks go together. Until the hooks are assigned again, choosing a monster sends
    /// nothing.
    /// </summary>
    [Reset(Lifetime.Character)]
    private static void ResetStatics()
    {
        WindowSetUp.Drop(ref s_pInstance);
        HostMob = null;
        HostTarget = null;
        HostBlockSave = null;
        HostBlockClear = null;
    }

    /// <param name="Item">The item number.</param>
    /// <param name="Percent">Its chance, in hundredths of a percent.</param>
    public readonly record struct Drop(uint Item, ushort Percent);
}
