namespace Velquor.Core;

// A skill that the player has asked for, and that has to wait for the end of a stun, of a cast or of Ridod's last skill.
public sealed partial class CMagicSkillMng
{
    private __TABLE_UPC_SKILL? _asked;
    private float _askedAt;

    /// <summary>Whether the player has asked for a skill that is used as soon as he is free for it.</summary>
    public bool AwaitsMoment => _asked != null;

    private static bool IsHelped => COffline2622Genie.s_pInstance is { m_bRunning: true };

    // Or he would read that it is too early, and see the skill begin all the same.
    private bool WaitsForTurn => IsHelped || AwaitsMoment;

    /// <summary>Uses a skill that the player asks for on his target, at once or as soon as he is free for it; true when it has begun.</summary>
    public bool Ask(__TABLE_UPC_SKILL skill)
    {
        if (MsgSend_MagicProcess(Me.m_iIDTarget, skill))
            return true;

        // Nobody finds the moment between two shots, nor that between two skills of Ridod's, so one press is enough.
        var isHeldUp = HasAction(skill) ? IsCasting() || (WaitsForTurn && KomboErken82(skill)) : Me.m_bStun;
        if (isHeldUp && GetCooldown(skill) <= 0)
            (_asked, _askedAt) = (skill, TimeGet());
        return false;
    }

    private void UseAsked()
    {
        if (_asked is not { } skill)
            return;
        var lacksTarget = Main.ChosenTarget < 0 && skill.iTarget == SkillTarget.Enemy;
        if (Main.IsOutdated(_askedAt) || (lacksTarget && !COffline2622Genie.IsInCharge)) // Ridod chooses the next monster by himself
        {
            _asked = null;
        }
        else if (!lacksTarget && !Main.AwaitsTarget && IsFreeFor(skill)) // whom he has chosen meanwhile is the target from the next frame on
        {
            _asked = null;
            if (MsgSend_MagicProcess(Me.m_iIDTarget, skill) && Me.YayTakili81())
                Me.m_fAttackTimeRecent = TimeGet(); // the next shot follows it at once, whenever he has asked
        }
    }
}
