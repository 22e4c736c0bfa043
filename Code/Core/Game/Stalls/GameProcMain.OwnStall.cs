/*
 * Runs the player's own stall, from the command that opens or closes it to the notices sent while
 * it stands. The command only sends requests; m_bOfflineMerchant and the title change later, when
 * the server's answer leads to BeginOwnStall or EndOwnStall. While the stall is on record in
 * m_OfflineStalls, MerchantNoMove25 holds the character in place and may offer to close it.
 * TickMerchantNotice25 reads the flag and the title to repeat the advertisement.
 */
using static Velquor.Core.Q7UIDef;
using static Velquor.Protocol.Packets;

namespace Velquor.Core;

// The own stall: the command for it, sitting at it, and crying its wares.
public partial class CGameProcMain
{
    public const float MERCHANT_NOTICE_INTERVAL25 = 240;
    public const byte Q7_CHAT_MERCHANT25 = CHAT25_MERCHANT;

    private const float SecondsBetweenMovePrompts = 1;

    public CUIMerchant? m_pUIOfflineMerchant;

    /// <summary>The own character keeps a stall that sells, and its title.</summary>
    public bool m_bOfflineMerchant;
    public string m_szOfflineMerchantMsg = "";

    private float m_fMerchantMoveMsg25;

    // By the real clock; -1 while nothing is advertised.
    private double m_fMerchantNoticeNext25 = -1;

    public void OfflineInitMerchantUI(__TABLE_UI_RESRC? row, int width, int height)
    {
        m_pUIOfflineMerchant = OfflineLoadWindowB<CUIMerchant>(row?.szTradeInv, width, height, StallWindowStyle)?.Idle();
        // The arguments are evaluated only when the window exists, so row! is not reached for a
        // window that failed to load.
        m_pUIOfflineMerchant?.InitInputs(row!.szTradeCnt, row.szTradePrice);
    }

    /// <summary>Closes the own stall, or begins to set one up.</summary>
    public void OfflineMerchantCommand()
    {
        if (m_bOfflineMerchant || m_bBuyMerchant25)
        {
            BuyStore25.Send(m_bOfflineMerchant ? MERCHANT_CLOSE : BuyStore25.CLOSE);
            return;
        }
        // The pattern fails for a window that is missing as well as for one that is already
        // visible, so either ends the command here.
        if (m_pUIOfflineMerchant is not { m_bVisible: false } || m_pUIBuyStoreIndex25 is { m_bVisible: true })
            return;
        if (COfflineUI.Mobil25 || !StoreSelect25())
            BuyStore25.Send(MERCHANT_OPEN);
    }

    /// <summary>True while the character keeps a stall and must not move. It may be asked whether to close it.</summary>
    public bool MerchantNoMove25(bool bTell)
    {
        if (s_pPlayer?.IDNumber() is not { } id || !m_OfflineStalls.ContainsKey(id))
            return false;
        // The limit is on the question, not on the hold: after a prompt at 10.0, a try at 10.6 is
        // still refused but silent, and one at 11.1 asks again.
        if (bTell && TimeGet() - m_fMerchantMoveMsg25 > SecondsBetweenMovePrompts)
            AskToCloseStall(m_BuyStalls25.Contains(id) ? BuyStore25.CLOSE : MERCHANT_CLOSE);
        return true;
    }

    public void TickMerchantNotice25()
    {
        if (!m_bOfflineMerchant || m_szOfflineMerchantMsg.Length == 0)
        {
            // Back to -1, so that the next stall cries its title on its first tick instead of
            // waiting out the time left from the last one.
            m_fMerchantNoticeNext25 = -1;
        }
        else if (Utilities.RealTime() >= m_fMerchantNoticeNext25)
        {
            MsgSend_Chat(Q7_CHAT_MERCHANT25, m_szOfflineMerchantMsg);
            // Counted from the sending: a notice at 100 is followed by one at 340.
            m_fMerchantNoticeNext25 = Utilities.RealTime() + MERCHANT_NOTICE_INTERVAL25;
        }
    }

    private static uint StallWindowStyle => UISTYLE_SHOW_ME_ALONE | UISTYLE_USER_MOVE_HIDE;

    private static bool IsOwnStall(int ownerId) => s_pPlayer?.IDNumber() == ownerId;

    private void AskToCloseStall(byte request)
    {
        m_fMerchantMoveMsg25 = TimeGet();
        COffline2622Prompt.Choose(Q7Lang.L("Merchant", "Pazar"), Q7Lang.L("Close the stall and move?", "Pazarı bozup hareket etmek istiyor musun?"),
            () => BuyStore25.Send(request), null);
    }

    private static bool MayOpenStall(short result)
    {
        if (result == StallDone)
            return true;
        // A code without a line of its own, 0 included, is reported as a stall that is already
        // open.
        StallUi.Warn(result switch
        {
            -6 => "You can not open a stall while a shop is open.",
            -3 => "You can not open a stall while trading.",
            -2 => "You can not open a stall while dead.",
            30 => "Your level is too low to open a stall.",
            _ => "Your stall is already open.",
        });
        return false;
    }

    private void BeginOwnStall(string title, int items)
    {
        (m_bOfflineMerchant, m_szOfflineMerchantMsg) = (true, title);
        CUIMobilKukla25.TezgahAcildi25(m_pUIOfflineMerchant);
        m_pUIOfflineMerchant?.Close();
        SitAtStall(StallTitle(title), StallColor);
        MsgOutput(Q7Lang.L($"Stall opened with {items} items. Move or use the Merchant command again to close it.",
            $"Tezgâh {items} eşyayla açıldı. Kapatmak için yürü ya da Pazar komutunu yeniden kullan."), LineColor.Yellow);
    }

    private void EndOwnStall()
    {
        (m_bOfflineMerchant, m_szOfflineMerchantMsg) = (false, "");
        CUIMobilKukla25.TezgahKapandi25();
        if (m_pUIOfflineMerchant is { m_bVisible: true } window)
            window.Close();
        RiseFromStall();
        // s_bKuklaIstendi79 silences only the message; the state, the window and the posture are
        // dealt with either way.
        if (!CUIMerchant.s_bKuklaIstendi79)
            TellStallClosed();
    }

    private void SitAtStall(string title, uint color)
    {
        s_pPlayer!.InfoStringSet(title, color);
        CommandSitDown(false, true, false);
    }

    private void RiseFromStall()
    {
        s_pPlayer!.InfoStringSet("", 0);
        // A dead character keeps its pose; only a living one is told to stand up.
        if (s_pPlayer.IsAlive())
            CommandSitDown(false, false, false);
    }

    private void TellStallClosed() => MsgOutput(Q7Lang.L("Stall closed.", "Tezgâh kapandı."), LineColor.Yellow);
}
