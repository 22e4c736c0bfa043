/*
 * Sends requests for the daily quests and puts the answer in s_Daily25. The two ways of asking
 * differ in the flags they set before sending: AskQuietly wants no output, the chat command wants
 * printed lines. Take reads those flags when the answer comes, and refreshes the quest view and
 * the mini tip only after the list is filled.
 */
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>Asking for the daily quests, and what the server answers.</summary>
internal static class DailyQuestsLink
{
    public const byte DailyList = 0, DailyReward = 1;

    private const int LeastDailyBytes = 14, DailyRewardBytes = 32;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    public static void AskQuietly(byte[] request)
    {
        s_bDailySessiz25 = s_bDailyBekleniyor25 = true;
        Main.MsgSend_Hook25(HOOK_DAILYQUEST, request);
    }

    [Wiring(WiringGroup.Extension)]
    private static void Wire() => ChatCommandWords.Register(AskAndPrint, "daily", "gunluk", "günlük");

    private static void AskAndPrint()
    {
        (s_bDailyKomut25, s_bDailySessiz25) = (true, false); // Also while the viewer waits for an answer
        Main.MsgSend_Hook25(HOOK_DAILYQUEST, [DailyList]);
    }

    [ExtensionMessage(Extension.DailyQuests)]
    private static void Take(Packet pkt)
    {
        s_bDailyBekleniyor25 = false;
        // An answer of another kind leaves the flags for printing as they are, so a list still to
        // come is treated as it was asked for.
        if (pkt.read_byte() != DailyList)
        {
            COffline2622QuestView.MobilGunlukGeldi25(); // The answer about a reward has no list
            return;
        }
        // Has to be worked out before the flags are cleared. A quiet request sent after the
        // command also silences the list that the command asked for.
        var isPrinted = s_bDailyKomut25 && !s_bDailySessiz25;
        s_bDailyKomut25 = s_bDailySessiz25 = false;
        int count = pkt.read_ushort();
        s_Daily25.Clear();
        s_Daily25.AddRange(pkt.ReadRows(count, LeastDailyBytes, Read));
        if (isPrinted)
            Print(count);
        COffline2622QuestView.MobilGunlukGeldi25();
        COffline2622QuestMiniTip.Refresh25();
    }

    private static DailyQuest25 Read(Packet pkt)
    {
        // Each read moves the packet on, so the order of the reads is the order of the message and
        // must not change.
        var quest = new DailyQuest25 { Idx = pkt.read_byte(), Name = ReadWireText16(pkt) };
        quest.Kill = pkt.read_ushort();
        quest.Need = pkt.read_ushort();
        quest.St = pkt.read_byte();
        quest.Left = pkt.read_uint();
        quest.Lo = pkt.read_byte();
        quest.Hi = pkt.read_byte();
        quest.Zone = pkt.read_byte();
        // The bytes left are tested only before the first pair; with fewer than 32 no reward is
        // read. Each pair, an item and its amount, takes 8 bytes.
        for (var i = 0; i < quest.Odul.Length && (i > 0 || pkt.BytesLeft >= DailyRewardBytes); i++)
            (quest.Odul[i], quest.OdulAdet[i]) = (pkt.read_uint(), pkt.read_uint());
        return quest;
    }

    private static void Print(int count)
    {
        Main.MsgOutput(Q7Lang.L("Daily quests: ", "Günlük görevler: ") + count, LineColor.Yellow);
        foreach (var quest in s_Daily25)
        {
            // Any state but waiting and done shows the count, such as 3/10.
            var status = quest.St switch
            {
                DailyQuest25.Waiting => Q7Lang.L("wait ", "bekle ") + quest.HoursLeft + Q7Lang.L("h", "s"),
                DailyQuest25.Done => Q7Lang.L("done", "tamam"),
                _ => $"{quest.Kill}/{quest.Need}",
            };
            Main.MsgOutput($"  [{quest.Idx}] {quest.Name} (Lv.{quest.Lo}-{quest.Hi}) : {status}", LineColor.Yellow);
        }
    }
}
