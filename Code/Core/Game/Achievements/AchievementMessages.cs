/*
 * Exchanges achievement packets with the server and passes the results on to the windows. Outgoing
 * requests go through Ask; incoming ones enter at Take, whose first byte picks the handler.
 * Handlers update the achievement window if there is one, print a chat line and drive the
 * countdown. The running challenge is kept in Main.m_iAchieveChallenge25, which EndChallenge
 * clears together with the countdown, so both have to change as a pair.
 */
using System.Globalization;
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>What the server tells of achievements, challenges and titles.</summary>
internal static class AchievementMessages
{
    private const uint AchieveGreen = 0xFF80FF80;
    /// <summary>
    /// An id of 2 bytes, a state of 1 and a number of 4, as TakeDetails reads them.
    /// </summary>
    private const int AchieveRowBytes = 7;
    private const short ChallengeGranted = 1, ChallengeInTheWay = -1;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>Asks how far the character is with some achievements; only the first nine count.</summary>
    public static void AskForDetails(IReadOnlyList<int> ids) => Ask(request =>
    {
        // The count written must equal the number of ids that follow, so both use the capped
        // value.
        var count = Math.Min(ids.Count, AchieveCode.MostDetails);
        request.U8(AchieveCode.Details).U16((ushort)count);
        for (var i = 0; i < count; i++)
            request.U16((ushort)ids[i]);
    });

    /// <summary>Asks how far the character is with all achievements that give a title.</summary>
    public static void AskForTitles()
    {
        CUIAchieve25.LoadTables();
        // Chunks of the same size as the cap in AskForDetails keep that cap from dropping any id;
        // each chunk becomes a request of its own.
        foreach (var ids in CUIAchieve25.s_Main.Where(entry => entry.Value.sTitleID >= 1).Select(entry => entry.Key).Chunk(AchieveCode.MostDetails))
            AskForDetails(ids);
    }

    /// <summary>
    /// The callback runs at once, between making the packet and sending it, and has to write the
    /// sub-code first, then its fields.
    /// </summary>
    public static void Ask(Action<PacketWriter> write)
    {
        var request = Main.Request(Packets.WIZ_USER_ACHIEVE);
        write(request);
        Send(request);
    }

    public static void Load(__TABLE_UI_RESRC row)
    {
        Main.m_pUIAchieve25 = MakeDialog<CUIAchieve25>(row.szUiReAchieve);
        Main.m_pUITitle25 = MakeDialog<CUITitle25>(row.szUiReTitleWindow);
        TaskbarButtons.Register(Open, "btn_achieve");
        PanelKeys.Register(Open, "achieve");

        // Looks the window up at each press, so it opens the one that Main holds then, and does
        // nothing if there is none.
        static void Open() => Main.m_pUIAchieve25?.Open25();
    }

    /// <summary>
    /// Each handler reads its own fields in wire order, and a sub-code without a case is ignored.
    /// </summary>
    [GameMessage(Packets.WIZ_USER_ACHIEVE)]
    public static void Take(Packet pkt)
    {
        switch (pkt.read_byte())
        {
            case AchieveCode.Completed: TakeCompletion(pkt.read_ushort()); break;
            case AchieveCode.Reward: TakeRewardAnswer(pkt.read_ushort(), pkt.read_ushort()); break;
            case AchieveCode.Details: TakeDetails(pkt); break;
            case AchieveCode.Summary: TakeSummary(pkt); break;
            case (AchieveCode.Start or AchieveCode.Stop) and var sub: TakeChallengeAnswer(sub, pkt); break;
            case AchieveCode.Failed: TakeFailure(pkt.read_ushort()); break;
            case AchieveCode.Count: TakeCount(pkt); break;
            case AchieveCode.CoverTitle: Titles.WearTitle(CUIAchieve25.TitleOf(pkt.read_ushort())); break;
            case AchieveCode.SkillTitle: Titles.TakeSkillTitle(pkt); break;
            // The guard itself reads the result from the packet. Anything but 0 falls through to
            // the shared case below, which must not read it again.
            case AchieveCode.NoCoverTitle when pkt.read_ushort() == 0: Titles.TakeTitleOff(); break;
            case AchieveCode.NoSkillTitle when pkt.read_ushort() == 0: Titles.EndTitleEffect(); break;
            case AchieveCode.NoCoverTitle or AchieveCode.NoSkillTitle:
                Main.MsgOutput(Q7Lang.L("The title could not be applied.", "Unvan uygulanamadı."), LineColor.Loss);
                break;
        }
    }

