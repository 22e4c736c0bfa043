/*
 * Builds the windows of the game screen from the layouts named in one row of the UI table, chosen
 * by the nation of the player's character. InitUI drops the earlier windows, finds the row and
 * hands it to the private loaders, which chain a load, a place, a style and a first visibility for
 * one window after another. Some windows are measured to place others: the message window goes
 * beside the chat, the minimap and the hotkey window under the state bar. A step moved ahead of
 * what it measures would work with a window that is not loaded yet.
 */
using static Velquor.Core.Q7UIDef;
using static Velquor.Core.Q7UIWndBaseDef;

namespace Velquor.Core;

// The windows that are loaded at each entry. Keep the order: it is the order on the screen, and some are placed by those before them.
public partial class CGameProcMain
{
    internal const uint HudStyle = UISTYLE_FOCUS_UNABLE | UISTYLE_HIDE_UNABLE;
    internal const uint DialogStyle = UISTYLE_USER_MOVE_HIDE | UISTYLE_SHOW_ME_ALONE;
    private const uint StorageStyle = UISTYLE_USER_MOVE_HIDE | UISTYLE_POS_RIGHT;
    /// <summary>
    /// ChatOverlap and MiniMapGap are distances to a neighbouring window; the other three are
    /// positions on the screen itself.
    /// </summary>
    private const int PanelTop = 10, PartyTop = 200, InventoryLeft = 465, ChatOverlap = 5, MiniMapGap = 2;

    /// <summary>Loads and places the windows from the layouts of the player's nation; none when it has no row of them.</summary>
    public void InitUI()
    {
        // Comes before the search for the row, so a nation without one ends with the earlier
        // windows released and none of the loaders run. s_pPlayer has to be set by now, or the
        // search throws.
        ReleaseUIs25();
        if (s_pTbl_UI.Find((uint)s_pPlayer!.Nation()) is not { } row)
            return;
        InitChatWindows(row);
        InitHudWindows(row);
        InitCharacterWindows(row);
        InitTargetAndHelpWindows(row);
        InitNpcDialogs(row);
        InitItemWindows(row);
        InitSkillWindows(row);
        InitStorageWindows(row);
        m_pTargetSymbol.LoadFromFile(row.szTargetSymbolShape);
        InitTalkWindows(row);
        InitUpgradeWindows(row);

        var (width, height) = WindowSetUp.Screen;
        OfflineInitMerchantUI(row, width, height);
        OfflineInitUIA(row, width, height);
        OfflineInitUIB(row, width, height);
        // Last of all, so that it works on HUD windows which the loaders above have already loaded
        // and placed.
        HudPlace25(true);
    }

    private void InitChatWindows(__TABLE_UI_RESRC row)
    {
        var (width, height) = WindowSetUp.Screen;
        // C# evaluates From before the arguments of At, so the width and height are those of the
        // layout just loaded. On a screen 1024 wide, a bar of 600 gets left = (1024 - 600) / 2 =
        // 212. The chat below is stacked on this bar and needs its height.
        m_pUICmd.From(row.szCmd).At((width - m_pUICmd.GetWidth()) / 2, height - m_pUICmd.GetHeight()).Styled(HudStyle);

        var asLoaded = m_pUIChatDlg.From(row.szChat).m_rcRegion;
        // The chat's bottom reaches ChatOverlap below the top of the command bar. With a screen
        // height of 768, a bar of 60 and a chat of 200, the top is 768 - 60 - 200 + 5 = 513 and
        // the bottom 713, while the bar starts at 708.
        UIPostData_Read("Wnd_Chat", m_pUIChatDlg, 0, height - m_pUICmd.GetHeight() - m_pUIChatDlg.GetHeight() + ChatOverlap);
        m_pUIChatDlg.Styled(HudStyle).Shown();
        m_pUIChatDlg2.From(row.szChat2).Styled(HudStyle).Hidden();
        UIPostData_Read("Wnd_Msg", m_pUIMsgDlg.From(row.szMsgOutput), asLoaded.right, asLoaded.top);
        m_pUIMsgDlg.Styled(HudStyle).Shown();
        m_pUIMsgDlg2.From(row.szMsgOutput2).Styled(HudStyle).Hidden();

        // Replaces whatever position the message window got above by the chat's top right corner.
        // Both windows move up by one only after that: if the chat moved first, the message window
        // would copy the new top, move again and stand one higher than the chat.
        m_pUIMsgDlg.SetPos(m_pUIChatDlg.m_rcRegion.right, m_pUIChatDlg.m_rcRegion.top);
        m_pUIChatDlg.MoveOffset(0, -1);
        m_pUIMsgDlg.MoveOffset(0, -1);
    }

