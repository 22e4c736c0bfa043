using static Velquor.Core.GameDef;
using static Velquor.Core.TextResources;

namespace Velquor.Core;

// The right button: a click talks to what is selected or uses it, a drag turns the view.
public partial class CGameProcMain
{
    private const float LookRadiansPerPixel = MathF.PI * 0.02f / 60;
    private const float ShortestLookFrame = 0.0005f;

    // In sums of the two radii
    private const float ObjectReach = 2, TalkReach = 3;

    // More than a hand moves while it clicks
    private const int PixelsToTurn = 12;

    private int _pixelsTurned;
    private bool _turnsFromWorld;

    public bool OnMouseRBtnPress(_POINT ptCur)
    {
        (_pixelsTurned, _turnsFromWorld) = (0, !WindowUsedMouse);
        if (!_turnsFromWorld)
            return false;
        HoldPointerAt(ptCur); // from now on no edge of the screen stops the hand
        if (IsControlHeld)
            m_pUIHotKeyDlg.EffectTriggerByMouse();
        else if (!OfflineMerchantRClick(ptCur))
            UseWhatIsAt(ptCur);
        return true;
    }

    /// <summary>Turns and zooms the view by a fixed angle for each pixel, while the pointer stays where it is.</summary>
    public bool OnMouseRbtnDown(_POINT ptCur, _POINT ptOld)
    {
        // In a quick turn the pointer meets a window before it is held back.
        if (!_turnsFromWorld)
            return false;
        _turnsFromWorld = My3D._IsKeyDown(CLocalInput.VK_RBUTTON) != 0; // what the hand moved before it let go still turns

        // Camera and character multiply a speed by the time of the frame.
        var speed = LookRadiansPerPixel * CHaldrethMain.s_fHostPixelScale * (CHaldrethMain.s_iMouseSensitivity / 100f)
            / MathF.Max(s_fSecPerFrm, ShortestLookFrame);
        var (yaw, pitch) = (speed * (ptCur.x - ptOld.x), speed * (ptCur.y - ptOld.y));
        if (yaw != 0 && s_pPlayer!.IsAlive())
        {
            if (IsFreeCamera)
                s_pEng!.CameraYawAdd(yaw);
            else if (!s_pPlayer.m_bStun)
                s_pPlayer.RotAdd(yaw);
        }
        if (pitch != 0 && IsFreeCamera)
            s_pEng!.CameraZoom(-pitch);
        else if (pitch != 0)
            s_pEng!.CameraPitchAdd(pitch);
        if (yaw != 0 || pitch != 0)
        {
            HoldPointerAt(ptOld);
            if (_turnsFromWorld)
                SetGameCursor(null, false);
        }
        _pixelsTurned += Math.Abs(ptCur.x - ptOld.x) + Math.Abs(ptCur.y - ptOld.y);
        if (_pixelsTurned > PixelsToTurn && COffline2622MiniMenu.IsOpen)
            COffline2622MiniMenu.CloseMenu(); // whoever turns the view did not mean the player whom the press met
        return true;
    }

    /// <summary>The screen has another size. A view that is being turned does not follow the pointer, which stays at its place in the game.</summary>
    public void KeepPointer()
    {
        if (_turnsFromWorld && My3D._IsKeyDown(CLocalInput.VK_RBUTTON) != 0)
            HoldPointerAt(s_pLocalInput!.MouseGetPos());
    }

    public bool OnMouseRDBtnPress()
    {
        if (WindowUsedMouse)
            return false;
        m_pUIHotKeyDlg.EffectTriggerByMouse();
        return true;
    }

    // As the left button chooses: who stands behind an NPC is not the one who is pointed at. Only when nobody's skin is hit does a box do.
    internal static CPlayerOther? PlayerAt(_POINT pointer, out int id) => s_pOPMgr!.PickPrecisely(pointer.x, pointer.y, out id, out _) is { } first
        ? first as CPlayerOther
        : s_pOPMgr.PickUPC(pointer.x, pointer.y, out id, out _);

