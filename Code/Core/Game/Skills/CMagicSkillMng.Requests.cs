using static Velquor.Core.GameDef;
using static Velquor.Core.TextResources;

namespace Velquor.Core;

// The start of every use of a skill by the player's character.
public sealed partial class CMagicSkillMng
{
    /// <summary>The least seconds between two potions ("iksir").</summary>
    public const float IKSIR_ARALIK81 = 2.4f;

    private const uint FirstItemSkill = 400000;
    private const float HeldCastSeconds = 10;

    /// <summary>When the last potion was drunk.</summary>
    public float m_fSonIksir81;

    /// <summary>The target of the skill that is under way; -1 for <see cref="m_vTargetPos"/>.</summary>
    public int m_iTarget;

    public __Vector3 m_vTargetPos;

    /// <summary>Uses a skill on a character, or on none with -1; true when it has begun.</summary>
    public bool MsgSend_MagicProcess(int targetId, __TABLE_UPC_SKILL? skill)
    {
        var isPotion = IksirMi81(skill);
        if ((isPotion && GetCooldown(skill!) > 0) || !MsgSend_MagicProcessIc81(targetId, skill))
            return false;
        if (isPotion)
            m_fSonIksir81 = TimeGet();
        return true;
    }

    /// <summary>"Is it a potion?"</summary>
    public bool IksirMi81(__TABLE_UPC_SKILL? skill) =>
        skill is { dwID: > FirstItemSkill, dw1stTableType: SkillKind.Health, dw2ndTableType: SkillKind.None, iTarget: SkillTarget.Self }
        && skill.dwNeedItem == NeedsNoWeapon && m_pTbl_Type_3.Find(skill.dwID) is { iDDType: 1 or 2, iStartDamage: > 0 };

    /// <summary>The "inner" part of <see cref="MsgSend_MagicProcess"/>, which knows nothing of potions.</summary>
    public bool MsgSend_MagicProcessIc81(int targetId, __TABLE_UPC_SKILL? skill)
    {
        if (skill == null || s_pPlayer?.IsAlive() != true || skill is { dw1stTableType: 0, dw2ndTableType: 0, dwExhaustItem: 0 })
            return false;
        if (skill is { dw1stTableType: 0, dwExhaustItem: not 0 } && Main.m_pUIDisguiseRing is { } forms && CUIDisguiseRing.HasForms25(skill.dwExhaustItem))
        {
            forms.Open(skill.dwID);
            return true;
        }
        var hasFallen = IsClosedNpc(targetId); // it stays the target until the last blow is seen to land
        if (!CheckTiming(skill) || !CheckValidCondition(targetId, skill) || (hasFallen && skill.iTarget == SkillTarget.Enemy))
            return false;
        if (HasAction(skill)) // a potion leaves the hands free
            EndAim();
        ChooseMarker();
        return Route(hasFallen ? -1 : targetId, skill);
    }

    public void StartSkillMagicAtTargetPacket(__TABLE_UPC_SKILL? skill, int targetId)
    {
        if (skill == null)
            return;
        targetId = (short)targetId;
        COffline2622FloatingIcons.Skill(skill.dwID);
        if (skill.iSelfAnimID1 < 0)
        {
            StartSilentCast(skill, targetId);
            return;
        }
        StandUp();
        if (skill.iCastTime != 0)
        {
            StartCast(skill, OwnUse(skill, targetId));
        }
        else if (!skill.Is(SkillKind.Melee))
        {
            SayUsed(skill);
            SendWithBeam(skill, targetId);
            SetSkillCooldown(skill);
        }
        else if (CharacterGetByID(targetId, true) is { } target && m_pTbl_Type_1.Find(skill.dwID) is { } blows)
        {
            m_iTarget = targetId;
            Strike(skill, blows, target);
        }
    }

    public void StartSkillMagicAtPosPacket(__TABLE_UPC_SKILL? skill, float x, float y, float z) => StartSkillMagicAtPosPacket(skill, new(x, y, z));

    public void StartSkillMagicAtPosPacket(__TABLE_UPC_SKILL? skill, __Vector3 place)
    {
        if (skill == null)
            return;
        if (skill.iSelfAnimID1 < 0)
        {
            StartSilentCast(skill, -1);
            return;
        }
        StandUp();
        if (skill.iCastTime == 0)
        {
            SayUsed(skill);
            OwnUse(skill, -1).At(place).Send(Packets.MAGIC_EFFECTING);
            return;
        }
        (m_vTargetPos, m_dwOfflinePendingCooldownID) = (place, skill.dwID);
        StartCast(skill, OwnUse(skill, -1).At(place));
    }

    public static void OfflineSendPetCancel(uint skill)
    {
        if (s_pPlayer != null)
            new MagicRecord(skill, MyId, MyId).Send(Packets.MAGIC_CANCEL);
    }

    /// <summary>Whether nothing that the player's character does, or has just done, keeps it from beginning a skill.</summary>
    public bool IsFreeFor(__TABLE_UPC_SKILL skill) => !IsHeldUp && !IsCasting() && !KomboErken82(skill);

    private static MagicRecord OwnUse(__TABLE_UPC_SKILL skill, int targetId) => MagicMessage.Between(skill.dwID, MyId, targetId);

    private bool CheckTiming(__TABLE_UPC_SKILL skill)
    {
        if (IsHeldUp || GetCooldown(skill) > 0) // he would find even a potion refused, and wait for the next one
            return false;
        if (!HasAction(skill))
        {
            ResetSilentCast();
            return true;
        }
        if (IsBusyFor(skill))
            return false;
        var isEarly = KomboErken82(skill);
        if (isEarly && !WaitsForTurn)
            Say(IDS_SKILL_FAIL_EFFECTING, LineColor.Loss, skill);
        return !isEarly;
    }

