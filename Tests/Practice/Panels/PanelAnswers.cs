/*
 * Holds ready-made server answers for the service panels, and the means to deliver them. Each
 * field is a packet whose counts must match the rows written after them, since nothing here checks
 * that. All gathers them for tests that send them through the client, while To hands chosen ones
 * straight to a panel's receiving method. The writers are shared static objects: take their bytes
 * with ToArray and append nothing to them, or later users get the longer packet.
 */
namespace Velquor.Tests.Practice;

/// <summary>What the server says to the panels of the townsfolk's services, with things to see.</summary>
internal static class PanelAnswers
{
    /// <summary>
    /// The five steps that Steps appends belong to the packet, so the fields written here must end
    /// just where the count of steps begins.
    /// </summary>
    public static readonly PacketWriter FastRules = Steps(Extension.OfMobile(CMobil25.SYS_HIZLI, 1).U8(1).U8(9).U8(5).U8(0).U8(0));

    /// <summary>
    /// Three results follow the count of 3, and their costs add up to the total in front: 6,200 +
    /// 2,500 + 4,000 = 12,700. An item's grade is added to its number, so Sword + 5 goes with the
    /// grades 0 and 5. The three rows end differently: raised, fallen from 2 to 0, and left with no
    /// item at all.
    /// </summary>
    public static readonly PacketWriter FastRun = Extension.OfMobile(CMobil25.SYS_HIZLI, 2).U8(0).U32(12_700).U8(3)
        .U8(1).U32(BagPlay.Sword).U32(BagPlay.Sword + 5).U8(0).U8(5).U8(0).U32(6200)
        .U8(2).U32(BagPlay.Helmet + 2).U32(BagPlay.Helmet).U8(2).U8(0).U8(1).U32(2500)
        .U8(3).U32(BagPlay.Axe + 4).U32(0).U8(4).U8(0).U8(3).U32(4000);

    public static readonly PacketWriter TalismanRules = Steps(Extension.OfMobile(CMobil25.SYS_TILSIM, 1).U8(1).U8(8).U8(5)
        .U32(TalismanTests.Resin).U32(TalismanTests.Resin - 1000).U8(30).U8(1).U8(0).U8(0));

    /// <summary>
    /// The grade stands both in the item number and in bytes of its own, so Talisman + 4 has to go
    /// with the step from 3 to 4.
    /// </summary>
    public static readonly PacketWriter TalismanRaised =
        Extension.OfMobile(CMobil25.SYS_TILSIM, 2).U8(0).U8(1).U32(0).U32(TalismanTests.Talisman + 4).U8(3).U8(4).U32(1800);

    public static readonly PacketWriter TalismanWorn = Extension.OfMobile(CMobil25.SYS_TILSIM, 3).U32(TalismanTests.Talisman + 3).U8(3).U8(3).U8(0);

    public static readonly PacketWriter BatchBegins = Extension.OfMobile(CMobil25.SYS_KUTU, 1).U8(0).U8(1).U16(20);

    public static readonly PacketWriter BatchGoesOn = Extension.OfMobile(CMobil25.SYS_KUTU, 3).U16(7).U16(20);

    /// <summary>
    /// The U16 of 4 counts the item rows, each an item, an amount as U16 and a flag. An amount of
    /// 1,200 needs both bytes of its U16.
    /// </summary>
    public static readonly PacketWriter BatchEnds = Extension.OfMobile(CMobil25.SYS_KUTU, 2).U8(6).U16(12).U16(4)
        .U32(BagPlay.Broth).U16(1200).U8(1).U32(BagPlay.ReedRing).U16(2).U8(0).U32(BagPlay.Hat).U16(1).U8(0).U32(BagPlay.Claw).U16(7).U8(1);

    /// <summary>
    /// Two recipes, each closing with a count of ingredients and that many pairs of item and
    /// amount: two for the first, one for the second. The second has an empty name, so the panel
    /// must cope without one.
    /// </summary>
    public static readonly PacketWriter Recipes = Extension.OfMobile(CMobil25.SYS_CREATOR, 1).U8(0).U16(2)
        .U16(1).Text16("Supper").U32(CraftingPlay.EelBroth).U16(1).U16(3333).U32(50).U8(2).U32(BagPlay.Broth).U16(2).U32(BagPlay.Claw).U16(1)
        .U16(2).Text16("").U32(BagPlay.ReedRing).U16(1).U16(7500).U32(900).U8(1).U32(BagPlay.Claw).U16(3);

    public static readonly PacketWriter Created = Extension.OfMobile(CMobil25.SYS_CREATOR, 3).U8(0).U16(0).U8(1).U32(CraftingPlay.EelBroth).U16(3);

