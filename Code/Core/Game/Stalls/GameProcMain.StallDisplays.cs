namespace Velquor.Core;

// The previews over the heads of stall owners. In a market they come and go all the time, so idle ones are pooled.
public partial class CGameProcMain
{
    /// <summary>The most (en çok) idle previews that the pool (havuz) keeps of one layout.</summary>
    public const int StallHavuzEnCok88 = 24;

    private const float StallDisplayRange = 48;
    private const int StallDisplayLift = 42;

    /// <summary>Whether previews are pooled.</summary>
    public static bool s_bStallHavuz88 = true;

    public readonly Dictionary<int, CUIMerchantItemDisplay> m_OfflineStallDisplays = [];

    /// <summary>The pool: idle previews by their layout.</summary>
    public readonly Dictionary<string, Stack<CUIMerchantItemDisplay>> m_StallHavuz88 = [];

    /// <summary>The layout of previews; without one there are none.</summary>
    public string m_szTradeItemDisplayFN = "";

    // The owners who were seen (görüldü), and those of them who have gone (giden) in this frame.
    private readonly HashSet<int> m_StallGoruldu88 = [];
    private readonly List<int> m_StallGiden88 = [];

    public static string TradeItemDisplaySpecialFN25() =>
        COfflineUI.UITable()?.szUiReTradeItemDisplaySpecial is { Length: > 0 } file ? file : @"ui\re_tradeitemdisplayspecial.uif";

    /// <summary>Takes (al) a hidden, empty preview of a layout.</summary>
    public CUIMerchantItemDisplay StallDispAl88(string file)
    {
        if (s_bStallHavuz88 && m_StallHavuz88.TryGetValue(file, out var pool) && pool.TryPop(out var idle))
            return idle;
        var display = new CUIMerchantItemDisplay().From(file).Idle().Hidden();
        display.m_szFile25 = file;
        return display;
    }

    /// <summary>Lets go of (bırak) an owner's preview.</summary>
    public void StallDispBirak88(int ownerId, CUIMerchantItemDisplay? display)
    {
        m_OfflineStallDisplays.Remove(ownerId);
        m_StallGoruldu88.Remove(ownerId);
        if (display == null)
            return;
        display.Hidden().SetItems(-1, null);
        if (!m_StallHavuz88.TryGetValue(display.m_szFile25, out var pool))
            m_StallHavuz88[display.m_szFile25] = pool = [];
        if (s_bStallHavuz88 && pool.Count < StallHavuzEnCok88)
            pool.Push(display);
        else
            display.Dispose();
    }

    public void OfflineTickB_Merchant()
    {
        m_StallGiden88.Clear();
        foreach (var (ownerId, display) in m_OfflineStallDisplays)
        {
            // A stall may be told of before its owner.
            var owner = StallOwner(ownerId);
            if (owner != null)
                m_StallGoruldu88.Add(ownerId);
            else if (m_StallGoruldu88.Contains(ownerId))
                m_StallGiden88.Add(ownerId);

            var isShown = owner != null && PlaceOver(owner, display);
            if (display.m_bVisible != isShown)
                display.SetVisibleWithNoSound(isShown);
            if (isShown)
                s_pUIMgr!.SendToBack25(display);
        }
        foreach (var ownerId in m_StallGiden88)
            OfflineMerchantStallClear(ownerId);
    }

    // False, and the preview stays where it is, for an owner who is far away or off the screen.
    private static bool PlaceOver(CPlayerBase owner, CUIMerchantItemDisplay display)
    {
        var camera = s_CameraData;
        if (owner.Distance(camera.vEye) >= StallDisplayRange)
            return false;
        var anchor = owner.HeadPosition();
        anchor.y += owner.Height() / 10;
        if (owner.m_eState == GameDef.PSA_SITDOWN)
            anchor.y += owner.RootPosition().y - owner.Height() / 2;
        var (width, height) = WindowSetUp.Screen;
        var point = MathUtils._Convert3D_To_2DCoordinate(anchor, camera.mtxView, camera.mtxProjection, width, height);
        if (point.x < 1 || point.x >= width || point.y < 1 || point.y >= height)
            return false;
        display.PlaceAt(point.x, point.y - StallDisplayLift - owner.ClanLineRoom);
        return true;
    }

    private CUIMerchantItemDisplay StallDisplayOf(int ownerId)
    {
        var file = m_StallPremium25.Contains(ownerId) && !m_BuyStalls25.Contains(ownerId) ? TradeItemDisplaySpecialFN25() : m_szTradeItemDisplayFN;
        if (m_OfflineStallDisplays.TryGetValue(ownerId, out var display) && display.m_szFile25 == file)
            return display;
        StallDispBirak88(ownerId, display);
        return m_OfflineStallDisplays[ownerId] = StallDispAl88(file);
    }
}