    // Between two shots of an attack there is hardly a moment for another skill. Who asks for one gets it before the next shot.
    private bool IsBusyFor(__TABLE_UPC_SKILL skill)
    {
        var isBusy = HasAction(skill) && IsCasting();
        if (isBusy && Me.YayTakili81())
            Me.m_fAttackTimeRecent = TimeGet();
        return isBusy;
    }

    private bool Route(int targetId, __TABLE_UPC_SKILL skill)
    {
        var target = CharacterGetByID(targetId, false);
        var isFriend = target != null && !Me.IsHostileTarget(target);

        // Neither the fallen nor townsfolk have any use for help, and nobody helps the other nation, not even in peace.
        // An enemy is no choice of the player's while Ridod hunts: he would have the next one as soon as the player lets go of it.
        var isForMe = target == null || target == Me || (isFriend
            ? target.IsDoomed() || target.PlayerType() == PLAYER_NPC || target.Nation() != Me.Nation()
            : COffline2622Genie.IsHunting);
        switch (skill.iTarget)
        {
            case SkillTarget.Self:
            case SkillTarget.FriendOrSelf when isForMe:
                return UseOn(MyId, skill);
            case SkillTarget.FriendOrSelf or SkillTarget.Friend when isFriend:
            case SkillTarget.DeadFriend when isFriend && target!.IsDead():
            case SkillTarget.Npc when s_pOPMgr?.NPCGetByID(targetId, true) != null:
            case SkillTarget.Enemy when target != null && !isFriend:
            case SkillTarget.Anybody when target != null:
                return UseInRange(target!, skill);
            case SkillTarget.Enemy:
                return Refuse(Q7Lang.L("This skill needs an enemy. Choose one first.", "Bu beceri bir düşman ister. Önce birini seç."));
            case SkillTarget.FriendOrSelf:
                return Refuse(Q7Lang.L("This skill is not for enemies. Tap the ground to let go of yours, and it works on you.", "Bu beceri düşmana karşı kullanılamaz. Kendi üzerinde kullanmak için yere dokunup hedefini bırak."));
            case SkillTarget.Friend:
                return Refuse(Q7Lang.L("This skill needs an ally. Choose one first.", "Bu beceri bir dost ister. Önce birini seç."));
            case SkillTarget.DeadFriend:
                return Refuse(Q7Lang.L("This skill needs a dead ally. Choose one first.", "Bu beceri ölü bir dost üzerinde kullanılır. Önce birini seç."));
            case SkillTarget.PartyMember:
                return UseOnPartyMember(targetId, target, skill);
            case SkillTarget.WholeParty or SkillTarget.AroundSelf:
                StartSkillMagicAtPosPacket(skill, Me.Position());
                return true;
            default:
                return MobilAlanBecerisi25(skill) && UseOnArea(skill, target);
        }
    }

    private bool UseOnPartyMember(int targetId, CPlayerBase? target, __TABLE_UPC_SKILL skill)
    {
        var party = Main.m_pUIPartyOrForce;
        var selected = party.MemberInfoGetSelected();
        if (targetId == -1 && selected == null)
            target = Me;
        if (target != null && (target == Me || party.MemberInfoGetByID(targetId, out _) != null))
            return UseInRange(target, skill);
        return selected != null && UseOn(selected.iID, skill);
    }

    private bool UseInRange(CPlayerBase target, __TABLE_UPC_SKILL skill) =>
        CheckValidDistance(skill, target.Position(), Me.Radius() + 1 + target.Radius()) && UseOn(target.IDNumber(), skill);

    private bool UseOn(int targetId, __TABLE_UPC_SKILL skill)
    {
        StartSkillMagicAtTargetPacket(skill, targetId);
        return true;
    }

    private void StartCast(__TABLE_UPC_SKILL skill, MagicRecord request)
    {
        (Me.m_fCastingTime, Me.m_dwMagicID) = (0, skill.dwID);
        m_iTarget = request.Target;
        var target = CharacterGetByID(request.Target, false);

        // Whom he has chosen he keeps, also when he casts something for himself. A friend whom Ridod heals is nobody's choice: the player's own heals would go there too.
        if (Me.TargetPointerCheck(false) == null)
            Me.m_iIDTarget = Me.IsHostileTarget(target) ? request.Target : -1;
        StopCastEffect(MyId); // that of the cast before may still wait for the server's answer
        StartCastEffect(MyId, skill);
        Main.CommandMove(MD_STOP, true);
        HoldCast(Me, skill, target);
        request.Send(Packets.MAGIC_CASTING);
        if (skill.iTarget == SkillTarget.Enemy)
            Main.PlayBGM_Battle();
    }

    private void Strike(__TABLE_UPC_SKILL skill, __TABLE_UPC_SKILL_TYPE_1 blows, CPlayerBase? target)
    {
        Me.m_bGuardSuccess = false; // that was the blow before
        Me.RotateTo(target);
        for (var step = 0; step < Math.Min(blows.iNumCombo, blows.iAct.Length); step++)
            Me.AnimationAdd(step == 0 ? Me.Type1Ani25(blows) : blows.iAct[step], step == 0);
        SayUsed(skill);
        (OwnUse(skill, m_iTarget) with { X = 1, Y = 1 }).Send(Packets.MAGIC_EFFECTING);
        SetSkillCooldown(skill);
    }

    private void ForgetRequests()
    {
        m_fSonIksir81 = LongAgo;
        m_fAyniEtkiIleti81 = LongAgo;
        _hidden = default;
        m_iTarget = -1;
        m_vTargetPos = default;
        _asked = null;
        _askedHeldUp.Clear();
    }
}
