/*
 * Checks how legacy file paths reach real files. ContentSource.Normalize turns a path into a key,
 * a bound FolderContentSource looks the key up, and FileReader, FileIO.Exists and s_pfnFindFiles
 * all read through that binding. One temporary folder plays the game data and another the player's
 * own folder. The binding, the base path and the pool counters are static, so Dispose has to undo
 * the binding and the path after each test.
 */
namespace Velquor.Tests.Core;

public sealed class ContentSourceTests : IDisposable
{
    private readonly TempFolder _data = new();
    private readonly TempFolder _user = new();

    /// <summary>
    /// Unbinds before the folders are deleted, so that the static source does not go on pointing at
    /// a folder that is gone.
    /// </summary>
    public void Dispose()
    {
        ContentSource.Unbind();
        CQ7Base.PathSet("");
        _data.Dispose();
        _user.Dispose();
    }

    private void Write(TempFolder folder, string path, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(folder[path])!);
        File.WriteAllText(folder[path], text);
    }

    /// <summary>
    /// Gives null when the file cannot be opened, which lets a test tell a missing file from an
    /// empty one.
    /// </summary>
    private static string? Text(string path)
    {
        using var reader = new FileReader();
        return reader.OpenExisting(path) ? Utilities.Enc.GetString(reader.Memory()) : null;
    }

    /// <summary>
    /// Outer blanks go, backslashes become slashes, letters are lowered and the data root is cut
    /// off in any case. Empty and . parts vanish, and .. takes back the part before it:
    /// data/item//./x/../Sword.tbl becomes item/sword.tbl. At the top .. has nothing to take back,
    /// so ..\..\etc/passwd stays below the root as etc/passwd. İ is kept as it is, since lowering
    /// it would give another name.
    /// </summary>
    [Theory]
    [InlineData(" Data\\Item\\Sword.TBL ", "item/sword.tbl")]
    [InlineData("data/item//.\\x/../Sword.tbl", "item/sword.tbl")]
    [InlineData("..\\..\\etc/passwd", "etc/passwd")]
    [InlineData("ITEM\\İ.tbl", "item/İ.tbl")]
    [InlineData("C:\\a.txt", "c:/a.txt")]
    [InlineData("", "")]
    [InlineData(null, "")]
    public void A_legacy_path_becomes_a_key_below_the_data_root(string? path, string key)
    {
        CQ7Base.PathSet("Data");
        Assert.Equal(key, ContentSource.Normalize(path));
        Assert.Equal(key.StartsWith("c:"), ContentSource.IsAbsolute(key));
    }

    [Fact]
    public void A_file_is_found_in_any_case_and_with_either_separator()
    {
        Write(_data, "Object/Tree.Q7Mesh", "tree");
        Write(_data, "Object/stone.q7mesh", "stone");
        ContentSource.Bind(new FolderContentSource(_data.Path));
        Assert.Equal("tree", Text("OBJECT\\tree.q7mesh"));
        Assert.Equal("stone", Text("object/Stone.Q7MESH"));
        Assert.True(FileIO.Exists("object\\TREE.Q7MESH"));
        // A folder does not count as a file.
        Assert.False(FileIO.Exists("object"));
        Assert.Null(Text("object\\none.q7mesh"));
        // Climbing out with .. and then naming the full path of an existing file must still not
        // open it.
        Assert.Null(Text("..\\" + _data.Path + "\\Object\\Tree.Q7Mesh"));

        // This file appears after lookups have already been made, so nothing remembered from those
        // may hide it.
        Write(_data, "Object/New.q7mesh", "new");
        Assert.Equal("new", Text("Object\\New.q7mesh"));
        // Names come back lowered and sorted, and the folder may be given with or without a
        // closing separator.
        Assert.Equal(["new.q7mesh", "stone.q7mesh", "tree.q7mesh"], GameProcMainDef.s_pfnFindFiles("Object\\", "*.*"));
        Assert.Equal(["stone.q7mesh"], GameProcMainDef.s_pfnFindFiles("OBJECT", "S?one*"));
        Assert.Empty(GameProcMainDef.s_pfnFindFiles("none", "*"));
    }

    [Fact]
    public void Read_buffers_go_back_to_the_pool_and_a_watcher_sees_every_read()
    {
        Write(_data, "a.txt", "a");
        ContentSource.Bind(new FolderContentSource(_data.Path));
        // The counters are static and go on from earlier tests, so only their growth is compared.
        var (rents, returns) = (FileIO.PoolRents, FileIO.PoolReturns);
        Assert.Equal("a", Text("a.txt"));
        Assert.Equal((rents + 1, returns + 1), (FileIO.PoolRents, FileIO.PoolReturns));

        var bound = FileIO.FileSource!;
        var seen = new List<string>();
        // Wraps the bound source. The watcher gets the path as the caller wrote it, A.TXT and not
        // the key a.txt.
        FileIO.FileSource = path =>
        {
            seen.Add(path);
            return bound(path);
        };
        Assert.Equal("a", Text("A.TXT"));
        Assert.Equal(["A.TXT"], seen);
        // With a source of its own in place the read still works but rents no pool buffer, so the
        // count stays at one above the start.
        Assert.Equal(rents + 1, FileIO.PoolRents);
    }

    [Fact]
    public void A_crest_picture_comes_from_the_players_own_folder_first()
    {
        Write(_data, "Symbol/symbol.bmp", "game");
        Write(_user, "Symbol/Symbol.bmp", "player");
        // This file and item.tbl exist only in the player's folder. Neither may be found, because
        // that folder serves just the files directly in Symbol, and a .. in the path must not
        // widen this.
        Write(_user, "Symbol/deep/x.bmp", "player");
        Write(_user, "item.tbl", "player");
        CQ7Base.HostUserDir = () => _user.Path;
        ContentSource.Bind(new FolderContentSource(_data.Path));
        Assert.Equal("player", Text("symbol\\SYMBOL.BMP"));
        Assert.Null(Text("Symbol\\deep\\x.bmp"));
        Assert.Null(Text("Symbol\\..\\item.tbl"));
    }

    [Fact]
    public void A_missed_file_is_tried_again_under_its_corrected_name()
    {
        Write(_data, "sword.tbl", "sword");
        ContentSource.Bind(new FolderContentSource(_data.Path));
        // The correction is applied to a name that was missed. For axe.tbl it changes nothing, so
        // the file stays missing.
        ContentSource.CorrectName = path => path.Replace("swrod", "sword");
        Assert.Equal("sword", Text("swrod.tbl"));
        Assert.True(FileIO.Exists("swrod.tbl"));
        Assert.False(FileIO.Exists("axe.tbl"));
        Assert.Throws<ArgumentNullException>(() => ContentSource.Bind(null!));
    }
}
