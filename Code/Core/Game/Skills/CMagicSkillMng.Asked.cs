namespace Velquor.Core;

// A skill that the player has asked for, and that has to wait for the end of a stun or of the last skill, or for his arrival in a zone.
public sealed partial class CMagicSkillMng
{
    // What waits for free hands, with whom he had chosen when he asked, and whether that one had fallen; null for one who was not in view
    private (__TABLE_UPC_SKILL Skill, int Chosen, bool? IsFallen, float At)? _asked;

    // What waits only while he is held up, such as a potion, in the order of his presses: whoever runs away wants that all the more
    private readonly List<__TABLE_UPC_SKILL> _askedHeldUp = [];

    /// <summary>Whether the player has asked for a skill that is used as soon as he is free for it.</summary>
    public bool AwaitsMoment => _asked != null;

    // Stunned, or not yet in the zone for the server: it refuses or drops whatever he uses.
    private bool IsHeldUp => Me.m_bStun || Main.AwaitsArrival;

    private static bool IsHelped => COffline2622Genie.s_pInstance is { m_bRunning: true };

    // Or he would read that it is too early, and see the skill begin all the same.
    private bool WaitsForTurn => IsHelped || AwaitsMoment || m_bMobilAlanNisan25;

    /// <summary>Uses a skill that the player asks for on his target, at once or as soon as he is free for it; true when it has begun.</summary>
    public bool Ask(__TABLE_UPC_SKILL skill)
    {
        var isEarly = HasAction(skill) && KomboErken82(skill); // which would be refused
        if (!isEarly && MsgSend_MagicProcess(Main.ChosenTarget, skill))
        {
            _askedHeldUp.Remove(skill);
            return true;
        }
        if (GetCooldown(skill) > 0)
            return false;

        // Nobody finds the moment between two shots, nor that when the last skill has had its time, so one press is enough.
        if (isEarly || (HasAction(skill) && (IsHeldUp || IsCasting())))
        {
            _asked = (skill, Main.ChosenTarget, HasFallen(Main.ChosenTarget), TimeGet());
            if (!LacksTarget(skill)) // or he would do neither
                Main.ForgetOrderedWalk();
        }
        else
        {
            KeepHeldUp(skill);
        }
        return false;
    }

    // Whether a skill that cannot be used now waits until he is no longer held up.
    private bool KeepHeldUp(__TABLE_UPC_SKILL skill)
    {
        if (HasAction(skill) || !IsHeldUp || Me.IsDead())
            return false;
        if (!_askedHeldUp.Contains(skill))
            _askedHeldUp.Add(skill);
        return true;
    }

    private void UseAsked()
    {
        if (_askedHeldUp.Count > 0)
            UseAskedHeldUp();
        if (_asked is not var (skill, chosen, wasFallen, at))
            return;
        var isForFriend = IsForFriend(skill, chosen);
        var lacksTarget = LacksTarget(skill);
        if (Main.IsOutdated(at) || (lacksTarget && !COffline2622Genie.IsInCharge) // Ridod chooses the next monster by himself
            || (isForFriend && HasFallen(chosen) != wasFallen)) // a heal would go to the healer
        {
            _asked = null;
        }
        else if (!lacksTarget && !Main.AwaitsTarget && IsFreeFor(skill)) // whom he has chosen meanwhile is the target from the next frame on
        {
            _asked = null;
            if (MsgSend_MagicProcess(isForFriend ? chosen : Me.m_iIDTarget, skill) && Me.YayTakili81())
                Me.m_fAttackTimeRecent = TimeGet(); // the next shot follows it at once, whenever he has asked
        }
    }

    // One in a frame, or the next would take its place; and of two drinks the second one when the first allows it.
    private void UseAskedHeldUp()
    {
        if (Me.IsDead())
        {
            _askedHeldUp.Clear();
        }
        else if (!IsHeldUp && _askedHeldUp.Find(skill => GetCooldown(skill) <= 0) is { } ready)
        {
            _askedHeldUp.Remove(ready);
            MsgSend_MagicProcess(Me.m_iIDTarget, ready);
        }
    }

    private bool LacksTarget(__TABLE_UPC_SKILL skill) => Main.ChosenTarget < 0 && skill.iTarget == SkillTarget.Enemy;

    private static bool? HasFallen(int id) => CharacterGetByID(id, false)?.IsDoomed();

    // Who helps several friends chooses the next one while this one still waits. Of enemies he means the one that he has chosen last.
    private static bool IsForFriend(__TABLE_UPC_SKILL skill, int chosen) =>
        skill.iTarget is (>= SkillTarget.FriendOrSelf and <= SkillTarget.PartyMember) or SkillTarget.DeadFriend
        && !Me.IsHostileTarget(CharacterGetByID(chosen, false));
}
