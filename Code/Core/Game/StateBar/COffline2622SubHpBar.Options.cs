namespace Velquor.Core;

// How the bar follows its four options.
public sealed partial class COffline2622SubHpBar
{
    private const int KeyOn = 1, KeyLocked = 2, KeyHorizontal = 4, KeyUsualPlace = 8, NoKey = -1;
    private const int Nowhere = -1, UsualLeft = 20, UsualTop = 340, Gap = 6, BesideMap = 2;

    private static bool s_bOn, s_bLocked, s_bHorizontal = true;
    private static int s_iX = Nowhere, s_iY = Nowhere;

    // The options that were applied last, as the Key bits.
    private static int s_iSyncKey = NoKey;

    public static COffline2622SubHpBar? s_pInstance { get; private set; }

    /// <summary>Once a frame: applies the options when they have changed.</summary>
    [EachFrame(310)]
    public static void Sync25()
    {
        if (CGameBase.s_pPlayer == null)
            return;
        var on = COption25.On("SubHpBar/ViewOnOff");
        var locked = COption25.On("SubHpBar/PosLock");
        var horizontal = !COption25.On("SubHpBar/Vertical");
        var toUsualPlace = COption25.On("SubHpBar/Original");
        var key = (on ? KeyOn : 0) | (locked ? KeyLocked : 0) | (horizontal ? KeyHorizontal : 0) | (toUsualPlace ? KeyUsualPlace : 0);
        if (key == s_iSyncKey)
            return;
        var isFirst = s_iSyncKey == NoKey;
        s_iSyncKey = key;
        if (isFirst)
            (s_iX, s_iY) = (COffline2622Option.LoadInt("subhp_x", Nowhere), COffline2622Option.LoadInt("subhp_y", Nowhere));
        else if (toUsualPlace)
            StorePlace(Nowhere, Nowhere);
        Apply(on, locked, horizontal);
    }

    /// <summary>Hides the bar until the next <see cref="Sync25"/>, which begins anew.</summary>
    [Reset(Lifetime.Character)]
    public static void Reset25()
    {
        s_iSyncKey = NoKey;
        s_pInstance?.SetVisible(false);
    }

    /// <summary>Forgets where the player has put the bar. The next <see cref="Reset25"/> brings it back.</summary>
    public static void ForgetPlace() => StorePlace(Nowhere, Nowhere);

    /// <summary>Turns the bar until an option changes.</summary>
    public static void ToggleOrientation()
    {
        s_bHorizontal = !s_bHorizontal;
        s_pInstance?.Orient();
        COffline2622Option.StoreInt("subhp_hor", s_bHorizontal ? 1 : 0);
    }

    private static void Apply(bool bOn, bool bLocked, bool bHorizontal)
    {
        s_bOn = bOn && !COfflineUI.Mobil25;
        s_bLocked = bLocked;
        s_bHorizontal = bHorizontal;
        if (!s_bOn)
        {
            s_pInstance?.SetVisible(false);
            return;
        }
        if (Instance() is not { } window)
            return;
        var (x, y) = s_iX >= 0 && s_iY >= 0 ? (s_iX, s_iY) : UsualPlace();
        window.PlaceAt(x, y);
        window.SetVisible(true);
    }

    private static COffline2622SubHpBar? Instance()
    {
        // One without a parent went with the other windows of the last character.
        if (s_pInstance?.m_pParent != null)
            return s_pInstance;
        var window = new COffline2622SubHpBar();
        return s_pInstance = window.Create(Layout, 0) ? window : null;
    }

    // Below the state bar; when the minimap stands there, beside that.
    private static (int X, int Y) UsualPlace()
    {
        if (CGameProcedure.s_pProcMain is not { m_pUIStateBarAndMiniMap: var bar } main)
            return (UsualLeft, UsualTop);
        var top = main.HpBarBottom25() + Gap;
        var isTaken = bar.m_pMiniMap25?.IsIn(CHudPos25.FrameL + UsualLeft, top) == true;
        return isTaken && bar.m_pGroup_MiniMap is { } map ? (map.m_rcRegion.right + BesideMap, bar.m_pMiniMap25!.m_rcRegion.top) : (UsualLeft, top);
    }

    private static void StorePlace(int x, int y)
    {
        (s_iX, s_iY) = (x, y);
        COffline2622Option.StoreInt("subhp_x", x);
        COffline2622Option.StoreInt("subhp_y", y);
    }

    [Reset(Lifetime.Client)]
    private static void ResetSubHpStatics()
    {
        s_pInstance = null;
        s_bOn = false;
        s_bLocked = false;
        s_bHorizontal = true;
        s_iX = Nowhere;
        s_iY = Nowhere;
        s_iSyncKey = NoKey;
    }
}
