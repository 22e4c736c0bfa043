using System.Globalization;

namespace Velquor.Tests.Practice;

public sealed class ItemShuffleTests
{
    /// <summary>One, or what the variable SEEDS lists, as in "SEEDS=1,2,3 ./test ItemShuffle".</summary>
    public static TheoryData<int> Seeds =>
        [.. (Environment.GetEnvironmentVariable("SEEDS") ?? "20").Split(',').Select(seed => int.Parse(seed, CultureInfo.InvariantCulture))];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void No_item_is_lost_doubled_or_shown_where_it_is_not(int seed)
    {
        const int actions = 2000;
        using var play = new BagPlay(new ClientSetup { FrameTime = 0.1f });
        var shuffle = new ItemShuffle(play, seed);
        shuffle.Run(actions);
        Assert.All(["prompt", "late", "overdue", "missing", "refused"],
            fate => Assert.True(shuffle.Fates.ContainsKey(fate), $"No answer was {fate}."));
        Assert.Contains(TradeShuffle.Made, shuffle.Fates);
        Assert.All(SealShuffle.Deeds, deed => Assert.Contains(deed, shuffle.Fates));
        Assert.All(StallShuffle.Deals, deal => Assert.Contains(deal, shuffle.Fates));
        Assert.All(CraftingShuffle.Deeds, deed => Assert.Contains(deed, shuffle.Fates));
        Assert.All(ShopShuffle.Deals, deal => Assert.Contains(deal, shuffle.Fates));
        Assert.All(StorageShuffle.Used, storage => Assert.Contains(storage, shuffle.Fates));
        Assert.Contains(StorageShuffle.KeyUsed, shuffle.Fates);
        Assert.All(MailShuffle.Deeds, deed => Assert.Contains(deed, shuffle.Fates));
        Assert.All(GatheringShuffle.Finds, find => Assert.Contains(find, shuffle.Fates));
        Assert.All(PetShuffle.Deeds, deed => Assert.Contains(deed, shuffle.Fates));
        Assert.All(AnvilShuffle.Deeds, deed => Assert.Contains(deed, shuffle.Fates));
        Assert.All(StoreShuffle.Deeds, deed => Assert.Contains(deed, shuffle.Fates));
    }
}
