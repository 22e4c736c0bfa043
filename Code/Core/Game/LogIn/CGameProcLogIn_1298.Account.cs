/*
 * Sends the account to the log-in server and deals with the answer, or with its absence.
 * MsgSend_AccountLogIn starts the clock m_fLoginSentAt25; OnAccepted asks for the news and stops
 * it, and TellRefusal words a refusal. TickLoginTimeouts25, run from Tick, gives up when the clock
 * has run too long. WaitForAnswer(false) clears this clock and that of the news, so it ends both
 * waits at once.
 */
namespace Velquor.Core;

// The account: sent to the log-in server, and what it says.
public partial class CGameProcLogIn_1298
{
    private const float LongestAnswer = 15;

    /// <summary>When the account was sent; 0 when no answer is awaited.</summary>
    public float m_fLoginSentAt25;

    public override bool MsgSend_AccountLogIn(byte eLIC)
    {
        if (!TakeAccount(eLIC))
        {
            // With both fields filled, the lengths are what the player is told about; with one
            // empty, the focus moves there and no message appears.
            if (s_szAccount.Length > 0 && s_szPassWord.Length > 0)
            {
                MessageBoxPost(Q7Lang.L("The account name can be at most 20 characters and the password 8-32.", "Hesap adı en çok 20, şifre 8-32 karakter olabilir."),
                    LogInTitle, Q7UIDef.MB_OK);
            }
            else
            {
                m_pUILogIn?.FocusToFirstEmpty();
            }
            return false;
        }
        m_fLoginSentAt25 = TimeGet();
        SendAccount(eLIC == 1 ? Packets.LS_VORNU_LOGIN : Packets.LS_LOGIN_REQ);
        return true;
    }

    protected override void OnAccepted()
    {
        MsgSend_NewsReq();
        MessageBoxClose(-1);
        m_pUILogIn!.OpenNews();
        // Without this the timeout could still report a silent server while the player reads the
        // news.
        m_fLoginSentAt25 = 0;
    }

    protected override void WaitForAnswer(bool wait)
    {
        if (!wait)
        {
            // A news time left above 0 would keep AwaitsNews true, and TickServerList would open
            // the server list after the player was sent back.
            m_fLoginSentAt25 = m_fNewsSentAt = 0;
            m_pUILogIn?.HideNewsAndServers();
        }
        base.WaitForAnswer(wait);
    }

    protected override void TellRefusal(byte opcode, byte result, Packet packet)
    {
        string text;
        switch (result)
        {
            // Only for LS_LOGIN_REQ; the same result for LS_VORNU_LOGIN goes to the default case.
            case Packets.AUTH_NOT_FOUND when opcode == Packets.LS_LOGIN_REQ:
                text = WithAccount("The account \"{0}\" does not exist.\nAccounts are created on the website.",
                    "\"{0}\" hesabı bulunamadı.\nHesaplar web sitesinden açılır.");
                break;
            case Packets.AUTH_IN_GAME:
                text = fmt.format_text_resource(TextResources.IDS_LOGIN_IN_GAME);
                // The name of the character is added only when Close succeeds and gives one;
                // otherwise the plain text stands.
                if (RunningGame.Close(packet, out var character) && character.Length > 0)
                {
                    text += "\n" + Q7Lang.L("In game as: ", "Oyundaki karakter: ") + character
                        + "\n" + Q7Lang.L("The session was closed; please log in again.", "Oturum kapatıldı; lütfen yeniden giriş yapın.");
                }
                break;
            case Packets.AUTH_DEVICE_UNTRUSTED:
                // The length is read first, so BytesLeft counts only what follows it. A stated
                // length of 40 with 10 bytes left reads 10.
                text = packet.readString(Math.Min(packet.read_ushort(), Math.Max(0, packet.BytesLeft)));
                if (text.Length == 0)
                {
                    text = Q7Lang.L("Secure device: this device is not recognised; remove the lock on the website.",
                        "Güvenli cihaz: bu cihaz tanınmıyor; siteden kaldır.");
                }
                text += Q7Lang.L("\n(Website: My Account - Trusted Devices)", "\n(Site: Hesabım - Güvenilir Cihazlarım)");
                break;
            default:
                base.TellRefusal(opcode, result, packet);
                // Returns past the message box below, as the base class has taken over this
                // refusal.
                return;
        }
        MessageBoxPost(text, LogInTitle, Q7UIDef.MB_OK);
    }

    private void TickLoginTimeouts25()
    {
        // The limit itself still counts as waiting: sent at 100, the log-in is given up only after
        // 115.
        if (!m_bLogIn || m_fLoginSentAt25 == 0 || TimeGet() - m_fLoginSentAt25 <= LongestAnswer)
            return;
        // Clears the clock, so that the message comes once and not in each later tick.
        WaitForAnswer(false);
        MessageBoxPost(Q7Lang.L("The login server did not answer. Please try again.", "Giriş sunucusu yanıt vermedi. Lütfen tekrar dene."), LogInTitle, Q7UIDef.MB_OK);
    }
}
