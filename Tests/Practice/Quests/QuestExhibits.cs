namespace Velquor.Tests.Practice;

/// <summary>The quest windows in the gallery, which releases each when it has been shown.</summary>
internal static class QuestExhibits
{
    [Exhibit("re_quest_viewer", Optional = ["btn_hide", "premium", "btn_menu_?", "btn_prev", "btn_next", "text_page", "satir_gorev_0"])]
    public static CQ7UIBase Viewer(WholeClient client)
    {
        COffline2622QuestView.s_pInstance = null;
        var offer = new COffline2622QuestView.Data { Title = CGameBase.QuestName25(104), CanAccept = true };
        offer.Text = QuestTexts.Paragraphs(CGameBase.s_pTbl_QuestTalk.Find(11110)!.szTalk, CGameBase.QuestGuide25(100)!.szJournal);
        offer.Needs.AddRange(QuestTexts.KillLines(104).Select(QuestTexts.KillCell));
        offer.Needs.Add(CGameProcMain.ExchangeLine25(BagPlay.Claw, 3, "1/3"));
        offer.Rewards.AddRange([CGameProcMain.ExchangeLine25(900001000, 14000, ""), CGameProcMain.ExchangeLine25(900000000, 300, "")]);
        offer.Options.AddRange([CGameProcMain.ExchangeLine25(BagPlay.Earring, 1, ""), CGameProcMain.ExchangeLine25(BagPlay.Broth, 10, "")]);
        // Phones lay out by what there is, and have no room for as many of each at once.
        foreach (var lines in COfflineUI.Mobil25 ? [] : new[] { offer.Needs, offer.Rewards, offer.Options })
            lines.AddRange(Enumerable.Repeat(CGameProcMain.ExchangeLine25(BagPlay.Sword, 1, "0/1"), 3));
        COffline2622QuestView.Show(offer);
        return COffline2622QuestView.s_pInstance!;
    }

    [Exhibit("re_quest_mini_tip", Optional = ["str_title", "btn_change", "btn_max", "btn_list_title_*", "txt_gorev_sayisi"])]
    public static CQ7UIBase Tracker(WholeClient client)
    {
        COffline2622QuestMiniTip.s_pInstance = null;
        for (var quest = 100; quest <= 105; quest++)
            CUIQuest.s_Quests[quest] = QuestState.InProgress;
        var tracker = COffline2622QuestMiniTip.Get()!;
        tracker.Open();
        return tracker;
    }

    [Exhibit("re_quest_map", Optional = ["img_point"])]
    public static CQ7UIBase Map(WholeClient client)
    {
        COffline2622QuestMap.s_pInstance = null;
        COffline2622QuestMap.ShowQuest(111, NpcSteps.WoodFerryman, 71);
        return COffline2622QuestMap.s_pInstance!;
    }

    [Exhibit("re_quest_completed", Optional = ["group_?", "txt_msg_?"])]
    public static CQ7UIBase Notice(WholeClient client)
    {
        COffline2622QuestNotice.s_pInstance = null;
        COffline2622QuestNotice.Show(CGameBase.QuestName25(104), CGameBase.QuestKillLines25(104, [2, 4]));
        return COffline2622QuestNotice.s_pInstance!;
    }

    [Exhibit("re_quest_requital")]
    public static CQ7UIBase Rewards(WholeClient client)
    {
        COffline2622Requital.s_pInstance = null;
        COffline2622Requital.Show([(900001000, 1500), (900000000, 300), (BagPlay.Broth, 10), .. Enumerable.Repeat((BagPlay.Sword, 1), 5)]);
        return COffline2622Requital.s_pInstance!;
    }

    [Exhibit("re_quest_npctalk", Optional = ["btn_normal_0", "group_0", "img_bottom"])]
    public static CQ7UIBase Talk(WholeClient client)
    {
        var talk = new CUIQuestTalk().From(@"UI\re_quest_npctalk.uif");
        var say = PacketWriter.Of(Packets.WIZ_NPC_SAY).U32(0).U32(11003).U32(11103).U32(11103).ToArray();
        talk.Open(Packet.Wrap(say, 1, say.Length - 1));
        return talk;
    }

    [Exhibit("re_quest_content")]
    public static CQ7UIBase Content(WholeClient client)
    {
        var content = new CUIQuestContent().From(@"UI\re_quest_content.uif");
        content.Open(111);
        return content;
    }

    [Exhibit("re_quest_page")]
    public static CQ7UIBase Page(WholeClient client)
    {
        (CUIQuest.s_Quests[100], CUIQuest.s_Quests[101]) = (QuestState.Finished, QuestState.InProgress);
        return new CUIQuest().From(@"UI\re_quest_page.uif");
    }

    [Exhibit("re_levelguide", Optional = ["scroll_guide?"])]
    public static CQ7UIBase LevelGuide(WholeClient client)
    {
        var guide = new CUILevelGuide().From(@"UI\re_levelguide.uif");
        guide.SetVisible(true);
        return guide;
    }
}