    public static readonly PacketWriter NoMatch = Extension.OfMobile(CMobil25.SYS_CREATOR, 2).U8(8).U16(0).U16(0).U32(0).U32(0).U16(0);

    /// <summary>
    /// Two lessons. The first asks for five items, which fills the rows 0 to 4 of the panel; the
    /// second has neither text nor items, so its last byte is a count of 0.
    /// </summary>
    public static readonly PacketWriter Lessons = Extension.OfMobile(CUISkillUnlock25.SYS, 1).U8(0).U8(0).U8(2)
        .U16(334).U8(70).U8(0).U32(120_000).Text16("Bring them dry.").U8(5)
        .U32(BagPlay.Claw).U16(3).U32(BagPlay.Broth).U16(1200).U32(BagPlay.ReedRing).U16(1).U32(BagPlay.Hat).U16(1).U32(BagPlay.Earring).U16(2)
        .U16(335).U8(80).U8(2).U32(0).Text16("").U8(0);

    public static readonly PacketWriter LessonTaken = Extension.OfMobile(CUISkillUnlock25.SYS, 2).U8(0).U16(334);

    /// <summary>
    /// Two costumes with their own lists of results: Hat can become one of two things, Wings just
    /// one. The texts are empty for Hat and filled for Wings, so both cases are seen.
    /// </summary>
    public static readonly PacketWriter Costumes = Extension.OfMobile(CUICrossExchange25.SYS, 1).U8(0).U32(120).U8(90).U32(2500).U8(2)
        .U8(3).U32(BagPlay.Hat).U8(0).U32(0).Text16("").U8(2).U32(CrossExchangeTests.Hood).U16(1).U16(0).Text16("").U32(CrossExchangeTests.HarvestHelmet)
        .U16(1).U16(0).Text16("")
        .U8(7).U32(BagPlay.Wings).U8(1).U32(0).Text16("+5 health").U8(1).U32(BagPlay.Wings).U16(1).U16(30).Text16("+9 health");

    /// <summary>
    /// Goes with Costumes: of the 2,500 there, 120 are spent, which leaves 2,380.
    /// </summary>
    public static readonly PacketWriter Exchanged =
        Extension.OfMobile(CUICrossExchange25.SYS, 2).U8(0).U8(1).U32(BagPlay.Hat).U32(CrossExchangeTests.Hood).U32(120).U32(2380);

    /// <summary>
    /// Four rows after the count of 4. The number and the byte that open a row differ as a pair, as
    /// 7 with 0 and 7 with 3 for two rows under one name. The names with ş carry letters outside
    /// ASCII through the text fields.
    /// </summary>
    public static readonly PacketWriter MarketPage = Extension.OfMobile(CMobil25.SYS_PAZAR, 1).U8(0).U16(0).U16(3).U32(93).U8(4)
        .U16(7).U8(0).Text16("MarlaSedge").U32(BagPlay.Sword).U8(0).U16(1).U32(120_000_000).U8(0).U32(0).U8(1)
        .U16(7).U8(3).Text16("MarlaSedge").U32(BagPlay.Helmet + 2).U8(0).U16(1).U32(95_000).U8(0).U32(0).U8(1)
        .U16(8).U8(1).Text16("Ayşegül").U32(BagPlay.Claw).U8(0).U16(2500).U32(12).U8(0).U32(7800).U8(0)
        .U16(8).U8(2).Text16("Ayşegül").U32(BagPlay.ReedRing).U8(9).U16(1).U32(350).U8(1).U32(7800).U8(0);

    public static readonly PacketWriter MarketPast = Extension.OfMobile(CMobil25.SYS_PAZAR, 3).U8(0).U8(2)
        .U8(1).Text16("MarlaSedge").U32(BagPlay.Broth).U16(30).U32(15).U8(0).U32(1_800_000_000)
        .U8(0).Text16("Ayşegül").U32(BagPlay.Claw).U16(2).U32(9).U8(1).U32(1_800_000_500);

    public static readonly PacketWriter MarketBought = Extension.OfMobile(CMobil25.SYS_PAZAR, 2).U8(0).U16(7).U8(0).U32(BagPlay.Broth).U16(3).U16(27);

