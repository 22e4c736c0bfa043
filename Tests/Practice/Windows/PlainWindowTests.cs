/*
 * Plays the practice window from outside with pointer and keyboard, once at several screen sizes
 * and once through its controls one after another. Both tests start an EmptyScreen, load the same
 * layout into a PracticeWindow and read the outcome from the controls or from the window's list of
 * notes. The long test is one chain: the window moves early on, the notes pile up and the language
 * changes near the end, so its steps cannot be reordered freely. Pictures are taken on the way
 * under names that tell the size or the way of drawing.
 */
namespace Velquor.Tests.Practice;

public sealed class PlainWindowTests
{
    /// <summary>
    /// The sizes have the shapes 4:3, 16:9 and 20:9. A click that hits its control shows that
    /// pointer and drawing agree on where things are.
    /// </summary>
    [Theory]
    [InlineData(1024, 768)]
    [InlineData(1920, 1080)]
    [InlineData(2400, 1080)]
    public void Windows_are_drawn_and_clicked_at_every_size(int width, int height)
    {
        using var client = EmptyScreen.Start(width, height);
        var window = new PracticeWindow();
        Assert.True(window.Create(@"ui\practice.uif", 30));
        window.Open();
        client.Click(window.Find("btn_boots")!);
        Assert.True(window.Find<CQ7UIButton>("btn_boots")!.CheckOn25);
        client.Picture($"windows/plain-{width}x{height}");

        CGameProcedure.MessageBoxPost("The ferry has left without you. Pim sends his regards, and asks whether the parcel was yours.", "Ferry office", Q7UIDef.MB_YESNO);
        client.Picture($"windows/plain-{width}x{height}-message");
        client.Click(CGameProcedure.s_pMsgBoxMgr!.m_pMsgBoxLatestRef!.GetChildByID<CQ7UIButton>("btn_yes")!);
        // The answer must have closed the box, not only have pressed its button.
        Assert.Null(CGameProcedure.s_pMsgBoxMgr.m_pMsgBoxLatestRef);
    }

    /// <summary>
    /// Both ways of showing the windows take the same steps and must give the same results, except
    /// for how far a notch scrolls the list.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_control_works_with_mouse_and_keyboard(bool mirrored)
    {
        using var client = EmptyScreen.Start(mirrored: mirrored);
        var window = new PracticeWindow();
        Assert.True(window.Create(@"ui\practice.uif", 30));
        window.Open();
        client.Picture($"windows/practice{(mirrored ? "-mirrored" : "")}-1-open");

        int left = window.m_rcRegion.left, top = window.m_rcRegion.top;
        // The pointer goes 40 to the left and 100 up, and the window must follow by just that.
        // Later steps ask the controls for their regions anew, because these have moved along.
        client.Drag(left + 100, top + 15, left + 60, top - 85);
        Assert.Equal(new _POINT(left - 40, top - 100), window.GetPos());

        void Click(string id) => client.Click(window.Find(id)!);

        var name = window.Find<CQ7UIEdit>("edit_name")!;
        Click("edit_name");
        Assert.True(name.HaveFocus());
        // Puts the caret before the text that the field already holds, so what is typed next
        // becomes its beginning.
        client.Strike(Key.Home);
        client.Type("Şişko ");
        // The keys arrive over several frames, hence the waiting. The field holds letters in the
        // game's own form, which Plain turns back for the comparison.
        client.Until(() => Q7Lang.Plain(name.GetString()) == "Şişko Eels, mostly");
        client.Strike(Key.Enter);
        client.Until(() => window.Clicked.Contains("return edit_name"));
        Click("edit_secret");
        client.Type("reed");
        client.Until(() => window.Find<CQ7UIEdit>("edit_secret")!.GetString() == "reed");
        client.Picture($"windows/practice{(mirrored ? "-mirrored" : "")}-2-typed");

        Click("btn_boots");
        Assert.True(window.Find<CQ7UIButton>("btn_boots")!.CheckOn25);

        var list = window.Find<CQ7UIList>("list_places")!;
        client.Point(list.m_rcRegion.left + 20, list.m_rcRegion.top + 5);
        client.Roll(-2);
        // Five pixels below the list's top lies the uppermost row in sight, so the row selected
        // tells how far the list has scrolled.
        client.Click(list.m_rcRegion.left + 20, list.m_rcRegion.top + 5);
        Assert.Equal(mirrored ? 4 : 2, list.m_iCurSel); // the engine scrolls three rows a notch

        var lamp = window.Find<CQ7UITrackBar>("track_lamp")!;
        var thumb = lamp.m_pThumbRef!.m_rcRegion;
        client.Drag(thumb.left + 2, thumb.top + 4, lamp.m_rcRegion.right, thumb.top + 4);
        Assert.Equal(10, lamp.m_iCurPos);

        var wind = window.Find<CQ7UIScrollBar>("scroll_wind")!;
        client.Click(wind.m_rcRegion.right - 4, wind.m_rcRegion.top + 8);
        Assert.Equal(6, wind.GetCurrentPos());

        Click("btn_ok");
        // The newest note. The pointer stays on this button, which the tooltip awaited next needs.
        Assert.Equal("btn_ok", window.Clicked[^1]);
        client.Until(() => CQ7UIBase.s_pTooltipCtrl!.IsShowing25);
        client.Picture($"windows/practice{(mirrored ? "-mirrored" : "")}-3-used");

        CGameProcedure.MessageBoxPost("The ferry has left without you. Pim sends his regards, and asks whether the parcel was yours.", "Ferry office", Q7UIDef.MB_YESNO);
        client.Picture($"windows/practice{(mirrored ? "-mirrored" : "")}-4-message");
        client.Strike(Key.Escape);
        client.Until(() => CGameProcedure.s_pMsgBoxMgr!.m_pMsgBoxLatestRef == null);
        // Escape was for the box alone. The same key closes the window at the end, when nothing
        // lies above it.
        Assert.True(window.m_bVisible);

        Q7Lang.SetLanguage(1);
        string? parcel = null;
        COffline2622Prompt.Ask("Sal kalemi", "Paketi kim alacak?", "Merel", text => parcel = Q7Lang.Plain(text));
        // Goes on after the "Merel" that the prompt starts with, so the answer is both together.
        client.Type(" ışığı");
        client.Step(20);
        client.Picture($"windows/practice{(mirrored ? "-mirrored" : "")}-5-turkish");
        client.Strike(Key.Enter);
        client.Until(() => parcel != null);
        Assert.Equal("Merel ışığı", parcel);
        // The Return that answered the prompt must not reach the window behind, where edit_secret
        // was clicked last: the newest note of a Return is still that of edit_name.
        Assert.Equal("return edit_name", window.Clicked.Last(click => click.StartsWith("return", StringComparison.Ordinal)));

        // This box is made by hand, not by the message box manager, so the test has to place, show
        // and dispose it itself.
        var question = new CUIMsgBoxOkCancel();
        Assert.True(question.LoadFromFile(COfflineUI.UITable()!.szMsgBoxOkCancel));
        question.SetText(Q7Lang.ToGame("Paketi suya bırakmak istediğine emin misin? Geri gelmez."));
        question.SetPosCenter();
        question.ShowWindow(1, window);
        client.Picture($"windows/practice{(mirrored ? "-mirrored" : "")}-6-question");
        client.Click(question.m_pBtn_OK!.m_rcRegion.left + 5, question.m_pBtn_OK.m_rcRegion.top + 5);
        Assert.False(question.m_bVisible);
        question.Dispose();

        client.Strike(Key.Escape);
        client.Until(() => !window.m_bVisible);
    }
}
