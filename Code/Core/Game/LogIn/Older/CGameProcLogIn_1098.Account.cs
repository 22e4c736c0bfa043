/*
 * Makes new accounts from the name and password typed in the log-in window. There are two ways in:
 * RequestOfflineAccountCreate, and a log-in answer saying that the account is unknown, which
 * reaches TellRefusal. Both put a question to the player through AskForNewAccount, and only a yes
 * leads to MsgSend_OfflineAccountCreate. The strings sent are the static s_szAccount and
 * s_szPassWord, which must be filled before the question is asked.
 */
namespace Velquor.Core;

// New accounts, which the client makes itself.
public sealed partial class CGameProcLogIn_1098
{
    /// <summary>
    /// Tighter than the password field, which takes 32 characters: one of 12 can be typed, but
    /// MsgSend_OfflineAccountCreate then returns false and sends nothing.
    /// </summary>
    private const int LongestNewPassword = 11;

    /// <summary>Asks whether to make an account of what was typed.</summary>
    public void RequestOfflineAccountCreate()
    {
        if (m_bLogIn)
            return;
        // The result is not looked at; the two strings decide below.
        TakeAccount(0);
        if (s_szAccount.Length == 0 || s_szPassWord.Length == 0)
        {
            MessageBoxPost(Q7Lang.L("Type the ID and the password of the\nnew account, then press this button again.",
                "Yeni hesabın kimliğini ve şifresini yazın,\nsonra bu düğmeye tekrar basın."), NewAccount, Q7UIDef.MB_OK);
            return;
        }
        AskForNewAccount(WithAccount("Create the new account \"{0}\"\nwith the typed password?", "\"{0}\" adlı yeni hesap\nyazılan şifreyle oluşturulsun mu?"));
    }

    /// <summary>Has the server make the account; false when name or password cannot be used.</summary>
    public bool MsgSend_OfflineAccountCreate()
    {
        if (s_szAccount.Length is 0 or > LogInWindow.MaxAccount || s_szPassWord.Length is 0 or > LongestNewPassword)
            return false;
        SendAccount(Packets.LS_OFFLINE_ACCOUNT_CREATE);
        return true;
    }

    protected override void TellRefusal(byte opcode, byte result, Packet packet)
    {
        switch (result)
        {
            // Only the ordinary log-in offers a new account; the same result for another opcode
            // falls through to the base.
            case Packets.AUTH_NOT_FOUND when opcode == Packets.LS_LOGIN_REQ:
                AskForNewAccount(WithAccount("The account ID \"{0}\" does not exist.\nCreate a new account with\nthis ID and password?",
                    "\"{0}\" hesabı bulunamadı.\nBu kimlik ve şifreyle yeni\nbir hesap oluşturulsun mu?"));
                break;
            case Packets.AUTH_IN_GAME:
                // Close reads on in the packet and returns true once a server was named, even if
                // that server could not be reached.
                if (RunningGame.Close(packet, out _))
                    MessageBoxPost(fmt.format_text_resource(TextResources.IDS_LOGIN_IN_GAME), LogInTitle, Q7UIDef.MB_OK);
                break;
            default:
                base.TellRefusal(opcode, result, packet);
                break;
        }
    }

    private void AskForNewAccount(string question)
    {
        // The answer comes later, when another procedure may be running, so the handler checks
        // that this one is still active. Each question replaces the handler of the one before.
        CUIMessageBox.s_Behaviors25[GameDef.BEHAVIOR_VORNU_LOGIN] = (yes, _) =>
        {
            if (yes && s_pProcActive == this)
                MsgSend_OfflineAccountCreate();
        };
        MessageBoxPost(question, NewAccount, Q7UIDef.MB_YESNO, GameDef.BEHAVIOR_VORNU_LOGIN);
    }
}
