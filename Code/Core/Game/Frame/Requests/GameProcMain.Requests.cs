using static Velquor.Protocol.Packets;

namespace Velquor.Core;

// The requests of the player's character: moving, fighting, talking to NPCs and using objects. None waits for its answer.
public partial class CGameProcMain
{
    private const float MoveForecastSeconds = 0.1f;
    private const float SamePlace = 0.01f;
    private const float AttackIntervalMargin = 0.1f;
    private const float LootReach = 6;
    private const byte MoveFlagMoving = 1, MoveFlagContinuous = 2;

    private readonly PacketWriter _request = new();

    /// <summary>Tells where the character will be in a moment or, without <paramref name="bMove"/>, where it has stopped.</summary>
    public void MsgSend_Move(bool bMove, bool bContinous)
    {
        var player = s_pPlayer!;
        var position = player.Position();
        if (bMove && IsDeadOrDying(player))
            return;
        if (!bMove)
        {
            player.m_bTargetOrPosMove = false;
            player.m_iMoveTarget = -1;
            if (m_bLastMoveSentStop25 && player.Distance(m_vPlayerPosSended) < SamePlace)
                return;
        }

        var request = Request(WIZ_MOVE);
        WritePlace(request, bMove ? player.NextPos(MoveForecastSeconds) : position);
        request.I16(bMove ? Scaled(player.m_fMoveSpeedPerSec, 10) : default);
        request.U8((byte)((bMove ? MoveFlagMoving : 0) | (bContinous ? MoveFlagContinuous : 0)));
        WritePlace(request, position);
        Send(request);

        m_vPlayerPosSended = position;
        m_bLastMoveSentStop25 = !bMove;
        if (bMove)
            m_fMsgSendTimeMove = TimeGet();
        else
            m_fPlayerYawSended = float.NaN; // the others have turned the character along its way: they are told anew
    }

    public void MsgSend_Rotation()
    {
        if (s_pPlayer!.IsDead())
            return;
        Send(Request(WIZ_ROTATE).I16(Scaled(s_pPlayer.Yaw(), 100)));
        m_fPlayerYawSended = s_pPlayer.Yaw();
        m_fMsgSendTimeRot = TimeGet();
    }

    /// <summary>One strike, with the weapon's interval in seconds and the gap between the two bodies.</summary>
    public void MsgSend_Attack(int iTargetID, float fInterval, float fDistance)
    {
        if (IsDeadOrDying(s_pPlayer!))
            return;
        Send(Request(WIZ_ATTACK).U8(1).U8(1).I32(iTargetID)
            .I16(Scaled(fInterval + AttackIntervalMargin, 100)).I16(Scaled(fDistance, 10)).Skip(2));
    }

    public void MsgSend_RequestTargetHP(int siIDTarget, byte byUpdateImmediately) =>
        Send(Request(WIZ_TARGET_HP).I32(siIDTarget).U8(byUpdateImmediately));

    public void MsgSend_StateChange(byte eSP, int iState) => Send(Request(WIZ_STATE_CHANGE).U8(eSP).I32(iState));

    /// <summary>Asks to rise again in the town.</summary>
    public void MsgSend_Regen() => RequestRevival(CUIDead.REVIVAL_TYPE_RETURN_TOWN);

    /// <summary>Asks to rise again; false when such a request is on its way already.</summary>
    public bool RequestRevival(byte type)
    {
        if (s_pPlayer!.m_iSendRegeneration > 1)
            return false;
        CLogWriter.Write("Send Regeneration");
        Send(Request(WIZ_REGENE).U8(type));
        s_pPlayer.m_iSendRegeneration = 2;
        Deaths.AwaitRevival();
        return true;
    }

    /// <summary>Asks what a corpse has left; false when it has nothing or lies too far away.</summary>
    public bool MsgSend_RequestItemBundleOpen(CPlayerBase? pCorpse)
    {
        if (pCorpse is not { m_iDroppedItemID: > 0 } || s_pPlayer!.Distance(pCorpse.Position()) >= 2 * pCorpse.Radius() + LootReach)
            return false;
        m_pUIDroppedItemDlg.m_iItemBundleID = pCorpse.m_iDroppedItemID;
        Bundles.Open(pCorpse.m_iDroppedItemID);
        return true;
    }

    public bool MsgSend_NPCEvent(int siIDTarget)
    {
        _spokenTo = siIDTarget;
        Send(Request(WIZ_NPC_EVENT).U8(1).I32(siIDTarget).U32(uint.MaxValue));
        return true;
    }

    public void MsgSend_ObjectEvent(int iEventID, int iNPCID)
    {
        m_iLastObjectEvent25 = iEventID;
        Send(Request(WIZ_OBJECT_EVENT).I16((short)iEventID).I16((short)iNPCID));
    }

    /// <summary>Asks for the destination that is chosen in the warp list, through the gate of the last object event.</summary>
    public void MsgSend_Warp()
    {
        if (!m_pUIWarp.InfoGetCur(out var destination) || string.IsNullOrEmpty(destination.szName))
            return;
        m_szWarpDestination = destination.szName;
        if (s_pPlayer!.m_InfoExt.iGold < destination.iGold)
            MsgOutput(fmt.format_text_resource(TextResources.IDS_TELEPORT_TO_X_NEED_Y_COINS, Q7Lang.Ui(destination.szName), destination.iGold), LineColor.Loss);
        else
            Send(Request(WIZ_WARP_LIST).I16((short)m_iLastObjectEvent25).I16((short)destination.iID));
    }

    public void MsgSend_PerTradeReq(int iDestID, bool bNear = true)
    {
        Send(Request(WIZ_EXCHANGE).U8(EXCHANGE_REQ).I16((short)iDestID));
        m_pSubProcPerTrade.m_iOtherID = iDestID;
    }

    /// <summary>Begins a request in the procedure's one buffer: send it before the next is begun.</summary>
    internal PacketWriter Request(byte opcode)
    {
        _request.Clear();
        return _request.U8(opcode);
    }

    /// <summary>Sends a request to the game server.</summary>
    internal static void Send(PacketWriter request) => s_pSocket?.Send(request.Buffer, request.Length);

    private static bool IsDeadOrDying(CPlayerBase character) => character.m_fTimeAfterDeath > 0 || character.IsDead();

    private static void WritePlace(PacketWriter request, __Vector3 place) =>
        request.I16(Scaled(place.x, 10)).I16(Scaled(place.z, 10)).I16(Scaled(place.y, 10));

    // The low 16 bits, which are 0 for an infinite value.
    private static short Scaled(float value, int factor) => (short)FloatToInt.Truncate(value * factor);
}