    private static void HoldPointerAt(_POINT point)
    {
        var onScreen = point;
        Win32.ClientToScreen(s_hWndBase, ref onScreen);
        Win32.SetCursorPos(onScreen.x, onScreen.y);
        s_pLocalInput!.MouseSetPos(point);
    }

    private void UseWhatIsAt(_POINT pointer)
    {
        if (PlayerAt(pointer, out var playerId) is { } other && playerId != s_pPlayer!.IDNumber())
            COffline2622MiniMenu.OpenFor(other, pointer);
        else if (s_pOPMgr!.PickNPC(pointer.x, pointer.y, out _, out _) is { } character)
            UseCharacter(character, pointer);
        else if (!TryLoot(pointer) && ACT_WORLD!.PickWithShape(pointer.x, pointer.y, true) is { m_iEventID: not 0 } shape)
            UseObject(shape);
    }

    private void UseCharacter(CPlayerNPC character, _POINT pointer)
    {
        var isTarget = character.IDNumber() == s_pPlayer!.m_iIDTarget;
        var isHostile = s_pPlayer.IsHostileTarget(character);
        if (character.PlayerType() == PLAYER_OTHER && m_pUIMiniMenu25 != null && !isHostile)
        {
            if (!isTarget || AwaitsTarget)
                ChooseTarget(character.IDNumber());
            m_pUIMiniMenu25.OpenFor(character, pointer.x, pointer.y);
        }
        else if (isTarget && (character.m_pShapeExtraRef != null || !isHostile))
        {
            TalkTo(character);
        }
    }

    /// <summary>Talks to an NPC, or uses the object that it stands for, when the player is near enough.</summary>
    public void TalkTo(CPlayerNPC npc)
    {
        if (npc.m_pShapeExtraRef is { } shape)
        {
            if (shape.m_iEventType != OBJ25_WOOD_LEVER && IsNearOrTell(shape, IDS_ERR_REQUEST_OBJECT_EVENT_SO_FAR))
                MsgSend_ObjectEvent(shape.m_iEventID, npc.IDNumber());
            return;
        }
        if (!IsNearOrTell(npc.Position(), npc.Radius(), TalkReach, IDS_ERR_REQUEST_NPC_EVENT_SO_FAR))
            return;
        CommandMove(MD_STOP, true); // or the others would see the character run on
        npc.RotateTo(s_pPlayer);
        HideNpcTalk();
        m_pUIQuestMenu.CloseOffer(); // accepted from now on, it would answer this NPC
        MsgSend_NPCEvent(npc.IDNumber());
        if (!m_pUITransactionDlg.m_bVisible) // an open shop stays with its merchant
            m_pUITransactionDlg.m_iNpcID = npc.IDNumber();
    }

    private void UseObject(CQ7Shape shape)
    {
        var isBindPoint = shape.m_iEventType == ObjectEvents.BindPoint;
        var refusal = isBindPoint ? IDS_BIND_POINT_REQUEST_FAIL : IDS_ERR_REQUEST_OBJECT_EVENT_SO_FAR;
        if (shape != s_pPlayer!.m_pObjectTarget || !IsNearOrTell(shape, refusal))
            return;
        if (isBindPoint)
            AskForBindPoint();
        else if (shape.m_iEventType == ObjectEvents.WarpGate)
            MsgSend_ObjectEvent(shape.m_iEventID, shape.m_iNPC_ID);
    }

    private bool IsNearOrTell(CQ7Shape shape, uint refusal) => IsNearOrTell(shape.m_vPos, shape.Radius(), ObjectReach, refusal);

    private bool IsNearOrTell(__Vector3 position, float radius, float reach, uint refusal)
    {
        if (s_pPlayer!.Distance(position) <= reach * (s_pPlayer.Radius() + radius))
            return true;
        MsgOutput(fmt.format_text_resource(refusal), LineColor.Refusal);
        return false;
    }
}