    private void InitHudWindows(__TABLE_UI_RESRC row)
    {
        var left = CHudPos25.FrameL;
        m_pUIStateBarAndMiniMap.From(row.szUiReHpbar).At(left, 0).Styled(HudStyle);
        // The minimap and the taskbar are new objects at each call, unlike the state bar, which is
        // loaded again into the object it has. Attach25 therefore has to follow, or the state bar
        // would not be given the new parts.
        m_pUIMiniMap25 = new CUIHudPart25().From(row.szUiReMinimap);
        m_pUIMiniMap25.At(left, Bounds25(m_pUIStateBarAndMiniMap).bottom + MiniMapGap).Styled(HudStyle).Shown();
        m_pUITaskbar25 = new CUIHudPart25().From(row.szUiReTaskbarMain);
        m_pUITaskbar25.At(left, WindowSetUp.Screen.Height - m_pUITaskbar25.GetHeight()).Styled(HudStyle).Shown();
        m_pUIStateBarAndMiniMap.Attach25(m_pUIMiniMap25, m_pUITaskbar25);
    }

    private void InitCharacterWindows(__TABLE_UI_RESRC row)
    {
        m_pUIVar.From(row.szVarious).AlsoStyled(UISTYLE_POS_LEFT).Hidden();
        // The pages take m_pUIVar as their parent, so it is loaded first. Only the state page is
        // left shown inside it, while the window as a whole starts hidden.
        m_pUIVar.m_pPageState.PageOf(m_pUIVar, row.szState).Shown();
        m_pUIVar.m_pPageKnights.PageOf(m_pUIVar, row.szKnights).Hidden();
        m_pUIVar.m_pPageFriends.PageOf(m_pUIVar, row.szFriends).Hidden();
        // FromOptional can give null, and the ?. then skips the rest of the chain, so a missing
        // window does not stop the others from loading.
        m_pUIClan25.FromOptional(row.szUiReClanWindow)?.AsIdleDialog();
        m_pUIUnion25.FromOptional(row.szUiReUnionWindow)?.AsIdleDialog();
        InitFeatures(row);
        m_pUIClanPoint25.FromOptional(row.szUiReClanClanPoint)?.AsIdleDialog();
        m_pUIClanMethod25.FromOptional(row.szUiReClanRealmPointSave)?.AsIdleDialog();
        m_pUIClanLadder25.FromOptional(row.szUiReClanLadderPointList)?.AsIdleDialog();
        m_pUIVar.m_pPageQuest.PageOf(m_pUIVar, row.szQuest).Hidden();
    }

    private void InitTargetAndHelpWindows(__TABLE_UI_RESRC row)
    {
        var (width, height) = WindowSetUp.Screen;
        m_pUITargetBar.From(row.szUiReTargetFramebar, row.szTargetBar).At((width - m_pUITargetBar.GetWidth()) / 2, 0).Styled(HudStyle).Hidden();
        m_pUIExitMenu.From(row.szExitMenu).Centred().AlsoStyled(UISTYLE_SHOW_ME_ALONE).Hidden().Idle();
        UIPostData_Read("Wnd_Help", m_pUIHelp.From(row.szHelp), 0, 0);
        m_pUIHelp.Centred().Hidden();
        // With Mobil25 set, the field is not touched here. Otherwise it ends as a loaded window or
        // as null, so code that uses the helper has to check for null.
        if (!COfflineUI.Mobil25)
        {
            m_pUIQuenbyHelper25 = new CUIQuenbyHelper25();
            if (m_pUIQuenbyHelper25.TryFrom(row.szUiReQuenbyHelper))
                m_pUIQuenbyHelper25.Centred();
            else
                m_pUIQuenbyHelper25 = null; // F10 has the plain help then
        }
        // Runs whether or not the helper itself was made, since it needs only the manager, the row
        // and the size of the screen.
        CUIQuenbyHelper25.CreateSubWindows25(s_pUIMgr!, row, width, height);
        m_pUINotice.From(row.szNotice).Hidden();
    }

    private void InitNpcDialogs(__TABLE_UI_RESRC row)
    {
        m_pUIClassChange.From(row.szClassChange).Centred().Styled(UISTYLE_USER_MOVE_HIDE).Hidden();
        // The first layout is a fixed path, the same for both a nation's row and any other; only
        // the second comes from the row.
        m_pUINpcChange.From(@"ui_us\co_change_us.uif", row.szChangeClassInit).Centred().Styled(DialogStyle).Hidden();
        m_pUINpcEvent.From(row.szNpcEvent).Centred().Styled(DialogStyle).Hidden();
        m_pUIWarp.From(row.szZoneChangeOrWarp).Centred().Styled(DialogStyle).Hidden();
        m_pUIRepairTooltip.From(row.szRepairTooltip).Styled(UISTYLE_ALWAYSTOP | UISTYLE_FOCUS_UNABLE).Hidden().InitPos();
        m_pUIPartyOrForce.From(row.szPartyOrForce).AtRightEdge(PartyTop).Styled(UISTYLE_HIDE_UNABLE).SetVisible(false);
    }

