/*
 * Checks how the client patches looks of NPCs and which looks it remembers for a zone. The first
 * three tests change or build rows of the looks table and compare what the static helpers make of
 * them. The last one writes the file of remembered looks, plays several zone entries and reads the
 * file back.
 */
namespace Velquor.Tests.Practice;

/// <summary>Looks of NPCs that do not fit the client as the table has them, and the looks that are learned for the next entry.</summary>
public sealed class NpcLooksTests
{
    private const string Skeleton = @"Chr\odd.q7joint";

    [Theory]
    [InlineData(@"Chr\upc_abcd_face02.q7cpart", @"Chr\upc_abxy_face02.q7cpart")] // of the same nation, though not the first
    [InlineData("Chr/upc_qqqq_face02", @"Chr\upc_zzzz_face02")]
    [InlineData("upc_abcd_face02.q7cpart", "upc_abxy_face02.q7cpart")]
    [InlineData(@"Chr\UPC_ZZZZ_face07.q7cpart", @"Chr\UPC_ZZZZ_face07.q7cpart")]
    [InlineData(@"Chr\crab_face.q7cpart", @"Chr\crab_face.q7cpart")]
    public void A_players_face_is_exchanged_for_that_of_the_skeleton(string face, string fitted)
    {
        using var client = new WholeClient().Start();
        // Both rows share one skeleton, so two faces are on offer. A face of abcd goes to abxy,
        // and one of qqqq, which resembles neither, to the first row, zzzz. The number at the end
        // is kept, and a name without upc_ is left alone.
        foreach (var (race, prefix) in new[] { (1u, "upc_zzzz"), (2u, "upc_abxy") })
        {
            var looks = CGameBase.s_pTbl_UPC_Looks.Find(race)!;
            (looks.szJointFN, looks.szPartFNs[GameDef.PART_POS_FACE]) = (Skeleton, $@"Chr\{prefix}_face.q7cpart");
        }

        Assert.Equal(fitted, CGameProcMain.HeadOfSkeleton25(Skeleton, face, GameDef.PART_POS_FACE));
    }

    [Fact]
    public void A_missing_part_is_taken_from_a_player_with_the_same_skeleton()
    {
        using var client = new WholeClient().Start();
        var player = CGameBase.s_pTbl_UPC_Looks.Find(1)!;
        var npc = new __TABLE_PLAYER_LOOKS { szJointFN = player.szJointFN };
        npc.szPartFNs[GameDef.PART_POS_UPPER] = @"Chr\lost_upper.q7cpart";

        Assert.Equal(player.szPartFNs[GameDef.PART_POS_UPPER], CGameProcMain.NpcPartOrDefault25(npc, GameDef.PART_POS_UPPER));
        // The NPC names no lower part, so none is lent to it: only a named part that cannot be
        // found is replaced.
        Assert.Empty(CGameProcMain.NpcPartOrDefault25(npc, GameDef.PART_POS_LOWER));
    }

    [Theory]
    [InlineData(5, 8, @"Chr\sword_weave.q7cpart", true)]
    [InlineData(5, 0, @"Chr\body.q7cpart", false)]
    [InlineData(11710, 8, @"Chr\body.q7cpart", false)]
    [InlineData(5, 8, @"Chr\sword_wea.q7cpart", false)]
    [InlineData(5, 8, @"Chr\axe_wea_01.q7cpart", false)]
    [InlineData(5, 8, @"Chr\NpcWeapon01.q7cpart", false)]
    public void Only_an_NPC_with_free_hands_gets_what_the_server_names(uint look, int hand, string part, bool takes)
    {
        var row = new __TABLE_PLAYER_LOOKS { dwID = look, iJointRH = hand, iJointLH = 0, iJointLH2 = 0 };
        row.szPartFNs[6] = part;

        Assert.Equal(takes, CGameProcMain.NpcTakesHandItems25(row, null));
    }

    [Fact]
    public void The_looks_seen_in_a_zone_are_kept_newest_last_and_built_at_the_next_entry()
    {
        using var client = new WholeClient().Start();
        // Lines without a usable zone are dropped, and so are empty or unreadable entries. Of the
        // two lines for zone 7 the later counts, which gives 101 and 102, hence the 2 below.
        File.WriteAllText(CGameProcMain.OnYukleDosya86, "x:1\n:2\n7:9\r\n7:101,,x,102\n");
        var main = CGameProcedure.s_pProcMain!;

        main.NpcGordu86(105); // before any zone
        main.NpcOnYukle86(7);
        Assert.Equal(2, CGameProcMain.OnYukleSon86);
        foreach (var look in new[] { 103, 101, 0, 9999 })
            main.NpcGordu86(look);
        main.NpcOnYukle86(8);
        foreach (var look in Enumerable.Range(1, 41))
            main.NpcGordu86(look);
        main.NpcOnYukle86(7);

        // Starting from 101 and 102, seeing 103 adds it, seeing 101 again moves it to the end, 0
        // is ignored and 9999 is added. Four are kept but three are built. Zone 8 saw 41 and keeps
        // the last 40, from 2 to 41.
        Assert.Equal(3, CGameProcMain.OnYukleSon86);
        Assert.Equal($"7:102,103,101,9999\n8:{string.Join(',', Enumerable.Range(2, 40))}\n", File.ReadAllText(CGameProcMain.OnYukleDosya86));
    }
}
