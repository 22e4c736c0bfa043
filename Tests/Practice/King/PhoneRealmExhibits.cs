/*
 * Fills the phone's panels for kings and events, so that the gallery can take pictures of them
 * without a server. The data goes in first, through static lists and fields of the main procedure,
 * then the panel is opened, and last a click may choose its tab. Since that state is shared
 * between exhibits, it is cleared or overwritten before use.
 */
using static Velquor.Tests.Practice.PhonePartyExhibits;

namespace Velquor.Tests.Practice;

internal static class PhoneRealmExhibits
{
    [Exhibit("mobil_events", IsForPhones = true)]
    public static CQ7UIBase Today(WholeClient client)
    {
        // For each event there follow its name, a byte and then hour and minute, so the last one
        // is at 22:30.
        Hear(CUIScheduler25.Fill, PacketWriter.Of(3).Text16("Border Defense War").U8(0).U8(23).U8(59).Text16("Chaos Dungeon").U8(1).U8(8).U8(5).Text16("Lantern Night").U8(1).U8(22).U8(30));
        return Opened<CUIMobilEtkinlik25>(CUIMobilEtkinlik25.Open25);
    }

    [Exhibit("mobil_events", IsForPhones = true)]
    public static CQ7UIBase Week(WholeClient client)
    {
        // Seven bits are set, one for each day of the week.
        const byte everyDay = 127;
        // After the days comes the number of times, then an hour and a minute for each, then one
        // more byte: the first event has two times, 8:05 and 20:00.
        Hear(CUIScheduler25.FillWeek, PacketWriter.Of(2).Text16("Border Defense War").U8(everyDay).U8(2).U8(8).U8(5).U8(20).U8(0).U8(35)
            .Text16("Castle Siege War").U8(everyDay).U8(1).U8(21).U8(0).U8(0));
        var panel = Opened<CUIMobilEtkinlik25>(CUIMobilEtkinlik25.Open25);
        client.Click("tab_hafta");
        return panel;
    }

    [Exhibit("mobil_king", IsForPhones = true)]
    public static CQ7UIBase Candidates(WholeClient client)
    {
        Reign();
        return Opened<CUIMobilKral25>(CUIMobilKral25.Open25);
    }

    [Exhibit("mobil_king", IsForPhones = true)]
    public static CQ7UIBase King(WholeClient client)
    {
        Reign();
        var panel = Opened<CUIMobilKral25>(CUIMobilKral25.Open25);
        client.Click("btn_tab_kral");
        return panel;
    }

    [Exhibit("mobil_kingm", IsForPhones = true)]
    public static CQ7UIBase Kingdom(WholeClient client) => KingdomAt(client, "tab_genel");

    [Exhibit("mobil_kingm", IsForPhones = true)]
    public static CQ7UIBase Nomination(WholeClient client)
    {
        // The nomination tab takes its names from the clan's member list, which outlives the panel
        // and may hold people from another exhibit.
        var members = CGameProcedure.s_pProcMain!.m_pUIVar.m_pPageKnights.m_MemberList;
        members.Clear();
        foreach (var name in new[] { "Tilda", "OdoWeir", "Wilhelmina" })
            members.Add(new __KnightsMemberInfo { szName = name, iLevel = 42 });
        return KingdomAt(client, "tab_aday");
    }

    [Exhibit("mobil_kingm", IsForPhones = true)]
    public static CQ7UIBase Vote(WholeClient client) => KingdomAt(client, "tab_oylama");

    [Exhibit("mobil_kingm", IsForPhones = true)]
    public static CQ7UIBase Orders(WholeClient client) => KingdomAt(client, "tab_yonetim");

    [Exhibit("mobil_kingm", IsForPhones = true)]
    public static CQ7UIBase Words(WholeClient client) => KingdomAt(client, "tab_rol");

    /// <summary>
    /// The five tabs of the kingdom's panel share this way. The state is set before the panel
    /// opens, and the tab is clicked when its button is there.
    /// </summary>
    private static CQ7UIBase KingdomAt(WholeClient client, string tab)
    {
        Reign();
        var panel = Opened<CUIMobilKrallik25>(CUIMobilKrallik25.Open25);
        client.Click(tab);
        return panel;
    }

    private static void Reign()
    {
        var main = CGameProcedure.s_pProcMain!;
        // The king gets the player's own name, so the panels treat the player as the king.
        main.m_szOfflineKingName = CGameBase.s_pPlayer!.m_InfoBase.szID = "Tilda";
        (main.m_iOfflineKingTreasury, main.m_iOfflineKingTariff, main.m_iKingExpEvent25, main.m_iKingCrellEvent25) = (98_765_432, 6, 50, 2);
        (main.m_iKralAsama25, main.m_iKralAday25, main.m_KralSecim25) = (3, 2, new DateTime(2030, 6, 15, 20, 0, 0));
        main.m_szKingLastMsg25 = "Dry feet for everybody, at once!";
        main.m_OfflineKingNominees.Clear();
        main.m_OfflineKingNominees.AddRange(["OdoWeir", "Wilhelmina"]);
        // This list runs beside the nominees by index, so both must have the same length: OdoWeir
        // is of the Eelers, and Wilhelmina has no clan.
        main.m_OfflineKingNomineeClans25.Clear();
        main.m_OfflineKingNomineeClans25.AddRange(["Eelers", ""]);
    }

    /// <summary>
    /// The fill methods are called directly, so the answer starts with its number of entries and
    /// has neither opcode nor sub-code.
    /// </summary>
    private static void Hear(Action<Packet> take, PacketWriter answer)
    {
        var packet = new Packet();
        packet.append(answer.ToArray());
        take(packet);
    }
}
