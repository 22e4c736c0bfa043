namespace Velquor.Core;

/// <summary>
/// The tooltip of items. Each window with items owns one, loads it with <see cref="LoadFile25"/> and <see cref="InitPos"/>,
/// and in every frame calls <see cref="DisplayTooltipsEnable"/> or <see cref="DisplayTooltipsDisable"/>.
/// </summary>
public sealed partial class CUIImageTooltipDlg : CUIClickThrough
{
    public const int MAX_TOOLTIP_COUNT = ItemTooltipBuilderContext.MAX_TOOLTIP_COUNT;
    public const string OFFLINE_NEW_FILE = @"ui\re_newtooltip.uif";

    private const int PointerGap = 26;
    private const int NeverShown = -1000, FramesAnchored = 4;

    /// <summary>Whether the layout with a header is tried before the classic one.</summary>
    public static bool s_bOfflineNewTooltip = true;

    /// <summary>The item that was last asked for. In English: "mobile: last".</summary>
    public static __IconItemSkill? s_spMobilSon82;

    // The icon whose tooltip shows, and the frame in which it did (çapa: anchor, kare: frame).
    private static _RECT s_rcMobilCapa25;
    private static int s_iMobilCapaKare25 = NeverShown;

    /// <summary>The controls that show the lines; null where the layout has none.</summary>
    public readonly CQ7UIString?[] m_pStr = new CQ7UIString?[MAX_TOOLTIP_COUNT];

    /// <summary>Whether the layout with a header is bound.</summary>
    public bool m_bOffline2622;

    private CQ7UIImage? m_pImg;
    private int m_iPosXBack, m_iPosYBack;

    private uint m_dwID_Basic, m_dwID_Ext;
    private int m_iCount, m_iDurability;
    private bool m_bPriceBack25, m_bBuyBack25 = true;
    private ItemTooltipCircumstances _builtUnder;

    /// <summary>Whether buying costs national points, as in some shops.</summary>
    public bool m_bPoints
    {
        get;
        set
        {
            if (field != value)
                ResetItem();
            field = value;
        }
    }

    /// <summary>The tooltip of a window, which is hidden until something is pointed at.</summary>
    public static CUIImageTooltipDlg Of(CQ7UIBase window)
    {
        var tooltip = new CUIImageTooltipDlg();
        tooltip.Init(window);
        tooltip.LoadFile25(COfflineUI.UITable());
        tooltip.InitPos();
        return tooltip.Hidden();
    }

    /// <summary>Loads the layout that the nation's row names.</summary>
    public bool LoadFile25(__TABLE_UI_RESRC? row) =>
        row != null && (row.szUiReNewTooltip.Length > 0 && LoadFromFile(row.szUiReNewTooltip) || LoadFromFile(row.szItemInfo));

    /// <summary>Picks up the controls.</summary>
    public void InitPos()
    {
        ResetItem();
        if (s_bOfflineNewTooltip && LoadNewLayout())
            BindNew();
        else
            BindClassic();
    }

    /// <summary>Shows an item beside a point of the screen.</summary>
    /// <param name="x">The point.</param>
    /// <param name="y">The point.</param>
    /// <param name="item">The item; null leaves the window as it is.</param>
    /// <param name="bPrice">Whether a line tells the price.</param>
    /// <param name="bBuy">Whether that is the price of buying, or of selling.</param>
    /// <param name="icon">The icon that the player points at, where it is not the item's own.</param>
    public void DisplayTooltipsEnable(int x, int y, __IconItemSkill? item, bool bPrice, bool bBuy, CQ7UIIcon? icon = null)
    {
        s_spMobilSon82 = item;
        if (item == null)
        {
            ResetItem();
            COffline2622CharSealTip.Hide();
            return;
        }
        if (!COfflineUI.Mobil25 && CQ7UIWndBase.s_pCountableItemEdit is { m_bVisible: true })
        {
            DisplayTooltipsDisable(); // the pointer still rests on the item, and the question how many stands just there
            return;
        }
        if ((icon ?? item.pUIIcon) is { } anchor)
            MobilCapa25(anchor.m_rcRegion);
        if (COffline2622CharSealTip.TryShow(this, x, y, item))
        {
            SetVisible(false);
            return;
        }
        COffline2622CharSealTip.Hide();

        var circumstances = ItemTooltipCircumstances.Of(item);
        var rebuilt = IsItemChanged(item) || bPrice != m_bPriceBack25 || bBuy != m_bBuyBack25 || circumstances != _builtUnder;
        if (rebuilt)
        {
            m_bPriceBack25 = bPrice;
            m_bBuyBack25 = bBuy;
            _builtUnder = circumstances;
            Build(item);
        }
        // Without lines the window would show the item before.
        SetVisible(m_iTooltipNum > 0);
        if (!m_bVisible)
            return;
        if (rebuilt || x != m_iPosXBack || y != m_iPosYBack)
            PlaceBeside(x, y);
        if (rebuilt && COfflineUI.Mobil25)
            SetRegion(m_rcRegion); // the card lays out its lines when it is placed, and it may stand where it stood
        if (m_bOffline2622)
            OfflineCompanion(x, y, item);
        Render();
    }

