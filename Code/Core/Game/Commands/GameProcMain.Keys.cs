using static Velquor.Core.CLocalInput;
using static Velquor.Core.DInput;
using static Velquor.Core.GameDef;

namespace Velquor.Core;

// The input of one frame, and which key gives which command.
public partial class CGameProcMain
{
    private const int NumberKeys = 10;
    private const int SkillPageKeys = 8;
    private const string HideNamesOption = "UserOption/HideNames";

    // Radians per second
    private const float EdgeYawSpeed = 2, EdgePitchSpeed = 1;
    private const float KeyTurnSpeed = MathF.PI / 3, KeyPitchSpeed = MathF.PI / 4;

    private bool _isWalkedByKey;

    /// <summary>Whether the player walks by key, held or not, or by thumb.</summary>
    public bool IsWalkedByKey => (_isWalkedByKey || s_pPlayer!.m_bMoveContinous) && s_pPlayer!.IsMovingNow();

    private static bool IsFreeCamera => s_pEng!.m_eViewPoint == GameEngDef.VP_THIRD_PERSON;

    internal bool IsTradingWithPlayer => m_pSubProcPerTrade.m_ePerTradeState != 0;

    public void ProcessLocalInput(int dwMouseFlags)
    {
        if (!m_bLoadComplete || AwaitsLand)
            return;
        if (IsTradingWithPlayer || !s_bIsWindowInFocus || IsInputCaptured)
        {
            m_bWorldDrag25 &= (dwMouseFlags & MOUSE_LBDOWN) != 0;
            StopWhenLetGo();
            return;
        }
        ProcessMouse(dwMouseFlags);
        if ((dwMouseFlags & MOUSE_RBDOWN) == 0 && !COfflineUI.Mobil25)
            TurnAtScreenEdge(s_pLocalInput!.MouseGetPos());
        ProcessMiningInput25();
        ProcessNumberKeys();
        ProcessCameraKeys();
        if (IsUIKeyOperated() || IsTyping)
        {
            StopWhenLetGo();
            return;
        }
        ProcessFightKeys();
        ProcessTurnKeys();
        ProcessMoveKeys();
        ProcessWindowKeys();
        ProcessSkillPageKeys();
    }

    /// <summary>Return opens the chat's edit, which then has the keyboard for itself until the line is sent or Escape drops it.</summary>
    public override void ProcessUIKeyInput(bool enable)
    {
        if (m_pUIChatDlg.IsChatMode())
        {
            s_bKeyPress = s_isPressTaken = false;
            if (!m_pUIChatDlg.m_bKillFocus && !IsStruck(DIK_ESCAPE))
                return;
            m_pUIChatDlg.m_bKillFocus = false;
            m_pUIChatDlg.KillFocus();
            return;
        }
        // What began last is put away first.
        if (IsStruck(DIK_ESCAPE) && m_pMagicSkillMng.m_dwRegionMagicState == CMagicSkillMng.Aiming)
        {
            m_pMagicSkillMng.MobilAlanBitir25(false);
            s_isPressTaken = s_bKeyPress = true;
            return;
        }
        base.ProcessUIKeyInput(true);
        if (IsStruck(DIK_ESCAPE) && !s_isPressTaken)
            CloseHudMenus();
        if (IsStruck(DIK_RETURN) && !s_bKeyPress && !s_isPressTaken && !IsTyping)
            m_pUIChatDlg.Offline2622InsertChat(""); // A click elsewhere may have interrupted a line, which goes on
    }

    /// <summary>Escape that no window wants closes what stands open of taskbar and minimap, which take no focus.</summary>
    public void CloseHudMenus()
    {
        if (m_pTbMenu25 is { m_bVisible: true } menu)
            menu.SetVisible(false);
        else
            m_pUIStateBarAndMiniMap?.CloseList();
    }

    internal static bool IsStruck(int key) => s_pLocalInput!.IsKeyPress(key);

    private static bool IsHeld(int key, int otherKey) => s_pLocalInput!.IsKeyDown(key) || s_pLocalInput.IsKeyDown(otherKey);

