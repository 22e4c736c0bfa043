/*
 * Works the minimap's tools and stores their settings under the character's name.
 * Offline2622MiniMapAdapt finds the controls when a part is attached and restores the stored
 * state. After that Offline2622MiniMapMessage receives presses and bar moves and hands buttons to
 * UseMapTool, which changes the state and stores it. Folding goes through Offline2622SetMapOpen,
 * which hides the tools without losing what the player had chosen for each.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The minimap's tools, which each character sets for itself.
public sealed partial class CUIStateBar
{
    /// <summary>
    /// The last position of the bar, and the one used when none is stored. Offline2622ApplyAlpha
    /// turns 7 into (7 + 3) * 25.5, an alpha of 255, and 0 into 77.
    /// </summary>
    private const int MostOpaque = 7;

    // One for each value of the filter; that of the present one shows.
    private static readonly string[] s_filterButtons = ["btn_battle_a", "btn_battle_p", "btn_battle_n"];

    /// <summary>
    /// What goes when the map folds. The filter buttons are left out, because only one of them may
    /// come back; Offline2622ShowBattle sees to that.
    /// </summary>
    private static readonly string[] s_folded =
    [
        "Group_MiniMap", "scroll_Alpah_line", "Btn_ZoomIn", "Btn_ZoomOut", "Btn_globalmap", "Btn_WarMap", "btn_paper", "btn_paper_re",
        "btn_NpcListopen", "btn_quest",
    ];

    private CQ7UIBase? m_pOffline2622Note, m_pOffline2622WarMap;
    private CQ7UIScrollBar? m_pOffline2622Alpha;
    private bool m_bOffline2622MapClosed;

    /// <summary>The players that get a dot: 0 all, 1 the party, 2 none.</summary>
    public static int Offline2622PlayerFilter;

    /// <summary>False while the minimap is folded to its strip.</summary>
    public bool Offline2622MapOpen => !m_bOffline2622MapClosed;

    /// <summary>Folds or unfolds the minimap, and tells whether it shows now.</summary>
    public bool ToggleMiniMap()
    {
        // Without an attached part only the group itself is switched, and nothing is stored.
        if (m_pMiniMap25 == null)
        {
            m_pGroup_MiniMap?.SetVisible(!m_pGroup_MiniMap.m_bVisible);
            return m_pGroup_MiniMap is { m_bVisible: true };
        }
        Offline2622SetMapOpen(!Offline2622MapOpen);
        if (Offline2622MapOpen)
            CGameProcedure.s_pProcMain?.HudFrameRelayout25(); // Parts that were placed meanwhile stand where the map unfolds
        return Offline2622MapOpen;
    }

    public void Offline2622SetMapOpen(bool bOpen)
    {
        if (m_pMiniMap25 is not { } part)
            return;
        // Set before the rest, as Offline2622ShowBattle reads it through Offline2622MapOpen.
        m_bOffline2622MapClosed = !bOpen;
        foreach (var id in s_folded)
            COffline2622Window.Show(part, id, bOpen);
        Offline2622ShowBattle();
        // The stored choice decides what returns on unfolding: a note that was closed before stays
        // closed.
        m_pOffline2622Note?.SetVisible(bOpen && MapOption("Note") != 0);
        // Not saved, or folding the map would overwrite the player's own choice for the list.
        Offline2622ShowNpcList(bOpen && MapOption("NpcList") != 0, bSave: false);
        // A folded map keeps no marked trader, so unfolding shows no frame until one is chosen
        // again.
        if (!bOpen)
            Offline2622MarkedNpc = NoNpc;
        COfflineUI.Find(part, "btn_StateBar")?.SetState(bOpen ? UI_STATE_BUTTON_NORMAL : UI_STATE_BUTTON_DOWN);
        CGameProcMain.FitRegion25(part);
        SetMapOption("Closed", bOpen ? 0 : 1);
    }

    /// <summary>Handles what the minimap's tools report; false for all else.</summary>
    public bool Offline2622MiniMapMessage(CQ7UIBase? pSender, uint dwMsg)
    {
        if (pSender == null || m_pMiniMap25 == null)
            return false;
        switch (dwMsg)
        {
            case UIMSG_BUTTON_CLICK:
                return UseMapTool(pSender);
            // Presses on text count only while the list is visible and the sender is one of its
            // rows; others fall through to false.
            case UIMSG_STRING_LCLICK when m_pOffline2622NpcList is { m_bVisible: true } && Array.IndexOf(m_pOffline2622NpcRows, pSender) is >= 0 and var row:
                Offline2622ChooseNpc(row);
                return true;
            case UIMSG_SCROLLBAR_POS when pSender == m_pOffline2622Alpha:
                Offline2622ApplyAlpha(m_pOffline2622Alpha.GetCurrentPos());
                SetMapOption("Alpha", m_pOffline2622Alpha.GetCurrentPos());
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// The key carries the player's name, so each character has settings of its own.
    /// </summary>
    private static int MapOption(string name, int otherwise = 0) => StoredNumber($"Map_{CHudPos25.Player}_{name}", otherwise);

    private static void SetMapOption(string name, int value) => StoreNumber($"Map_{CHudPos25.Player}_{name}", value);

    /// <summary>
    /// Needs the group, the picture and m_pMiniMap25 in place, so AttachMiniMap calls it last.
    /// </summary>
    private void Offline2622MiniMapAdapt(CUIHudPart25 part)
    {
        m_pOffline2622Note = COfflineUI.Find(part, "Group_Note");
        m_pOffline2622WarMap = m_pGroup_MiniMap?.GetChildByID("Group_WarMap");
        m_pOffline2622Alpha = COfflineUI.Find<CQ7UIScrollBar>(part, "scroll_Alpah_line");
        BindNpcList(part);

        (Offline2622PlayerFilter, m_bOffline2622MapClosed) = (Math.Clamp(MapOption("Filter"), 0, s_filterButtons.Length - 1), false);
        // The filter has been clamped to 0 to 2, so it fits s_filterButtons whatever was stored.
        // The map counts as open for now, and the steps below restore its tools as for an open
        // map.
        Offline2622ShowBattle();
        if (m_pOffline2622Alpha is { } bar)
        {
            // A stored number outside the bar is pulled to its nearer end. The alpha is applied
            // here directly, without waiting for the bar to report a move.
            var position = Math.Clamp(MapOption("Alpha", MostOpaque), 0, MostOpaque);
            bar.Shown().SetRange(0, MostOpaque);
            bar.SetCurrentPos(position);
            Offline2622ApplyAlpha(position);
        }
        m_pOffline2622Note?.SetVisible(MapOption("Note") != 0);
        m_pOffline2622WarMap?.SetVisible(MapOption("Compass") != 0);
        Offline2622ShowNpcList(MapOption("NpcList") != 0, bSave: false);
        // Comes last, because folding has to hide what the lines above have just shown.
        if (MapOption("Closed") != 0)
            Offline2622SetMapOpen(false);
    }

    private bool UseMapTool(CQ7UIBase tool)
    {
        // The design mixes capitals in its ids, while the cases and s_filterButtons are in small
        // letters.
        var id = tool.m_szID.ToLowerInvariant();
        switch (id)
        {
            case "btn_npclistopen": tool.Toggles(m_pOffline2622NpcList, open => Offline2622ShowNpcList(open, bSave: true)); break;
            case "btn_listminimize": Offline2622ShowNpcList(false, bSave: true); break;
            case "btn_paper": tool.Toggles(m_pOffline2622Note, ShowNote); break;
            case "btn_paper_re": ShowNote(false); break;
            case "btn_statebar": tool.Toggles(() => ToggleMiniMap()); break;
            case "btn_globalmap": tool.Toggles(static () => COffline2622GlobalMap.Open(bToggle: true)); break;
            case "btn_warmap": tool.Toggles(m_pOffline2622WarMap, ShowWarMap); break;
            // An id that is no filter button gives -1, for which NextFilter returns false.
            default: return NextFilter(Array.IndexOf(s_filterButtons, id));
        }
        return true;
    }

    /// <summary>
    /// The button that shows stands for the present filter, so pressing it goes on to the next: 0
    /// to 1, 1 to 2, and 2 back to 0 by the remainder.
    /// </summary>
    private bool NextFilter(int present)
    {
        if (present < 0)
            return false;
        Offline2622PlayerFilter = (present + 1) % s_filterButtons.Length;
        Offline2622ShowBattle();
        SetMapOption("Filter", Offline2622PlayerFilter);
        return true;
    }

    private void Offline2622ShowBattle()
    {
        // Shows the button of the present filter alone, and none while the map is folded.
        for (var filter = 0; filter < s_filterButtons.Length; filter++)
            COffline2622Window.Show(m_pMiniMap25, s_filterButtons[filter], Offline2622MapOpen && filter == Offline2622PlayerFilter);
    }

    // From three tenths at the bar's start to opaque at its end.
    private void Offline2622ApplyAlpha(int iPos) =>
        m_pImage_Map?.SetColor((uint)Math.Clamp((int)((iPos + 3) * 25.5f + 0.5f), 0, 255) << 24 | 0xFFFFFF);

    private void ShowNote(bool show)
    {
        // A design without a note stores nothing either.
        if (m_pOffline2622Note == null)
            return;
        m_pOffline2622Note.SetVisible(show);
        CGameProcMain.FitRegion25(m_pMiniMap25!);
        SetMapOption("Note", show ? 1 : 0);
    }

    /// <summary>
    /// Stored as "Compass", which Offline2622MiniMapAdapt reads back under the same name.
    /// </summary>
    private void ShowWarMap(bool show)
    {
        m_pOffline2622WarMap?.SetVisible(show);
        SetMapOption("Compass", show ? 1 : 0);
    }
}
