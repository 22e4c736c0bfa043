/*
 * Binds the window's fields to the controls of whichever layout is loaded, and lets go of them
 * again. InitIconWnd finds the areas and texts, Init25 the panels that both generations may have,
 * and Offline2622Adapt the rest of the newer one, adding a third bag page where there are two. A
 * control that the layout lacks leaves its field null, which the code that uses it has to allow
 * for. ForgetControls undoes the binding.
 */
namespace Velquor.Core;

// The controls of the layout. There are two generations: the newer one is known by its panel "base_cos".
public sealed partial class CUIInventory
{
    public CUIImageTooltipDlg? m_pUITooltipDlg;
    public CQ7UIArea? m_pArea_User, m_pArea_Destroy;
    public CQ7UIString? m_pText_Weight;

    /// <summary>The controls of the newer layout are bound.</summary>
    public bool m_bOffline2622Ready;

    private readonly CQ7UIBase?[] m_pBtnBag = new CQ7UIBase?[BAG_SLOT_COUNT];
    /// <summary>
    /// This close button is looked for among the window's direct children; m_pBtnCloseCos2 is the
    /// one asked of "base_cos".
    /// </summary>
    private CQ7UIBase? m_pDlg_Destroy25, m_pBtn_CloseCos25;
    private CQ7UIBase? m_pCosBase, m_pMagicBagBase, m_pBtnOpenCos2, m_pBtnCloseCos2, m_pBagBase, m_pNoticeBase, m_pLockImg;
    private CQ7UIBase? m_pBtnArrange, m_pBtnTrashLock, m_pBtnVipVault, m_pBtnSearch, m_pBtnRankerFx;
    private CQ7UIString? m_pNoticeText, _gold;
    private CQ7UIBase? _previewGround;

    /// <summary>The question about destroying, in layouts that have it inside the window.</summary>
    public CQ7UIBase? DestroyDlg25 => m_pDlg_Destroy25;

    /// <summary>The first child that is an area of a type and has an id.</summary>
    public static CQ7UIArea? FindArea(CQ7UIBase? parent, int areaType, string id)
    {
        // Without a parent the comparison with null is false, so the loop does not run and the
        // result is null.
        for (var i = 0; i < parent?.GetChildrenCount(); i++)
        {
            if (parent.GetChildByIndex(i) is CQ7UIArea area && area.m_eAreaType == areaType && area.m_szID == id)
                return area;
        }
        return null;
    }

    public override void InitIconWnd(byte kind)
    {
        base.InitIconWnd(kind);
        // Removed first, so that initialising the window again does not register the handler
        // twice; removing one that is not there does nothing.
        s_WaitExpired25 -= OnWaitExpired;
        s_WaitExpired25 += OnWaitExpired;
        // Without both areas the setup ends here: Init25 does not run. AskToDestroy relies on
        // m_pArea_Destroy being there.
        if ((m_pArea_User = GetChildByID<CQ7UIArea>("area_char")) == null || (m_pArea_Destroy = GetChildByID<CQ7UIArea>("area_samma")) == null)
            return;
        (m_pText_Weight, _gold) = (GetChildByID<CQ7UIString>("text_weight"), GetChildByID<CQ7UIString>("text_gold"));
        _previewGround = GetChildByID("vant_ecli666");

        DebugUtils.__ASSERT(COfflineUI.UITable() != null, "NULL Pointer UI Table");
        m_pUITooltipDlg = CUIImageTooltipDlg.Of(this);
        Init25();
    }

    public void Init25()
    {
        m_pDlg_Destroy25 = Optional(this, "base_samma");
        m_pBagBase = Optional(this, "base_bag");
        m_pBtn_CloseCos25 = Optional(this, "btn_close_cos");
        m_pNoticeBase = GetChildByID("base_inven_notice");
        m_pCosBase = GetChildByID("base_cos");
        m_pBtnOpenCos2 = GetChildByID("btn_open_cos");
        foreach (var panel in (ReadOnlySpan<CQ7UIBase?>)[m_pDlg_Destroy25, m_pBagBase, m_pNoticeBase, Optional(this, "base_LockImg")])
            panel?.SetVisible(false);
        SetCosPanel25(false);
        // Comes last because it takes a null m_pCosBase, bound above, as the sign of the older
        // layout.
        Offline2622Adapt();
    }

