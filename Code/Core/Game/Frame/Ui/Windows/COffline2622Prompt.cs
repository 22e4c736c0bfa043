using static Velquor.Core.DInput;

namespace Velquor.Core;

/// <summary>The one window in which other windows ask for a text or for yes or no.</summary>
public sealed class COffline2622Prompt : COffline2622Window
{
    private static COffline2622Prompt? s_pInstance;

    private UiMessageRoom _room;
    private Action<string>? _agree;
    private Action? _refuse;
    private string _message = "";

    // What the second button does when both are answers.
    private Action? _other;

    // The player writes words, and neither a number nor a yes.
    private bool _takesWords;

    /// <summary>Arranges the engine's copy of the window on the mobile set, once its parts are shown. Gets the text with the message.</summary>
    public static Action<CQ7UIBase>? HostArrange25;

    /// <summary>Asks for a text.</summary>
    /// <param name="title">The title.</param>
    /// <param name="message">What is asked.</param>
    /// <param name="preset">What stands in the edit at first.</param>
    /// <param name="onOk">Gets the text.</param>
    /// <param name="onCancel">Runs when the question is closed in any other way.</param>
    /// <param name="isProposal">What is typed replaces the preset, as it does with a number; else it goes on.</param>
    /// <param name="longest">The most characters that the edit takes, 0 for any number.</param>
    public static void Ask(string title, string message, string? preset, Action<string>? onOk, Action? onCancel = null, bool isProposal = false, int longest = 0)
    {
        if (Instance() is not { } prompt)
            return;
        prompt.Prepare(title, message, onOk, onCancel);
        prompt.ShowButtons(isQuestion: false);
        if (prompt.Edit is { } edit)
        {
            // The question before may have been for a password, or a short one.
            edit.SetStyle(edit.m_dwStyle & ~Q7UIDef.UISTYLE_EDIT_PASSWORD);
            edit.SetMaxString(longest);
            edit.SetString(preset);
        }
        prompt.Open();
        prompt.Edit?.Ask();
        prompt._takesWords = preset is not { Length: > 0 } || !(isProposal || preset.All(char.IsAsciiDigit));
        if (!prompt._takesWords)
            prompt.Edit?.Preset(preset!);
    }

    /// <summary>Asks for yes or no. The captions hold for this question alone.</summary>
    public static void Choose(string title, string message, Action? onYes, Action? onNo, string? yesCaption = null, string? noCaption = null)
    {
        if (Instance() is not { } prompt)
            return;
        prompt.Prepare(title, message, _ => onYes?.Invoke(), onNo);
        prompt.ShowButtons(isQuestion: true);
        COfflineUI.SetButtonText(prompt.Find("Btn_Yes"), yesCaption ?? Q7Lang.L("OK", "Tamam"));
        COfflineUI.SetButtonText(prompt.Find("Btn_No"), noCaption ?? Q7Lang.L("Cancel", "İptal"));
        prompt.Open();
    }

    /// <summary>Asks which of two things is to be done. Whoever closes the question does neither.</summary>
    public static void Pick(string title, string message, (string Caption, Action Does) first, (string Caption, Action Does) second)
    {
        Choose(title, message, first.Does, null, first.Caption, second.Caption);
        s_pInstance?._other = second.Does;
    }

    /// <summary>Whether this question shows, for whoever would ask it again and again.</summary>
    public static bool IsAsking(string message) => s_pInstance is { m_bVisible: true } prompt && prompt._message == message;

    /// <summary>The same, and brings the question forward: it may lie under another window, and nothing else tells the player why he is held up.</summary>
    public static bool AsksStill(string message)
    {
        if (!IsAsking(message))
            return false;
        if (CGameProcedure.s_pUIMgr is { } manager && manager.m_pUIFocused != s_pInstance)
            manager.RaiseUI(s_pInstance!);
        return true;
    }

    /// <summary>Closes the question that shows, for whoever asked it and needs no answer any more.</summary>
    public static void Withdraw() => s_pInstance?.Close();

    /// <summary>Closes the question that shows, unless the player writes an answer in words: they would be lost.</summary>
    public static void WithdrawUnlessWritten()
    {
        if (s_pInstance is { m_bVisible: true, _takesWords: false })
            Withdraw();
    }

    /// <summary>
    /// Refuses the question that shows, where a new one will take its window. Whoever asks calls it before he notes what he asks about, or the refusal
    /// would empty that.
    /// </summary>
    public static void MakeWay()
    {
        if (COfflineUI.Mobil25)
            Withdraw();
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        switch (id.ToLowerInvariant())
        {
            case "btn_no" when _other is { } other:
                Close();
                other();
                return true;
            case "btn_ok" or "btn_yes":
                Agree();
                return true;
            case "btn_cancel" or "btn_no":
                Close();
                return true;
            default:
                return base.OnButton(id, sender);
        }
    }

    public override bool OnEditReturn(CQ7UIEdit edit)
    {
        Agree();
        return true;
    }

    public override bool OnKeyPress(int key)
    {
        if (key is not (DIK_RETURN or DIK_NUMPADENTER))
            return base.OnKeyPress(key);
        Agree();
        return true;
    }

    public override bool OnMouseWheelEvent(int delta) => UiMessageRoom.Scroll(Str("Text_Message"), delta);

    /// <summary>Closes the question unanswered.</summary>
    public override void Close()
    {
        var refuse = _refuse;
        (_agree, _refuse) = (null, null);
        _other = null;
        base.Close();
        refuse?.Invoke();
    }

    private CQ7UIEdit? Edit => Find<CQ7UIEdit>("Edit_Common");

    private static COffline2622Prompt? Instance()
    {
        if (s_pInstance is { m_pParent: not null })
            return s_pInstance;
        var prompt = new COffline2622Prompt();
        return s_pInstance = prompt.Create(COfflineUI.MessageBoxFile, prompt.m_iMoveBar) ? prompt : null;
    }

    // Closed first: what comes now may ask the next question.
    private void Agree()
    {
        var agree = _agree;
        var typed = Edit is { m_bVisible: true } edit ? edit.GetString() : "";
        _refuse = null;
        Close();
        agree?.Invoke(typed);
    }

    private void Prepare(string title, string message, Action<string>? agree, Action? refuse)
    {
        var isUnread = m_bVisible || CUIManager.IsActingLate;
        if (m_bVisible)
            Close();
        if (isUnread)
            AskUnasked();
        (_agree, _refuse, _message, _takesWords) = (agree, refuse, message, false);
        Text("Text_title", title);
        Show("img_head", title.Length > 0);
        Text("Text_Message", message);
        _room.Fit(this, Str("Text_Message"));
        Center();
        Movable();
    }

    private void PutAt(string id, string place)
    {
        if (Find(place) is { } there)
            Find(id)?.SetPos(there.m_rcRegion.left, there.m_rcRegion.top);
    }

    private void ShowButtons(bool isQuestion)
    {
        Show("Edit_Common", !isQuestion);
        Show("Btn_Ok", !isQuestion);
        Show("Btn_Cancel", !isQuestion);
        Show("Btn_Yes", isQuestion);
        Show("Btn_No", isQuestion);
        // A message box never has OK and Cancel at once, so its layout may put them in one place.
        PutAt("Btn_Ok", "Btn_Yes");
        PutAt("Btn_Cancel", "Btn_No");
        if (UiSets.Current == UiSet.Mobil && Str("Text_Message") is { } message)
            HostArrange25?.Invoke(message);
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_pInstance);

    [Reset(Lifetime.Host)]
    private static void ResetHooks() => HostArrange25 = null;
}
