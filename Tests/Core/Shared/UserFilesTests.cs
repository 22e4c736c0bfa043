/*
 * Checks the player's own files: taking them over from an older install, reading and writing
 * texts, and saving window settings. HostUserDir points every path of UserFiles and
 * COffline2622Option at the temporary folder _new, while _old plays the earlier install. Failures
 * come back as null or false, not as exceptions.
 */
namespace Velquor.Tests.Core;

public sealed class UserFilesTests : IDisposable
{
    private readonly TempFolder _old = new();
    private readonly TempFolder _new = new();

    public UserFilesTests() => CQ7Base.HostUserDir = () => _new.Path;

    public void Dispose()
    {
        _old.Dispose();
        _new.Dispose();
    }

    [Fact]
    public void An_older_install_gives_only_what_the_new_one_lacks()
    {
        Directory.CreateDirectory(_old["CAPTURE"]);
        File.WriteAllText(_old["macro.ini"], "old");
        File.WriteAllText(_old["Option.ini"], "old");
        File.WriteAllText(_old["CAPTURE/ZU_1.png"], "old");
        File.WriteAllText(_new["Macro.Ini"], "new");

        // Macro.Ini is already there in other letter case and is kept, so only Option.ini and the
        // picture are copied. The closing separator must not matter.
        Assert.Equal(2, UserFiles.Migrate(_old.Path, _new.Path + "\\"));
        Assert.Equal("new", UserFiles.ReadText(UserFiles.MacroPath));
        Assert.Equal("old", UserFiles.ReadText(UserFiles.WindowOptionsPath));
        Assert.Equal("old", UserFiles.ReadText(UserFiles.CaptureFolder() + "\\ZU_1.png"));

        // Nothing is lacking any more, so a repeated run copies nothing. The same holds for a
        // folder onto itself in other case, an empty path and a missing folder.
        Assert.Equal(0, UserFiles.Migrate(_old.Path, _new.Path));
        Assert.Equal(0, UserFiles.Migrate(_old.Path, _old.Path.ToUpperInvariant()));
        Assert.Equal(0, UserFiles.Migrate("", _new.Path));
        Assert.Equal(0, UserFiles.Migrate(_old["none"], _new.Path));
    }

    [Fact]
    public void Text_files_are_written_whole_or_not_at_all()
    {
        var path = UserFiles.DataFolder() + "pm\\block.txt";
        Assert.Null(UserFiles.ReadText(path));
        // The folder pm does not exist yet and has to be made by the write.
        Assert.True(UserFiles.WriteText(path, "Ömer\n"));
        Assert.True(UserFiles.AppendText(path, "Ayşe\n"));
        Assert.Equal("Ömer\nAyşe\n", UserFiles.ReadText(path));
        // 0xC3 is the first byte of Ö in UTF-8, so the file starts with its text and not with a
        // byte order mark.
        Assert.Equal((byte)0xC3, File.ReadAllBytes(_new["pm/block.txt"])[0]);

        using var lines = new LogLines();
        Assert.False(UserFiles.WriteText(path + "\\below.txt", "x")); // its folder is a file
        Assert.Single(lines);
    }

    [Fact]
    public void A_list_that_could_not_be_read_is_not_written()
    {
        var path = UserFiles.DataFolder() + "friends.txt";
        UserFiles.WriteText(path, "Ömer\nAyşe\n");
        // Holding the file open without sharing makes the read fail although the file is there.
        using (new FileStream(_new["friends.txt"], FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.Null(UserFiles.ReadText(path));
        // After the failed read a caller would hold an empty list, and saving it would wipe the
        // names. The write stays refused until a read has succeeded, which the next line does.
        Assert.False(UserFiles.WriteText(path, "Can\n"));
        Assert.Equal("Ömer\nAyşe\n", UserFiles.ReadText(path));
        Assert.True(UserFiles.WriteText(path, "Can\n"));
    }

    [Fact]
    public void A_window_setting_is_saved_at_once()
    {
        COffline2622Option.StoreInt("subhp_x", 40);
        COffline2622Option.StoreInt("subhp_y", 50);
        Assert.Equal((40, 50, -1), (COffline2622Option.LoadInt("subhp_x", 0), COffline2622Option.LoadInt("subhp_y", 0), COffline2622Option.LoadInt("none", -1)));
        // The file is read directly to show that each value is on disk without a separate save
        // call. The second store must keep the first value.
        Assert.Equal("[Velquor2622]\r\nsubhp_x=40\r\nsubhp_y=50\r\n", File.ReadAllText(_new["Velquor2622.ini"]));
    }
}
