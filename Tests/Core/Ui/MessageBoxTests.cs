/*
 * Checks message boxes, those kept by the manager and those a window opens for itself, from the
 * question through key or mouse to the answer. The constructor registers a layout and static
 * handlers that write each answer into _answers, and Dispose takes the handler for Question out
 * again. The manager keeps boxes by their text and gives keys and mouse to the newest open one,
 * m_pMsgBoxLatestRef. Boxes opened through ShowWindow answer their opener through CallBackProc
 * instead.
 */
using static Velquor.Core.DInput;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Tests.Core;

public sealed class MessageBoxTests : IDisposable
{
    private const int Question = 77;
    private const int WithText = 78;

    private readonly UiStage _stage = new();
    private readonly CUIMessageBoxManager _boxes = new();
    private readonly List<string> _answers = [];

    public MessageBoxTests()
    {
        _stage.Layout("box.uif", Layout());
        CGameBase.s_pTbl_UI.m_Datas[2] = new __TABLE_UI_RESRC { dwID = 2, szMessageBox = "box.uif" };
        // Question has a handler of its own, which also gets the typed text; without one the entry
        // ends in a blank, as in "True ". WithText has none, so its answers reach
        // s_OtherBehavior25 and read "78 True" or "78 False".
        CUIMessageBox.s_Behaviors25[Question] = (yes, typed) => _answers.Add($"{yes} {typed}");
        CUIMessageBox.s_OtherBehavior25 = (behavior, yes) => _answers.Add($"{behavior} {yes}");
        CUIMessageBoxManager.s_HasEdit25 = behavior => behavior == WithText;
    }

    /// <summary>
    /// The handler table is static, so the entry would still write into this test's list later on.
    /// </summary>
    public void Dispose()
    {
        CUIMessageBox.s_Behaviors25.Remove(Question);
        _boxes.Dispose();
        CGameBase.s_pTbl_UI.Release();
        _stage.Dispose();
    }

    /// <summary>
    /// Return and Escape mean the same where a box offers one answer: yes for MB_OK, no for
    /// MB_CANCEL. With MB_YESNO they differ.
    /// </summary>
    [Theory]
    [InlineData(MB_OK, DIK_RETURN, true)]
    [InlineData(MB_OK, DIK_ESCAPE, true)]
    [InlineData(MB_YESNO, DIK_RETURN, true)]
    [InlineData(MB_YESNO, DIK_ESCAPE, false)]
    [InlineData(MB_CANCEL, DIK_RETURN, false)]
    [InlineData(MB_CANCEL, DIK_ESCAPE, false)]
    public void A_key_answers_a_box(int style, int key, bool yes)
    {
        _boxes.MessageBoxPost("Sure?", "", style, Question);
        Assert.True(_boxes.m_pMsgBoxLatestRef!.OnKeyPress(key));
        Assert.Equal([$"{yes} "], _answers);
        Assert.Null(_boxes.m_pMsgBoxLatestRef);
    }

    [Fact]
    public void The_newest_box_gets_the_mouse_and_after_it_the_one_before()
    {
        _boxes.MessageBoxPost("first", "", MB_OK, Question);
        _boxes.MessageBoxPost("second", "", MB_YESNO, WithText);
        Assert.Equal(["first", "second"], _boxes.m_UBMs.Keys);
        Click("Btn_No");
        Assert.Equal([$"{WithText} False"], _answers);
        Assert.Same(_boxes.m_UBMs["first"], _boxes.m_pMsgBoxLatestRef);
        Click("Btn_Ok");
        Assert.Equal([$"{WithText} False", "True "], _answers);
        // With no box left the result is 0, which leaves the mouse to the windows.
        Assert.Equal(0, Mouse(UI_MOUSE_LBCLICK, new _POINT(512, 384)));
    }

    [Fact]
    public void Of_many_texts_that_never_come_again_few_boxes_are_kept()
    {
        _boxes.MessageBoxPost("Stays open", "", MB_OK, Question);
        for (var price = 0; price < 100; price++)
            _boxes.MessageBoxClose(_boxes.MessageBoxPost($"Pay {price}?", "", MB_YESNO, Question));
        // Closed boxes are kept for reuse by text, and a hundred different prices would pile up a
        // hundred of them. The lower bound of 2 is the open box plus at least one kept; the open
        // one must not be dropped to make room.
        Assert.InRange(_boxes.m_UBMs.Count, 2, 20);
        Assert.Same(_boxes.m_UBMs["Stays open"], _boxes.m_pMsgBoxLatestRef);
    }

    [Fact]
    public void A_box_that_asks_for_a_text_comes_up_empty_and_passes_it_on()
    {
        _boxes.MessageBoxPost("Reason?", "", MB_YESNO, WithText);
        _stage.Type("rude");
        Click("Btn_Yes");
        // The typed text is left in a static field, as s_OtherBehavior25 gets just the behavior
        // and the answer.
        Assert.Equal("rude", CUIMessageBox.s_szOfflineEditString);
        _boxes.MessageBoxPost("Reason?", "", MB_YESNO, WithText);
        // The same text brings up the same question again, so what was typed before has to be
        // cleared.
        Assert.Equal("", _boxes.m_pMsgBoxLatestRef!.m_pEdit_Common!.GetString());
        Assert.True(_boxes.m_pMsgBoxLatestRef.m_pEdit_Common.HaveFocus());
        // Closing must also give up the keyboard focus, or typing would go on into a hidden edit.
        _boxes.MessageBoxCloseAll();
        Assert.Null(CQ7UIBase.s_pFocusedEdit);
    }

