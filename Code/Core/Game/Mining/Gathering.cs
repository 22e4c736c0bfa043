/*
 * Turns the player's presses into requests to the server and applies its answers to the state in
 * CGameProcMain. Toggle and Tick send through Ask; Take reads the replies and passes them to the
 * TakeMiner methods, which keep the player's own mode and timer and let Miners show the animation
 * for anybody. The mode is set only by a confirmed start, but is cleared by a confirmed stop, by
 * moving or by an error. s_deafUntil spans these steps and makes Toggle ignore presses for a time.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>Mining and fishing. The client asks to start, to try and to stop; the server decides all outcomes.</summary>
internal static class Gathering
{
    public const byte NotGathering = 0;

    // The operations of fishing are those of mining and a shift.
    private const byte StartMining = 1, TryMining = 2, StopMining = 3, FishingShift = 5, MiningWithoutResult = 16;
    private const ushort MiningDone = 1, NothingMined = 2, NoMiningTool = 5;
    private const int FoundItemEffect = 13081;
    /// <summary>
    /// The first attempt follows half a second after the start, later ones every MINING_INTERVAL25
    /// seconds.
    /// </summary>
    private const float SecondsToFirstAttempt = 0.5f, LongestAnswer = 3, DoublePress = 0.5f;
    /// <summary>
    /// Values of m_byMiningMode25 beside NotGathering.
    /// </summary>
    private const byte Mines = 1, Fishes = 2;

    // Until then a press is the second one of somebody who has pressed twice: it would undo what the first has done.
    private static float s_deafUntil;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public static void TakeInput()
    {
        if (!CGameProcedure.IsTyping && IsStruck(DInput.DIK_SPACE))
            Toggle();
    }

    public static void Toggle()
    {
        if (CQ7Base.TimeGet() < s_deafUntil)
            return;
        if (Main.m_byMiningMode25 != NotGathering)
        {
            // The mode stays as it is until the server confirms the stop.
            Ask(StopMining, Main.m_byMiningMode25 == Fishes);
            Main.m_fMiningTimer25 = MINING_INTERVAL25; // an attempt behind it would be refused
        }
        else if (Main.m_bGenieOn25)
            Main.MsgOutput(RidodIsOn(), LineColor.Loss);
        else if (Main.MobilKazmaBalik25())
            AskToStart(RightHandClass25() == ITEM_CLASS_FISHING_ROD25);
        else
            Main.MsgOutput(ErrorText(NoMiningTool, fishing: false), LineColor.Loss);
    }

    /// <summary>
    /// Strikes are ticked before swings, so a strike queued by a new swing does not lose this
    /// frame's time at once. Both run for everybody in view, even while the player himself does not
    /// gather.
    /// </summary>
    [EachFrame(400)]
    public static void Tick()
    {
        var seconds = CQ7Base.s_fSecPerFrm;
        Miners.TickStrikes(seconds);
        Miners.TickSwings(seconds);
        if (Main.m_byMiningMode25 == NotGathering || s_pPlayer == null)
            return;
        if (s_pPlayer.IsMovingNow())
        {
            // Ask must come before EndOwn, which clears the mode that tells mining from fishing.
            // The stop is shown at once, without waiting for the answer.
            Ask(StopMining, Main.m_byMiningMode25 == Fishes);
            EndOwn();
        }
        else if ((Main.m_fMiningTimer25 -= seconds) <= 0)
        {
            // The timer is set anew and not added to, so a frame that overshoots delays the next
            // attempt by that much.
            Main.m_fMiningTimer25 = MINING_INTERVAL25;
            Main.m_iMiningAttempts25++;
            Ask(TryMining, Main.m_byMiningMode25 == Fishes);
        }
    }

    [GameMessage(Packets.WIZ_MINING)]
    public static void Take(Packet pkt)
    {
        var operation = pkt.read_byte();
        // Must leave before the result is read, and before 16 would count as fishing for being
        // above the shift.
        if (operation == MiningWithoutResult)
            return;
        var (result, fishing) = (Main.m_iMiningLastResult25 = pkt.read_ushort(), operation > FishingShift);
        // Operation 7 is above 5, so it is fishing, and 7 - 5 = 2 makes it an attempt.
        switch (fishing ? operation - FishingShift : operation)
        {
            case StartMining when result == MiningDone:
                TakeMinerStart(pkt.read_int(), fishing);
                break;
            case TryMining when result == MiningDone:
                // The arguments are read from the packet from left to right: first the id, then
                // the effect.
                TakeMiningAttempt(pkt.read_int(), pkt.read_ushort(), fishing);
                break;
            case StopMining when result == MiningDone:
                TakeMinerStop(pkt.read_int());
                break;
            case StartMining:
                // A refused start ends the wait for an answer, so the player may press again
                // immediately.
                s_deafUntil = 0;
                TellError(result, fishing);
                break;
            // An attempt with result 0 and bytes left over is passed over in silence.
            case TryMining when result != 0 || pkt.BytesLeft == 0:
                TellError(result, fishing);
                break;
        }
    }

    /// <summary>Tells why a start or an attempt failed. Unless it only found nothing, the character stops.</summary>
    public static void TellError(int result, bool fishing)
    {
        Main.MsgOutput(ErrorText(result, fishing), LineColor.Loss);
        if (result != NothingMined)
            EndOwn();
    }

    private static string ErrorText(int result, bool fishing)
    {
        const int WrongPlace = 3, Busy = 4, AutoHunting = 20;
        // A worn-out tool in the hand gets its own message with its name, in place of the one for
        // having no tool.
        if (result == NoMiningTool && BrokenTool(fishing) is { } broken)
            return fmt.format_text_resource(TextResources.IDS_DURABILITY_EXOAST, broken.szName);
        return result == AutoHunting ? RidodIsOn() : fmt.format_text_resource(result switch
        {
            NothingMined => fishing ? 18109u : 18100,
            WrongPlace => fishing ? 18110u : 18101,
            Busy => 18102u,
            NoMiningTool => fishing ? 18112u : 18103,
            _ => fishing ? 18115u : 18108,
        });
    }

    private static string RidodIsOn() => Q7Lang.L("You cannot mine or fish while Ridod is on. Stop him first.", GENIE_MADEN82);

    /// <summary>
    /// Null unless the right hand holds a tool of the matching class whose durability is 0 or less.
    /// </summary>
    private static __TABLE_ITEM_BASIC? BrokenTool(bool fishing) =>
        Main.m_pUIInventory.m_pMySlot[GameDef.ITEM_SLOT_HAND_RIGHT] is { iDurability: <= 0, pItemBasic: { } tool }
        && tool.byClass == (fishing ? ITEM_CLASS_FISHING_ROD25 : ITEM_CLASS_PICKAXE25) ? tool : null;

    /// <summary>
    /// A stop is sent as 3 for mining and as 3 + 5 = 8 for fishing.
    /// </summary>
    private static void Ask(byte operation, bool fishing) => Main.MsgSend_Mining25((byte)(fishing ? operation + FishingShift : operation));

    private static void AskToStart(bool fishing)
    {
        // Blocks presses while the answer is awaited; if none comes, they count again after 3
        // seconds.
        s_deafUntil = CQ7Base.TimeGet() + LongestAnswer;
        Ask(StartMining, fishing);
    }

    private static void EndOwn() => TakeMinerStop(s_pPlayer?.IDNumber() ?? -1);

    private static void TakeMinerStart(int id, bool fishing)
    {
        if (id == s_pPlayer?.IDNumber())
        {
            // Replaces the longer wait set by AskToStart with the short one against a double
            // press.
            s_deafUntil = CQ7Base.TimeGet() + DoublePress;
            Main.m_byMiningMode25 = fishing ? Fishes : Mines;
            Main.m_fMiningTimer25 = SecondsToFirstAttempt;
            Main.m_iMiningAttempts25 = 0;
        }
        Miners.Start(id, fishing);
    }

    private static void TakeMiningAttempt(int id, int effect, bool fishing)
    {
        Main.m_iMiningLastEffect25 = effect;
        // An attempt can come from somebody whose start was not shown here; he is then started
        // now.
        if (!Main.m_Miners25.ContainsKey(id))
            Miners.Start(id, fishing);
        if (effect != 0)
            Miners.PlayOn(id, effect);
        // Fishing plays a second effect on top: 30730 if the first was 13081, else 30731.
        if (fishing)
            Miners.PlayOn(id, effect == FoundItemEffect ? FX_FISHING_ITEM25 : FX_FISHING_NONE25);
    }

    private static void TakeMinerStop(int id)
    {
        // The mode is tested so that a stop confirmed after EndOwn does not block presses a second
        // time.
        if (id == s_pPlayer?.IDNumber() && Main.m_byMiningMode25 != NotGathering)
            (Main.m_byMiningMode25, s_deafUntil) = (NotGathering, CQ7Base.TimeGet() + DoublePress);
        Miners.Stop(id);
    }

    [Reset(Lifetime.Character)]
    private static void ForgetPress() => s_deafUntil = 0;
}
