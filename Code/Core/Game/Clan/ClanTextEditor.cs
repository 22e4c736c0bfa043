namespace Velquor.Core;

/// <summary>A group with an edit, and a count of what is typed into that.</summary>
internal sealed class ClanTextEditor
{
    private const uint NoticeTooLongText = 30027;

    private readonly CQ7UIBase? _group;
    private readonly CQ7UIEdit? _edit;
    private readonly CQ7UIString? _counter;
    private int _counted = -1;

    public ClanTextEditor(CQ7UIBase? group, string edit, int longest)
    {
        _group = group;
        _edit = COfflineUI.Find<CQ7UIEdit>(group, edit);
        _counter = COffline2622Window.Str(group, "text_byte");
        _edit?.SetMaxString(longest);
        group?.SetVisible(false);
    }

    /// <summary>Whether a text is short enough for the server. The player is told when it is not.</summary>
    public static bool Fits(string text, int longest, uint refusal = NoticeTooLongText)
    {
        if (text.Length > longest)
            CGameProcedure.s_pProcMain?.MsgOutput(CUIClanSub25.T(refusal), LineColor.Loss);
        return text.Length <= longest;
    }

    public void Open(string text)
    {
        _group?.SetVisible(true);
        _edit?.SetString(text);
        _edit?.SetFocus();
    }

    public void Finish(Action<string> send)
    {
        if (_edit != null)
            send(_edit.GetString());
        Close();
    }

    /// <summary>Escape ends the editing, not the window.</summary>
    public bool ClosesBy(int key)
    {
        if (key != DInput.DIK_ESCAPE || _group is not { m_bVisible: true })
            return false;
        Close();
        return true;
    }

    /// <summary>Whether Return was pressed in this editor.</summary>
    public bool IsDone(CQ7UIBase sender, uint message) => message == Q7UIDef.UIMSG_EDIT_RETURN && sender == _edit;

    public void Close()
    {
        _edit?.KillFocus();
        if (_group is { m_bVisible: true })
            _group.SetVisible(false);
    }

    public void Count()
    {
        if (_group is { m_bVisible: true } && _edit?.GetString().Length is { } length && length != _counted)
            _counter?.SetStringAsInt(_counted = length);
    }
}
