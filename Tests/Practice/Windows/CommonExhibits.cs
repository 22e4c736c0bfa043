namespace Velquor.Tests.Practice;

/// <summary>The windows that all features use, for the gallery.</summary>
internal static class CommonExhibits
{
    private static string Office => Q7Lang.L("Ferry office", "Sal kalemi");

    [Exhibit("re_messagebox")]
    public static CQ7UIBase Question(WholeClient client)
    {
        var text = Q7Lang.L(
            "The ferry has left without you. Pim sends his regards, and asks whether the parcel was yours.",
            "Sal sensiz kalktı. Pim selam söylüyor ve paketin senin olup olmadığını soruyor.");
        CGameProcedure.MessageBoxPost(text, Office, Q7UIDef.MB_YESNO);
        return CGameProcedure.s_pMsgBoxMgr!.m_pMsgBoxLatestRef!;
    }

    [Exhibit("re_messagebox")]
    public static CQ7UIBase Prompt(WholeClient client)
    {
        COffline2622Prompt.Ask(Office, Q7Lang.L("Who is to get the parcel?", "Paketi kim alacak?"), WholeClient.Account, null);
        return CGameProcedure.s_pUIMgr!.m_Children.OfType<COffline2622Prompt>().Single();
    }

    [Exhibit("re_msgboxokcancel")]
    public static CQ7UIBase Sure(WholeClient client)
    {
        var question = new CUIMsgBoxOkCancel();
        question.Init(CGameProcedure.s_pUIMgr);
        Assert.True(question.LoadFromFile(COfflineUI.UITable()!.szMsgBoxOkCancel));
        question.SetText(Q7Lang.L(
            "Drop the parcel into the water? It will not come back.", "Paketi suya bırakmak istediğine emin misin? Geri gelmez."));
        question.SetPosCenter();
        question.SetVisible(true);
        return question;
    }

    [Exhibit("practice")]
    public static CQ7UIBase Controls(WholeClient client)
    {
        var window = new PracticeWindow();
        Assert.True(window.Create(@"ui\practice.uif", 30));
        window.Open();
        return window;
    }

    [Exhibit("co_tooltip")]
    public static CQ7UIBase Shown(WholeClient client)
    {
        client.Point(Controls(client).GetChildByID("btn_ok")!);
        client.Until(() => CQ7UIBase.s_pTooltipCtrl!.IsShowing25);
        return CQ7UIBase.s_pTooltipCtrl!;
    }
}