    /// <summary>
    /// Clears the id and the countdown together, so that neither outlives the other.
    /// </summary>
    [Wiring(WiringGroup.Windows)]
    private static void BeginWithoutChallenge()
    {
        Main.m_iAchieveChallenge25 = 0;
        COffline2622AchieveTime.Stop();
    }

    /// <summary>
    /// Gives null for an id that the table lacks; callers then fall back to "#id", 0 points or no
    /// reward text.
    /// </summary>
    private static __TABLE_ACHIEVE_MAIN25? Achievement(int id)
    {
        CUIAchieve25.LoadTables();
        return CUIAchieve25.s_Main.TryGetValue(id, out var row) ? row : null;
    }

    private static string NameOf(int id) => Achievement(id)?.szName ?? string.Create(CultureInfo.InvariantCulture, $"#{id}");

    private static void TakeCompletion(int id)
    {
        Main.m_iAchieveLast25 = id;
        Main.MsgOutput(Q7Lang.L("Achievement completed: ", "Başarım tamamlandı: ") + NameOf(id), AchieveGreen);
        // Drops the stored state instead of writing a new one, so a lookup finds no entry until
        // one is stored again.
        Main.m_pUIAchieve25?.m_Status.Remove(id);
        COffline2622AchieveComplete.Show(NameOf(id), Achievement(id)?.sPoint ?? 0, Achievement(id)?.bySection ?? 0);
        // Completing another achievement leaves a running challenge alone, as EndChallenge
        // compares the ids.
        EndChallenge(id);
    }

    private static void TakeRewardAnswer(int id, int result)
    {
        const int Given = 1;
        // The window is optional, but the chat line below is written either way.
        if (Main.m_pUIAchieve25 is { } window)
        {
            (window.m_iLastGift, window.m_iLastGiftOk) = (id, result);
            if (result == Given)
                window.m_Status[id] = (AchieveState.Finished, 0);
        }
        if (result == Given)
            Main.MsgOutput(Q7Lang.L("Reward received: ", "Ödül alındı: ") + RewardOf(Achievement(id)), AchieveGreen);
        else
            Main.MsgOutput(Q7Lang.L("Reward could not be given (is your bag full?).", "Ödül verilemedi — çantanda boş yer var mı?"), LineColor.Loss);
        // Redraws the current page only while the window is visible and a section is chosen; the
        // state has to be stored before this.
        if (Main.m_pUIAchieve25 is { m_bVisible: true, m_iSection: >= 0 } shown)
            shown.ShowPage(shown.m_iPage);
    }

    /// <summary>
    /// Gives no text for an unknown achievement or one without an item. A count of 1 shows the name
    /// alone, a count of 3 adds " x3".
    /// </summary>
    private static string RewardOf(__TABLE_ACHIEVE_MAIN25? achievement)
    {
        if (achievement is not { dwItemNum: not 0 })
            return "";
        var name = Q7Lang.ToGame(CUIAchieve25.ItemName25(achievement.dwItemNum));
        return achievement.iCount >= 2 ? $"{name} x{achievement.iCount}" : name;
    }

    private static void TakeDetails(Packet pkt)
    {
        // The row count is read first, as arguments are evaluated from left to right.
        var rows = pkt.ReadRows(pkt.read_ushort(), AchieveRowBytes, row => ((int)row.read_ushort(), (int)row.read_byte(), row.read_int()));
        Main.m_pUIAchieve25?.OnDetail(rows);
        if (Main.m_pUITitle25 is { m_bVisible: true } titles)
            titles.Renew(); // It was opened before the server could answer
    }

