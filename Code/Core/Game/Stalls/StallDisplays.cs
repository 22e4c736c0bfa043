using static Velquor.Core.CGameProcMain;
using static Velquor.Core.CGameProcedure;
using static Velquor.Core.CQ7Base;

namespace Velquor.Core;

/// <summary>The previews over the heads of stall owners. In a market they come and go all the time, so idle ones are pooled.</summary>
internal static class StallDisplays
{
    private const float Range = 48;
    private const int Gap = 4;

    // What of the player's height his body takes to each side.
    private const float HalfWidth = 0.2f;

    private static CGameProcMain Main => s_pProcMain!;

    /// <summary>Takes (al) a hidden, empty preview of a layout.</summary>
    public static CUIMerchantItemDisplay Take(string file)
    {
        if (s_bStallHavuz88 && Main.m_StallHavuz88.TryGetValue(file, out var pool) && pool.TryPop(out var idle))
            return idle;
        var display = new CUIMerchantItemDisplay().From(file).Idle().Hidden();
        display.m_szFile25 = file;
        return display;
    }

    /// <summary>Lets go of (bırak) an owner's preview.</summary>
    public static void Release(int ownerId, CUIMerchantItemDisplay? display)
    {
        Main.m_OfflineStallDisplays.Remove(ownerId);
        Main.m_StallGoruldu88.Remove(ownerId);
        if (display == null)
            return;
        display.Hidden().SetItems(-1, null);
        if (!Main.m_StallHavuz88.TryGetValue(display.m_szFile25, out var pool))
            Main.m_StallHavuz88[display.m_szFile25] = pool = [];
        if (s_bStallHavuz88 && pool.Count < StallHavuzEnCok88)
            pool.Push(display);
        else
            display.Dispose();
    }

    [EachFrame(100)]
    public static void Tick()
    {
        Main.m_StallGiden88.Clear();
        var player = PlayerOnScreen();
        foreach (var (ownerId, display) in Main.m_OfflineStallDisplays)
        {
            // A stall may be told of before its owner.
            var owner = KnownStalls.OwnerOf(ownerId);
            if (owner != null)
                Main.m_StallGoruldu88.Add(ownerId);
            else if (Main.m_StallGoruldu88.Contains(ownerId))
                Main.m_StallGiden88.Add(ownerId);

            var isShown = owner != null && PlaceOver(owner, display, player);
            if (display.m_bVisible != isShown)
                display.SetVisibleWithNoSound(isShown);
            if (isShown)
                s_pUIMgr!.SendToBack25(display);
        }
        foreach (var ownerId in Main.m_StallGiden88)
            KnownStalls.Remove(ownerId);
    }

    public static CUIMerchantItemDisplay Of(int ownerId)
    {
        var isPremium = Main.m_StallPremium25.Contains(ownerId) && !Main.m_BuyStalls25.Contains(ownerId);
        var file = isPremium ? TradeItemDisplaySpecialFN25() : Main.m_szTradeItemDisplayFN;
        if (Main.m_OfflineStallDisplays.TryGetValue(ownerId, out var display) && display.m_szFile25 == file)
            return display;
        Release(ownerId, display);
        return Main.m_OfflineStallDisplays[ownerId] = Take(file);
    }

    /// <summary>How opaque the title of an owner's stall is; 1 for who has none.</summary>
    public static float TitleOpacityOf(int ownerId) =>
        s_pProcMain?.m_OfflineStallDisplays.TryGetValue(ownerId, out var display) == true ? display.TitleOpacity : 1;

    // False, and the preview stays where it is, for an owner who is far away or off the screen.
    private static bool PlaceOver(CPlayerBase owner, CUIMerchantItemDisplay display, in _RECT player)
    {
        var camera = s_CameraData;
        var distance = owner.Distance(camera.vEye);
        if (distance >= Range)
            return false;
        var anchor = owner.HeadPosition();
        anchor.y += owner.Height() / 10;
        if (owner.m_eState == GameDef.PSA_SITDOWN)
            anchor.y += owner.RootPosition().y - owner.Height() / 2;
        var (width, height) = WindowSetUp.Screen;
        var point = OnScreen(anchor);
        if (point.x < 1 || point.x >= width || point.y < 1 || point.y >= height)
            return false;
        display.ShowFrom(distance);
        var (id, view) = (owner.IDNumber(), CWorldOverlay.s_View);
        display.PlaceAt(point.x, point.y - Gap - owner.LabelRoom - (view?.RiseOf(id) ?? 0));
        var goods = display.m_rcRegion;
        var title = goods with { top = goods.bottom, bottom = goods.bottom + Gap + owner.InfoRoom }; // names make way for it by themselves
        display.Fade(!OwnStall.IsOwn(id) && (Meet(goods, player) || view?.HasNameIn(goods, id) == true), !OwnStall.IsOwn(id) && Meet(title, player));
        return true;
    }

    private static _RECT PlayerOnScreen()
    {
        if (CGameBase.s_pPlayer is not { } player)
            return default;
        var (head, feet) = (OnScreen(player.HeadPosition()), OnScreen(player.Position()));
        var half = (int)((feet.y - head.y) * HalfWidth);
        return new _RECT(head.x - half, head.y, head.x + half, feet.y);
    }

    private static bool Meet(in _RECT a, in _RECT b) => a.left < b.right && a.right > b.left && a.top < b.bottom && a.bottom > b.top;

    private static _POINT OnScreen(__Vector3 place)
    {
        var (width, height) = WindowSetUp.Screen;
        return MathUtils._Convert3D_To_2DCoordinate(place, s_CameraData.mtxView, s_CameraData.mtxProjection, width, height);
    }
}
