namespace Velquor.Core;

// What was last sent of the player's movement, and what the mouse has begun.
public partial class CGameProcMain
{
    private const float SendMoveEvery = 0.1f, SendHeadingEvery = 0.25f;

    /// <summary>When the last move and the last heading were sent.</summary>
    public float m_fMsgSendTimeMove, m_fMsgSendTimeRot;

    /// <summary>The heading last sent.</summary>
    public float m_fPlayerYawSended;

    /// <summary>The position last sent, or last given by the server.</summary>
    public __Vector3 m_vPlayerPosSended;

    public bool m_bLastMoveSentStop25;

    /// <summary>The ground points of the last left click, and of the aim of an area skill.</summary>
    public __Vector3 m_vMouseLBClickedPos, m_vMouseSkillPos;

    public float m_fLBClickTime;

    /// <summary>The angle that a half turn by the middle button has covered; below 0 when none runs.</summary>
    public float m_fMBRotateTime = -1;

    /// <summary>Whether a drag that began on the world goes on.</summary>
    public bool m_bWorldDrag25;

    /// <summary>Whether the player's character walks up to a target to attack it.</summary>
    public bool m_bOfflineAttackStartApproaching;

    /// <summary>Tells the server of the player's position and heading when they have changed, but not in every frame.</summary>
    public void MsgSend_Continous()
    {
        var (player, now) = (s_pPlayer!, TimeGet());
        if (now >= m_fMsgSendTimeMove + SendMoveEvery && (player.Position() - m_vPlayerPosSended).Magnitude() > 0)
            MsgSend_Move(true, true);
        if (!player.m_bMoveContinous && now >= m_fMsgSendTimeRot + SendHeadingEvery && player.Yaw() != m_fPlayerYawSended)
            MsgSend_Rotation();
    }

    // One turn a second, until half of one is done. From above the camera turns, in the other views the character.
    private void TickHalfTurn()
    {
        if (m_fMBRotateTime < 0 || s_pUIMgr!.m_bDoneSomething)
            return;
        var left = MathF.PI - m_fMBRotateTime;
        var angle = Math.Min(s_fSecPerFrm * MathF.Tau, left);
        m_fMBRotateTime = angle < left ? m_fMBRotateTime + angle : -1;
        if (angle == 0 || s_pPlayer!.IsDead())
            return;
        if (s_pEng!.ViewPoint() == GameEngDef.VP_THIRD_PERSON)
            s_pEng.CameraYawAdd(angle / s_fSecPerFrm);
        else if (!s_pPlayer.m_bStun)
            s_pPlayer.RotAdd(angle / s_fSecPerFrm);
    }
}
