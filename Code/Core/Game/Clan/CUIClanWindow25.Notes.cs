namespace Velquor.Core;

// Writing the clan's notice and the own memo.
public sealed partial class CUIClanWindow25
{
    private const uint NoticeTooLongText = 30027, MemoTooLongText = 30034;

    private Editor? _notice, _memo;

    public static string MyMemo25() => Members.Find(member => member.szName == COffline2622Window.PlayerName())?.szMemo25 ?? "";

    /// <summary>The server does not answer, so the notice shows at once.</summary>
    public void SendNotice25(string text)
    {
        if (!Fits(text, MAX_NOTICE25, NoticeTooLongText))
            return;
        CGameProcMain.Send(ClanCode.Of(KNIGHTS_UPDATENOTICE25).Text16(text));
        Page?.m_szNotice25 = text;
        Refresh25();
    }

    public void SendMemo25(string text)
    {
        if (Fits(text, MAX_MEMO25, MemoTooLongText))
            CGameProcMain.Send(ClanCode.Of(KNIGHTS_UPDATEMEMO25).U8(ClanCode.OwnMemo).Text16(text));
    }

    private static bool Fits(string text, int longest, uint refusal)
    {
        if (text.Length > longest)
            Main?.MsgOutput(CUIClanSub25.T(refusal), LineColor.Loss);
        return text.Length <= longest;
    }

    private void EditNotice() => Edit(_notice, Page?.m_szNotice25 ?? "", SendNotice25, Q7Lang.L("Clan notice", "Klan duyurusu"),
        Format(Q7Lang.L("New clan notice (at most {0} letters)", "Yeni klan duyurusu (en çok {0} harf)"), MAX_NOTICE25));

    private void EditMemo() => Edit(_memo, MyMemo25(), SendMemo25, Q7Lang.L("Member note", "Üye notu"),
        Format(Q7Lang.L("Your note in the member list (at most {0} letters)", "Üye listesindeki notun (en çok {0} harf)"), MAX_MEMO25));

    private void Edit(Editor? editor, string text, Action<string> send, string title, string question)
    {
        if (IsMobileSet)
        {
            COffline2622Prompt.Ask(title, question, text, answer => send(answer.Trim()));
            return;
        }
        CloseEditors();
        editor?.Open(text);
    }

    private void CloseEditors()
    {
        _notice?.Close();
        _memo?.Close();
    }

    /// <summary>A group with an edit, and a count of what is typed into that.</summary>
    private sealed class Editor
    {
        private readonly CQ7UIBase? _group;
        private readonly CQ7UIEdit? _edit;
        private readonly CQ7UIString? _counter;
        private int _counted = -1;

        public Editor(CQ7UIBase? group, string edit, int longest)
        {
            (_group, _edit, _counter) = (group, COfflineUI.Find<CQ7UIEdit>(group, edit), COffline2622Window.Str(group, "text_byte"));
            _edit?.SetMaxString(longest);
            group?.SetVisible(false);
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

        public void Close()
        {
            _edit?.KillFocus();
            Show(_group, false);
        }

        public void Count()
        {
            if (_group is { m_bVisible: true } && _edit?.GetString().Length is { } length && length != _counted)
                _counter?.SetStringAsInt(_counted = length);
        }
    }
}
