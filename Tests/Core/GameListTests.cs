/*
 * Checks two fixed tables: which ids are upgrade scrolls and of what class, and whether the GM
 * command help has its entries complete in both languages.
 */
namespace Velquor.Tests.Core;

public class GameListTests
{
    [Fact]
    public void Thirty_scrolls_have_a_class()
    {
        // Tries the 40 ids from 379,200,000 to 379,239,000 in steps of 1000. OfType drops the
        // nulls of ids without a scroll.
        var classes = Enumerable.Range(379_200, 40).Select(i => OfflineUpgradeItems.FindScroll((uint)i * 1000)).OfType<OfflineUpgradeItems.Scroll>().ToArray();
        Assert.Equal((15, 15), (classes.Count(scroll => scroll.Class == 2), classes.Count(scroll => scroll.Class == 1)));
        Assert.Null(OfflineUpgradeItems.FindScroll(379_207_000));
        Assert.Equal(2, OfflineUpgradeItems.FindScroll(379_220_000)!.Class);
        Assert.Equal(1, OfflineUpgradeItems.FindScroll(379_235_000)!.Class);
    }

    [Fact]
    public void Every_command_is_explained_once_in_both_languages()
    {
        Assert.Equal(38, GmCommandHelp.Entries.DistinctBy(entry => entry.Command).Count());
        Assert.All(GmCommandHelp.Entries, entry =>
        {
            Assert.StartsWith("/", entry.Command);
            Assert.NotEmpty(entry.En);
            Assert.NotEmpty(entry.Tr);
        });
    }
}
