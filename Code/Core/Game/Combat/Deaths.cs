using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.CGameProcedure;
using static Velquor.Core.GameDef;

namespace Velquor.Core;

/// <summary>Death and revival.</summary>
internal static class Deaths
{
    // Any time above 0 marks a character as dead.
    public const float JustDied = 0.1f;

    // A longer message about the player's death means that the server revives the player in its own way.
    private const int LongestPlainDeath = 11;

    // The choice of the dead, until they rise or the server refuses it.
    private static readonly AnswerWait s_choice = new(TakeSilence);

    private static CGameProcMain Main => s_pProcMain!;

    public static string RevivalPrompt => fmt.format_text_resource(TextResources.IDS_REGENERATION);

    [GameMessage(Packets.WIZ_DEAD)]
    public static void Take(Packet pkt)
    {
        var id = pkt.read_int();
        if (IsCut(pkt) || CharacterGetByID(id, false) is not { } character)
            return;
        if (character == s_pPlayer)
        {
            if (pkt.BytesLeft <= LongestPlainDeath)
                OfferRevival(null);
            CLogWriter.Write("Dead!!!");
        }
        if (character.m_pShapeExtraRef != null)
        {
            s_pOPMgr!.CharacterDelete(id);
            return;
        }
        character.m_fTimeAfterDeath = JustDied;
        character.ActionDying(PSD_KEEP_POSITION, new __Vector3(0, 0, 1));
    }

    /// <summary>The player's character rises again; false when the message does not say where.</summary>
    public static bool TakeRevival(Packet pkt)
    {
        var x = pkt.read_ushort();
        var z = pkt.read_ushort();
        var y = pkt.read_short();
        if (IsCut(pkt))
            return false;
        RiseAt(Places.OfTenths(x, y, z));
        return true;
    }

    public static void RiseAt(__Vector3 place)
    {
        var me = s_pPlayer!;
        me.Action(PSA_BASIC, true, null, true); // first, since the dead take no command, not even the one that ends their way
        Places.PutPlayer(place);
        me.RegenerateCollisionMesh();
        me.m_iSendRegeneration = 0;
        me.m_fTimeAfterDeath = 0;
        CLogWriter.Write("Receive Regeneration");
        ShowRevival(me);
    }

    [GameMessage(Packets.WIZ_REGENE)]
    public static void RiseAgain(Packet pkt)
    {
        if (Main.m_pUIDead.m_bVisible ? !Main.m_pUIDead.MsgRecv_Revival(pkt) : !TakeRevival(pkt))
        {
            s_pPlayer!.m_iSendRegeneration = 0;
            OfferChoiceAgain();
            return;
        }
        MessageBoxClose(RevivalPrompt);
        Main.m_pUITargetBar?.SetVisible(false);
    }

    public static void OfferRevival(string? killer)
    {
        Main.OlumBasladi25(killer);
        RefuseOwnQuestions();
        if (Main.m_pOffline2622Resurrection == null) // it opens as soon as the character has fallen, and knows more ways than the town
            MessageBoxPost(RevivalPrompt, "", Q7UIDef.MB_OK, BEHAVIOR_REGENERATION);
    }

    /// <summary>Ends what the player's own doings have asked him: it would lie over the way back to life. What others ask him stays, and what he writes.</summary>
    public static void RefuseOwnQuestions()
    {
        Main.m_pUIInventory.ItemDestroyCancel();
        CQ7UIWndBase.s_pCountableItemEdit?.SetVisibleWithNoSound(false, work: true);
        COffline2622Prompt.WithdrawUnlessWritten();
    }

    /// <summary>For a dead player who has chosen, but to whom the server has not granted it.</summary>
    public static void OfferChoiceAgain()
    {
        s_choice.End();
        Main.m_pOffline2622Resurrection?.m_bOffered = false;
        Main.m_bResurrectOffered = false;
    }

    /// <summary>The player has chosen how to rise.</summary>
    public static void AwaitRevival() => s_choice.Begin();

    public static void Tick()
    {
        if (s_pPlayer!.IsDead())
            s_choice.Tick();
        else
            s_choice.End();
    }

    private static void TakeSilence()
    {
        Main.MsgOutput(Q7Lang.L("The server has not answered your choice. Please choose again.", "Sunucu seçimine yanıt vermedi. Lütfen yeniden seç."), LineColor.Loss);
        s_pPlayer!.m_iSendRegeneration = 0;
        Main.m_pUIDead.m_bProcessing = false;
        OfferChoiceAgain();
    }

    [Reset(Lifetime.Character)]
    private static void ForgetChoice() => s_choice.End();

    public static void ShowRevival(CPlayerMySelf me)
    {
        Main.EndDeath();
        Main.m_pUIStateBarAndMiniMap?.ClearMagic();
        Main.m_pMagicSkillMng?.ClearDurationalMagic();
        if (Main.m_Pet25 != null)
            Main.m_pMagicSkillMng?.OfflinePetIcon25(true); // it has stayed
        s_pFX?.StopMine();
        Main.PlayBGM_Town();
        CharacterEffects.PlayByNation(me, CharacterEffects.FxArrivalDorvask, CharacterEffects.FxArrivalVantiel);
    }
}
