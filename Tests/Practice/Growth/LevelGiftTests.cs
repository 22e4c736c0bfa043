/*
 * Checks the gifts that wait for a character at certain levels, from the notice to the panel and
 * back to the server. BagPlay supplies the client and the server's character, and Gain brings the
 * experience that makes the gifts due. The panel's rows are read again through Rows and Captions
 * at each use, because the list is renewed after an answer. Claim goes past the panel to show that
 * the server itself refuses.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

public sealed class LevelGiftTests
{
    private static CUILevelGift25 Panel => CUILevelGift25.Get()!;

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void A_gift_is_taken_once_and_only_with_room_for_it(UiSet set)
    {
        using var play = new BagPlay(ClientSetup.On(set));
        var client = play.Client;
        play.World.Growth.Gain(play.OnServer, 6000);
        client.Until(() => client.InfoLines.Concat(client.ChatLines).Contains("A level gift is waiting (2). /hediye"));
        Assert.Equal((2, 2), (CMobil25.BekleyenHediye, CMobil25.BekleyenHediyeSeviye));
        play.OpenPanel(set, "hediye", "lvgift");
        client.Until(() => Captions() is ["Take", "Take", "Locked", ..]);
        client.Click(Rows()[0].Control("yuva_0"));
        client.Wait(0.2f);
        client.Picture($"growth/gifts-{set}");
        Assert.Equal(Broth, CUIImageTooltipDlg.s_spMobilSon82?.GetItemID());
        client.Click(Panel.Control("txt_bekleyen")); // beside the card, which goes

        // Leaves one free slot. The second gift brings two kinds of items, so it is refused now
        // and fits as soon as one earring is taken away.
        while (Bags.FreeSlots(play.OnServer.Character) > 1)
            play.World.Bags.Give(play.OnServer, Earring);
        play.Settle();
        var money = Me.m_InfoExt.iGold;
        client.Click(Rows()[1].Control("btn_al"));
        client.Answer("Free bag slots are needed for the items.");
        play.World.Bags.Take(play.OnServer, Earring);
        play.Settle();
        client.Wait(1); // after a refusal the list comes anew, and what has just changed takes no tap
        // Both taps fall into one frame, before an answer can change the button. The gift must
        // still come only once: 500 Crell, 10 of one item and 5 of the other.
        client.InOneFrame(() =>
        {
            client.Click(Rows()[1].Control("btn_al"));
            client.Click(Rows()[1].Control("btn_al"));
        });
        client.Until(() => Captions() is ["Take", "Received", "Locked", ..]);
        play.Settle();
        Assert.Equal((money + 500, 10, 5), (Me.m_InfoExt.iGold, play.CountOf(389161000), play.CountOf(389165000)));
        Assert.Null(CGameProcedure.s_pMsgBoxMgr!.m_pMsgBoxLatestRef); // the second tap asked for nothing

        client.ReenterWorld();
        Q7Lang.SetLanguage(1);
        // The second row was the gift of level 5, so it counts as taken, while level 10 has not
        // been reached. Neither request may change the money or the one gift that still waits,
        // that of level 2.
        Claim(5);
        client.Answer("Zaten alındı.");
        Claim(10);
        client.Answer("Bu seviyeye henüz ulaşmadın.");
        play.Settle();
        Assert.Equal((money + 500, 1), (Me.m_InfoExt.iGold, CMobil25.BekleyenHediye));
        play.OpenPanel(set, "levelgift", "lvgift");
        client.Until(() => Captions() is ["Al", "Alındı", "Kilitli", ..]);
        client.Picture($"growth/gifts-{set}-TR");

        static void Claim(int level) => CMobil25.Send(CMobil25.SYS_HEDIYE, 2, new CMobil25.Body().U8(level));
    }

    [Fact]
    public void A_double_click_on_the_hint_leaves_the_gifts_open()
    {
        using var play = new BagPlay();
        play.World.Growth.Gain(play.OnServer, 6000);
        play.Client.Until(() => QuestSteps.Rows.Any(static row => row.EndsWith(" gift", StringComparison.Ordinal)));
        // The first click opens the panel, and the second must not close it again.
        play.Client.DoubleClick(COfflineUI.Find(QuestSteps.Tracker.Find("row_0"), "btn_seedopen")!);
        play.Client.Wait(0.5f);
        Assert.True(Panel.m_bVisible);
    }

    /// <summary>
    /// Sorted by their place on the screen, so an index means the row as the player sees it,
    /// whatever the order of the children.
    /// </summary>
    private static CQ7UIBase[] Rows() => [.. Panel.Control("lst_hediye").m_Children.Where(row => row.m_bVisible).OrderBy(row => row.m_rcRegion.top)];

    private static string[] Captions() =>
        [.. Rows().Select(row => Q7Lang.Plain(row.Control("btn_al").m_Children.OfType<CQ7UIString>().FirstOrDefault()?.m_szString))];
}
