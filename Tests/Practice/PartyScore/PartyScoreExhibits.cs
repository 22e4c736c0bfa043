namespace Velquor.Tests.Practice;

internal static class PartyScoreExhibits
{
    // Nobody counts deaths, so the layout has no column for them.
    [Exhibit("re_party_score", Optional = ["txt_olum"])]
    public static CQ7UIBase Score(WholeClient client)
    {
        CUIPartyScore25.Open25();
        client.Hear(PartyScoreTests.Table(("Tilda", true, 1234), ("IsaudeFen", false, 98_765), ("OdoWeir", true, 0), ("BrennaTurf", true, 7)));
        return CUIPartyScore25.Get()!;
    }
}
