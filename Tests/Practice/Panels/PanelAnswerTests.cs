/*
 * Feeds the client the sample answers of PanelAnswers and AccountAnswers, whole and cut short,
 * before the panels are opened, after each opening, once they are hidden and after reentering
 * requests had time to go out. Nothing is asserted per answer, so an exception is what fails the
 * test. At the end the world is entered anew, and the batch panel must have kept nothing of its
 * run.
 */
namespace Velquor.Tests.Practice;

public sealed class PanelAnswerTests
{
    [Fact]
    public void No_answer_does_harm_whether_it_is_cut_late_or_unasked()
    {
        using var play = new BagPlay();
        var client = play.Client;
        HearAll();
        Action[] open = [CUIFastUpgrade25.Open25, CUITalisman25.Open25, CUIBoxBatch25.Open25, CUIItemCreator25.Open25, CUISkillUnlock25.Open25, CUICrossExchange25.Open25,
            CUIMarketList25.Open25, CUILevelGift25.Open25, () => CUIMobilKukla25.Get()!.Open(), CUISafeDevice25.Open25, CUISupport25.Open25,
            CUISealCode25.Open25, CUIHourlyRank25.Open25, () => CUIMonthlyRank25.Open25(CUIMonthlyRank25.MODE_VZ),
            () => CUIMonthlyRank25.Open25(CUIMonthlyRank25.MODE_MONTHLY)];
        foreach (var panel in open)
        {
            panel();
            HearAll();
        }
        CGameProcedure.s_pUIMgr!.UserMoveHideUIs();
        HearAll();
        play.Settle();
        client.Wait(4); // some panels ask again, for what the server has never heard of
        CGameProcedure.s_pMsgBoxMgr!.MessageBoxCloseAll();

        client.ReenterWorld();
        Assert.False(CUIBoxBatch25.Get()!.m_bVisible);
        CUIBoxBatch25.Open25();
        Assert.Equal("", CUIBoxBatch25.Get()!.TextOf("txt_ilerleme"));

        void HearAll()
        {
            foreach (var answer in PanelAnswers.All.Concat(AccountAnswers.All).Select(answer => answer.ToArray()))
            {
                // The last round sends the whole answer. BatchGoesOn has four leading bytes and
                // two U16, so its 8 bytes make 7 packets, and those of 5 and 7 bytes end inside a
                // number.
                for (var length = 2; length <= answer.Length; length++)
                    client.Hear(new PacketWriter().Bytes(answer[..length]));
            }
            CGameProcedure.s_pMsgBoxMgr!.MessageBoxCloseAll();
        }
    }
}