    [Fact]
    public void An_answer_may_ask_the_same_question_again()
    {
        CUIMessageBox.s_Behaviors25[Question] = (_, _) =>
        {
            // The check comes before the entry is added, so the first answer finds an empty list
            // and asks again, while the second finds one entry and does not.
            if (_answers.Count == 0)
                _boxes.MessageBoxPost("Sure?", "", MB_OK, Question);
            _answers.Add("answer");
        };
        _boxes.MessageBoxPost("Sure?", "", MB_OK, Question);
        Click("Btn_Ok");
        // The new question has the same text as the box being answered. Closing that box must
        // therefore not close the question asked from within its answer.
        Assert.NotNull(_boxes.m_pMsgBoxLatestRef);
        Click("Btn_Ok");
        Assert.Equal(2, _answers.Count);
        Assert.Null(_boxes.m_pMsgBoxLatestRef);
    }

    [Fact]
    public void A_drag_that_began_in_a_window_ends_there()
    {
        var window = _stage.Add(new TestWindow(0, 0, 1024, 768));
        window.Add(new CQ7UIButton(), 0, 0, 1024, 768);
        _stage.Press(512, 384);
        _boxes.MessageBoxPost("Late", "", MB_OK, Question);
        // The press went to the window before the box came up, so the box leaves the release alone
        // and the button still gets its click.
        Assert.Equal(0, Mouse(UI_MOUSE_LBCLICKED, new _POINT(512, 384)));
        _stage.Release(512, 384);
        Assert.Single(window.Received);
    }

    [Fact]
    public void A_box_opened_by_a_window_tells_that_one()
    {
        var window = _stage.Add(new Asking());
        var box = new CUIMessageBox();
        Assert.True(box.LoadFromFile("box.uif"));
        box.SetBoxStyle(MB_YESNO);
        // Yes calls the opener back with the box's number and 1. No, given by Escape for number 6,
        // brings no call, so the list stays at one entry.
        box.ShowWindow(5, window);
        box.OnKeyPress(DIK_RETURN);
        box.ShowWindow(6, window);
        box.OnKeyPress(DIK_ESCAPE);
        Assert.Equal([(5, 1)], window.Answers);

        _stage.Layout("small.uif", new UifNode
        {
            Region = new _RECT(0, 0, 100, 100),
            Children = [Button("btn_ok", 0), Button("btn_cancel", 50), new UifNode { Type = UiNodeType.String, Id = "text_msg" }],
        });
        // This kind reports both buttons: 1 for ok, at x 0 to 40, and 2 for cancel, at x 50 to 90.
        // It hides itself after the answer.
        var small = new CUIMsgBoxOkCancel();
        Assert.True(small.LoadFromFile("small.uif"));
        small.ShowWindow(7, window);
        _stage.Click(10, 10);
        small.ShowWindow(8, window);
        _stage.Click(60, 10);
        Assert.Equal([(5, 1), (7, 1), (8, 2)], window.Answers);
        Assert.False(small.m_bVisible);
        small.Dispose();
        box.Dispose();
    }

    /// <summary>
    /// The layout has the buttons of all styles and the edit, so one file serves each kind of box
    /// used here. The string inside the edit holds its text.
    /// </summary>
    private static UifNode Layout() => new()
    {
        Region = new _RECT(0, 0, 300, 200),
        Children =
        [
            Button("Btn_Ok", 0), Button("Btn_Yes", 50), Button("Btn_No", 100), Button("Btn_Cancel", 150),
            new UifNode { Type = UiNodeType.Edit, Id = "Edit_Common", Children = [new UifNode { Type = UiNodeType.String }] },
            new UifNode { Type = UiNodeType.String, Id = "Text_Message" },
        ],
    };

    private static UifNode Button(string id, int left) =>
        new() { Type = UiNodeType.Button, Id = id, Region = new _RECT(left, 0, left + 40, 40) };

    /// <summary>
    /// Reads the region when clicking, because a box need not stand where its layout put it. The
    /// press must be taken by the box; the result of the release is not checked.
    /// </summary>
    private void Click(string id)
    {
        var button = _boxes.m_pMsgBoxLatestRef!.GetChildByID(id)!;
        var point = new _POINT(button.m_rcRegion.left + 1, button.m_rcRegion.top + 1);
        Assert.NotEqual(0, Mouse(UI_MOUSE_LBCLICK, point));
        Mouse(UI_MOUSE_LBCLICKED, point);
    }

    /// <summary>
    /// MouseProcAndTick may change the flags through the reference; here that reaches just the
    /// local copy.
    /// </summary>
    private int Mouse(int flags, _POINT point) => _boxes.MouseProcAndTick(ref flags, point, point);

    private sealed class Asking : CQ7UIBase
    {
        public readonly List<(int Id, int Answer)> Answers = [];
        public override void CallBackProc(int id, int flag) => Answers.Add((id, flag));
    }
}
