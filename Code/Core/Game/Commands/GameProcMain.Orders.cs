namespace Velquor.Core;

// What the player has ordered, and cannot do before a cast or a stun is over.
public partial class CGameProcMain
{
    private const float Never = float.NegativeInfinity, SecondsToRemember = 5;

    // When he has ordered an attack that waits, and when he last set out for somewhere else, also in vain
    private float _attackOrderedAt = Never, _setOutAt = Never;

    private bool MustWaitToAttack => AwaitsTarget || s_pPlayer!.m_bStun;

    // Not one of Ridod's
    private bool IsStepOfPlayer => _isWalkedByKey || m_bWorldDrag25 || !COffline2622Genie.IsHunting;

    /// <summary>Whether the player no longer wants what he ordered then: he has walked on or fallen since, or it was long ago.</summary>
    internal bool IsOutdated(float orderedAt) =>
        orderedAt < _setOutAt || TimeGet() - orderedAt > SecondsToRemember || s_pPlayer!.IsDead();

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
}
