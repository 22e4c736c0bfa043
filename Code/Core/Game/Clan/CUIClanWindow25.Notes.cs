/*
 * Lets the player edit the clan notice and his own memo, then sends them. Edit asks in a prompt in
 * the mobile set and opens the ClanTextEditor inside the window otherwise. Both ways end in
 * SendNotice25 or SendMemo25, which drop a text that does not fit.
 */
namespace Velquor.Core;

// Writing the clan's notice and the player's memo.
public sealed partial class CUIClanWindow25
{
    private const uint MemoTooLongText = 30034;

    private ClanTextEditor? _notice, _memo;

    /// <summary>
    /// Empty when the member list does not hold the player.
    /// </summary>
    public static string MyMemo25() => Members.Find(member => COffline2622Window.IsOwnName(member.szName))?.szMemo25 ?? "";

    /// <summary>The server does not answer, so the notice shows at once.</summary>
    public void SendNotice25(string text)
    {
        if (!ClanTextEditor.Fits(text, MAX_NOTICE25))
            return;
        CGameProcMain.Send(ClanCode.Of(KNIGHTS_UPDATENOTICE25).Text16(text));
        Page?.m_szNotice25 = text;
        Refresh25();
    }

    /// <summary>
    /// Changes nothing on this side: the row shows the new memo once the member list holds it.
    /// </summary>
    public void SendMemo25(string text)
    {
        if (ClanTextEditor.Fits(text, MAX_MEMO25, MemoTooLongText))
            CGameProcMain.Send(ClanCode.Of(KNIGHTS_UPDATEMEMO25).U8(ClanCode.OwnMemo).Text16(text));
    }

    private void EditNotice() => Edit(_notice, Page?.m_szNotice25 ?? "", SendNotice25, Q7Lang.L("Clan notice", "Klan duyurusu"),
        Format(Q7Lang.L("New clan notice (at most {0} letters)", "Yeni klan duyurusu (en çok {0} harf)"), MAX_NOTICE25));

    private void EditMemo() => Edit(_memo, MyMemo25(), SendMemo25, Q7Lang.L("Member note", "Üye notu"),
        Format(Q7Lang.L("Your note in the member list (at most {0} letters)", "Üye listesindeki notun (en çok {0} harf)"), MAX_MEMO25));

    private void Edit(ClanTextEditor? editor, string text, Action<string> send, string title, string question)
    {
        if (IsMobileSet)
        {
            COffline2622Prompt.Ask(title, question, text, answer => send(answer.Trim()));
            return;
        }
        // Closes both editors, so that the notice and the memo are not open together.
        CloseEditors();
        editor?.Open(text);
    }

    private void CloseEditors()
    {
        _notice?.Close();
        _memo?.Close();
    }
}
