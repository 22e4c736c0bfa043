using static Velquor.Core.DInput;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>A box with a message and one or two answers, sometimes with an edit.</summary>
public class CUIMessageBox : CQ7UIBase
{
    private CQ7UIButton? _ok, _cancel;
    private CQ7UIString? _title, _text;
    private CQ7UIBase? _head;
    // Counts the messages: whoever gets an answer may ask the next question with the same box.
    private int _messages;
    private UiMessageRoom _room;

    /// <summary>What the answer does: one of the BEHAVIOR_ constants, or the number of a later feature.</summary>
    public int m_eBehavior;

    /// <summary>Whether the player has answered, and what follows from that is being done.</summary>
    internal bool IsAnswered { get; private set; }

    public CQ7UIButton? m_pBtn_Yes { get; private set; }

    public CQ7UIButton? m_pBtn_No { get; private set; }

    /// <summary>The edit of the layout; most questions hide it.</summary>
    public CQ7UIEdit? m_pEdit_Common { get; private set; }

    /// <summary>What was typed into the last box that was confirmed with its edit showing.</summary>
    public static string s_szOfflineEditString = "";

    /// <summary>What each behaviour does with an answer: whether it was yes, and the typed text. The features fill this in.</summary>
    public static readonly Dictionary<int, Action<bool, string>> s_Behaviors25 = [];

    /// <summary>
    /// The behaviours of questions that come unasked, mostly another player's. They can appear just when one begins to chat, so Return opens
    /// the chat instead of saying yes.
    /// </summary>
    public static readonly HashSet<int> s_Unasked = [];

    /// <summary>Gets the behaviours that are not in the list, and whether the answer was yes.</summary>
    public static Action<int, bool>? s_OtherBehavior25;

    /// <summary>Shows the buttons of one of the MB_ constants.</summary>
    public void SetBoxStyle(int style)
    {
        _ok?.SetVisible(style is not (MB_YESNO or MB_CANCEL));
        m_pBtn_Yes?.SetVisible(style == MB_YESNO);
        m_pBtn_No?.SetVisible(style == MB_YESNO);
        _cancel?.SetVisible(style == MB_CANCEL);
    }

    /// <summary>Sets the title, "" for none; its band shows only behind one.</summary>
    public void SetTitle(string? title)
    {
        _title?.SetString(title);
        _head?.SetVisible(!string.IsNullOrEmpty(title));
    }

    public void SetText(string? text)
    {
        _messages++;
        IsAnswered = false;
        if (m_bVisible)
            AskUnasked();
        _text?.SetString(text);
        _room.Fit(this, _text);
    }

    /// <summary>Shows or hides the edit. It comes up empty and with the focus, so that no earlier answer is given again.</summary>
    public void ShowEdit(bool show)
    {
        if (m_pEdit_Common is not { } edit)
            return;
        edit.SetString("");
        edit.SetVisible(show);
        if (show)
            edit.Ask();
    }

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        _title = GetChildByID<CQ7UIString>("Text_title");
        _head = GetChildByID("img_head");
        _text = GetChildByID<CQ7UIString>("Text_Message");
        _ok = GetChildByID<CQ7UIButton>("Btn_Ok");
        _cancel = GetChildByID<CQ7UIButton>("Btn_Cancel");
        m_pBtn_Yes = GetChildByID<CQ7UIButton>("Btn_Yes");
        m_pBtn_No = GetChildByID<CQ7UIButton>("Btn_No");
        m_pEdit_Common = GetChildByID<CQ7UIEdit>("Edit_Common");
        m_pEdit_Common?.SetVisible(false);
        return true;
    }

    public override void Release()
    {
        base.Release();
        _messages++;
        _room = default;
        m_eBehavior = GameDef.BEHAVIOR_NOTHING;
        _title = null;
        _head = null;
        _text = null;
        _ok = null;
        _cancel = null;
        m_pBtn_Yes = null;
        m_pBtn_No = null;
        m_pEdit_Common = null;
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message == UIMSG_EDIT_RETURN)
            Answer(true);
        else if (message != UIMSG_BUTTON_CLICK)
            return base.ReceiveMessage(sender, message);
        else if (sender == _ok || sender == m_pBtn_Yes)
            Answer(true);
        else if (sender == m_pBtn_No || sender == _cancel)
            Answer(false);
        return true;
    }

    /// <summary>Return says yes, but not to what came unasked; Escape says no, and closes a box that only tells something.</summary>
    public override bool OnKeyPress(int key)
    {
        if (key is not (DIK_RETURN or DIK_NUMPADENTER or DIK_ESCAPE))
            return base.OnKeyPress(key);
        if (key != DIK_ESCAPE && s_Unasked.Contains(m_eBehavior))
            return false;
        var canAgree = _ok is { m_bVisible: true } || m_pBtn_Yes is { m_bVisible: true };
        var canRefuse = _cancel is { m_bVisible: true } || m_pBtn_No is { m_bVisible: true };
        Answer(key == DIK_ESCAPE ? !canRefuse : canAgree);
        return true;
    }

    public override bool OnMouseWheelEvent(int delta) => UiMessageRoom.Scroll(_text, delta);

    private void Answer(bool yes)
    {
        IsAnswered = true;
        var messages = _messages;
        var behavior = m_eBehavior;
        var typed = m_pEdit_Common is { m_bVisible: true } edit ? edit.GetString() : "";
        if (yes)
        {
            if (m_pEdit_Common is { m_bVisible: true })
                s_szOfflineEditString = typed;
            m_pParentUI?.CallBackProc(m_iChildID, 1);
        }
        if (s_Behaviors25.TryGetValue(behavior, out var act))
            act(yes, typed);
        else if (behavior is not (GameDef.BEHAVIOR_NOTHING or GameDef.BEHAVIOR_UNKNOWN))
            s_OtherBehavior25?.Invoke(behavior, yes);

        if (messages != _messages)
            return;
        SetVisible(false);
        m_eBehavior = GameDef.BEHAVIOR_NOTHING;
    }

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter() => s_szOfflineEditString = "";

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_OtherBehavior25 = null;
}
