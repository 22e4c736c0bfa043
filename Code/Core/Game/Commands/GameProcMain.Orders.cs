namespace Velquor.Core;

// What the player has ordered, and cannot do before a cast or a stun is over.
public partial class CGameProcMain
{
    private const float Never = float.NegativeInfinity, SecondsToRemember = 5, SecondsToSee = 0.5f;

    // When he has ordered an attack that waits, and when he last set out for somewhere else, also in vain
    private float _attackOrderedAt = Never, _setOutAt = Never;

    // When an attack that had to wait has begun
    private float _obeyedAt = Never;

    private bool MustWaitToAttack => AwaitsTarget || s_pPlayer!.m_bStun;

    // Who has waited in vain for his attack orders it again, and may do so just when it has begun: he does not want to end it.
    private bool HasJustObeyed => TimeGet() - _obeyedAt < SecondsToSee;

    // Not one of Ridod's
    private bool IsStepOfPlayer => _isWalkedByKey || m_bWorldDrag25 || !COffline2622Genie.IsHunting;

    /// <summary>Whether the player no longer wants what he ordered then: he has walked on or fallen since, or it was long ago.</summary>
    internal bool IsOutdated(float orderedAt) => orderedAt < _setOutAt || TimeGet() - orderedAt > SecondsToRemember || s_pPlayer!.IsDead();

    private void StartOrderedAttack()
    {
        if (IsOutdated(_attackOrderedAt))
        {
            _attackOrderedAt = Never;
        }
        else if (!MustWaitToAttack)
        {
            _attackOrderedAt = Never;
            _obeyedAt = TimeGet();
            TryStartAttack();
        }
    }
}
