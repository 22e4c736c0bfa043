/*
 * Tests how the server reads "+give", "+lend" and "+deliver": who gets the item, which item is
 * meant, how many, and what is answered otherwise. The lines go through Say straight into
 * World.TryingWords, without a client, and Say returns what was sent meanwhile. Results are read
 * from the characters' items on the server. Several tests rename the neighbour so that a player
 * and an item share a word.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>"+give" and its like take items as players know them.</summary>
public sealed class GiftWordTests : RequestTest
{
    /// <summary>
    /// An item's refinement is added to its number: Reedcutter +3 is 210002003.
    /// </summary>
    private const uint Turnip = 389199000, Reedcutter = 210002000, Talisman = 811070000, Key = 800442000, OwnRing = 333002000;

    [Fact]
    public void An_item_is_given_by_its_name_or_number()
    {
        // With a player called Crab about, "Crab Claw" must still be read as the item and not as a
        // claw for Crab.
        Neighbour.Character.Name = "Crab";
        // Assert.Multiple runs all the lines and reports every failure, not just the first.
        Assert.Multiple([.. new (string Line, uint Item, int Count, int Slots)[]
        {
            ("+give Crab Claw 3", Claw, 3, 1), ("+give Crab Claw 1,000", Claw, 1000, 1), ("+give Yengeç Kıskacı 1.000", Claw, 1000, 1), ("+GIVE CRAB CLAW", Claw, 1, 1), ("+GİVE YENGEÇ KISKACI 2", Claw, 2, 1), ("+give yengec  kiskaci 12", Claw, 12, 1),
            ("+give Isırgan Çorbası", Broth, 1, 1), ("+give ISIRGAN ÇORBASI 9999", Broth, 9999, 1), ("+give isirgan corbasi", Broth, 1, 1),
            ("+give herons bill", 510003000, 1, 1), ("+give [VIP] Storage Key", Key, 1, 1), ("+give vip storage key", Key, 1, 1), ("+give ring of tilda", OwnRing, 1, 1),
            ("+give Reedcutter +3", Reedcutter + 3, 1, 1), ("+give Reedcutter (+10) 2", Reedcutter + 10, 1, 2), ("+give Kamış Biçen +0", Reedcutter, 1, 1),
            ("+give Heron Talisman (+2)", Talisman + 2, 1, 1), ("+give the lost boathook", 210003901, 1, 1),
            ("+give 379001000", Claw, 1, 1), ("+give 379001000 5", Claw, 5, 1), ("+give Tilda 379001000 5", Claw, 5, 1), ("+give tılda turnip 4", Turnip, 4, 1),
            ("+give 310001000 3", 310001000, 1, 3), ("+lend Reedcutter 5", Reedcutter, 1, 1),
        }.Select(one => (Action)(() =>
        {
            Own.Items.Clear();
            // Without this limit raised, 9999 of a thing could fail by its weight.
            Hero.Values = Hero.Values with { MaxWeight = int.MaxValue };
            Say(one.Line);
            // Equal stacks are counted together: three axes give "3 with 1 of 310001000", three
            // claws "1 with 3 of 379001000". The line stands on both sides only to show in a
            // failure which one it was.
            Assert.Equal((one.Line, $"{one.Slots} with {one.Count} of {one.Item}"),
                (one.Line, string.Join(", ", Own.Items.Values.CountBy(item => $"with {item.Count} of {item.Number}").Select(slots => $"{slots.Value} {slots.Key}"))));
        }))]);
    }

    [Fact]
    public void Another_player_gets_what_is_named_behind_him()
    {
        Neighbour.Character.Name = "Crab";
        Neighbour.Character.Items.Clear();
        Own.Items.Clear();
        // The first Crab is the player, the rest names the item.
        Say("+give Crab Crab Claw 3");
        Say("+give crab 389199000");
        // Now the player bears an item's name; with a number behind it, Turnip has to mean the
        // player.
        Neighbour.Character.Name = "Turnip";
        Say("+give Turnip 392000000");
        Neighbour.Character.Name = "Crab";
        Assert.Equal([(Claw, 3), (Turnip, 1), (392000000u, 1)], Neighbour.Character.Items.Values.Select(item => (item.Number, (int)item.Count)));
        // With a limit of 0 even a turnip is too heavy.
        Neighbour.Values = Neighbour.Values with { MaxWeight = 0 };
        Assert.Contains("Turnip is too heavy for Crab.", Say("+give Crab Turnip"));
        Assert.Contains("Write: +give [PLAYER] ITEM", Say("+give Crab"));
        Assert.Contains("Names like it: Crab Claw", Say("+give Crab Clow"));
        Assert.Contains("Names like it: Turnip", Say("+give Crab Turnp 5"));
        Assert.Contains("Nobody here is called Krab. / ", Say("+give Krab Turnip"));
        Assert.Empty(Own.Items);
    }

    /// <summary>
    /// A count that is badly grouped, like "1,00", is taken as part of the name and finds no item,
    /// while a readable one outside the range, even one of twenty digits, is answered with the
    /// range.
    /// </summary>
    [Theory]
    [InlineData("+give", "Write: +give [PLAYER] ITEM")]
    [InlineData("+give Crab Clow 3", "There is no such item. Names like it: Crab Claw")]
    [InlineData("+give yengeç kıskaç", "There is no such item. Names like it: Crab Claw")]
    [InlineData("+give broth", "Pike Broth, ")]
    [InlineData("+give Heron Talismn", "Names like it: Heron Talisman, ")]
    [InlineData("+give Ring of Tilde", "Names like it: Ring of Tilda, ")]
    [InlineData("+give Reedcutter +9", "There is no such item. Names like it: Reedcutter")]
    [InlineData("+give Reedcutter +1001", "There is no such item. Names like it: Reedcutter")]
    [InlineData("+give Crab Claw +1", "There is no such item. Names like it: Crab Claw")]
    [InlineData("+give Experience 500", "There is no such item.")]
    [InlineData("+give 7", "There is no such item.")]
    [InlineData("+give ?", "There is no such item.")]
    [InlineData("+give Crab Claw 1,00", "There is no such item.")]
    [InlineData("+give Crab Claw 10,000", "goes from 1 to 9,999.")]
    [InlineData("+give Crab Claw 0", "goes from 1 to 9,999.")]
    [InlineData("+give Crab Claw -3", "goes from 1 to 9,999.")]
    [InlineData("+give 379001000 10000", "goes from 1 to 9,999.")]
    [InlineData("+give Crab Claw 99999999999999999999", "goes from 1 to 9,999.")]
    [InlineData("+give Crell 2100000001", "goes from 1 to 2,100,000,000.")]
    [InlineData("+give Crell 2100000000", "The purse of Tilda has no room for that much.")]
    [InlineData("+lend Crell 5", "Write: +lend ITEM HOURS")]
    [InlineData("+deliver Crell 5", "Write: +deliver ITEM")]
    public void Who_gets_nothing_is_told_why(string line, string why)
    {
        // The single coin matters for Crell: 2,100,000,000 is an allowed amount, but no longer
        // fits on top of 1.
        Own.Money = 1;
        var before = Kept();
        Assert.Contains(why, Say(line));
        // A refusal must leave no trace, so the state is compared as a whole.
        Assert.Equal(before, Kept());
    }

    [Fact]
    public void Numbers_behind_a_word_may_have_signs_between_their_thousands() =>
        Assert.Equal([1000, 1000, 1_234_567, 12, -1, -1, -1, -1, -1, -1],
            TryingWord.NumbersOf(["1,000", "1.000", "1.234.567", "0012", "1.234,567", "1,00", ",000", "1000,000", "-5", "9.999.999.999"]));

    [Fact]
    public void A_full_bag_takes_only_what_joins_a_stack()
    {
        Own.Items.Clear();
        Say("+give Crab Claw");
        // The claw holds one slot, so one hat too many is asked for. The gift is refused whole:
        // not even the hats that would fit arrive.
        Assert.Contains($"The bag of Tilda has no room for {Bags.Slots} x Fair-day Hat.", Say($"+give Fair-day Hat {Bags.Slots}"));
        Assert.Single(Own.Items);
        Say($"+give Fair-day Hat {Bags.Slots - 1}");
        Assert.Equal(Bags.Slots, Own.Items.Count);
        Assert.Contains("has no room for The Lost Boathook.", Say("+give The Lost Boathook"));
        // No slot is free, but the two join the one in the first slot, making 3.
        Say("+give Crab Claw 2");
        Assert.Equal(3, Own.Items[ItemSlot.Bag].Count);
    }

    private Visitor Neighbour => World.Players.InWorld.First(player => player.IsResident);

    /// <summary>
    /// Take must return true for refused lines too, since it tells that the line was a command and
    /// not that something was given.
    /// </summary>
    private string Say(string line) => ReadDuring(() => Assert.True(World.TryingWords.Take(Hero, line)));
}
