namespace Velquor.Core;

// What the player has ordered, and cannot do before a cast or a stun is over.
public partial class CGameProcMain
{
    private const float Never = float.NegativeInfinity, SecondsToRemember = 5, SecondsToSee = 1;

    // When he has ordered an attack that waits, and when he last set out for somewhere else, also in vain
    private float _attackOrderedAt = Never, _setOutAt = Never;

    // When his attack has begun, or he last pressed for it
    private float _attackPressedAt = Never;

    // Where he has ordered himself to go in a stun, and when. A key or thumb that is held needs no memory.
    private (__Vector3 Place, float At)? _walkOrdered;

    /// <summary>Whether the player sets out for somewhere as soon as a stun is over.</summary>
    internal bool AwaitsWalk => _walkOrdered != null;

    private bool MustWaitToAttack => AwaitsTarget || s_pPlayer!.m_bStun;

    // Who presses again so soon, or goes on pressing, has not seen it begin: he wants his attack, and not its end.
    private bool PressesForAttack => TimeGet() - _attackPressedAt < SecondsToSee;

    // Not one of Ridod's
    private bool IsStepOfPlayer => _isWalkedByKey || m_bWorldDrag25 || !COffline2622Genie.IsHunting;

    /// <summary>Whether the player no longer wants what he ordered then: he has walked on or fallen since, or it was long ago.</summary>
    internal bool IsOutdated(float orderedAt) => orderedAt < _setOutAt || TimeGet() - orderedAt > SecondsToRemember || s_pPlayer!.IsDead();

    /// <summary>He has ordered something else since, or was carried off.</summary>
    internal void ForgetOrderedWalk() => _walkOrdered = null;

    /// <summary>A stun has broken off his attack. He still wants it, or he would stand there and be struck. Ridod sees to his own.</summary>
    internal void AttackWhenFree()
    {
        if (!COffline2622Genie.IsHunting)
            _attackOrderedAt = TimeGet();
    }

    private void StartOrderedAttack()
    {
        if (IsOutdated(_attackOrderedAt))
        {
            _attackOrderedAt = Never;
        }
        else if (!MustWaitToAttack)
        {
            _attackOrderedAt = Never;
            TryStartAttack();
        }
    }

    // In the frame in which the stun ends, or Ridod would begin something first
    private void StartOrderedWalk()
    {
        if (_walkOrdered is not var (place, at))
            return;
        var isOutdated = IsOutdated(at);
        if (s_pPlayer!.m_bStun && !isOutdated)
            return;
        _walkOrdered = null;
        if (!isOutdated)
            HeadOnFor(place);
    }
}
