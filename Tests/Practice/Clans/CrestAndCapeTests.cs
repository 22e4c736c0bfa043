/*
 * Plays a chief's whole visit to the weaver in a running client: a crest is made, then a cape is
 * chosen, painted and bought, and the client's state is compared with the server's clan. Main and
 * Shop read static client state, so they are of use only once the WholeClient has started. The
 * crest comes first because the last check looks for its texture on the cape.
 */
using Velquor.Practice.Server;
using static Velquor.Protocol.Packets;

namespace Velquor.Tests.Practice;

public sealed class CrestAndCapeTests
{
    private const short Weaver = 13060;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private static CUIKnightsMantleShop Shop => Main.m_pUIOfflineMantleShop!;

    [Fact]
    public void A_chief_has_a_crest_and_a_painted_cape_made_and_wears_both()
    {
        using var client = new WholeClient(new ClientSetup { IsLively = true }).Start();
        client.EnterWorld();
        client.Say("+clan 3 1");
        client.Answer("The clan is founded.");
        client.Say($"+give {Bags.Money} 6000000");
        client.Until(() => BagPlay.Me.m_iOfflineKnightsFlag == 3 && BagPlay.Me.m_InfoExt.iGold >= 6_000_000);
        var clan = client.OnServer.Clan!;
        // The paint is paid from here: 40,000 less 36,000 leaves the 4,000 checked at the end.
        clan.Fund = 40_000;

        client.TalkTo(Weaver, Main.m_pUIOfflineMantleMenu);
        client.Picture("clans/weaver");
        client.Click("btn_application");
        client.Until(() => Main.m_pUIOfflineCrest!.m_bVisible);
        client.Click("btn_ok");
        client.Picture("clans/crest");
        client.Click("btn_ok");
        client.Answer("Shall the clan bear this crest?", "Btn_Yes");
        client.Until(() => client.InfoLines.Contains("The clan has a new crest."));
        Assert.Equal((1, 1, false), (BagPlay.Me.m_iOfflineMarkVersion, clan.CrestVersion, Main.m_pUIOfflineCrestChr!.m_bVisible));

        client.TalkTo(Weaver, Main.m_pUIOfflineMantleMenu);
        client.Click("btn_mantle");
        client.Click("area_pattern_3");
        client.Click("area_color_5");
        client.Step(2);
        client.Picture("clans/shop");
        client.Click("btn_paint");
        client.Point(client.Find("img_palette"));
        client.Picture("clans/palette");
        client.Press();
        client.Release();
        // The mixed paint is kept apart from the cape number, which stays 306 for pattern 3 and
        // colour area 5.
        Assert.Equal((CUIKnightsMantleShop.CustomPaint, 306), (Shop.m_iPaint, Shop.CapeID()));
        client.Step(2);
        client.Picture("clans/shop-paint");
        client.Click("btn_purchase");
        client.Click("Btn_Yes");
        client.Until(() => client.InfoLines.Contains("The clan wears its new cape."));
        Assert.Equal((306, 306, 4000u, false), (BagPlay.Me.m_iOfflineCape, clan.Cape, clan.Fund, Shop.m_bVisible));
        client.Wait(1);
        // The camera takes the character's yaw and so looks at its back, where the cape is.
        CGameProcedure.s_pEng!.m_fRotYawVPGod = BagPlay.Me.Yaw();
        client.Wait(1);
        client.Picture("clans/cape");
        Assert.Equal(CGameProcMain.OfflineMarkTexName(clan.Id), BagPlay.Me.m_szOfflineCapeSymbolShown);
    }
}
