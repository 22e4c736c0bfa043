/*
 * Holds the windows of the main procedure and empties them between characters. The field
 * initializers make most of them once, along with the procedure; the nullable ones stay null until
 * an entry makes them. ReleaseUIs releases what stands in _coreWindows and then calls
 * ReleaseUIs25, while a change of the viewport goes to the base class before the HUD is placed
 * again.
 */
namespace Velquor.Core;

// The core windows: made with the procedure, and loaded again for each character.
public partial class CGameProcMain
{
    /// <summary>
    /// Initializers run before the constructor's body, so these objects exist by then. Giving a
    /// field another object later does not change _coreWindows, which would go on releasing the old
    /// one.
    /// </summary>
    public CUIMessageWnd m_pUIMsgDlg = new();
    public CUIMessageWnd2 m_pUIMsgDlg2 = new();
    public CUIChat m_pUIChatDlg = new();
    public CUIChat2 m_pUIChatDlg2 = new();
    public CUIStateBar m_pUIStateBarAndMiniMap = new();
    public CUIVarious m_pUIVar = new();
    public CUICmd m_pUICmd = new();
    public CUITargetBar m_pUITargetBar = new();
    public CUIExitMenu m_pUIExitMenu = new();
    public CUIHelp m_pUIHelp = new();
    public CUINotice m_pUINotice = new();
    public CUIClassChange m_pUIClassChange = new();
    public CUINPCEvent m_pUINpcEvent = new();
    public CUIRepairTooltipDlg m_pUIRepairTooltip = new();
    public CUIDroppedItemDlg m_pUIDroppedItemDlg = new();
    public CUITransactionDlg m_pUITransactionDlg = new();
    public CUIInventory m_pUIInventory = new();
    public CUIPartyOrForce m_pUIPartyOrForce = new();
    public CUISkillTreeDlg m_pUISkillTreeDlg = new();
    public CUICmdList m_pUICmdList = new();
    public CUICmdEdit m_pUICmdEdit = new();
    public CUIHotKeyDlg m_pUIHotKeyDlg = new();
    public CUIKnightsOperation m_pUIKnightsOp = new();
    public CUIPartyBBS m_pUIPartyBBS = new();
    /// <summary>
    /// This and the three fields after it are separate objects of one class, so each has to be
    /// loaded and released by itself.
    /// </summary>
    public CUIWareHouseDlg m_pUIWareHouseDlg = new();
    public CUIWareHouseDlg m_pUIVipWare25 = new();
    public CUIWareHouseDlg m_pUIClanWare25 = new();
    public CUIWareHouseDlg m_pUISistemWare79 = new(); // sistem: the system inventory
    public CUIVipPassword25 m_pUIVipPw25 = new();
    public CUINPCChangeEvent m_pUINpcChange = new();
    public CUIWarp m_pUIWarp = new();
    public CUIInn m_pUIInn = new();
    public CUICreateClanName m_pUICreateClanName = new();
    public CUIQuestMenu m_pUIQuestMenu = new();
    public CUIQuestTalk m_pUIQuestTalk = new();
    public CUIDead m_pUIDead = new();
    public CUIUpgradeSelect m_pUIUpgradeSelect = new();
    public CUIItemUpgrade m_pUIItemUpgrade = new();
    public CUIItemDivide25 m_pUIItemDivide25 = new();
    public CUIItemSeal25 m_pUIItemSeal25 = new();
    public CUIClanWindow25 m_pUIClan25 = new();
    public CUIUnionWindow25 m_pUIUnion25 = new();
    public CUIClanPoint25 m_pUIClanPoint25 = new();
    public CUIClanPointMethod25 m_pUIClanMethod25 = new();
    public CUIClanLadder25 m_pUIClanLadder25 = new();
    public CUICombine25 m_pUICombine25 = new();
    public CUILevelGuide m_pUILevelGuide = new();

    // Made anew at each entry
    public CUIHudPart25? m_pUIMiniMap25, m_pUITaskbar25;
    /// <summary>
    /// Null before the first entry, so test it before use, unlike the windows above.
    /// </summary>
    public CUIQuenbyHelper25? m_pUIQuenbyHelper25;

    /// <summary>
    /// The loop in ReleaseUIs reaches only the windows listed here; a new window that is missing
    /// from it must be released in another way.
    /// </summary>
    private readonly CQ7UIBase[] _coreWindows;

    public override void OnViewportChanged(int oldWidth, int oldHeight)
    {
        base.OnViewportChanged(oldWidth, oldHeight);
        HudPlace25(false);
    }

    /// <summary>Empties all windows and takes them off the screen: none may show the next character what it held for this one.</summary>
    public void ReleaseUIs()
    {
        // Release leaves the objects in their fields, so the next character gets the same ones,
        // loaded again.
        foreach (var window in _coreWindows)
            window.Release();
        ReleaseUIs25();
    }
}
