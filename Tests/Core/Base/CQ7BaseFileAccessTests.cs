/*
 * Checks the file handling in CQ7BaseFileAccess: what failures log, how names are stored, and how
 * long an object name may be. EngineFiles provides the content to read and collects the log lines.
 */
namespace Velquor.Tests.Core;

public class CQ7BaseFileAccessTests
{
    [Fact]
    public void A_file_that_is_missing_empty_or_unnamed_gives_one_line_and_an_empty_object()
    {
        using var files = new EngineFiles();
        var loaded = new CQ7BaseFileAccess { m_iLOD = 2 };
        // Lowercasing must turn "I" into a dotted "i" whatever the culture; Turkish rules would
        // give a dotless one.
        Assert.False(loaded.LoadFromFile("Item\\KILIÇ.Q7Plug"));
        Assert.False(loaded.LoadFromFile(null));
        files.Content = [];
        // The braces must reach the log unchanged, not be taken for a format placeholder.
        Assert.False(loaded.LoadFromFile("A{}.bin"));
        Assert.False(loaded.SaveToFile("B.bin"));
        loaded.m_szFileName = "";
        Assert.False(loaded.SaveToFile());

        // The level of detail set at the start is back to 0 after the failed loads.
        Assert.Equal(0, loaded.m_iLOD);
        Assert.Equal(
            [
                "warn item\\kiliç.q7plug - Can't open file (read)",
                "warn Can't open file (read)",
                "warn a{}.bin - Failed to read file (CQ7BaseFileAccess: failed to load length, EOF)",
                "warn b.bin - Can't open file(write)",
                "warn  Can't open file (write) - NULL String",
            ],
            files.Log);
    }

    [Fact]
    public void Names_are_kept_without_the_data_root()
    {
        var before = CQ7Base.s_szPath;
        try
        {
            CQ7Base.PathSet("D:\\Game");
            var file = new CQ7BaseFileAccess();
            // The root is matched without regard to case and cut off, along with the backslash
            // that PathSet appended.
            file.FileNameSet("d:\\GAME\\Chr\\I.Q7Chr");
            Assert.Equal(("d:\\game\\", "chr\\i.q7chr"), (CQ7Base.s_szPath, file.m_szFileName));
        }
        finally
        {
            CQ7Base.s_szPath = before;
        }
    }

    [Theory]
    [InlineData(256, true)]
    [InlineData(257, false)]
    public void An_object_name_has_up_to_256_bytes(int length, bool loads)
    {
        // The content is a four-byte length followed by that many bytes, so 257 is refused for its
        // size and not for missing data.
        using var files = new EngineFiles { Content = [.. BitConverter.GetBytes(length), .. new byte[length]] };
        Assert.Equal(loads, new CQ7BaseFileAccess().LoadFromFile("a"));
    }
}