    private static bool IsLetGo(int key, int otherKey) => s_pLocalInput!.IsKeyPressed(key) || s_pLocalInput.IsKeyPressed(otherKey);

    // Beyond the edge the pointer is on another window, and the view would turn for as long as it stays there.
    private static void TurnAtScreenEdge(_POINT pointer)
    {
        if (!Win32.PtInRect(CQ7Eng.ClientRect(), pointer))
            return;
        var yaw = EdgeYawSpeed * EdgeSide(pointer.x, (int)s_CameraData.vp.Width);
        var pitch = EdgePitchSpeed * EdgeSide(pointer.y, (int)s_CameraData.vp.Height);
        if (yaw != 0 && IsFreeCamera)
            s_pEng!.CameraYawAdd(yaw);
        else if (yaw != 0)
            s_pPlayer!.RotAdd(yaw);
        if (pitch != 0 && !IsFreeCamera)
            s_pEng!.CameraPitchAdd(pitch);
    }

    private static int EdgeSide(int position, int length) => position < 1 ? -1 : position >= length - 2 ? 1 : 0;

    private void ProcessNumberKeys()
    {
        // The digits of a code must not drink potions, nor show others what they were.
        if (COffline2622SealKey.s_pInstance is { m_bVisible: true } || m_pUIVipPw25.m_bVisible)
            return;
        // The scan codes run from 1 to 9 and then 0, as the slots do.
        for (var slot = 0; slot < NumberKeys; slot++)
        {
            if (!IsStruck(DIK_1 + slot))
                continue;
            if (!IsTyping && !COffline2622Commander.OnHotKey(slot) && !IsTradingWithPlayer)
                m_pUIHotKeyDlg.EffectTriggerByHotKey(slot);
            return;
        }
    }

    private void ProcessCameraKeys()
    {
        if (IsStruck(DIK_F9))
            CommandCameraChange();
        if (!IsFreeCamera || IsTyping)
            return;
        if (s_pLocalInput!.IsKeyDown(DIK_HOME))
            s_pEng!.CameraPitchAdd(KeyPitchSpeed);
        else if (s_pLocalInput.IsKeyDown(DIK_END))
            s_pEng!.CameraPitchAdd(-KeyPitchSpeed);
    }

    private void ProcessFightKeys()
    {
        var player = s_pPlayer!;
        if (IsStruck(DIK_Q))
            CommandTargetSelect_NearestEnemy();
        player.m_bTempMoveTurbo =
            player.m_InfoBase.iAuthority == AUTHORITY_MANAGER && s_pLocalInput!.IsKeyDown(DIK_Q) && IsHeld(DIK_LSHIFT, DIK_RSHIFT);
        if (IsStruck(DIK_R))
            ToggleAttack();
        if (IsStruck(DIK_Y))
            CommandToggleWalkRun();
        if (IsStruck(DIK_Z))
            CommandTargetSelect_NearestEnemy();
        if (IsStruck(DIK_X))
            CommandTargetSelect_NearestOurForce();
        if (IsStruck(DIK_B))
            CommandTargetSelect_NearestNPC();
    }

    private void ProcessTurnKeys()
    {
        if (IsHeld(DIK_A, DIK_LEFT))
            TurnByKey(-KeyTurnSpeed);
        if (IsHeld(DIK_D, DIK_RIGHT))
            TurnByKey(KeyTurnSpeed);
    }

    private void TurnByKey(float speed)
    {
        if (s_pPlayer!.IsAlive())
            s_pPlayer.RotAdd(speed);
        if (m_pUIDroppedItemDlg.m_bVisible)
            m_pUIDroppedItemDlg.LeaveDroppedState();
    }