    public void SetCosPanel25(bool open)
    {
        m_pCosBase?.SetVisible(open);
        m_pBtnOpenCos2?.SetVisible(!open);
        m_pBtn_CloseCos25?.SetVisible(open);
    }

    public void Offline2622Adapt()
    {
        // Lowered first, so that the early return for an older layout leaves Offline2622Click
        // switched off. It is raised only once the buttons are bound.
        m_bOffline2622Ready = false;
        OfflineUI.FitLabels(this);
        if (m_pCosBase == null)
            return;
        (m_pMagicBagBase, m_pBtnCloseCos2) = (m_pCosBase.GetChildByID("base_magicbag"), m_pCosBase.GetChildByID("btn_close_cos"));
        // The copies are made before the loop below, which looks the buttons up by id and so can
        // find a new "btn_bag3". AddThird counts pages from 1 and BagSlotArea from 0, hence page -
        // 1.
        AddThird(m_pCosBase, "btn_bag3", page => Optional(m_pCosBase, $"btn_bag{page}"));
        AddThird(m_pMagicBagBase, "3", page => BagSlotArea(page - 1));
        for (var page = 0; page < m_pBtnBag.Length; page++)
            m_pBtnBag[page] = m_pCosBase.GetChildByID($"btn_bag{page + 1}");
        m_pNoticeText = m_pNoticeBase?.GetChildByID<CQ7UIString>("string_inven_notice");
        (m_pLockImg, m_pBtnTrashLock) = (GetChildByID("img_TrashLock"), GetChildByID("btn_trashlock"));
        (m_pBtnArrange, m_pBtnSearch) = (GetChildByID("btn_item_arrangement"), GetChildByID("Btn_search"));
        (m_pBtnVipVault, m_pBtnRankerFx) = (GetChildByID("Btn_VipVault"), Optional(this, "Btn_RankerFx"));
        BindViewButtons();
        (m_iBagPage, m_bOffline2622Ready) = (0, true);
        ReadOptions();
        Offline2622ShowCos(false);
    }

    // A child that only some layouts have, and that is not missed in the others.
    private static CQ7UIBase? Optional(CQ7UIBase parent, string id) => parent.m_Children.FirstOrDefault(child => HasId(child, id));

    private static bool HasId(CQ7UIBase control, string id) => control.m_szID.Equals(id, StringComparison.OrdinalIgnoreCase);

    // A layout with two pages gets a third, one step further to the right.
    private static void AddThird(CQ7UIBase? parent, string id, Func<int, CQ7UIBase?> ofPage)
    {
        if (ofPage(3) != null || ofPage(2) is not { m_rcRegion: var at } second)
            return;
        // Keeps the distance between the first two: with left edges at 100 and 140 the third goes
        // to 180. Without a first one it starts at the second's right edge.
        var x = ofPage(1) is { } first ? 2 * at.left - first.m_rcRegion.left : at.right;
        if (COfflineUI.CloneAt(second, parent, x, at.top, id) is { } third)
            MobilKopyaAdi25(third);
    }

    // In English: "mobile: the copy's name".
    private static void MobilKopyaAdi25(CQ7UIBase copy) => UiNative25.CloneRenamed?.Invoke(copy);

    /// <summary>
    /// A new field for a control has to be cleared here too, or it would go on pointing into the
    /// layout that was given up. Clearing m_bOffline2622Ready also stops Offline2622Click from
    /// comparing clicks with the emptied fields.
    /// </summary>
    private void ForgetControls()
    {
        m_pUITooltipDlg = null;
        m_pArea_User = null;
        m_pArea_Destroy = null;
        m_pText_Weight = m_pNoticeText = _gold = null;
        m_pDlg_Destroy25 = m_pBtn_CloseCos25 = m_pCosBase = m_pMagicBagBase = m_pBtnOpenCos2 = m_pBtnCloseCos2 = m_pBagBase = m_pNoticeBase = null;
        m_pLockImg = m_pBtnArrange = m_pBtnTrashLock = m_pBtnVipVault = m_pBtnSearch = m_pBtnRankerFx = _previewGround = null;
        Array.Clear(m_pBtnBag);
        m_ViewButtons.Clear();
        m_bOffline2622Ready = m_bCosOpen = m_bOpenningNow = m_bClosingNow = false;
    }
}
