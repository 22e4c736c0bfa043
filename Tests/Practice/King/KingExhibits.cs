/*
 * Puts the king's windows into a state worth a picture, with no server behind them. An exhibit
 * loads the windows, opens one by its method or by a message, and feeds the rest to the client's
 * own handlers through Hear, so the messages must have the form that the server sends. The texts
 * and numbers are long or large on purpose, to show whether they fit.
 */
using static Velquor.Tests.Practice.OfficialWindows;

namespace Velquor.Tests.Practice;

internal static class KingExhibits
{
    private const string LongestName = "LongestNameOfAPlayer";

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>
    /// Builds a new message at each call: a count of 12, then for each candidate a number, a name
    /// and a clan, the strings with a length byte before them.
    /// </summary>
    private static PacketWriter TwelveCandidates => Enumerable.Range(1, 12).Aggregate(
        KingCode.Of(KingCode.Election, KingCode.Ballot).U8(KingCode.Candidates).I16(1).U8(12),
        (list, n) => list.U8((byte)n).Text8(LongestName).Text8("Reedcutters"));

    [Exhibit("re_kingmenu", Optional = ["textsub_ext", "textmain_half", "str_list"])]
    public static CQ7UIBase Menu(WholeClient client)
    {
        // The windows must exist before the messages come, for the handlers write into them.
        Load();
        Hear(PacketWriter.Of(Packets.WIZ_KING).U8(KingCode.Menu).Text8(LongestName));
        Main.OfflineKingMainButton("btn01");
        Hear(KingCode.Of(KingCode.Election, KingCode.State).U8(1).U8(12).U8(31).U8(23).U8(59));
        return Main.m_pUIOfflineKingMain!;
    }

    [Exhibit("re_kingnominate")]
    public static CQ7UIBase Nomination(WholeClient client) => Shown(main => main.m_pUIOfflineKingNominate);

    [Exhibit("re_kinglist", Optional = ["grp_slate_1*"])]
    public static CQ7UIBase Candidates(WholeClient client)
    {
        var list = Shown(main => main.m_pUIOfflineKingList);
        Hear(TwelveCandidates);
        return list;
    }

    [Exhibit("re_kingvote", Optional = ["grp_slate_1*"])]
    public static CQ7UIBase Ballot(WholeClient client)
    {
        Load();
        Main.m_pUIKingVote25!.Open25();
        Hear(TwelveCandidates);
        return Main.m_pUIKingVote25;
    }

    [Exhibit("re_kingboard", Optional = ["str_npcname"])]
    public static CQ7UIBase Board(WholeClient client)
    {
        var board = Shown(main => main.m_pUIOfflineKingBoard);
        // The board message below carries a pledge but no name, so whose pledge is read has to be
        // settled first.
        Main.MsgSend_KingBoardRead("Tilda");
        Hear(KingCode.Of(KingCode.Election, KingCode.Board).U8(2).U8(2).I16(1).Text16("Crabs away from washing lines.\n\nAnd a new weir."));
        return board;
    }

    [Exhibit("re_kingregister", Optional = ["str_npcname"])]
    public static CQ7UIBase Writing(WholeClient client)
    {
        Load();
        // Twenty times 24 characters make 480, enough to fill the field over many lines.
        Main.OpenKingRegist25(false, string.Concat(Enumerable.Repeat("Dry feet for everybody. ", 20)));
        return Main.m_pUIOfflineKingRegist!;
    }

    [Exhibit("re_nationtax")]
    public static CQ7UIBase Treasury(WholeClient client)
    {
        Load();
        // The largest int has ten digits, the widest sum that this field of the message can bring.
        Hear(KingCode.Of(KingCode.Tax, KingCode.Treasury).I16(1).I32(50_000).I32(int.MaxValue));
        return Main.m_pUIOfflineNationTax!;
    }

    [Exhibit("re_nationtaxrate", Optional = ["str_npcname"])]
    public static CQ7UIBase Rate(WholeClient client)
    {
        Load();
        Hear(KingCode.Of(KingCode.Tax, KingCode.AskRate).I16(1).I32(10));
        return Main.m_pUIOfflineNationTaxRate!;
    }

    [Exhibit("re_voteboard")]
    public static CQ7UIBase Notables(WholeClient client)
    {
        // These are 27 places: one king, three and ten and ten, and three more. The number of
        // codes is also the count byte that the message starts with.
        short[] codes = [1000, .. Places(1001, 3), .. Places(1101, 10), .. Places(1201, 10), .. Places(1301, 3)];
        var board = PacketWriter.Of(13).U8((byte)codes.Length);
        foreach (var code in codes)
            board.I16(code).Text16(LongestName).I16(0).I16(0).I16(0).Text16("Reedcutters").I16(999);
        // The message begins at the sub-code 13, without the opcode, because Recv is called
        // directly.
        Assert.True(COffline2622VoteBoard.Recv(Packet.Wrap(board.ToArray(), 0, board.Length)));
        return COffline2622VoteBoard.s_pInstance!;
    }

    private static IEnumerable<short> Places(int first, int count) => Enumerable.Range(first, count).Select(code => (short)code);

    /// <summary>
    /// The class name is needed here, since this method hides the imported one of the same name.
    /// </summary>
    private static void Load() => OfficialWindows.Load(Main.OfflineInitKingUI);

    /// <summary>
    /// The window is passed as a function, because the field is to be read after Load has filled
    /// it.
    /// </summary>
    private static CUIOfflineMenu Shown(Func<CGameProcMain, CUIOfflineMenu?> window)
    {
        Load();
        return Open(window(Main));
    }
}
