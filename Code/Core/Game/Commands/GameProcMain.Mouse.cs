using static Velquor.Core.CLocalInput;
using static Velquor.Core.GameDef;

namespace Velquor.Core;

// The mouse in the world: the left button selects, walks and attacks. A handler gives false when a window has used the mouse.
public partial class CGameProcMain
{
    private const float ShortestWalk = 1.5f;
    private const float DragAfterSeconds = 0.1f;

    // A click on somebody lasts longer than that for many, and would send them past the one they mean to talk to.
    private const float DragFromCharacterAfterSeconds = 0.35f;

    /// <summary>Counts the presses of the left button in the world.</summary>
    public static int s_iWorldPress25;

    // Whether the left button went down on a character
    private bool _pressedCharacter;

    // Whom a click met that may be the first one of a double click
    private int _metFirst = Nobody;

    // Whether it went down to choose the place of a skill, or on loot that was asked for. Walking on would break that off.
    private bool _pressedToStay;

    private static bool WindowUsedMouse => s_pUIMgr!.m_bDoneSomething;

    private float SecondsToDrag => _pressedCharacter ? DragFromCharacterAfterSeconds : DragAfterSeconds;

    private static bool IsControlHeld => IsHeld(DInput.DIK_LCONTROL, DInput.DIK_RCONTROL);

    public bool OnMouseLBtnPress(_POINT ptCur)
    {
        m_bWorldDrag25 = !WindowUsedMouse; // the end of the last drag may have gone unseen, behind a question or a loading screen
        if (!m_bWorldDrag25)
            return false;
        s_iWorldPress25++;
        if (m_pUIMiniMenu25 is { m_bVisible: true })
            m_pUIMiniMenu25.SetVisible(false);

        var character = CharacterClicked(ptCur);
        _pressedCharacter = character != null;
        ChooseTarget(character?.IDNumber() ?? Nobody);
        var isLooting = character == null && ClickBesideCharacters(ptCur);
        var isAiming = m_pMagicSkillMng.m_dwRegionMagicState == CMagicSkillMng.Aiming;
        _pressedToStay = isAiming || isLooting;
        if (isAiming)
        {
            PlaceAreaAim();
            m_pMagicSkillMng.m_dwRegionMagicState = CMagicSkillMng.AimConfirmed;
        }

        if (COfflineUI.Mobil25 || s_pPlayer!.IsDead())
            return true;
        ForgetOrderedWalk();
        if (IsFreeCamera)
        {
            m_fLBClickTime = TimeGet();
            CommandSitDown(false, false, false);
        }
        if (character != null)
            ClickCharacter(character);
        else if (IsFreeCamera && !isLooting && !MerchantNoMove25(true))
            ClickGround(ptCur);
        return true;
    }

    /// <summary>While the button is held the character follows the pointer, also across windows. What was pressed on a window that has closed is no way to go.</summary>
    public bool OnMouseLbtnDown(_POINT ptCur)
    {
        if (COfflineUI.Mobil25 || !m_bWorldDrag25 || MerchantNoMove25(false))
            return false;
        if (My3D._IsKeyDown(VK_LBUTTON) == 0)
            return true; // let go beyond the window's edge, which the flags tell only when the pointer is back
        var player = s_pPlayer!;
        if (player.IsDead() || !IsFreeCamera || _pressedToStay || s_pLocalInput!.IsKeyDown(DInput.DIK_W) || TimeGet() - m_fLBClickTime <= SecondsToDrag)
            return true;

        _metFirst = Nobody; // this is no click any more
        CommandEnableAttackContinous(false, null);
        player.RotateTo(PointedGround.YawTo(ptCur), true);
        if (!PointedGround.TryPickGoal(ptCur, out var ground) || (!player.m_bTargetOrPosMove && player.Distance(ground) <= ShortestWalk))
            return true;
        player.FaceWayTo(ground);
        CommandMove(MD_FORWARD, !player.m_bTargetOrPosMove);
        HeadFor(ground);
        return true;
    }

    public bool OnMouseLDBtnPress()
    {
        if (WindowUsedMouse)
            return false;
        TryStartAttack();
        return true;
    }

