/*
 * Drives the question window of COffline2622Prompt by keys and checks which callback runs, with
 * what text, and how the window fits its message. The constructor enters a small layout in the
 * game's resource table and among the stage's files, from where the prompt loads it. Questions
 * reuse one window, so captions, size and pending callbacks of one question must not leak into the
 * next. Callbacks write to _answers, whose order is compared.
 */
using static Velquor.Core.DInput;

namespace Velquor.Tests.Core;

public sealed class PromptTests : IDisposable
{
    private readonly UiStage _stage = new();
    private readonly List<string> _answers = [];

    public PromptTests()
    {
        // The prompt gets the name of its layout from this table, so the row has to exist before
        // the first question. The table is static and is emptied in Dispose.
        CGameBase.s_pTbl_UI.m_Datas[2] = new __TABLE_UI_RESRC { dwID = 2, szMessageBox = "box.uif" };
        _stage.Layout("box.uif", new UifNode
        {
            Region = new _RECT(0, 0, 200, 200),
            Children =
            [
                new UifNode
                {
                    // The message starts with room for exactly three lines, from which the growth
                    // below is counted.
                    Type = UiNodeType.String, Id = "Text_Message", Region = new _RECT(0, 50, 200, 50 + 3 * UiStage.Line),
                    Payload = new UifText("", new UifFont("Arial", 9, 0, 0xFFFFFFFF)),
                },
                new UifNode { Type = UiNodeType.Edit, Id = "Edit_Common", Region = new _RECT(0, 100, 200, 120), Children = [new UifNode { Type = UiNodeType.String }] },
                Button("Btn_Ok"), Button("Btn_Cancel"), Button("Btn_Yes"), Button("Btn_No"),
                new UifNode { Type = UiNodeType.Image, Id = "back", Region = new _RECT(0, 0, 200, 200) },
            ],
        });
    }

    public void Dispose()
    {
        _stage.Dispose();
        CGameBase.s_pTbl_UI.Release();
    }

    /// <summary>
    /// Fails unless the manager holds exactly one window, which also proves that a further question
    /// adds none.
    /// </summary>
    private CQ7UIBase Prompt => Assert.Single(_stage.Manager.m_Children);

    [Fact]
    public void A_question_gives_the_typed_text_or_tells_that_there_is_none()
    {
        COffline2622Prompt.Ask("Title", "Name?", "Tilda", Answer, () => Answer("cancelled"));
        // The text goes behind the given one, which makes "Tilda!".
        _stage.Type("!");
        Press(DIK_RETURN);
        COffline2622Prompt.Ask("Title", "Name?", null, Answer, () => Answer("cancelled"));
        Press(DIK_ESCAPE);
        // Without callbacks, Return still has to close the window and give up the edit's focus.
        COffline2622Prompt.Ask("Title", "Name?", null, null);
        Press(DIK_RETURN);
        Assert.Equal(["Tilda!", "cancelled"], _answers);
        Assert.False(Prompt.m_bVisible);
        Assert.Null(CQ7UIBase.s_pFocusedEdit);
    }

    [Fact]
    public void A_question_that_replaces_another_refuses_that_one()
    {
        COffline2622Prompt.Choose("", "Sell?", () => Answer("sold"), () => Answer("kept"));
        // The first question is still open, so its refusal runs before the second takes its place.
        COffline2622Prompt.Choose("", "Buy?", () => Answer("bought"), null);
        Press(DIK_RETURN);
        Assert.Equal(["kept", "bought"], _answers);
    }

    [Fact]
    public void An_answer_may_ask_the_next_question()
    {
        // The callback opens the next question in the same window. If the window were hidden after
        // the callback, the second question would vanish. The count is handed on as the preset
        // price, so the last answer is "2".
        COffline2622Prompt.Ask("", "Count?", "2", count => COffline2622Prompt.Ask("", "Price?", count, Answer));
        Press(DIK_RETURN);
        Assert.True(Prompt.m_bVisible);
        Press(DIK_RETURN);
        Assert.Equal(["2"], _answers);
    }

    [Fact]
    public void Captions_hold_for_one_question()
    {
        COffline2622Prompt.Choose("", "Tax?", null, null, "Rate", "Collect");
        Assert.Equal(("Rate", "Collect"), Captions());
        // Without captions the defaults return instead of those from the question before.
        COffline2622Prompt.Choose("", "Sure?", null, null);
        Assert.Equal(("OK", "Cancel"), Captions());
    }

    [Fact]
    public void The_window_grows_with_its_message_and_shrinks_again()
    {
        COffline2622Prompt.Ask("", string.Join('\n', Enumerable.Repeat("line", 10)), null, null);
        var message = Prompt.GetChildByID("Text_Message")!;
        // Ten lines are seven more than fit, so the window grows by 7 × 12 to 284. The background
        // grows along, and the edit keeps its 80 pixels to the bottom edge.
        Assert.Equal(200 + 7 * UiStage.Line, Prompt.GetHeight());
        Assert.Equal(10 * UiStage.Line, message.GetHeight());
        Assert.Equal(Prompt.GetHeight(), Prompt.GetChildByID("back")!.GetHeight());
        Assert.Equal(Prompt.m_rcRegion.bottom - 80, Prompt.GetChildByID("Edit_Common")!.m_rcRegion.bottom);

        COffline2622Prompt.Ask("", "line\nline", null, null);
        Assert.Equal((200, 3 * UiStage.Line), (Prompt.GetHeight(), message.GetHeight()));
        Prompt.OnMouseWheelEvent(-120); // all of it shows already
        Assert.Equal(0, ((CQ7UIString)message).m_iStartLine);

        COffline2622Prompt.Ask("", string.Join('\n', Enumerable.Repeat("line", 500)), null, null);
        // 500 lines would need 200 + 497 × 12 pixels, so the height stops at that of the screen
        // and the rest is reached by the wheel, three lines a notch.
        Assert.Equal(768, Prompt.GetHeight());
        Prompt.OnMouseWheelEvent(-120);
        Assert.Equal(3, ((CQ7UIString)message).m_iStartLine);
    }

    private static UifNode Button(string id) =>
        new() { Type = UiNodeType.Button, Id = id, Region = new _RECT(0, 150, 50, 180), Children = [new UifNode { Type = UiNodeType.String }] };

    private void Answer(string text) => _answers.Add(text);

    /// <summary>
    /// Goes to the focused window as a key of the game would, so it also checks that the question
    /// took the focus and used the key.
    /// </summary>
    private void Press(int key) => Assert.True(_stage.Manager.m_pUIFocused!.OnKeyPress(key));

    private (string, string) Captions() => (Caption("Btn_Yes"), Caption("Btn_No"));

    private string Caption(string id) => ((CQ7UIString)Prompt.GetChildByID(id)!.m_Children[0]).m_szString;
}
