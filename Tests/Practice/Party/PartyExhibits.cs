/*
 * Builds the windows around parties with sample content for the exhibits: member lists, boards,
 * notes, the invitation and the commander's bar and alarm. Some are made here and loaded from a
 * layout by From; others are opened by their own static method and then read from the static field
 * where it keeps them. Both layouts of the member list are filled by Filled, so that they show the
 * same party.
 */
namespace Velquor.Tests.Practice;

internal static class PartyExhibits
{
    // What only the classic layout has, and what other content has for features that the window lacks.
    [Exhibit("re_party", Optional = ["progress_*", "static_name_*", "Area_*", "meterbar", "BtnCheckTP", "btn_up", "btn_down", "bg_small", "*voice*",
        "base_option", "btn_commander_zoom", "btn_meter*", "str_Count", "Base_Rank", "group_uservote"])]
    public static CQ7UIBase Full(WholeClient client) => Filled(new CUIPartyOrForce().From(@"UI\re_party.uif"));

    /// <summary>
    /// Shares its members with the newer layout; the Optional names are controls that this exhibit
    /// may lack or leave alone.
    /// </summary>
    [Exhibit("re_party_classic", Optional = ["Base_Party*", "progress_hp_*_lasting"])]
    public static CQ7UIBase Classic(WholeClient client) => Filled(new CUIPartyOrForce().From(@"UI\re_party_classic.uif"));

    [Exhibit("re_partyboard_selector")]
    public static CQ7UIBase Selector(WholeClient client) => new CUIPartyBBSSelector().From(@"UI\re_partyboard_selector.uif").Centred();

    [Exhibit("re_party_access_open")]
    public static CQ7UIBase Invitation(WholeClient client)
    {
        COffline2622PartyAccess.Show("IsaudeFen" + fmt.format_text_resource(TextResources.IDS_PARTY_PERMIT));
        return COffline2622PartyAccess.s_pInstance!;
    }

    [Exhibit("re_commander_hotkey", Optional = ["Parts_bottom"])]
    public static CQ7UIBase Orders(WholeClient client)
    {
        // Without the old instance Follow has to build a new bar, so nothing of an earlier one
        // shows.
        COffline2622CommanderHotkey.s_pInstance = null;
        COffline2622CommanderHotkey.Follow(true);
        return COffline2622CommanderHotkey.s_pInstance!;
    }

    [Exhibit("re_commander_center_skill", Optional = ["img_center_symbol"])]
    public static CQ7UIBase Order(WholeClient client)
    {
        COffline2622CommanderAlarm.Show(COffline2622Commander.Right);
        return COffline2622CommanderAlarm.s_pInstance!;
    }

    [Exhibit("re_partyboard", Optional = ["btn_autosearch", "btn_adjust", "btn_promote", "btn_search"])]
    public static CQ7UIBase Board(WholeClient client)
    {
        var board = new CUIPartyBBS().From(@"UI\re_partyboard.uif").Centred();
        // Name, note, class, level, zone and number of members: a single player of level 4 in zone
        // 21. The second entry is a party of seven in zone 30.
        board.m_List25.Add(new("IsaudeFen", "Looking for a party", 203, 4, 21, 1, false));
        board.m_List25.Add(new("OdoWeir", "Warrior, Priest: Come for crabs", 206, 80, 30, 7, true));
        // Adding to the list alone changes no cell; the redraw copies the entries into the window.
        board.Refresh25();
        return board;
    }

    [Exhibit("re_partyboard_classic", Optional = ["btn_00"])]
    public static CQ7UIBase ClassicBoard(WholeClient client)
    {
        var board = new CUIPartyBBS().From(@"UI\re_partyboard_classic.uif").Centred();
        // The classic layout reads m_Datas and RefreshPage, not the list that the newer board
        // uses.
        board.m_Datas.Add(new __InfoPartyBBS { szID = "IsaudeFen", iLevel = 4, eClass = 203 });
        board.RefreshPage();
        return board;
    }

    [Exhibit("re_partyboard_message", Optional = ["btn_ostrel", "btn_amblet"])]
    public static CQ7UIBase LeadersNote(WholeClient client)
    {
        // The first argument chooses the window: true fills s_pLeader, false s_pPersonal.
        COffline2622PartyBoardMsg.Open2622(true, 0);
        return COffline2622PartyBoardMsg.s_pLeader!;
    }

    [Exhibit("re_partyboard_message_2", Optional = ["btn_ostrel", "btn_amblet", "btn_warrior", "btn_rogue", "btn_mage", "btn_priest"])]
    public static CQ7UIBase OwnNote(WholeClient client)
    {
        COffline2622PartyBoardMsg.Open2622(false, 0);
        return COffline2622PartyBoardMsg.s_pPersonal!;
    }

    private static CUIPartyOrForce Filled(CUIPartyOrForce list)
    {
        // One member more than there are rows, to show what the list does with too many. The first
        // bar falls and the second rises with the id: member 3 has 80 and 30 of 100.
        for (var id = 1; id <= CUIPartyOrForce.Rows + 1; id++)
            list.MemberAdd(id, id == 1 ? "IsaudeFen" : $"Guest{id}", 5, 201, 110 - 10 * id, 100, 10 * id, 100);
        // Status and rank are set by member id, not by row.
        list.MemberStatusChange(3, Packets.PARTY_STATUS_DOWN_HP, true);
        list.MemberStatusChange(4, Packets.PARTY_STATUS_DOWN_ETC, true);
        list.OfflineMemberRankSet(1, 7);
        (list.m_iCommanderID25, list.m_iIndexSelected) = (2, 1);
        return list;
    }
}
