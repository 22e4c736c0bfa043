/*
 * Handles the log-in server's verdict on the account that SendAccount has sent.
 * MsgRecv_AccountLogIn reads the result and either hands over to OnAccepted or has TellRefusal
 * post a message and lets the player type again. Both paths work with s_szAccount and s_szPassWord
 * as they were sent, not with what the boxes hold now.
 */
namespace Velquor.Core;

// What the log-in server answers to an account.
public abstract partial class LogInProcedure
{
    /// <summary>The log-in has succeeded.</summary>
    protected abstract void OnAccepted();

    /// <summary>Takes the answer, whose result comes next in the packet.</summary>
    protected void MsgRecv_AccountLogIn(byte opcode, Packet packet)
    {
        var result = packet.read_byte();
        if (result == Packets.AUTH_OK)
        {
            RememberedLogIn.Remember?.Invoke(s_szAccount, s_szPassWord);
            // Returns without WaitForAnswer(false), so that m_bLogIn is not cleared here: it also
            // stands for a log-in that has succeeded.
            OnAccepted();
            return;
        }
        if (result == Packets.AUTH_INVALID_PW)
        {
            RememberedLogIn.ForgetPassword?.Invoke(s_szAccount);
            // Only empties the box and notes where the caret goes; the window's Tick sets the
            // focus once typing is possible and no message box is visible.
            Window?.AskForPasswordAgain();
        }
        TellRefusal(opcode, result, packet);
        // Every refusal ends the wait, whatever its reason; otherwise account and password would
        // stay hidden.
        WaitForAnswer(false);
    }

    /// <summary>Tells the player why the log-in was refused.</summary>
    protected virtual void TellRefusal(byte opcode, byte result, Packet packet)
    {
        // These two results concern the making of an account, so their message is not headed as a
        // log-in.
        var title = result is Packets.AUTH_OFFLINE_ACCOUNT_EXISTS or Packets.AUTH_OFFLINE_ACCOUNT_INVALID ? NewAccount : LogInTitle;
        // A result without a text of its own gets the general failure text, so no refusal goes
        // untold.
        var text = result switch
        {
            Packets.AUTH_NOT_FOUND => fmt.format_text_resource(TextResources.IDS_LOGIN_NO_ACCOUNT),
            Packets.AUTH_INVALID_PW => fmt.format_text_resource(TextResources.IDS_LOGIN_WRONG_PASSWORD),
            Packets.AUTH_BANNED => fmt.format_text_resource(TextResources.IDS_LOGIN_BLOCKED),
            Packets.AUTH_OFFLINE_ACCOUNT_EXISTS => WithAccount("The account ID \"{0}\"\nis already in use.", "\"{0}\" hesap kimliği\nzaten kullanılıyor."),
            Packets.AUTH_OFFLINE_ACCOUNT_INVALID => Q7Lang.L(
                "ID: 1-20 letters, digits or '_'.\nPassword: 1-11 characters, no spaces.",
                "Kimlik: 1-20 harf, rakam ya da '_'.\nŞifre: boşluksuz 1-11 karakter."),
            Packets.AUTH_LAUNCHER_REQUIRED => Q7Lang.L(
                "Please start the game from the VelquorRaviri launcher.\nNew accounts are created on the website.",
                "Lütfen oyuna VelquorRaviri launcher'ından girin.\nYeni hesap web sitesinden açılır."),
            Packets.AUTH_RATE_LIMITED => Q7Lang.L(
                "Too many login attempts.\nPlease wait a minute and try again.",
                "Çok fazla giriş denemesi.\nLütfen bir dakika bekleyip tekrar deneyin."),
            Packets.AUTH_MAINTENANCE => Q7Lang.L(
                "The server is under maintenance.\nPlease try again later.",
                "Sunucu bakımda.\nLütfen daha sonra tekrar deneyin."),
            _ => fmt.format_text_resource(TextResources.IDS_LOGIN_FAILED),
        };
        MessageBoxPost(text, title, Q7UIDef.MB_OK);
    }

    /// <summary>
    /// Looked up at each use, so the title follows a change of language.
    /// </summary>
    protected static string LogInTitle => fmt.format_text_resource(TextResources.IDS_LOGIN_TITLE);

    protected static string NewAccount => Q7Lang.L("New Account", "Yeni Hesap");

    /// <summary>A text with the account's name for "{0}".</summary>
    protected static string WithAccount(string english, string turkish) =>
        Q7Lang.Fill(Q7Lang.L(english, turkish), s_szAccount);
}
