/*
 * Follows a temple event from its announcement to its end. Announce stores the event and opens its
 * entry window, TakeAnswer and TakeWithdrawal record whether the player takes part, CountEntrants
 * fills in the numbers, and End clears it all. The state lies in the main procedure: the current
 * event, the last answer and the event which that answer was for. A player counts as joined only
 * if the answer is 1 and its event is the current one. OpenEntry relies on this when it brings the
 * window back.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>
/// The events of the temple zones, which players join before they begin: border defence war, chaos dungeon and mountain event.
/// </summary>
internal static class TempleEvents
{
    /// <summary>
    /// Answers of the server are bytes from 0 to 255, so -100 cannot be one of them.
    /// </summary>
    public const int NeverJoined = -100, TempleJoined = 1;

    private const int LeastChaosLevel = 10, LeastTempleLevel = 35;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>
    /// The empty name also serves as the test for an unknown event, so a new event needs a line
    /// here before its entry can open.
    /// </summary>
    public static string NameOf(int id) => id switch
    {
        EVENT_BDW25 => Q7Lang.L("Border Defense War", "Sınır Savunması"),
        EVENT_CHAOS25 => Q7Lang.L("Chaos Dungeon", "Kaos Zindanı"),
        EVENT_SABRUNT25 => Q7Lang.L("Sabrunt Mountain", "Sabrunt Dağı"),
        _ => "",
    };

    /// <summary>Brings the entry back, also for who has joined already. In English: "take part in the event".</summary>
    public static void OpenEntry()
    {
        const uint Amber = 0xFFFFD54A;
        var id = Main.m_iTempleEvent25;
        // The entry comes back only while more than one second of its time is left.
        if (NameOf(id) is { Length: > 0 } name && Main.TempleWnd25(id) is { KalanSn79: > 1 } window)
        {
            // Both values are compared, since an answer for an earlier event may still be stored.
            window.Reopen(id, name, (Main.m_iTempleJoin25, Main.m_iTempleJoinEv80) == (TempleJoined, id));
            return;
        }
        // A player below the level is told which one is needed, such as 35 for the border war;
        // otherwise registration is called closed. An unknown level compares as false and gets the
        // second text.
        var text = NameOf(id).Length > 0 && s_pPlayer?.m_InfoBase.iLevel < LeastLevel(id)
            ? $"{NameOf(id)}: {Q7Lang.L($"from level {LeastLevel(id)} on.", $"{LeastLevel(id)}. seviyeden itibaren.")}"
            : Q7Lang.L("Registration is closed — it opens at the event time.", "Kayıt şu an kapalı — etkinlik saatinde açılır.");
        UiHostLink.Current?.Toast(Q7Lang.Plain(text), Amber);
    }

    /// <summary>For a player who closes the entry before its time is up.</summary>
    public static void TellWayBack() => Main.MsgOutput(UiSets.Current == UiSet.Mobil
        ? Q7Lang.L("While registration is open, you can join from \"Events\" in the menu.", "Etkinlik kayıt aldığı sürece menüdeki Etkinlikler'den katılabilirsin.")
        : Q7Lang.L("While registration is open, /join brings this window back.", "Etkinlik kayıt aldığı sürece /katıl bu pencereyi geri getirir."), LineColor.Yellow);

    public static void Announce(Packet pkt)
    {
        var (id, seconds) = (pkt.read_short(), pkt.read_ushort());
        // Stored before the level is checked, so that OpenEntry can name the needed level to a
        // player who gets no window.
        Main.m_iTempleEvent25 = id;
        // A time of 0, an unknown event or too low a level closes the entry windows instead.
        if (NameOf(id) is { Length: > 0 } name && seconds > 0 && s_pPlayer?.m_InfoBase.iLevel >= LeastLevel(id))
            Main.TempleWnd25(id)?.Announce(id, seconds, name);
        else
            HideWindows();
    }

    public static void TakeAnswer(Packet pkt)
    {
        var (result, id) = (pkt.read_byte(), pkt.read_short());
        // Must be worked out before the next line overwrites the old answer. A second acceptance
        // for the same event still updates the window but is not announced again; a refusal is
        // told each time.
        var isRepeated = (result, id) == (TempleJoined, Main.m_iTempleJoinEv80) && Main.m_iTempleJoin25 == TempleJoined;
        (Main.m_iTempleJoin25, Main.m_iTempleJoinEv80) = (result, id);
        Main.TempleWnd25(id)?.Joined(result == TempleJoined);
        if (isRepeated)
            return;
        if (result == TempleJoined)
            Main.MsgOutput(NameOf(id) + Q7Lang.L(": registered.", ": kayıt alındı."), LineColor.Yellow);
        else
            Main.MsgOutput(NameOf(id) + Q7Lang.L(": you cannot join now.", ": şu an katılamazsınız."), LineColor.Loss);
    }

    public static void TakeWithdrawal(Packet pkt)
    {
        // Only 1 confirms the withdrawal; with any other result the player stays registered.
        if (pkt.read_byte() != TempleJoined)
            return;
        // The event of the last answer may stay, since -100 already breaks the pair that means
        // joined. Joining again is therefore announced as new.
        Main.m_iTempleJoin25 = NeverJoined;
        Main.TempleWnd25(Main.m_iTempleEvent25)?.Joined(false);
        Main.MsgOutput(NameOf(Main.m_iTempleEvent25) + Q7Lang.L(": you no longer take part.", ": artık katılmıyorsun."), LineColor.Yellow);
    }

    public static void CountEntrants(Packet pkt)
    {
        var (id, first) = (pkt.read_ushort(), pkt.read_ushort());
        var isChaos = id == EVENT_CHAOS25;
        // The chaos dungeon has a single count, so no second one is read from its packet; the
        // other events send two.
        Main.TempleWnd25(id)?.Counts(first, isChaos ? 0 : pkt.read_ushort(), isChaos);
    }

    public static void End(Packet pkt)
    {
        // The first number is skipped, and the name comes from the stored event. That is why the
        // event is cleared only at the end of this method.
        _ = pkt.read_ushort();
        var winner = pkt.read_sbyte() switch
        {
            GameDef.NATION_DORVASK => "Dorvask",
            GameDef.NATION_VANTIEL => "Vantiel",
            _ => Q7Lang.L("Draw", "Berabere"),
        };
        Main.MsgOutput(NameOf(Main.m_iTempleEvent25) is { Length: > 0 } name ? $"{name}: {winner}" : winner, LineColor.Yellow);
        Main.m_pUIBorderScore25?.SetVisible(false);
        Main.m_pUIBorderScore25?.Reset25();
        if (IsHeldIn(s_pPlayer?.m_InfoExt.iZoneCur ?? 0)) // everybody hears of the end, also who is in another event with a clock of its own
            Main.m_pUITimer25?.SetVisible(false);
        // Both entry windows are closed, whichever event they were for.
        HideWindows();
        // Nobody takes part in what is over: the side column and the monster stones ask for these.
        Main.m_iTempleEvent25 = 0;
        Main.m_iTempleJoin25 = NeverJoined;
        // No event has this id, so an old answer cannot match the next announcement.
        Main.m_iTempleJoinEv80 = -1;
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire()
    {
        // The last word is the Turkish one without its special letter, for keyboards that lack it.
        ChatCommandWords.Register(OpenEntry, "join", "katıl", "katil");
        PanelKeys.Otherwise(OpenEntry, "join");
    }

    private static bool IsHeldIn(int zone) => zone is (>= 840 and <= 850) or 870;

    /// <summary>
    /// Every event but the chaos dungeon gets 35, an unknown id too, so callers check the name as
    /// well.
    /// </summary>
    private static int LeastLevel(int id) => id == EVENT_CHAOS25 ? LeastChaosLevel : LeastTempleLevel;

    private static void HideWindows()
    {
        Main.m_pUIBdwEnter25?.SetVisible(false);
        Main.m_pUIChaosEnter25?.SetVisible(false);
    }
}
