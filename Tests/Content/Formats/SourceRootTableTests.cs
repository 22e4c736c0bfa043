/*
 * Checks how SourceRootTable parses tab-separated lines: headings, notes and lines without a path
 * are skipped, and fields are trimmed.
 */
namespace Velquor.Tests.Content.Formats;

public sealed class SourceRootTableTests
{
    [Fact]
    public void Secondary_folders_count_only_when_every_record_names_its_kind()
    {
        string[] lines = ["yol\tkok\tbirincil", "# a note\tx\t0", "", @"Item\Sword.TBL" + "\t main \t1\r", "ui/a.uif\told\t 0 ", "\tnone\t0"];
        var table = SourceRootTable.Parse(lines);
        Assert.Equal((2, 1, true), (table.Count, table.SecondaryCount, table.HasPrimaryColumn));
        Assert.Equal(("main", null), (table.RootOf(SourceRootTable.EditorKey(@"ITEM\sword.tbl")), table.RootOf(null)));
        Assert.Equal((false, true, true), (table.IsListed("ui/a.uif"), table.IsListed("item/sword.tbl"), table.IsListed(null)));

        // One record without a third column turns off the whole distinction, so ui/a.uif, unlisted
        // before because of its 0, is listed again.
        table = SourceRootTable.Parse([.. lines, "b\tmain"]);
        Assert.Equal((3, 0, false, true), (table.Count, table.SecondaryCount, table.HasPrimaryColumn, table.IsListed("ui/a.uif")));
        // A missing table gives null, not an exception.
        Assert.Null(SourceRootTable.Load("no such folder/file"));
    }
}
