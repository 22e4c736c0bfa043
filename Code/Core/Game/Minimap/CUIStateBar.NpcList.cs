/*
 * Marks on the minimap the nearest friendly NPC of a trade picked from a list. BindNpcList finds
 * the controls in the HUD part and has to run first, since the other methods do nothing useful on
 * controls that are still null. Choosing a row turns its words into an NPC id in the static
 * Offline2622MarkedNpc, which the code that draws the dots compares with each NPC's id. Hiding the
 * list clears that id again.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The minimap's list of trades, which marks the nearest NPC of one.
public sealed partial class CUIStateBar
{
    private const int NoNpc = -1, ChoiceAboveRow = 2;

    // For each row the words of which the NPC's name has one, in English or in Turkish.
    private static readonly string[][] s_Offline2622NpcWords =
    [
        ["general", "genel"], ["potion", "iksir"], ["inn", "hancı"], ["repair", "anvil", "tamir", "demirci"], ["power", "güç"],
        ["weapon", "silah"], ["armor", "armour", "zırh"], ["accessor", "kuyumcu"], ["combin", "birleştir"], ["event", "etkinlik"],
        ["pet", "evcil"], ["enchant", "efsun"],
    ];

    /// <summary>
    /// Shares its index with s_Offline2622NpcWords; a row whose control was not found stays null
    /// and cannot be chosen.
    /// </summary>
    private readonly CQ7UIString?[] m_pOffline2622NpcRows = new CQ7UIString?[s_Offline2622NpcWords.Length];
    private CQ7UIBase? m_pOffline2622NpcList, m_pOffline2622Choice;
    private CQ7UIButton? m_pOffline2622BtnNpcList;

    /// <summary>The NPC whose dot is white; -1 for none.</summary>
    public static int Offline2622MarkedNpc = NoNpc;

    /// <summary>Where the list ends, open or closed; what else stands beside the minimap begins there.</summary>
    public int NpcListRight => m_pOffline2622NpcList?.m_rcRegion.right ?? 0;

    /// <summary>Closes the list, else the meaning of the dots, as their crosses do.</summary>
    public void CloseList()
    {
        // One call closes one thing: with both open, the list goes first and the note needs a
        // second call.
        if (m_pOffline2622NpcList is { m_bVisible: true })
            Offline2622ShowNpcList(false, bSave: true);
        else if (m_pOffline2622Note is { m_bVisible: true })
            ShowNote(false);
    }

    /// <summary>Takes the mark from the NPC that has it.</summary>
    public void Unmark()
    {
        m_pOffline2622Choice?.SetVisible(false);
        Offline2622MarkedNpc = NoNpc;
    }

    private void BindNpcList(CUIHudPart25 part)
    {
        m_pOffline2622BtnNpcList = COfflineUI.Find<CQ7UIButton>(part, "btn_NpcListopen");
        m_pOffline2622NpcList = COfflineUI.Find(part, "Group_NpcList");
        m_pOffline2622Choice = COfflineUI.Find(m_pOffline2622NpcList, "img_Choice")?.Hidden();
        // The names run from str_NpcName_0 to str_NpcName_11, one for each entry of the word
        // table.
        for (var row = 0; row < m_pOffline2622NpcRows.Length; row++)
            m_pOffline2622NpcRows[row] = COfflineUI.Find<CQ7UIString>(m_pOffline2622NpcList, $"str_NpcName_{row}");
        // The mark is static and would otherwise outlive the controls bound before.
        Offline2622MarkedNpc = NoNpc;
    }

    private void Offline2622ShowNpcList(bool bShow, bool bSave)
    {
        if (m_pOffline2622NpcList == null || m_pMiniMap25 == null)
            return;
        m_pOffline2622NpcList.SetVisible(bShow);
        if (!bShow)
            Unmark();
        m_pOffline2622BtnNpcList?.SetState(bShow ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
        CGameProcMain.FitRegion25(m_pMiniMap25);
        // With bSave false the list changes on screen and the stored option keeps its value.
        if (bSave)
            SetMapOption("NpcList", bShow ? 1 : 0);
    }

    private void Offline2622ChooseNpc(int iRow)
    {
        // iRow must be an index of the word table, 0 to 11; anything else throws.
        if (m_pOffline2622NpcRows[iRow] is not { } row)
            return;
        // The highlight moves even if the search below finds nobody; a row with its top at 100
        // puts it at 98.
        m_pOffline2622Choice?.At(m_pOffline2622Choice.m_rcRegion.left, row.m_rcRegion.top - ChoiceAboveRow).Shown();
        Offline2622MarkedNpc = NearestFriendNamed(s_Offline2622NpcWords[iRow]);
        CGameProcedure.s_pProcMain?.MsgOutput(CGameBase.s_pOPMgr?.NPCGetByID(Offline2622MarkedNpc, false) is { } npc
            ? npc.IDString() + Q7Lang.L(": the white dot on the mini map, until you close the list.", ": mini haritadaki beyaz nokta, listeyi kapatana kadar.")
            : Q7Lang.L("There is nobody of that trade nearby.", "Yakınlarda bu işi yapan kimse yok."), LineColor.Yellow);
    }

    private static int NearestFriendNamed(string[] words)
    {
        if (CGameBase.s_pPlayer is not { } me || CGameBase.s_pOPMgr is not { } others)
            return NoNpc;
        // Starting from the largest float lets the first match win; with matches at 30, 12 and 12
        // the second is kept, because only a smaller distance replaces it.
        var (nearest, least) = (NoNpc, float.MaxValue);
        foreach (var (id, npc) in others.m_NPCs)
        {
            // İ is replaced by hand, so that İKSİR becomes iksir whatever the invariant culture
            // makes of that letter. The comparison is ordinal, so the words in the table must be
            // in lower case.
            var name = Q7Lang.Plain(npc.IDString()).Replace('İ', 'i').ToLowerInvariant();
            var distance = (npc.Position() - me.Position()).Magnitude();
            if (distance < least && !me.IsHostileTarget(npc) && words.Any(word => name.Contains(word, StringComparison.Ordinal)))
                (nearest, least) = (id, distance);
        }
        return nearest;
    }
}
