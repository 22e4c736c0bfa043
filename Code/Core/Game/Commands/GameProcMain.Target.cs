using static Velquor.Core.GameDef;

namespace Velquor.Core;

// The target of the player's character, whoever chooses it.
public partial class CGameProcMain
{
    private const uint FriendlyPlayerTarget = 0xFF6B9FFF, FriendlyNpcTarget = 0xFF1064FF;
    private const uint ForeignPlayerTarget = 0xFFFF4040, ForeignNpcTarget = 0xFFFF6060;
    private const int Nobody = -1;
    private const float SecondsToDeal = 5;

    // Whom the player has chosen in the middle of a cast
    private int _nextTarget = Nobody;

    // Whom the player has chosen last, and when that one became the target
    private int _chosen = Nobody;
    private float _choseAt = Never;

    /// <summary>Whether somebody whom the player has chosen becomes the target when a cast is over.</summary>
    public bool AwaitsTarget => _nextTarget != Nobody;

    /// <summary>Whom the player means by his target: in the middle of a cast whoever he has chosen for afterwards; -1 for nobody.</summary>
    public int ChosenTarget => AwaitsTarget ? _nextTarget : s_pPlayer!.m_iIDTarget;

    /// <summary>Whether the target is the one that the player himself has chosen last.</summary>
    public bool HasChosenTarget => s_pPlayer!.m_iIDTarget == _chosen;

    /// <summary>The target, if the player himself has just chosen it and so is about to deal with it.</summary>
    public CPlayerBase? JustChosen => HasChosenTarget && TimeGet() - _choseAt < SecondsToDeal ? s_pPlayer!.TargetPointerCheck(false) : null;

    /// <summary>
    /// Selects whom the player has chosen. In the middle of a cast he becomes the target when that is over; nobody (-1) does so at once, and the cast goes on.
    /// </summary>
    public void ChooseTarget(int id)
    {
        if (id != ChosenTarget)
            _attackOrderedAt = Never;
        _nextTarget = s_pPlayer!.State() == PSA_SPELLMAGIC && id != s_pPlayer.m_iIDTarget ? id : Nobody;
        (_chosen, _choseAt) = (id, TimeGet());
        TargetSelect(id, false);
        if (id == Nobody)
            s_pPlayer.m_iIDTarget = Nobody;
    }

    public void TargetSelect(int iID, bool bMustAlive) => TargetSelect(s_pOPMgr!.CharacterGetByID(iID, bMustAlive));

    /// <summary>Selects a character, or with null none. Operators cannot be selected, and a cast keeps its target.</summary>
    public void TargetSelect(CPlayerBase? pTarget)
    {
        var player = s_pPlayer!;
        if (player.State() == PSA_SPELLMAGIC)
            return;
        var target = pTarget?.m_InfoBase.iAuthority == AUTHORITY_MANAGER ? null : pTarget;
        var id = target?.IDNumber() ?? -1;
        var isSame = target != null && id == player.m_iIDTarget;
        if (player is { m_bTargetOrPosMove: true, m_iMoveTarget: >= 0 } && player.m_iMoveTarget != id)
            CommandMove(MD_STOP, true); // it ran to the one that is given up
        if (!isSame)
            CommandEnableAttackContinous(false, target);
        player.m_iIDTarget = id;
        player.m_pObjectTarget = null;
        if (!isSame)
            ShowTargetBar(target);
        if (player.State() == PSA_BASIC && player.StateMove() == PSM_STOP)
            player.Action(PSA_BASIC, true);
        UpdateUI_PartyOrForceButtons();
    }

    public void CommandTargetSelect_NearestEnemy() =>
        SelectAndFace(OpponentInSight ?? (CPlayerBase?)s_pOPMgr!.CharacterGetByNearestEnemy(s_pPlayer!.Position()));

    public void CommandTargetSelect_NearestNPC() => SelectAndFace(s_pOPMgr!.CharacterGetByNearestNPC(s_pPlayer!.Position()));

    public void CommandTargetSelect_NearestOurForce()
    {
        var position = s_pPlayer!.Position();
        SelectAndFace(m_pUIPartyOrForce.MemberGetByNearst(position.x, position.y, position.z));
    }

    private void SelectAndFace(CPlayerBase? target)
    {
        ChooseTarget(target?.IDNumber() ?? Nobody);
        s_pPlayer!.RotateTo(target);
    }

    private void TakeNextTarget()
    {
        if (!AwaitsTarget || s_pPlayer!.State() == PSA_SPELLMAGIC)
            return;
        var chosen = _nextTarget;
        _nextTarget = Nobody;
        if (s_pPlayer.IsDead())
            return;
        _choseAt = TimeGet();
        TargetSelect(chosen, false);
    }

    private void ShowTargetBar(CPlayerBase? target)
    {
        if (target == null || target.IsDead())
        {
            m_pUITargetBar.SetVisible(false);
            return;
        }
        m_pUITargetBar.SetVisible(true);
        m_pUITargetBar.SetIDString(target.IDString(), TargetNameColor(target));
        m_pUITargetBar.SetTarget25(target);
        MsgSend_RequestTargetHP(target.IDNumber(), 1);
    }

    private static uint TargetNameColor(CPlayerBase target) => (target.Nation() == s_pPlayer!.Nation(), target.PlayerType()) switch
    {
        (true, PLAYER_OTHER) => FriendlyPlayerTarget,
        (true, _) => FriendlyNpcTarget,
        (false, PLAYER_OTHER) => ForeignPlayerTarget,
        (false, _) => ForeignNpcTarget,
    };
}
