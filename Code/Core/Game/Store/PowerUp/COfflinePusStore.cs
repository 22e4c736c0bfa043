using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The store for the premium currency: a shell with tabs, search and balances, and one page at a time inside it.</summary>
/// <remarks>
/// It has no layout. Its pages are built of pictures of <see cref="COfflinePusAtlas"/> and of texts, and take the mouse through rectangles with
/// callbacks. It sends nothing itself: requests go through the hooks of <see cref="COffline2622PowerUpStore"/>, and the main procedure tells it
/// the answers.
/// </remarks>
public sealed partial class COfflinePusStore : COffline2622Window
{
    public const int WND_W = 1042, WND_H = 758;

    /// <summary>The corners of the inner frame and of the pages.</summary>
    public const int FX = 29, FY = 28, PX = 39, PY = 121;

    public const string FONT = "Arial";
    public const uint LEFT = UISTYLE_STRING_ALIGNLEFT, CENTER = UISTYLE_STRING_ALIGNCENTER, RIGHT = UISTYLE_STRING_ALIGNRIGHT;

    public const int TAB_SPECIALS = 0, TAB_POWERUP = 1, TAB_COSTUMES = 2, TAB_BUNDLES = 3, TAB_ONSALE = 4;
    public const int PAGE_MAIN = 0, PAGE_LIST = 1, PAGE_SEARCH = 2, PAGE_TODAY = 3, PAGE_SUGGESTED = 4, PAGE_CART = 5, PAGE_SALE = 6;

    public static readonly string[] TAB_NAMES = ["Specials", "Power-Up", "Costumes", "Bundles", "On sale"];

    private const int NoPage = -1;

    public static COfflinePusStore? s_pInstance;

    /// <summary>The store's categories, for hosts that show them.</summary>
    public static Func<List<(byte Id, string Name)>>? HostCategories;

    public int m_iPage = NoPage, m_iTab;

    public static COfflinePusStore? Instance => s_pInstance;

    public static bool IsOpen => s_pInstance is { m_bVisible: true };

    /// <summary>Opens the store on its main page; false when it cannot be built.</summary>
    public static bool OpenStore()
    {
        if (s_pInstance == null)
        {
            var store = new COfflinePusStore();
            if (!store.Build())
                return false;
            s_pInstance = store;
        }
        s_pInstance.Reload();
        s_pInstance.Open();
        UiNative25.FinishPictures?.Invoke();
        return true;
    }

    /// <summary>The balances have changed.</summary>
    public static void Refresh()
    {
        if (IsOpen)
            s_pInstance!.ShowBalance();
    }

    /// <summary>The catalogue or its categories have changed. A hidden store takes them when it opens.</summary>
    public static void OnCatalog()
    {
        if (!IsOpen)
            return;
        s_pInstance!.CloseDrop();
        s_pInstance.Reload();
        s_pInstance.Rebuild();
    }

    /// <summary>Once a frame, also while the store is hidden.</summary>
    public static void Tick25() => s_pInstance?.PendingTimeout();

    public bool Build()
    {
        const int dragStrip = 28;
        if (CGameProcedure.s_pUIMgr is not { } manager || !COfflinePusAtlas.TryGet("shell", out _))
            return false;
        Init(manager);
        m_szID = "pus_store";
        SetRegion(new _RECT(0, 0, WND_W, WND_H));
        m_pShell = Layer();
        m_pPage = Layer();
        m_pDrop = Layer();
        m_pPop = Layer();
        m_iMoveBar = dragStrip;
        BuildShell();
        PlaceCentered();
        SetVisibleWithNoSound(false);
        return true;
    }

    public override void Open()
    {
        PlaceCentered();
        TranslateShell();
        ClosePopup();
        CloseDrop();
        m_iPage = NoPage;
        ShowPage(PAGE_MAIN, TAB_SPECIALS);
        base.Open();
    }

    public override void Close()
    {
        ClosePopup();
        CloseDrop();
        m_pSearch?.KillFocus();
        base.Close();
    }

    public override void Release()
    {
        if (s_pInstance == this)
            s_pInstance = null;
        base.Release();
    }

    /// <summary>Escape closes one thing after the other: a pop-up, a list, the store.</summary>
    public override bool OnKeyPress(int key)
    {
        if (key != DInput.DIK_ESCAPE || !m_bVisible || (!IsPopupOpen && !IsDropOpen))
            return base.OnKeyPress(key);
        if (IsPopupOpen)
            ClosePopup();
        else
            CloseDrop();
        return true;
    }

    public override bool OnEditReturn(CQ7UIEdit edit)
    {
        if (edit == m_pSearch)
            DoSearch();
        else if (edit == m_pGiftName)
            SendGift();
        else
            return false;
        return true;
    }

    /// <summary>Goes to a page from its beginning; one that shows already is only drawn anew.</summary>
    /// <param name="page">One of the PAGE_ constants.</param>
    /// <param name="tab">One of the TAB_ constants, below 0 to keep the present one.</param>
    public void ShowPage(int page, int tab)
    {
        CloseDrop();
        if (page != m_iPage || (tab >= 0 && tab != m_iTab))
        {
            m_iListPage = 0;
            m_iDetail = 0;
            m_fScroll = 0;
            m_iPage = page;
            m_Checked.Clear();
            if (tab >= 0)
                m_iTab = tab;
        }
        Rebuild();
    }

    /// <summary>Draws the page anew.</summary>
    public void Rebuild()
    {
        ClearLayer(m_pPage, m_PageHits, m_PageIcons);
        m_Clip.Clear();
        m_CheckImg.Clear();
        m_pThumb = null;
        m_pThumbLine = null;
        m_pThumbHit = null;
        switch (m_iPage)
        {
            case PAGE_MAIN: BuildMain(); break;
            case PAGE_LIST: BuildList(ItemsOf(m_iTab)); break;
            case PAGE_SEARCH: BuildSimple("page_searchPage", SearchResult(), heading: 44, rowsPerPage: 10); break;
            case PAGE_TODAY: BuildSimple("page_todayItemPage", [.. m_Viewed], heading: 74, rowsPerPage: 9); break;
            case PAGE_SUGGESTED: BuildSimple("page_recomShopPage", Suggested(), heading: 44, rowsPerPage: 10); break;
            case PAGE_CART: BuildCart(); break;
            case PAGE_SALE: BuildSale(); break;
        }
        RefreshTabs();
        ShowBalance();
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_pInstance);

    [Reset(Lifetime.Client)]
    private static void ResetHook() => HostCategories = null;
}
