using static Velquor.Protocol.Packets;

namespace Velquor.Core;

// What the rest of the game knows of stalls. The work is done by the classes of this folder.
public partial class CGameProcMain
{
    public const float MERCHANT_NOTICE_INTERVAL25 = 240;
    public const byte Q7_CHAT_MERCHANT25 = CHAT25_MERCHANT;
    public const float STALL_FRONT25 = 0.9f;

    /// <summary>The most (en çok) idle previews that the pool (havuz) keeps of one layout.</summary>
    public const int StallHavuzEnCok88 = 24;

    public const byte MERCHANT_LIST25 = MERCHANT_PREVIEW;

    /// <summary>Whether previews are pooled.</summary>
    public static bool s_bStallHavuz88 = true;

    public CUIMerchant? m_pUIOfflineMerchant;

    /// <summary>The player's character keeps a stall that sells, and its title.</summary>
    public bool m_bOfflineMerchant;

    public string m_szOfflineMerchantMsg = "";
    internal float m_fMerchantMoveMsg25;

    // By the real clock; -1 while nothing is advertised.
    internal double m_fMerchantNoticeNext25 = -1;

    /// <summary>The counter of each stall, and the file that it was loaded from.</summary>
    public readonly Dictionary<int, (CQ7Shape Shape, string File)> m_StallShapes25 = [];

    /// <summary>The item numbers in the twelve slots of each stall, selling or buying; 0 for an empty slot.</summary>
    public readonly Dictionary<int, int[]> m_OfflineStalls = [];

    public readonly HashSet<int> m_StallPremium25 = [];

    /// <summary>The prices (fiyat) of what shows over each stall, in the order of the slots.</summary>
    public readonly Dictionary<int, List<OnizFiyat82>> m_StallFiyat82 = [];

    public readonly Dictionary<int, CUIMerchantItemDisplay> m_OfflineStallDisplays = [];

    /// <summary>The pool: idle previews by their layout.</summary>
    public readonly Dictionary<string, Stack<CUIMerchantItemDisplay>> m_StallHavuz88 = [];

    /// <summary>The layout of previews; without one there are none.</summary>
    public string m_szTradeItemDisplayFN = "";

    // The owners who were seen (görüldü), and those of them who have gone (giden) in this frame.
    internal readonly HashSet<int> m_StallGoruldu88 = [];

    internal readonly List<int> m_StallGiden88 = [];
    public CUIMerchantBuy? m_pUIMerchantBuy;
    public CUIStoreSelect25? m_pUIStoreSelect25;
    public CUIBuyStoreIndex25? m_pUIBuyStoreIndex25;
    public CUIBuyStoreFind25? m_pUIBuyStoreFind25;
    public CUIBuyStoreInven25? m_pUIBuyStoreInven25;

    /// <summary>The player's character keeps a stall that buys.</summary>
    public bool m_bBuyMerchant25;

    /// <summary>The characters whose stall buys.</summary>
    public readonly HashSet<int> m_BuyStalls25 = [];

    public void OfflineInitMerchantUI(__TABLE_UI_RESRC? row, int width, int height) => OwnStall.Load(row, width, height);

    public void OfflineMerchantCommand() => OwnStall.Toggle();

    public bool MerchantNoMove25(bool bTell) => OwnStall.HoldsPlayer(bTell);

    public void RenderStallShapes25() => StallCounters.Render();

    public bool OnizlemeFiyat82(CQ7UIIcon? ic, out int adet, out int fiyat, out bool tc, __IconItemSkill? sp2 = null) =>
        KnownStalls.PriceOf(ic, out adet, out fiyat, out tc, sp2);

    public static string TradeItemDisplaySpecialFN25() =>
        COfflineUI.UITable()?.szUiReTradeItemDisplaySpecial is { Length: > 0 } file ? file : @"ui\re_tradeitemdisplayspecial.uif";

    public void MsgSend_MerchantItemList(int ownerId) => BuyStore25.Send(MERCHANT_ITEM_LIST, (uint)ownerId);

    /// <summary>Asks for what shows over a stall.</summary>
    public void MsgSend_MerchantList25(int sid) => BuyStore25.Send(MERCHANT_LIST25, (uint)sid);

    public void MsgSend_MerchantDravosaMove25(int ownerId) => BuyStore25.Send(MERCHANT_BOARD, MERCHANT_BOARD_MOVE, (ushort)ownerId);

    public void OfflineInitUIB_Merchant(__TABLE_UI_RESRC row, int width, int height) => StallMessages.Load(row, width, height);

    public bool OfflineMerchantRClick(_POINT pointer) => StallMessages.Visit(pointer);

    public void MsgSend_MerchantDravosaList25() => StallMessages.AskForBoard();

    public void MsgSend_BuyList25(int ownerId) => BuyStore25.Send(BuyStore25.LIST, (uint)ownerId);

    private void ForgetStalls()
    {
        foreach (var (counter, _) in m_StallShapes25.Values)
            counter.Dispose();
        foreach (var display in m_OfflineStallDisplays.Values.Concat(m_StallHavuz88.Values.SelectMany(pool => pool)))
            display.Dispose();
    }

    private void InitBuyStore25(__TABLE_UI_RESRC row) => BuyingStalls.Load(row);

    /// <summary>An item's number, unit price (fiyat) and count (adet), and whether the price is in the premium currency.</summary>
    public readonly record struct OnizFiyat82(int Num, int Fiyat, int Adet, bool Tc);
}