    /// <summary>
    /// The three blocks have to be read in this order, as nothing in the packet marks where one
    /// ends.
    /// </summary>
    private static void TakeSummary(Packet pkt)
    {
        var stats = new uint[AchieveCode.Statistics];
        var recent = new int[AchieveCode.Recent];
        var done = new int[AchieveCode.Sections];
        for (var i = 0; i < stats.Length; i++)
            stats[i] = pkt.read_uint();
        for (var i = 0; i < recent.Length; i++)
            recent[i] = pkt.read_ushort();
        // This block may be short: with 3 bytes left one more section is read, and the rest stay
        // 0.
        for (var i = 0; i < done.Length && pkt.BytesLeft >= sizeof(ushort); i++)
            done[i] = pkt.read_ushort();
        Main.m_pUIAchieve25?.OnSummary(stats, recent, done);
    }

    private static void TakeChallengeAnswer(byte sub, Packet pkt)
    {
        // Both fields are read before the result is judged; the seconds follow only when a
        // challenge starts.
        var (id, result) = ((int)pkt.read_ushort(), pkt.read_short());
        if (result != ChallengeGranted)
        {
            Main.MsgOutput(result == ChallengeInTheWay
                ? Q7Lang.L("Another challenge is already running (or none is running).", "Zaten süren bir meydan okuma var (ya da süren yok).")
                : Q7Lang.L("This achievement cannot be started.", "Bu başarım başlatılamaz."), LineColor.Loss);
            return;
        }
        var name = NameOf(id);
        if (sub == AchieveCode.Stop)
        {
            Main.MsgOutput(Q7Lang.Fill(Q7Lang.L("Challenge stopped: {0}", "Meydan okuma durduruldu: {0}"), name), AchieveGreen);
            EndChallenge(id);
            SetChallengeState(id, AchieveState.Open);
            return;
        }
        // The duration is optional. Without it the start is still announced, with 0 s, but no
        // countdown runs and the id is not remembered as the running challenge.
        var seconds = pkt.BytesLeft >= sizeof(ushort) ? pkt.read_ushort() : 0;
        var news = Q7Lang.L("Challenge started: {0} ({1} s)", "Meydan okuma başladı: {0} ({1} sn)");
        Main.MsgOutput(Q7Lang.Fill(news, name, seconds), AchieveGreen);
        if (seconds > 0)
        {
            Main.m_iAchieveChallenge25 = id;
            COffline2622AchieveTime.Start(name, seconds);
        }
        SetChallengeState(id, AchieveState.Running);
    }

    private static void TakeFailure(int id)
    {
        Main.MsgOutput(Q7Lang.Fill(Q7Lang.L("Challenge failed: {0}", "Meydan okuma başarısız: {0}"), NameOf(id)), LineColor.Loss);
        EndChallenge(id);
        SetChallengeState(id, AchieveState.Open);
    }

    /// <summary>
    /// Does nothing for any other id: if 94 is running and 400 completes, the countdown for 94 goes
    /// on.
    /// </summary>
    private static void EndChallenge(int id)
    {
        if (id != Main.m_iAchieveChallenge25)
            return;
        Main.m_iAchieveChallenge25 = 0;
        COffline2622AchieveTime.Stop();
    }

    private static void SetChallengeState(int id, int state)
    {
        if (Main.m_pUIAchieve25 is not { } window)
            return;
        // Shows the new state at once with a count of 0, then asks the server for the details,
        // which come back through TakeDetails.
        window.m_Status[id] = (state, 0);
        AskForDetails([id]);
    }

    private static void TakeCount(Packet pkt)
    {
        int id = pkt.read_ushort();
        // This byte is unused, but has to be read to reach the count behind it.
        pkt.read_byte();
        int count = pkt.read_ushort();
        // A packet that ends after the count passes 0 as the last value.
        Main.m_pUIAchieve25?.OnCount25(id, count, pkt.BytesLeft >= sizeof(ushort) ? pkt.read_ushort() : 0);
    }
}
