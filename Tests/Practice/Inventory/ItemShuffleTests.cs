namespace Velquor.Tests.Practice;

public sealed class ItemShuffleTests
{
    [Theory]
    [InlineData(20)]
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
        Assert.All(PetShuffle.Deeds, deed => Assert.Contains(deed, shuffle.Fates));
        Assert.All(AnvilShuffle.Deeds, deed => Assert.Contains(deed, shuffle.Fates));
        Assert.All(StoreShuffle.Deeds, deed => Assert.Contains(deed, shuffle.Fates));
    }
}