    private void InitItemWindows(__TABLE_UI_RESRC row)
    {
        m_pUIDroppedItemDlg.From(row.szDroppedItem).AlsoStyled(UISTYLE_USER_MOVE_HIDE).Hidden().WithIcons(UIWND_DROPITEM);
        m_pUITransactionDlg.From(row.szTransaction).AtRightEdge(PanelTop).AlsoStyled(StorageStyle).Hidden().WithIcons(UIWND_TRANSACTION);
        COffline2622Rebuy.HostTrade = MsgSend_Rebuy25;
        m_pSubProcPerTrade.InitPerTradeDlg(s_pUIMgr!);
        m_pUIInventory.From(row.szInventory).At(InventoryLeft, PanelTop).AlsoStyled(UISTYLE_POS_RIGHT).Hidden().WithIcons(UIWND_INVENTORY);

        var count = new CCountableItemEditDlg().From(row.szPersonalTradeEdit).Centred().Styled(UISTYLE_ALWAYSTOP).Hidden().Idle();
        count.m_eType = UiNodeType.Base;
        // The field is static and outlives this call. The earlier window is disposed before the
        // new one takes its place; the other way round, the new one would be disposed and the
        // earlier one lost. On the first call the field is null and nothing is disposed.
        CQ7UIWndBase.s_pCountableItemEdit?.Dispose();
        CQ7UIWndBase.s_pCountableItemEdit = count;
    }

    private void InitSkillWindows(__TABLE_UI_RESRC row)
    {
        m_pUISkillTreeDlg.From(row.szUiReSkill).AtRightEdge(PanelTop).AlsoStyled(UISTYLE_POS_RIGHT).Hidden().WithIcons(UIWND_SKILL_TREE);
        m_pUICmdList.From(row.szCmdList).AtRightEdge(PanelTop).AlsoStyled(UISTYLE_POS_RIGHT).Hidden();
        m_pUICmdEdit.From(row.szCmdEdit).Centred().Styled(UISTYLE_USER_MOVE_HIDE).Hidden();
        // Needs InitHudWindows to have placed the state bar, whose lower left corner is the
        // position given for the hotkey window.
        var stateBar = m_pUIStateBarAndMiniMap.m_rcRegion;
        UIPostData_Read("Wnd_Hotkey", m_pUIHotKeyDlg.From(row.szHotKey), stateBar.left, stateBar.bottom);
        m_pUIHotKeyDlg.Styled(UISTYLE_HIDE_UNABLE).Shown().WithIcons(UIWND_HOTKEY);
        m_pUIKnightsOp.From(row.szKnightsOperation).Hidden();
        m_pUIPartyBBS.From(row.szPartyBBS).Centred().Hidden();
    }

    private void InitStorageWindows(__TABLE_UI_RESRC row)
    {
        // Three separate windows share one layout, so a change to szWareHouse shows in the
        // general, the clan and the system storage alike.
        AsStorage(m_pUIWareHouseDlg.From(row.szWareHouse));
        AsStorage(m_pUIClanWare25.From(row.szWareHouse));
        AsStorage(m_pUISistemWare79.From(row.szWareHouse));
        AsStorage(m_pUIVipWare25.FromOptional(row.szUiReCashWarehouse));
        m_pUIVipPw25.FromOptional(row.szUiReSecretNumber)?.Centred().Styled(UISTYLE_USER_MOVE_HIDE).Hidden();

        static void AsStorage(CUIWareHouseDlg? window) => window?.AtRightEdge(PanelTop).Styled(StorageStyle).Hidden().WithIcons(UIWND_WARE_HOUSE);
    }

    private void InitTalkWindows(__TABLE_UI_RESRC row)
    {
        m_pUIInn.From(row.szInn).Centred().Styled(DialogStyle).Hidden();
        m_pUICreateClanName.From(row.szInputClanName).Centred().Styled(UISTYLE_USER_MOVE_HIDE).Hidden();
        m_pUIQuestMenu.From(row.szUiReNpcmenu, row.szQuestMenu).Styled(UISTYLE_USER_MOVE_HIDE).Hidden();
        m_pUIQuestTalk.From(row.szUiReQuestNpcTalk2, row.szQuestTalk).Centred().Styled(UISTYLE_USER_MOVE_HIDE).Hidden();
        m_pUIDead.From(row.szDead).Centred().Hidden();
    }

    private void InitUpgradeWindows(__TABLE_UI_RESRC row)
    {
        m_pUIUpgradeSelect.From(row.szUpgradeSelect).Centred().AlsoStyled(DialogStyle).Hidden().Idle();
        AsWorkbench(m_pUIItemUpgrade.From(row.szItemUpgrade));
        AsWorkbench(m_pUIItemSeal25.FromOptional(row.szUiReItemSeal));
        AsWorkbench(m_pUICombine25.FromOptional(row.szUiReCombinateitem));
        AsWorkbench(m_pUIItemDivide25.FromOptional(row.szUiReDivide));
        m_pUILevelGuide.From(row.szLvlGuide).AtRightEdge(PanelTop).Styled(UISTYLE_POS_RIGHT).Hidden();

        // Accepts null, so the optional windows can be passed on without a check at each call.
        static void AsWorkbench(CQ7UIBase? window) => window?.AtRightEdge(PanelTop).Styled(DialogStyle).Hidden().Idle();
    }
}
