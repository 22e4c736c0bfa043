/*
 * Fills the party score panel with four made-up members, one of them offline, one with zeros and
 * one with five digits, by handing a server answer straight to its receiver.
 */
namespace Velquor.Tests.Practice;

internal static class PartyScoreExhibits
{
    // Nobody counts deaths, so the layout has no column for them.
    [Exhibit("re_party_score", Phone = "mobil_party_score", Optional = ["txt_olum"])]
    public static CQ7UIBase Score(WholeClient client)
    {
        const int opcodes = 4;
        var table = PartyScoreTests.Table(("Tilda", true, 1234), ("IsaudeFen", false, 98_765), ("OdoWeir", true, 0), ("BrennaTurf", true, 7)).ToArray();
        CUIPartyScore25.Recv(1, Packet.Wrap(table, opcodes, table.Length - opcodes));
        CUIPartyScore25.Open25();
        return CUIPartyScore25.Get()!;
    }
}