    /// <summary>
    /// Three levels, whose second byte is 2, 1 and 0 in turn, so that each of these states has a
    /// row. The last byte before the items counts them: 1, 6 and 1, each item being three U32.
    /// </summary>
    public static readonly PacketWriter Gifts = Extension.OfMobile(CMobil25.SYS_HEDIYE, 1).U8(0).U8(0).U16(1).U8(3)
        .U8(5).U8(2).U32(500).U32(0).U32(0).U32(0).U8(1).U32(BagPlay.Broth).U32(10).U32(0)
        .U8(10).U8(1).U32(1500).U32(50).U32(5).U32(20).U8(6).U32(BagPlay.Broth).U32(1200).U32(0).U32(BagPlay.ReedRing).U32(1).U32(0)
        .U32(BagPlay.Earring).U32(1).U32(0).U32(BagPlay.Hat).U32(1).U32(0).U32(BagPlay.Claw).U32(7).U32(0).U32(BagPlay.Sword).U32(1).U32(0)
        .U8(80).U8(0).U32(300_000).U32(500).U32(20).U32(0).U8(1).U32(BagPlay.Claw).U32(9).U32(0);

    public static readonly PacketWriter GiftTaken = Extension.OfMobile(CMobil25.SYS_HEDIYE, 2).U8(0).U8(10).U16(0).U8(0);

    public static readonly PacketWriter GiftWaits = Extension.OfMobile(CMobil25.SYS_HEDIYE, 3).U16(2).U8(10);

    /// <summary>
    /// Two lists, each behind its own count: three rows that begin with a place in a byte, then two
    /// that end in a name. The sum in front is a U64, unlike the U32 prices of the rows.
    /// </summary>
    public static readonly PacketWriter PuppetState = Extension.OfMobile(CUIMobilKukla25.SYS_KUKLA79, 1).U8(1).U8(0).U32(7260).U64(2_345_678).U16(2).U8(3)
        .U8(0).U32(BagPlay.Sword).U16(1).U16(0).U32(120_000_000).U8(3).U32(BagPlay.Claw).U16(2500).U16(0).U32(12)
        .U8(11).U32(BagPlay.ReedRing).U16(1).U16(0).U32(350)
        .U8(2).U32(BagPlay.Broth).U16(30).U32(450).U32(0).Text16("AyşegülKarabulut").U32(BagPlay.Helmet + 2).U16(1).U32(2_100_000_000).U32(0).Text16("Ayşe");

    private static readonly PacketWriter[] s_puppetNews =
    [
        Extension.OfMobile(CUIMobilKukla25.SYS_KUKLA79, 2).U8(0), Extension.OfMobile(CUIMobilKukla25.SYS_KUKLA79, 3).U8(0).U8(2).U8(1),
        Extension.OfMobile(CUIMobilKukla25.SYS_KUKLA79, 4).U8(0).U64(900).U64(0), Extension.OfMobile(CUIMobilKukla25.SYS_KUKLA79, 5).U8(0).U32(7200),
        Extension.OfMobile(CUIMobilKukla25.SYS_KUKLA79, 6).U8(1).U32(BagPlay.Claw).U16(3).U32(36).Text16("Ayşegül"),
    ];

    /// <summary>
    /// Built anew at each call from the fields above. An answer that is added to this class reaches
    /// the tests of cut and late answers only when it is listed here too.
    /// </summary>
    public static IEnumerable<PacketWriter> All =>
    [
        FastRules, FastRun, TalismanRules, TalismanRaised, TalismanWorn, BatchBegins, BatchGoesOn, BatchEnds, Recipes, NoMatch, Created, Lessons,
        LessonTaken, Costumes, Exchanged, MarketPage, MarketPast, MarketBought, Gifts, GiftTaken, GiftWaits, PuppetState, .. s_puppetNews,
    ];

    /// <summary>Hands an answer to the method that takes it, also without a connection.</summary>
    public static void To(Action<byte, Packet> panel, params PacketWriter[] answers)
    {
        // Leading bytes that the panel does not get in its packet; the last of them is passed on
        // its own. BatchGoesOn, 8 bytes long, becomes the byte 3 and a packet of the 4 bytes after
        // it. An answer therefore needs at least 4 bytes.
        const int opcodes = 4;
        foreach (var bytes in answers.Select(answer => answer.ToArray()))
            panel(bytes[opcodes - 1], Packet.Wrap(bytes, opcodes, bytes.Length - opcodes));
    }

    /// <summary>
    /// Writes into the writer it is given and returns that same one. After the count of 5 come 500
    /// with 90, 1,000 with 80, and so on down to 2,500 with 50; the count and the end of the loop
    /// must change together.
    /// </summary>
    private static PacketWriter Steps(PacketWriter rules)
    {
        rules.U8(5);
        for (byte grade = 0; grade < 5; grade++)
            rules.U32(500u * (grade + 1u)).U8((byte)(90 - 10 * grade));
        return rules;
    }
}