    public void DisplayTooltipsDisable()
    {
        HideCompanion();
        if (!m_bOfflineCompanion)
            COffline2622CharSealTip.Hide();
        SetVisible(false);
    }

    /// <summary>Makes the next showing build the lines anew.</summary>
    public void ResetItem()
    {
        m_dwID_Basic = 0;
        m_dwID_Ext = 0;
        m_iCount = 0;
        m_iDurability = 0;
        _builtUnder = default;
    }

    public bool IsItemChanged(__IconItemSkill item) => Identity(item) != (m_dwID_Basic, m_dwID_Ext, m_iCount, m_iDurability);

    public void UpdateItem(__IconItemSkill item) => (m_dwID_Basic, m_dwID_Ext, m_iCount, m_iDurability) = Identity(item);

    /// <summary>Notes where the icon is whose tooltip shows. In English: "mobile: anchor".</summary>
    public static void MobilCapa25(_RECT rect) => (s_rcMobilCapa25, s_iMobilCapaKare25) = (rect, UiDraw.FrameCount);

    /// <summary>Where the icon is whose tooltip shows; false when none has for some frames. In English: "mobile: anchor is current".</summary>
    public static bool MobilCapaGuncel25(out _RECT rect)
    {
        rect = s_rcMobilCapa25;
        return UiDraw.FrameCount - s_iMobilCapaKare25 < FramesAnchored;
    }

    public override void Release()
    {
        base.Release();
        Array.Clear(m_pStr);
        (m_pImg, m_bOffline2622) = (null, false);
        m_iPosXBack = 0;
        m_iPosYBack = 0;
        m_iTooltipNum = 0;
        ResetItem();
    }

    private static (uint, uint, int, int) Identity(__IconItemSkill item) =>
        item.pItemBasic is { } basic ? (basic.dwID, item.pItemExt?.dwID ?? 0, item.iCount, item.iDurability) : default;

    private void Build(__IconItemSkill item)
    {
        UpdateItem(item);
        if (CalcTooltipStringNumAndWrite(item, m_bPriceBack25, m_bBuyBack25) == 0)
            return;
        TakeOutDurability(item);
        OfflineWrapLines();
        if (m_bOffline2622)
            OfflineLayoutNew(item);
        else
            LayOutClassic();
    }

    private void PlaceBeside(int x, int y)
    {
        (m_iPosXBack, m_iPosYBack) = (x, y);
        var left = x + PointerGap + GetWidth() < WindowSetUp.Screen.Width ? x + PointerGap : x - GetWidth();
        SetPos(Math.Max(0, left), m_bOffline2622 ? NewTop(y) : ClassicTop(y));
    }

    private bool LoadNewLayout()
    {
        if (COfflineUI.Find(this, "base_main") != null && COfflineUI.Find(this, "Base_str") != null || Reload(OFFLINE_NEW_FILE))
            return true;
        Reload(COfflineUI.UITable()?.szItemInfo);
        return false;
    }

    private bool Reload(string? file)
    {
        var parent = m_pParent;
        Release();
        Init(parent);
        return LoadFromFile(file);
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics()
    {
        s_bOfflineNewTooltip = true;
        s_spMobilSon82 = null;
        s_iMobilCapaKare25 = NeverShown;
    }
}