    private void ProcessMoveKeys()
    {
        if (IsHeld(DIK_W, DIK_UP))
            MoveByKey(MD_FORWARD, IsStruck(DIK_W) || IsStruck(DIK_UP));
        else if (IsHeld(DIK_S, DIK_DOWN))
            MoveByKey(MD_BACKWARD, IsStruck(DIK_S) || IsStruck(DIK_DOWN));
        else if (IsStruck(DIK_E) && CommandToggleMoveContinous() && (IsFreeCamera || COffline2622Genie.IsHunting))
            CommandEnableAttackContinous(false, null); // or the fight would call him back
        if (!IsLetGo(DIK_W, DIK_UP) && !IsLetGo(DIK_S, DIK_DOWN))
        {
            StopWhenLetGo(); // the settings keep the release to themselves
            return;
        }
        _isWalkedByKey = false;
        CommandMove(MD_STOP, true);
    }

    // Who lets the key go while a window, a field or another program has the keyboard stands still all the same.
    private void StopWhenLetGo()
    {
        if (!_isWalkedByKey || !IsInputCaptured && (IsHeld(DIK_W, DIK_UP) || IsHeld(DIK_S, DIK_DOWN)))
            return;
        _isWalkedByKey = false;
        CommandMove(MD_STOP, true);
    }

    private void MoveByKey(byte direction, bool isNew)
    {
        var player = s_pPlayer!;
        var starts = isNew;
        _isWalkedByKey = true;
        if (isNew && IsFreeCamera)
        {
            // The key takes over a walk to a clicked place, of which the server knows already.
            starts = !player.m_bTargetOrPosMove;
            player.m_bTargetOrPosMove = false;
            if (player.m_bAttackContinous)
                CommandToggleAttackContinous();
        }
        CommandMove(direction, starts);
    }

    private void ProcessWindowKeys()
    {
        if (IsStruck(DIK_I))
            CommandToggleUIInventory();
        if (IsStruck(DIK_U))
            CommandToggleUIState();
        if (IsStruck(DIK_K))
            CommandToggleUISkillTree();
        if (IsStruck(DIK_C))
            CommandSitDown(false, !s_pPlayer!.m_bSitDown, false);
        if (IsStruck(DIK_F10))
            ToggleHelp();
        if (IsStruck(DIK_N))
            CommandToggleUIMiniMap();
        if (IsStruck(DIK_M))
            OpenMap();
        if (IsStruck(DIK_O))
            ToggleNames();
        if (IsStruck(DIK_P))
            PetRequests.Toggle();
    }

    private void ToggleHelp()
    {
        if (m_pUIQuenbyHelper25 != null)
            m_pUIQuenbyHelper25.Toggle();
        else if (!COfflineUI.Mobil25)
            m_pUIHelp.SetVisible(!m_pUIHelp.m_bVisible);
    }

    private void OpenMap()
    {
        if (m_pUIStateBarAndMiniMap.m_pMiniMap25 != null)
            COffline2622GlobalMap.Open(true);
        else
            CommandToggleUIMiniMap();
    }

    private void ToggleNames()
    {
        COption25.Keep(HideNamesOption, CPlayerBase.s_bHideUserID25 ? 0 : 1);
        CPlayerBase.s_bHideUserID25 = COption25.On(HideNamesOption);
        if (!CPlayerBase.s_bHideUserID25)
            return;
        var line = COfflineUI.Mobil25
            ? Q7Lang.L("Players' names are hidden. Tap the same menu entry to show them again.", "Oyuncu adları gizli. Yeniden göstermek için menüde aynı satıra dokun.")
            : Q7Lang.L("Players' names are hidden. Show them again (O)", "Oyuncu adları gizli. Yeniden göster (O)");
        MsgOutput(CQ7UIBase.HostTooltip?.Invoke(line) ?? line, LineColor.Yellow); // with the player's own key
    }

    private void ProcessSkillPageKeys()
    {
        if (IsStruck(DIK_PRIOR))
            m_pUIHotKeyDlg.PageUp();
        if (IsStruck(DIK_NEXT))
            m_pUIHotKeyDlg.PageDown();
        for (var page = 0; page < SkillPageKeys; page++)
            if (IsStruck(DIK_F1 + page) && !COffline2622Macro.IsAltHeld)
                m_pUIHotKeyDlg.SetHotKeyPage(page);
    }
}
