using static Velquor.Core.GameDef;

namespace Velquor.Core;

// When the hunt cannot go on: back to town, or out with the hammer.
public sealed partial class COffline2622Genie
{
    private const float SecondsBetweenTownTries = 10, SecondsToBeTaken = 1.5f, SecondsAfterHammer = 30, SecondsBetweenWearChecks = 5;
    private const int ArrowClass = 120;

    private float m_fNextTown, m_fNextHammer;
    private bool m_bWasInParty;

    // By when the server takes the character to town; 0 when it has not been asked
    private float _inTownBy;

    // He has a reason to go, but first has to come to half his health
    private bool _leavesWhenFit;

    private static bool IsTooWeakForTown => Me.m_InfoBase.iHP * 2 < Me.m_InfoBase.iHPMax;

    // An invitation that is still open lists the player alone.
    private bool IsInParty => Party.Count > 1;

    // A rogue with a blade has no arrows that could run out.
    private static bool IsArcher => CGameBase.GetRepresentClass(Me.m_InfoBase.eClass) == CLASS_REPRESENT_ROGUE && Me.YayTakili81();

    private __IconItemSkill?[] Worn => m_pMain.m_pUIInventory.m_pMySlot;

    // A bow is held in the left hand.
    private __IconItemSkill? Weapon =>
        Worn[ITEM_SLOT_HAND_RIGHT] ?? (Worn[ITEM_SLOT_HAND_LEFT] is { pItemBasic.byAttachPoint: ITEM_POS_TWOHANDLEFT } bow ? bow : null);

    // True when the character has left, or is about to.
    private bool CheckTown()
    {
        if (_inTownBy > 0)
            return AwaitTown();
        var isFitAtLast = _leavesWhenFit && !IsTooWeakForTown;
        if ((TimeGet() < m_fNextTown && !isFitAtLast) || Me.m_bStun) // who is stunned would not even ask
            return false;
        _leavesWhenFit = false;
        if (m_bVisible)
            ReadCounts(); // those that are being typed count already
        if (UsesHammerNow())
        {
            m_fNextTown = TimeGet() + SecondsToBeTaken; // a weapon that is being mended is no reason
            return false;
        }
        if (EventExit.IsNeeded || CGameProcMain.IsInDuel) // he would be asked, with perhaps nobody there to answer, or lose the duel
            return false;
        var wasInParty = m_bWasInParty;
        var reason = LackOfSupplies() ?? LossOfPartyOrWeapon();
        if (reason == null)
            return false;
        m_fNextTown = TimeGet() + SecondsBetweenTownTries;
        m_bWasInParty |= wasInParty; // The end of the party is still a reason when he has to stay
        if (IsTooWeakForTown)
        {
            _leavesWhenFit = true;
            Say(T(31015, "HP is less than 50%, does not meet the required amount to be moved to town."));
            return false;
        }
        Say(reason);
        PauseAttack(); // or he would strike from there, and be followed
        m_pMain.ParseChattingCommand("/" + GameProcMainDef.g_szCmdMsg[UICmdListDef.CMD_TOWN]);
        _inTownBy = TimeGet() + SecondsToBeTaken;
        return true;
    }

    // The server leaves whom a blow has made too weak meanwhile, and does not say so. He hunts on, and asks again.
    private bool AwaitTown()
    {
        var isLeft = IsTooWeakForTown;
        if (!isLeft && TimeGet() < _inTownBy)
            return true;
        _inTownBy = 0;
        _leavesWhenFit = isLeft;
        if (!isLeft)
            StopAndTellServer(EndText);
        return !isLeft;
    }

    private string? LackOfSupplies()
    {
        if (m_bEtc[FewHpPotions] && HasFewer(m_dwPotion[HpPotion], m_iHpCount))
            return T(31000, "Moving to town due to enough HP recovery amount.") + NameOfCounted(m_dwPotion[HpPotion]);
        if (m_bEtc[FewMpPotions] && HasFewer(m_dwPotion[MpPotion], m_iMpCount))
            return T(31001, "Moving to town due to enough MP recovery amount.") + NameOfCounted(m_dwPotion[MpPotion]);
        if (m_bEtc[NoArrows] && IsArcher && !Array.Exists(m_pMain.m_pUIInventory.Bag, item => item?.pItemBasic?.byClass == ArrowClass))
            return T(31002, "Moving to town due to insufficient arrow amount.");
        return null;

        static bool HasFewer(uint item, int count) => item != 0 && CountInBag(item) < count;

        // Whoever has bought another kind would be sent back again and again without knowing why.
        static string NameOfCounted(uint item)
        {
            var name = ContentText.ItemName(item);
            return Q7Lang.L($" Ridod counts only what is in his slot: {name}.", $" Ridod yalnız yuvasındakini sayar: {name}.");
        }
    }

    private string? LossOfPartyOrWeapon()
    {
        var wasInParty = m_bWasInParty;
        m_bWasInParty = IsInParty;
        if (m_bEtc[PartyEnded] && wasInParty && !m_bWasInParty)
            return T(31003, "Party has been canceled. Moving to town.");
        if (m_bEtc[PartyDead] && m_bWasInParty && !Party.Exists(member => member.iID != Me.IDNumber() && member.iHP >= 1))
            return T(31004, "You are the only one who survived in the party. Moving to town.");
        if (m_bEtc[WeaponBroken] && Weapon?.iDurability == 0)
            return T(31005, "Your weapon durability is 0. Moving to town.");
        return null;
    }

    private bool UsesHammerNow()
    {
        if (!m_bEtc[UsesHammer] || HostHammer == null || TimeGet() < m_fNextHammer)
            return false;
        var isDue = Array.Exists(Worn, IsNearlyWornOut) && Array.Exists(GENIE_HAMMERS, hammer => CountInBag(hammer) > 0);
        m_fNextHammer = TimeGet() + (isDue ? SecondsAfterHammer : SecondsBetweenWearChecks);
        if (isDue)
            HostHammer(1);
        return isDue;

        static bool IsNearlyWornOut(__IconItemSkill? item) => item is { MaxDurability: > 1 } && item.iDurability * 10 < item.MaxDurability;
    }
}
