/*
 * Puts the phone's party panels on show with made-up content. An exhibit first writes members or
 * raw packet bytes straight into the client's static game state, then opens a panel through that
 * panel's own static opener, and Opened picks the new instance out of the UI manager's children.
 * Since that state outlives one exhibit, the member list is emptied before it is filled.
 */
namespace Velquor.Tests.Practice;

internal static class PhonePartyExhibits
{
    [Exhibit("mobil_cmd", IsForPhones = true)]
    public static CQ7UIBase Commands(WholeClient client) => Opened<CUIMobilKomut25>(CUIMobilKomut25.Open25);

    [Exhibit("mobil_party", IsForPhones = true)]
    public static CQ7UIBase Members(WholeClient client)
    {
        Fill("Tilda", "OdoWeir", "IsaudeFen", "BrennaTurf");
        return Opened<CUIMobilParti25>(CUIMobilParti25.Open25);
    }

    [Exhibit("mobil_party", IsForPhones = true)]
    public static CQ7UIBase Full(WholeClient client)
    {
        // Eight names fill the party, with a long one and one of Turkish letters to try the width
        // of the rows.
        Fill("Tilda", "OdoWeir", "IsaudeFen", "BrennaTurf", "Pim", "Wilhelmina", "Ayşegül", "Quill");
        return Opened<CUIMobilParti25>(CUIMobilParti25.Open25);
    }

    [Exhibit("mobil_party", IsForPhones = true)]
    public static CQ7UIBase Score(WholeClient client)
    {
        Fill("Tilda", "OdoWeir");
        // The table has four rows though the party has two members, with sums from 0 to 1,234,567.
        var table = PartyScoreTests.Table(("Tilda", true, 1234), ("IsaudeFen", false, 98_765), ("OdoWeir", true, 0), ("BrennaTurf", true, 1_234_567)).ToArray();
        const int opcodes = 4;
        // The reader starts behind the first 4 bytes, and the length shrinks by as many so that it
        // ends with the array.
        CUIPartyScore25.Recv(1, Packet.Wrap(table, opcodes, table.Length - opcodes));
        return Opened<CUIMobilParti25>(CUIMobilParti25.Skor25);
    }

    [Exhibit("mobil_orders", IsForPhones = true)]
    public static CQ7UIBase Orders(WholeClient client)
    {
        var party = CGameProcedure.s_pProcMain!.m_pUIPartyOrForce;
        party.MemberDestroy();
        // Fill numbers members from 1, whereas here the first one bears the player's own number,
        // because orders belong to the commander.
        party.MemberAdd(CGameBase.s_pPlayer!.IDNumber(), "Tilda", 20, 201, 300, 300, 80, 100);
        party.MemberAdd(9000, "OdoWeir", 20, 201, 300, 300, 80, 100);
        return Opened<CUIPartyOrders25>(CUIPartyOrders25.Toggle25);
    }

    [Exhibit("mobil_pinv", IsForPhones = true)]
    public static CQ7UIBase Invitation(WholeClient client) =>
        Opened<CUIMobilDavet25>(() => CUIMobilDavet25.Goster25("IsaudeFen" + fmt.format_text_resource(TextResources.IDS_PARTY_PERMIT)));

    [Exhibit("mobil_seek", IsForPhones = true)]
    public static CQ7UIBase Board(WholeClient client)
    {
        var page = PacketWriter.Of(Packets.WIZ_PARTY_BBS).U8(0).U8(11).U8(1).U16(0).U16(3);
        page.Skip(2).Text16("OdoWeir").U16(203).Skip(2).I16(24).U8(2).Text8("Looking for a party").U8(21).U8(1);
        page.Skip(2).Text16("IsaudeFen").U16(203).Skip(2).I16(60).U8(3).Text8("Warrior, Mage, Priest: Come for crabs").U8(21).U8(5);
        page.Skip(2).Text16("BrennaTurf").U16(203).Skip(2).I16(9).U8(2).Text8("").U8(21).U8(1);
        page.Skip(19 * 12).U16(0).I32(2);
        const int opcode = 1;
        var board = CGameProcedure.s_pProcMain!.m_pUIPartyBBS;
        board.From(@"UI\re_partyboard.uif").Hidden();
        board.MsgRecv25(Packet.Wrap(page.ToArray(), opcode, page.Written.Length - opcode));
        return Opened<CUIMobilIlan25>(CUIMobilIlan25.Open25);
    }

    /// <summary>Opens a panel, and gives it back.</summary>
    internal static T Opened<T>(Action open) where T : CUIMobil25
    {
        open();
        // Single throws when the opener made no panel, or when two of that type are there.
        return CGameProcedure.s_pUIMgr!.m_Children.OfType<T>().Single();
    }

    private static void Fill(params string[] names)
    {
        var party = CGameProcedure.s_pProcMain!.m_pUIPartyOrForce;
        party.MemberDestroy();
        // The index starts at 0, so the fifth argument runs 300, 270, 240 and is still 90 for the
        // eighth name.
        foreach (var (number, name) in names.Index())
            party.MemberAdd(number + 1, name, 20 + number, 201 + number, 300 - 30 * number, 300, 80, 100);
    }
}
