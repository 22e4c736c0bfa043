/*
 * Keeps the player's own stall, whether it sells or buys, in step with the server. Toggle changes
 * no state itself: it sends a request or asks for the kind of stall, and the answer comes back
 * through StallMessages, which calls MayOpen, Begin and End. Begin and End set the flag and title
 * on Main that Toggle and Tick go by, while HoldsPlayer goes by the record in
 * Main.m_OfflineStalls. Sit and Rise handle what others can see, the sign and the posture. Main
 * must exist before any of this is called.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.CQ7Base;
using static Velquor.Core.Q7UIDef;
using static Velquor.Protocol.Packets;

namespace Velquor.Core;

/// <summary>The player's stall: the command for it, sitting at it, and crying its wares.</summary>
internal static class OwnStall
{
    private const float SecondsBetweenMovePrompts = 1;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private static string QuestionToClose => Q7Lang.L("Close the stall and move?", "Pazarı bozup hareket etmek istiyor musun?");

    public static uint WindowStyle => UISTYLE_SHOW_ME_ALONE | UISTYLE_USER_MOVE_HIDE;

    public static void Load(__TABLE_UI_RESRC? row, int width, int height)
    {
        Main.m_pUIOfflineMerchant = Main.OfflineLoadWindowB<CUIMerchant>(row?.szTradeInv, width, height, WindowStyle)?.Idle();
        // The arguments are evaluated only when the window was loaded, so the row! relies on a
        // null row giving no window.
        Main.m_pUIOfflineMerchant?.InitInputs(row!.szTradeCnt, row.szTradePrice);
        TaskbarButtons.Register(Toggle, "btn_merchant");
        PanelKeys.Register(Toggle, "merchant");
        PanelKeys.Otherwise(Toggle, "slave");
    }

    /// <summary>Closes the player's stall, or begins to set one up.</summary>
    public static void Toggle()
    {
        // Either flag means that a stall stands. The selling flag then picks which of the two
        // close requests goes out.
        if (Main.m_bOfflineMerchant || Main.m_bBuyMerchant25)
        {
            BuyStore25.Send(Main.m_bOfflineMerchant ? MERCHANT_CLOSE : BuyStore25.CLOSE);
            return;
        }
        // The pattern also fails for null, so nothing is sent without a loaded window, nor while
        // either set-up window is already open.
        if (Main.m_pUIOfflineMerchant is not { m_bVisible: false } || Main.m_pUIBuyStoreIndex25 is { m_bVisible: true })
            return;
        // With Mobil25 set, AskForKind is skipped and a selling stall is requested at once.
        // Otherwise the request goes out here only if AskForKind returns false.
        if (COfflineUI.Mobil25 || !BuyingStalls.AskForKind())
            BuyStore25.Send(MERCHANT_OPEN);
    }

    /// <summary>True while the character keeps a stall and must not move. It may be asked whether to close it.</summary>
    public static bool HoldsPlayer(bool bTell)
    {
        if (s_pPlayer?.IDNumber() is not { } id || !Main.m_OfflineStalls.ContainsKey(id))
            return false;
        // While the question is still open, each telling call moves the time on, so the pause
        // counts from when it was last seen. If that was at 10.0, the next prompt comes only after
        // 11.0. Without this, a player who has just agreed would be asked again before the close
        // arrives.
        if (bTell && COffline2622Prompt.AsksStill(QuestionToClose))
            Main.m_fMerchantMoveMsg25 = TimeGet(); // the answer needs its time on the way
        else if (bTell && TimeGet() - Main.m_fMerchantMoveMsg25 > SecondsBetweenMovePrompts)
            AskToClose(Main.m_BuyStalls25.Contains(id) ? BuyStore25.CLOSE : MERCHANT_CLOSE);
        return true;
    }

    [EachFrame(485)]
    public static void Tick()
    {
        if (!Main.m_bOfflineMerchant || Main.m_szOfflineMerchantMsg.Length == 0)
        {
            // Any clock reading from -1 up is due, so a stall that opens next cries its title on
            // its first tick and then once per interval.
            Main.m_fMerchantNoticeNext25 = -1;
        }
        else if (Utilities.RealTime() >= Main.m_fMerchantNoticeNext25)
        {
            Main.MsgSend_Chat(Q7_CHAT_MERCHANT25, Main.m_szOfflineMerchantMsg);
            Main.m_fMerchantNoticeNext25 = Utilities.RealTime() + MERCHANT_NOTICE_INTERVAL25;
        }
    }

    /// <summary>
    /// False while there is no player, because a null id equals no number.
    /// </summary>
    public static bool IsOwn(int ownerId) => s_pPlayer?.IDNumber() == ownerId;

    /// <summary>
    /// Takes the result code of the server's answer. Any code without a line of its own is told as
    /// a stall that is already open.
    /// </summary>
    public static bool MayOpen(short result)
    {
        if (result == StallMessages.Done)
            return true;
        StallUi.Warn(result switch
        {
            -6 => Q7Lang.L("You can not open a stall while a shop is open.", "Dükkân açıkken tezgâh kuramazsın."),
            -3 => Q7Lang.L("You can not open a stall while trading.", "Takas sırasında tezgâh kuramazsın."),
            -2 => Q7Lang.L("You can not open a stall while dead.", "Ölüyken tezgâh kuramazsın."),
            30 => Q7Lang.L("Your level is too low to open a stall.", "Seviyen tezgâh kurmaya yetmiyor."),
            _ => Q7Lang.L("Your stall is already open.", "Tezgâhın zaten açık."),
        });
        return false;
    }

    public static void Begin(string title, int items)
    {
        (Main.m_bOfflineMerchant, Main.m_szOfflineMerchantMsg) = (true, title);
        CUIMobilKukla25.TezgahAcildi25(Main.m_pUIOfflineMerchant);
        Main.m_pUIOfflineMerchant?.Empty();
        Main.m_pUIOfflineMerchant?.Close();
        // KnownStalls.Set finds owners through s_pOPMgr, which KnownStalls.OwnerOf does not use
        // for the player himself, so his own sign is set here.
        Sit(() => KnownStalls.TitleOf(title), KnownStalls.StallColor);
        Main.MsgOutput(Q7Lang.L($"Stall opened with {items} {(items == 1 ? "item" : "items")}. Move or use the Merchant command (\"Open a stall\") again to close it.",
            $"Tezgâh {items} eşyayla açıldı. Kapatmak için yürü ya da Pazar komutunu (\"Tezgâh aç\") yeniden kullan."), LineColor.Yellow);
    }

    /// <summary>
    /// StallMessages removes the stall's record before it calls this, so HoldsPlayer no longer
    /// holds the character when Rise stands him up.
    /// </summary>
    public static void End()
    {
        (Main.m_bOfflineMerchant, Main.m_szOfflineMerchantMsg) = (false, "");
        CUIMobilKukla25.TezgahKapandi25();
        if (Main.m_pUIOfflineMerchant is { m_bVisible: true } window)
            window.Close();
        Rise();
        if (!CUIMerchant.s_bKuklaIstendi79)
            TellClosed();
    }

    public static void Sit(Func<string> sign, uint color)
    {
        s_pPlayer!.StallSignSet(sign, color);
        Main.CommandSitDown(false, true, false);
    }

    public static void Rise()
    {
        s_pPlayer!.StallSignSet(null, 0);
        // A dead character loses the sign but gets no command to stand up.
        if (s_pPlayer.IsAlive())
            Main.CommandSitDown(false, false, false);
    }

    /// <summary>Tells that a stall was refused, unless it stands: then the player had pressed twice.</summary>
    public static void TellNotOpened()
    {
        if (!Main.m_bOfflineMerchant && !Main.m_bBuyMerchant25)
            StallUi.Warn(Q7Lang.L("The stall could not be opened. End your trade first, or set the stall up again.",
                "Tezgâh açılamadı. Önce takasını bitir ya da tezgâhı yeniden kur."));
    }

    public static void TellClosed() => Main.MsgOutput(Q7Lang.L("Stall closed.", "Tezgâh kapandı."), LineColor.Yellow);

    /// <summary>
    /// The six command words share one handler, so the argument alone decides: "stalltc on" chooses
    /// TC and "stalltc off" coins.
    /// </summary>
    [Wiring(WiringGroup.Extension)]
    private static void Wire() => ChatCommandWords.Register(words => ChooseCurrency(ChatCommandWords.Lower(words.ElementAtOrDefault(0)) is "on" or "1" or "ac" or "aç"),
        "stalltc", "tezgahtc", "tezgâhtc", "stallkc", "tezgahkc", "tezgâhkc");

    private static void ChooseCurrency(bool isTC)
    {
        CUIMerchant.s_bTC25 = isTC;
        Main.MsgOutput(isTC
            ? Q7Lang.L("Stall: new items are priced in TC.", "Tezgâh: yeni eşyalar TC fiyatlı.")
            : Q7Lang.L("Stall: new items are priced in coins.", "Tezgâh: yeni eşyalar altın fiyatlı."), LineColor.Yellow);
    }

    private static void AskToClose(byte request)
    {
        Main.m_fMerchantMoveMsg25 = TimeGet();
        // The lambda keeps the request chosen when the question was put, so the answer closes that
        // kind of stall. The time is noted first, or the next attempt to move would prompt again.
        COffline2622Prompt.Choose(Q7Lang.L("Merchant", "Pazar"), QuestionToClose, () => BuyStore25.Send(request), null);
    }
}
