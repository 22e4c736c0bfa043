using static Velquor.Core.CGameProcedure;

namespace Velquor.Core;

/// <summary>The main windows, as taskbar and keys open and close them. Each gives true when its window is open afterwards.</summary>
internal static class WindowToggles
{
    private static CGameProcMain Main => s_pProcMain!;

    // The clan's window or that of the titles, when it shows in the place of the character's.
    private static CQ7UIBase? OtherPage => Main.m_pUIClan25 is { m_bVisible: true } clan ? clan : COffline2622Title.s_pInstance is { m_bVisible: true } titles ? titles : null;

    /// <summary>The skill tree takes the place of bag, shop and storage.</summary>
    public static bool ToggleSkills()
    {
        if (Main.IsTradingWithPlayer)
            return Main.m_pUISkillTreeDlg.m_bVisible;
        if (Main.m_pUISkillTreeDlg.m_bVisible)
        {
            Main.m_pUISkillTreeDlg.Close();
            return false;
        }
        if (Main.m_pUIInventory.m_bVisible)
            Main.m_pUIInventory.Close(false);
        if (Main.m_pUITransactionDlg.m_bVisible)
            Main.m_pUITransactionDlg.LeaveTransactionState();
        if (Main.ActiveWare25 is { m_bVisible: true, IsLeaving: false })
            Main.ActiveWare25.LeaveAfterClicks();
        if (Main.ActiveWare25.m_bVisible)
        {
            CQ7UIBase.OnceAnswered(OpenSkills);
            return false;
        }
        s_pUIMgr!.SetFocusedUI(Main.m_pUISkillTreeDlg);
        Main.m_pUISkillTreeDlg.Open();
        return true;
    }

    /// <summary>The character's window, by its key. Those that share its tabs are further pages of it, which close in the same way.</summary>
    public static bool ToggleState()
    {
        if (Main.m_pUIVar.m_bVisible)
        {
            Main.m_pUIVar.Close();
            return false;
        }
        switch (OtherPage)
        {
            case null:
                break;
            case COffline2622Window titles:
                titles.Close();
                return false;
            case var clan:
                clan.SetVisible(false);
                return false;
        }
        s_pUIMgr!.SetFocusedUI(Main.m_pUIVar);
        Main.m_pUIVar.Open();
        return true;
    }

    /// <summary>The same by a button, which says "Character": it leads there from the other pages and tabs too.</summary>
    public static bool PressState()
    {
        if (OtherPage is { } page)
            return COffline2622CharTabs.Switch(page, "btn_state");
        if (Main.m_pUIVar is not { m_bVisible: true, m_bClosingNow: false, m_pPageState.m_bVisible: false } character)
            return ToggleState();
        s_pUIMgr!.SetFocusedUI(character);
        character.ShowTab(character.m_pBtn_State);
        return true;
    }

    /// <summary>The bag stays shut beside a shop or a storage, which show its items themselves.</summary>
    public static bool ToggleBag()
    {
        if (Main.IsTradingWithPlayer || Main.m_pUINpcEvent.m_bVisible || Main.m_pUIInn.m_bVisible || Main.m_pUICreateClanName.m_bVisible)
            return false;
        if (Main.m_pUIInventory.m_bVisible)
        {
            Main.m_pUIInventory.Close(true);
            return false;
        }
        if (Main.ActiveWare25 is { m_bVisible: true, m_bSistem79: true, IsLeaving: false })
            Main.ActiveWare25.LeaveAfterClicks(); // it was opened from the bag
        if (Main.ActiveWare25 is { m_bVisible: true, IsLeaving: true })
            CQ7UIBase.OnceAnswered(OpenBag); // whoever fetches his armour puts it on
        if (Main.ActiveWare25.m_bVisible || Main.m_pUITransactionDlg.m_bVisible)
            return false;
        if (Main.m_pUISkillTreeDlg.m_bVisible)
            Main.m_pUISkillTreeDlg.Close();
        s_pUIMgr!.SetFocusedUI(Main.m_pUIInventory);
        Main.m_pUIInventory.Open(CUIInventory.INV_STATE_NORMAL);
        return true;
    }

    public static bool ToggleMiniMap() => Main.m_pUIStateBarAndMiniMap.ToggleMiniMap();

    private static void OpenSkills()
    {
        if (!Main.m_pUISkillTreeDlg.m_bVisible)
            ToggleSkills();
    }

    private static void OpenBag()
    {
        if (!Main.m_pUIInventory.m_bVisible)
            ToggleBag();
    }

    private static void OpenClanPage()
    {
        if (Main.m_pUIClan25.m_bVisible)
        {
            Main.m_pUIClan25.SetVisible(false);
            return;
        }
        if (!Main.m_pUIVar.m_bVisible)
            PressState();
        if (Main.m_pUIVar.GetChildByID("btn_knights") is { } tab)
            Main.m_pUIVar.ReceiveMessage(tab, Q7UIDef.UIMSG_BUTTON_CLICK);
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire()
    {
        TaskbarButtons.Register(static () => ToggleSkills(), "btn_skill", "btn_04");
        TaskbarButtons.Register(static () => PressState(), "btn_userinfo", "btn_05");
        TaskbarButtons.Register(static () => ToggleBag(), "btn_inven", "btn_06");
        TaskbarButtons.Register(static () => ToggleMiniMap(), "btn_minimap", "btn_StateBar");
        TaskbarButtons.Register(OpenClanPage, "btn_clan");
    }
}