    private void ProcessMouse(int flags)
    {
        var (current, previous) = (s_pLocalInput!.MouseGetPos(), s_pLocalInput.MouseGetPosOld());
        OnMouseMove(current, previous);
        if ((flags & MOUSE_RBCLICK) != 0)
            OnMouseRBtnPress(current);
        else if ((flags & (MOUSE_RBDOWN | MOUSE_RBCLICKED)) != 0)
            OnMouseRbtnDown(current, previous);
        if ((flags & MOUSE_RBDBLCLK) != 0)
            OnMouseRDBtnPress();
        if ((flags & MOUSE_LBCLICK) != 0)
            OnMouseLBtnPress(current);
        if ((flags & MOUSE_LBDOWN) != 0)
            OnMouseLbtnDown(current);
        var beganInWorld = m_bWorldDrag25;
        if ((flags & MOUSE_LBCLICKED) != 0)
            m_bWorldDrag25 = false;
        if ((flags & MOUSE_LBDBLCLK) != 0 && beganInWorld)
            OnMouseLDBtnPress();
        if ((flags & MOUSE_MBCLICKED) != 0)
            m_fMBRotateTime = 0;
    }

    // A double click means whom its first click met: until the second one he, or the player, may have run on.
    private CPlayerNPC? CharacterClicked(_POINT pointer)
    {
        var character = s_pOPMgr!.PickPrecisely(pointer.x, pointer.y, out var id, out m_vMouseLBClickedPos);
        var isSecond = s_pLocalInput!.IsSecondPress();
        if (isSecond && s_pOPMgr.CharacterGetByID(_metFirst, true) is { } first && !first.EtkilesimKapali81())
            character = first;
        _metFirst = isSecond ? Nobody : id;
        return character;
    }

    // An object comes before a corpse, and that before the ground. True when a corpse was asked for its loot.
    private bool ClickBesideCharacters(_POINT pointer)
    {
        CommandEnableAttackContinous(false, null);
        s_pPlayer!.m_pObjectTarget = ACT_WORLD!.PickWithShape(pointer.x, pointer.y, true, new(ref m_vMouseLBClickedPos));
        if (s_pPlayer.m_pObjectTarget != null)
            return false;
        if (TryLoot(pointer))
            return true;
        PointedGround.TryPick(pointer, out m_vMouseLBClickedPos);
        return false;
    }

    private void ClickCharacter(CPlayerBase character)
    {
        var player = s_pPlayer!;
        if (!IsControlHeld)
        {
            if (IsFreeCamera && player.m_bTargetOrPosMove && player.m_iMoveTarget != character.IDNumber())
                CommandMove(MD_STOP, true);
        }
        else if (MustWaitToAttack)
        {
            TryStartAttack();
        }
        else if (player.IsAttackableTarget(character, false))
        {
            if (player.m_bTargetOrPosMove)
                CommandMove(MD_STOP, true);
            CommandEnableAttackContinous(true, character);
        }
        else if (IsFreeCamera)
        {
            ApproachAndAttack(character);
        }
        else
        {
            RestartAttack();
        }
    }

    private void ClickGround(_POINT pointer)
    {
        var player = s_pPlayer!;
        player.RotateTo(PointedGround.YawTo(pointer), true);
        if (!PointedGround.TryPickGoal(pointer, out var ground))
            return;
        if (player.Distance(ground) > ShortestWalk)
        {
            player.ForgetSideAlong();
            player.FaceWayTo(ground);
            if (!player.m_bTargetOrPosMove)
                CommandMove(MD_FORWARD, true);
            HeadFor(ground);
        }
        else if (player.m_bTargetOrPosMove)
        {
            CommandMove(MD_STOP, true);
        }
    }

    // Fingers have their own way to the loot.
    private bool TryLoot(_POINT pointer) => !COfflineUI.Mobil25 && MsgSend_RequestItemBundleOpen(s_pOPMgr!.PickCorpse(pointer.x, pointer.y, out _));

    [Reset(Lifetime.Client)]
    private static void ResetWorldPresses() => s_iWorldPress25 = 0;
}
