/*
 * Plays random item actions from a seed, once with the usual client and once with the phone's, and
 * asks whether the expected deeds came up. ItemShuffle.Run does the playing and fills Fates; the
 * tests here only look at its keys. After a fixed number of actions a test goes on in blocks of
 * 100, until no deed is missing or the upper limit is reached.
 */
namespace Velquor.Tests.Practice;

public sealed class ItemShuffleTests
{
    public static TheoryData<int> Orders => [.. Seeds.Given(usual: 20)];

    [Theory]
    [MemberData(nameof(Orders))]
    public void No_item_is_lost_doubled_or_shown_where_it_is_not(int seed)
    {
        // At most (6000 - 2000) / 100 = 40 further blocks follow the first run.
        const int actions = 2000, mostActions = 6000;
        string[] deeds =
        [
            "prompt", "late", "overdue", "missing", "refused", TradeShuffle.Made, StorageShuffle.KeyUsed, .. StorageShuffle.Used,
            .. SealShuffle.Deeds, .. StallShuffle.Deals, .. CraftingShuffle.Deeds, .. ShopShuffle.Deals, .. MailShuffle.Deeds,
            .. GatheringShuffle.Finds, .. PetShuffle.Deeds, .. AnvilShuffle.Deeds, .. StoreShuffle.Deeds,
            .. PanelShuffle.Deeds, PanelShuffle.FastRun, .. MarketShuffle.Deeds, .. LifeShuffle.Deeds,
        ];
        using var play = new BagPlay(new ClientSetup { FrameTime = 0.1f });
        var shuffle = new ItemShuffle(play, seed);
        shuffle.Run(actions);

        // The more features take part, the longer the rarest deed may let itself be waited for.
        for (var played = actions; played < mostActions && !deeds.All(shuffle.Fates.ContainsKey); played += 100)
            shuffle.Run(100);
        // What remains are the deeds that never became a key of Fates, so a failure names them.
        Assert.Empty(deeds.Except(shuffle.Fates.Keys));
    }

    [Theory]
    [MemberData(nameof(Orders))]
    public void Nor_is_one_that_a_finger_moves(int seed)
    {
        // Here at most ten blocks of 100 follow the first 600 actions.
        const int actions = 600, mostActions = 1600;
        string[] deeds = [.. FingerShuffle.Deeds, .. LifeShuffle.Deeds, "prompt", "late", "refused", .. StorageShuffle.Used, "Purchased for", "Sold for"];
        using var play = new BagPlay(ClientSetup.Phone with { FrameTime = 0.1f });
        var shuffle = new ItemShuffle(play, seed);
        shuffle.Run(actions);
        for (var played = actions; played < mostActions && !deeds.All(shuffle.Fates.ContainsKey); played += 100)
            shuffle.Run(100);
        Assert.Empty(deeds.Except(shuffle.Fates.Keys));
    }
}
