/*
 * Runs point resets from the typed command to the updated windows. Wire registers the chat words,
 * Ask puts a question before the request is sent, and the Take methods handle what the server
 * answers. The class keeps no state of its own: results go into the player's data and into the
 * windows reached through Main. A success is stored only after IsCut has passed the packet.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.TextResources;

namespace Velquor.Core;

/// <summary>Taking all stat points or all skill points back: the commands for it, and the server's answers.</summary>
internal static class PointResets
{
    /// <summary>
    /// The byte that the request carries to say which points are meant.
    /// </summary>
    private const byte Skills = 1, Stats = 2;
    private const byte ResetTooDear = 0, ResetDone = 1, ResetNothingSpent = 2, ResetStillDressed = 3;
    private const uint TextResetStillDressed = 6090;

    /// <summary>
    /// Looked up at each use, so it follows the current instance. It must exist by the time an
    /// answer arrives.
    /// </summary>
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public static void TakePrice(Packet pkt)
    {
        var price = pkt.read_int();
        if (!IsCut(pkt))
            Main.m_pUINpcChange.ReceivePriceFromServer(price);
    }

    public static void TakeStats(Packet pkt)
    {
        // What money means depends on the result: the new amount after a success, the price when
        // the reset was too dear.
        var (result, money) = (pkt.read_byte(), pkt.read_uint());
        if (result == ResetDone)
            TakeResetStats(pkt, money);
        else if (result != ResetStillDressed)
            ReportResetRefused(result, money);
        else if (fmt.format_text_resource(TextResetStillDressed) is { Length: > 0 } text)
            Main.MsgOutput(text, LineColor.Loss);
    }

    public static void TakeSkills(Packet pkt)
    {
        var (result, money) = (pkt.read_byte(), pkt.read_uint());
        // A refusal ends here, before the byte with the free points is read.
        if (result != ResetDone)
        {
            ReportResetRefused(result, money);
            return;
        }
        var free = pkt.read_byte();
        if (IsCut(pkt))
            return;
        // The order matters: clearing after entry 0 is set would wipe the free points too, and the
        // icons have to be updated from the finished array.
        Array.Clear(Main.m_pUISkillTreeDlg.m_iSkillInfo);
        Main.m_pUISkillTreeDlg.m_iSkillInfo[0] = free;
        Main.m_pUISkillTreeDlg.InitIconUpdate();
        Main.SetMoney((int)money);
        Main.m_pUIHotKeyDlg?.AllFactorClear();
    }

    /// <summary>Has an open upgrade window show the money again. In English: "anvil's Crell".</summary>
    public static void OrsCrell80()
    {
        // Does nothing when the window is missing or hidden.
        if (Main.m_pUIItemUpgrade is { m_bVisible: true } anvil)
            anvil.GoldUpdate();
    }

    [Wiring(WiringGroup.Extension)]
    private static void Wire()
    {
        // The texts are chosen inside the lambda, so the language is the one in use when the
        // command is typed. The Turkish word is registered with both i and ı, so either spelling
        // works.
        ChatCommandWords.Register(() => Ask(Stats, Q7Lang.L("Reset stats", "Statları sıfırla"),
            Q7Lang.L("Reset all stat points? A fee in coins applies.", "Tüm stat puanları sıfırlansın mı? Altın bedeli vardır.")),
            "resetstat", "statsifirla", "statsıfırla");
        ChatCommandWords.Register(() => Ask(Skills, Q7Lang.L("Reset skills", "Becerileri sıfırla"),
            Q7Lang.L("Reset all skill points? A fee in coins applies. Your skill bar is emptied.",
                "Tüm beceri puanları sıfırlansın mı? Altın bedeli vardır. Beceri çubuğun boşalır.")),
            "resetskill", "becerisifirla", "becerisıfırla");
    }

    /// <summary>
    /// The command itself sends nothing. The request is handed to the prompt as a callback, with
    /// the kind as its only payload byte.
    /// </summary>
    private static void Ask(byte what, string title, string question) =>
        COffline2622Prompt.Choose(title, question, () => Main.MsgSend_Hook25(HOOK_RESET, [what]), null);

    /// <summary>
    /// Result 3 has its own text in TakeStats and never gets here from there; from TakeSkills it
    /// would print nothing.
    /// </summary>
    private static void ReportResetRefused(byte result, uint price)
    {
        if (result == ResetTooDear)
            Main.MsgOutput(fmt.format_text_resource(IDS_POINTINIT_NOT_ENOUGH_CRELL, price), LineColor.Loss);
        else if (result == ResetNothingSpent)
            Main.MsgOutput(fmt.format_text_resource(IDS_POINTINIT_ALREADY), LineColor.Loss);
    }

    private static void TakeResetStats(Packet pkt, uint money)
    {
        // The reads run from left to right and must match the packet: eight shorts, then the
        // weight limit as an int, then the free points as a short.
        var stats = (pkt.read_short(), pkt.read_short(), pkt.read_short(), pkt.read_short(), pkt.read_short());
        var values = (pkt.read_short(), pkt.read_short(), pkt.read_short(), pkt.read_int(), pkt.read_short());
        if (IsCut(pkt))
            return;
        // The values are stored before the displays are refreshed, since the calls below read them
        // back from these objects.
        var (me, own) = (s_pPlayer!.m_InfoBase, s_pPlayer.m_InfoExt);
        (own.iStrength, own.iStamina, own.iDexterity, own.iIntelligence, own.iMagicAttak) = stats;
        (me.iHPMax, own.iMSPMax, own.iAttack, own.iWeightMax, own.iBonusPointRemain) = values;
        Main.m_pUIVar.ShowStats(own);
        Main.ShowHealth(me);
        Main.ShowMana(own);
        Main.StatePage?.UpdateAttackPoint(own.iAttack, own.iAttack_Delta);
        Main.StatePage?.UpdateWeight(own.iWeight, own.iWeightMax);
        Main.StatePage?.UpdateBonusPointAndButtons(own.iBonusPointRemain);
        Main.SetMoney((int)money);
    }
}
