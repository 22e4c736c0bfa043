namespace Velquor.Core;

/// <summary>All that players see of their character. A "_Delta" is the part that equipment and skills add.</summary>
public sealed class __InfoPlayerMySelf : __InfoPlayerOther
{
    public int iBonusPointRemain;
    public int iLevelPrev; // Before the last change
    public int iMSPMax;
    public int iMSP;
    public int iTargetHPPercent;
    public int iGold;
    public long iExpNext;
    public long iExp;
    public int iRealmPoint;
    public int iRealmPointMonthly;
    public byte eKnightsDuty;
    public int iWeightMax;
    public int iWeight;

    public int iStrength, iStrength_Delta;
    public int iStamina, iStamina_Delta;
    public int iDexterity, iDexterity_Delta;
    public int iIntelligence, iIntelligence_Delta;
    public int iMagicAttak, iMagicAttak_Delta;
    public int iAttack, iAttack_Delta;
    public int iGuard, iGuard_Delta;
    public int iRegistFire, iRegistFire_Delta;
    public int iRegistCold, iRegistCold_Delta;
    public int iRegistLight, iRegistLight_Delta;
    public int iRegistMagic, iRegistMagic_Delta;
    public int iRegistCurse, iRegistCurse_Delta;
    public int iRegistPoison, iRegistPoison_Delta;

    public int iZoneInit = 1; // The zone of the log-in
    public int iZoneCur;
    public int iVictoryNation = -1; // The winner of the last war
    public byte eZoneAbilityType = 1;
    public bool bCanTradeWithOtherNation;
    public bool bCanTalkToOtherNation;

    // From here on nothing is touched by Init: the server sends it when it changes.
    public short sZoneTariff; // What shops of the zone add to their prices, in per cent
    public uint dwHair25;
    public int iFame;
    public sbyte cKnightsRank = -1;
    public sbyte cPersonalRank = -1;
    public byte byAccountStatus;
    public List<(byte Kind, ushort Time)> Premiums = [];
    public byte byPremiumInUse;
    public bool bIsChicken;
    public uint dwMannerPoint;
    public byte[] byMilitaryCamp = new byte[5];
    public int iGenieTime; // What remains of the auto-hunt time
    public int iRebirthLevel;
    public byte[] byRebStatBuff = new byte[5];
    public long iSealedExp;
    public int iCoverTitle;
    public int iSkillTitle;
    public uint dwReturnSymbol;

    /// <summary>Who has challenged the player last, or was challenged by him; "" after their duel.</summary>
    public string szOpponent = "";

    /// <summary>Back to a character without values, in no zone.</summary>
    public override void Init()
    {
        base.Init();
        iBonusPointRemain = iLevelPrev = iMSPMax = iMSP = iTargetHPPercent = iGold = 0;
        iExpNext = iExp = 0;
        iRealmPoint = iRealmPointMonthly = 0;
        eKnightsDuty = 0;
        iWeightMax = iWeight = 0;

        iStrength = iStrength_Delta = iStamina = iStamina_Delta = iDexterity = iDexterity_Delta = 0;
        iIntelligence = iIntelligence_Delta = iMagicAttak = iMagicAttak_Delta = 0;
        iAttack = iAttack_Delta = iGuard = iGuard_Delta = 0;
        iRegistFire = iRegistFire_Delta = iRegistCold = iRegistCold_Delta = iRegistLight = iRegistLight_Delta = 0;
        iRegistMagic = iRegistMagic_Delta = iRegistCurse = iRegistCurse_Delta = iRegistPoison = iRegistPoison_Delta = 0;

        iZoneInit = 1;
        iZoneCur = 0;
        iVictoryNation = -1;
        eZoneAbilityType = 1;
        bCanTradeWithOtherNation = bCanTalkToOtherNation = false;
    }
}
