/*
 * Rebuilds the player's character from one complete record, after dropping what the last one left.
 * Take runs the steps in a fixed order: identity and race model first, then the values, then the
 * windows, and only then the items, the place in the world and the costume. The steps write to
 * s_pPlayer, to the main procedure and to its windows, which may be missing. MsgRecv_MyInfo_All
 * hands the record in and uses the result to decide whether loading is complete.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.CGameProcedure;
using static Velquor.Core.GameDef;

namespace Velquor.Core;

/// <summary>The player's whole record, from which the character is built anew when it enters the world.</summary>
internal static class OwnRecord
{
    private static CGameProcMain Main => s_pProcMain!;

    /// <summary>Builds the character; false when the game has no model for it.</summary>
    public static bool Take(MyInfo info)
    {
        var me = s_pPlayer!;
        ForgetLast(me);
        TakeIdentity(me, info);
        // The race decides the model, and everything later needs a body to work on. Without one
        // the character keeps only its identity, the player is told, and false keeps the loading
        // from counting as complete.
        if (s_pTbl_UPC_Looks.Find(info.Race) is not { } looks)
        {
            ReportRaceWithoutModel(info.Race);
            return false;
        }
        me.InitChr(looks);
        TakeStanding(me, info);
        TakeClan(me, info);
        TakeValues(me, info);
        TakeSkills(info);
        OwnItems.TakeExtra(info);
        TakeAccount(me, info);
        ResetMoveSender(me);
        // Comes after the values, which it draws, and before the items, because it also releases
        // the inventory's old icons and would take the new ones away.
        Show(me);
        OwnItems.TakeWorn(me, info);
        OwnItems.TakeBag(me, info);
        OwnItems.FillBareParts(me, looks);
        RestoreRunAndCamera(me);

        // The record gives the place in tenths, so a coordinate of 5123 stands for 512.3.
        Places.PutPlayer(Places.OfTenths(info.X, info.Y, info.Z));
        me.RegenerateCollisionMesh();
        s_pOPMgr!.Release();
        Main.m_pUICmdList?.CreateCategoryList();

        // Both calls read the extra slots, so they depend on OwnItems.TakeExtra having filled them
        // above.
        me.OfflineCospreSetAll(Cospre25FromExtra(Main.m_aItem25Extra));
        Main.m_pUIInventory?.LoadCos25(Main.m_aItem25Extra);
        // The hair value holds two things: the low byte is the style kept in iHair, the rest the
        // colour. 0x11223305 gives style 5 and colour 0x112233.
        me.OfflineHairColorSet(info.Hair >> 8);
        return true;
    }

    private static void ForgetLast(CPlayerMySelf me)
    {
        // The zone is carried across Release by hand, since no step in this class sets it from the
        // record.
        var zone = me.m_InfoExt.iZoneCur;
        me.Release();
        me.m_InfoExt.iZoneCur = zone;
        Main.m_pMagicSkillMng?.InitType4();
        me.m_iOfflineTransformSkill = 0;
    }

    private static void TakeIdentity(CPlayerMySelf me, MyInfo info)
    {
        me.IDSet((int)info.Id, info.Name, default);
        PlayersInView.RecolorName(me);
        me.m_InfoBase.eNation = (sbyte)info.Nation;
        me.m_InfoBase.eRace = (sbyte)info.Race;
        me.m_InfoBase.eClass = (byte)info.Class;
        // Asks for the skill effects again only if some were already requested for another class;
        // a negative PreloadClass25 starts nothing here.
        if (CQ7FXMgr.s_bSkillFxPreload25 && s_pFX is { PreloadClass25: >= 0 and var preloaded } && preloaded != info.Class)
            RequestSkillFxPreload25();

        me.m_InfoExt.iFace = info.Face;
        me.m_InfoExt.dwHair25 = info.Hair;
        me.m_InfoExt.iHair = (byte)info.Hair;
    }

    private static void ReportRaceWithoutModel(int race)
    {
        CLogWriter.Write("CGameProcMain::MsgRecv_MyInfo_All : failed find character resource data (Race : {})", race);
        DebugUtils.__ASSERT(false, "failed find character resource data");
        var text = Q7Lang.L("The game has no model for this character's race. Update the game, or choose another character.",
            "Oyunda bu karakterin ırkı için model yok. Oyunu güncelle ya da başka bir karakter seç.");
        MessageBoxPost(text, "", Q7UIDef.MB_OK, BEHAVIOR_RESTART_GAME);
    }

    private static void TakeStanding(CPlayerMySelf me, MyInfo info)
    {
        var own = me.m_InfoExt;
        own.iRank = info.Rank;
        own.iTitle = info.Title;
        // Both levels are set alike, so that the first experience message is measured as a gain or
        // loss within this level and not taken for a change of level.
        me.m_InfoBase.iLevel = own.iLevelPrev = info.Level;
        own.iBonusPointRemain = info.Points;
        own.iExpNext = (long)info.ExpNext;
        own.iExp = (long)info.Exp;
        own.iRealmPoint = (int)info.Loyalty;
        own.iRealmPointMonthly = (int)info.LoyaltyMonthly;
        own.iFame = info.Fame;
    }

    private static void TakeClan(CPlayerMySelf me, MyInfo info)
    {
        // The paint is kept by clan id in a table shared by all players, and is entered before the
        // clan is set on the character. Without a clan there is no entry.
        if (info.KnightsId > 0)
            CPlayerBase.s_OfflineClanPaint[info.KnightsId] = CPlayerBase.OfflinePaint(info.CapeR, info.CapeG, info.CapeB);
        // The duty is translated, as fame 3 becomes duty 5, while iFame keeps the number as the
        // server sent it.
        me.m_InfoExt.eKnightsDuty = Duty25(info.Fame);
        me.KnightsInfoSet(info.KnightsId, info.KnightsName, info.KnightsGrade, info.KnightsRank);
        Main.OfflineKnightsExtSet(me, info.AllianceId, info.KnightsFlag, info.MarkVersion, info.CapeId);
        Main.m_pUIVar?.UpdateKnightsInfo();
    }

    /// <summary>
    /// Only stores, with the maximum before the current value and a stat beside its bonus. The
    /// windows are brought up to date together in Show.
    /// </summary>
    private static void TakeValues(CPlayerMySelf me, MyInfo info)
    {
        var own = me.m_InfoExt;
        (me.m_InfoBase.iHPMax, me.m_InfoBase.iHP) = (info.HpMax, info.Hp);
        (own.iMSPMax, own.iMSP) = (info.MpMax, info.Mp);
        (own.iWeightMax, own.iWeight) = ((int)info.WeightMax, (int)info.Weight);
        (own.iStrength, own.iStrength_Delta) = (info.Str, info.StrBonus);
        (own.iStamina, own.iStamina_Delta) = (info.Sta, info.StaBonus);
        (own.iDexterity, own.iDexterity_Delta) = (info.Dex, info.DexBonus);
        (own.iIntelligence, own.iIntelligence_Delta) = (info.Int, info.IntBonus);
        (own.iMagicAttak, own.iMagicAttak_Delta) = (info.Cha, info.ChaBonus);
        (own.iAttack, own.iGuard) = (info.Attack, info.Guard);
        own.iRegistFire = info.RFire;
        own.iRegistCold = info.RCold;
        own.iRegistLight = info.RLight;
        own.iRegistMagic = info.RMagic;
        own.iRegistCurse = info.RCurse;
        own.iRegistPoison = info.RPoison;
        own.iGold = (int)info.Gold;
        me.m_InfoBase.iAuthority = info.Authority;

        OfflineGmFxState(me.IDNumber(), info.Authority == AUTHORITY_MANAGER);
        (own.cKnightsRank, own.cPersonalRank) = (info.KnightsRankC, info.PersonalRankC);
        me.OfflineNpRankSet(info.KnightsRankC, info.PersonalRankC);
    }

    private static void TakeSkills(MyInfo info)
    {
        if (Main.m_pUISkillTreeDlg is { } tree)
        {
            // The tree's array must be at least as long as the record's. Slot 0 carries the points
            // still free.
            for (var i = 0; i < info.Skill.Length; i++)
                tree.m_iSkillInfo[i] = info.Skill[i];
            tree.InitIconUpdate();
        }
        Main.m_pUIHotKeyDlg?.ReleaseItem();
        Main.m_pUIHotKeyDlg?.InitIconUpdate();
    }

    private static void TakeAccount(CPlayerMySelf me, MyInfo info)
    {
        var own = me.m_InfoExt;
        own.byAccountStatus = info.AccountStatus;
        // The list is refilled rather than replaced, so whoever holds it sees the new services.
        own.Premiums.Clear();
        own.Premiums.AddRange(info.Premiums);
        own.byPremiumInUse = info.PremiumInUse;
        own.bIsChicken = info.IsChicken != 0;
        own.dwMannerPoint = info.Manner;
        // Copied into the arrays the character already has, which must be long enough; the
        // record's own arrays are not kept.
        info.Military.CopyTo(own.byMilitaryCamp, 0);
        own.iGenieTime = info.GenieTime;
        Main.GenieSureGeldi25(info.GenieTime);
        own.iRebirthLevel = info.RebirthLevel;
        info.RebStat.CopyTo(own.byRebStatBuff, 0);
        own.iSealedExp = (long)info.SealedExp;
        own.iCoverTitle = info.CoverTitle;
        me.TagSet83(info.CoverTitle);
        own.iSkillTitle = info.SkillTitle;
        own.dwReturnSymbol = info.ReturnSymbol;
        TakePremiums(own);
    }

    // The message tells of the first service in the list; what stays is the one in use.
    private static void TakePremiums(__InfoPlayerMySelf own)
    {
        // With no service at all this is the default entry, kind 0 with 0 hours, and the message
        // is called with that.
        var first = own.Premiums.FirstOrDefault();
        Main.m_byOfflineAccountStatus = own.byAccountStatus;
        Main.m_byOfflinePremiumType = first.Kind;
        Main.m_sOfflinePremiumHours = (short)first.Time;
        Main.OfflinePremiumMessage();

        Main.m_Premiums25.Clear();
        foreach (var (kind, hours) in own.Premiums)
            Main.m_Premiums25.Add((kind, hours));
        // Stays 0 when the list is empty, whatever service the record names as in use.
        Main.m_byPremiumInUse25 = 0;
        if (own.Premiums.Count > 0)
        {
            Main.m_byPremiumInUse25 = Main.m_byOfflinePremiumType = own.byPremiumInUse;
            // Asked only after m_Premiums25 has been filled above. The hours are held at 32767,
            // since a cast of 40000 would turn into -25536.
            Main.m_sOfflinePremiumHours = (short)Math.Min(short.MaxValue, Main.PremiumHours25(own.byPremiumInUse));
        }
        Main.UpdatePremium25();
    }

    /// <summary>
    /// Clears what was noted of the last movement sent, so that the new character's first steps are
    /// not measured against the times and the direction of the one before.
    /// </summary>
    private static void ResetMoveSender(CPlayerMySelf me)
    {
        Main.m_fMsgSendTimeMove = Main.m_fMsgSendTimeRot = Main.m_fPlayerYawSended = 0;
        Main.m_vPlayerPosSended = me.Position();
        Main.m_bLastMoveSentStop25 = false;
    }

    private static void Show(CPlayerMySelf me)
    {
        Main.m_pUIVar?.m_pPageState?.UpdateID(me.IDString());
        Main.m_pUIVar?.UpdateAllStates(me.m_InfoBase, me.m_InfoExt);
        Main.ShowStateBar(me, immediately: true);
        Main.m_pUIPartyOrForce?.MemberInfoReInit();
        Main.m_pUIInventory?.ReleaseItem();
    }

    private static void RestoreRunAndCamera(CPlayerMySelf me)
    {
        // Running is the default, which stands unless the setting says otherwise.
        var runs = 1;
        RegGetSetting("UserRun", ref runs);
        // There is only a toggle, so it is used just when wish and state differ: 1 while he walks,
        // or 0 while he runs. Any other stored number changes nothing.
        if (runs == (me.IsRunning() ? 0 : 1))
            Main.CommandToggleWalkRun();

        int viewPoint = GameEngDef.VP_THIRD_PERSON;
        RegGetSetting("CameraMode", ref viewPoint);
        s_pEng?.ViewPointChange((sbyte)viewPoint);
        // Set last, when the stored settings have been applied.
        Main.HasPlayerSettings = true;
    }
}
