/*
 * Checks that the settings store reads leniently, writes one fixed format and does not lose a
 * user's file. Each test works on real files in its own temporary folder. LoadFile and SaveFile
 * report failure by their result, and the store remembers how the last load went, since that
 * decides whether a save may replace the file.
 */
using System.Text;

namespace Velquor.Tests.Core;

public sealed class CIniTests : IDisposable
{
    private readonly TempFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void Settings_come_back_as_they_were_saved()
    {
        var path = _folder["New\\Option.ini"];
        var ini = new CIni(path);
        // A line break would split the entry, so it is saved as one space. The outer spaces reach
        // the file but are trimmed on reading, and only the first equals sign separates.
        ini.SetString("Velquor", "Name", " Ömer=İ\r\nx ");
        ini.SetInt("Sound", "Volume", -7);
        Assert.True(ini.SaveFile(path));
        Assert.Equal("[Velquor]\r\nName= Ömer=İ x \r\n\r\n[Sound]\r\nVolume=-7\r\n", File.ReadAllText(_folder["New/Option.ini"]));

        var again = new CIni();
        Assert.True(again.LoadFile(path));
        Assert.Equal("Ömer=İ x", again.GetRaw("VELQUOR", "NAME"));
        Assert.Equal(-7, again.GetInt("sound", "volume", 1));
        Assert.False(File.Exists(_folder["New/Option.ini.tmp"]));
    }

    [Fact]
    public void A_file_is_read_leniently()
    {
        // Holds a byte order mark, both kinds of comment, text behind a section's name, a key
        // given twice, whose last value wins, and a line without an equals sign.
        File.WriteAllText(_folder["a.ini"], "\uFEFF; note\n# note\n\n [ Main ] rest\n a = 1 \na=2\nnonsense\n[Tessun]\nServer=3\n");
        var ini = new CIni();
        Assert.True(ini.LoadFile(_folder["a.ini"]));
        Assert.Equal([new("a", "2")], ini.GetSection("main"));
        // The section Tessun is found under the name Velquor.
        Assert.Equal(3, ini.GetInt("Velquor", "Server", 0));
        Assert.Equal("3", ini.GetRaw("Velquor", "Server"));
    }

    [Fact]
    public void A_default_is_kept_in_memory_only()
    {
        File.WriteAllText(_folder["a.ini"], "[Main]\nWidth=wide\n");
        var ini = CIni.Read(_folder["a.ini"]);
        Assert.Equal(1024, ini.GetInt("Main", "Width", 1024));
        Assert.True(ini.GetBool("Main", "Full", true));
        // Asking with a default stores it, both for a missing key and for a value that is no
        // number.
        Assert.Equal("1024 1", ini.GetRaw("Main", "Width") + " " + ini.GetRaw("Main", "Full"));
        Assert.Equal("[Main]\nWidth=wide\n", File.ReadAllText(_folder["a.ini"]));
    }

    [Fact]
    public void A_file_that_cannot_be_read_survives_load_set_and_save()
    {
        var path = _folder["a.ini"];
        File.WriteAllText(path, "[Main]\na=1\nb=2\n");
        var ini = new CIni();
        using (new FileStream(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            using var lines = new LogLines();
            Assert.False(ini.LoadFile(path));
            Assert.Single(lines);
        }
        ini.SetInt("Main", "a", 9);
        // The file is free again by now, so the refusal comes from the failed load: saving would
        // replace b=2 with a store that never saw it.
        Assert.False(ini.SaveFile(path));
        Assert.Equal("[Main]\na=1\nb=2\n", File.ReadAllText(path));

        Assert.True(ini.LoadFile(path));
        ini.SetInt("Main", "a", 9);
        Assert.True(ini.SaveFile(path));
        Assert.Equal("[Main]\r\na=9\r\nb=2\r\n", File.ReadAllText(path));
    }

    [Fact]
    public void A_damaged_file_is_told_once_and_set_aside_by_the_next_save()
    {
        var path = _folder["a.ini"];
        // The byte FF never occurs in UTF-8, so this cannot be read as text.
        File.WriteAllBytes(path, [.. Enumerable.Repeat((byte)0xFF, 300)]);
        var ini = new CIni();
        using (var lines = new LogLines())
        {
            Assert.False(ini.LoadFile(path));
            Assert.Single(lines);
        }
        ini.SetInt("Main", "a", 9);
        // Unlike a locked file, a damaged one does not block saving; its 300 bytes move to a copy
        // beside it.
        Assert.True(ini.SaveFile(path));
        Assert.True(ini.LoadFile(path));
        Assert.Equal(300, new FileInfo(path + ".damaged").Length);
    }

    [Fact]
    public void A_damaged_file_never_throws()
    {
        var path = _folder["a.ini"];
        var sample = Encoding.UTF8.GetBytes("[Velquor]\r\nName=Ömer\r\nGamma=5\r\n\r\n[Sound]\r\nVolume=80\r\n");
        Fuzz.Run<NotSupportedException>(sample, bytes =>
        {
            File.WriteAllBytes(path, bytes);
            new CIni().LoadFile(path);
        }, rounds: 300);
    }

    [Fact]
    public void Without_a_file_the_store_is_empty()
    {
        var ini = new CIni();
        Assert.False(ini.LoadFile(""));
        Assert.False(ini.SaveFile(""));
        Assert.False(ini.LoadFile(_folder["none.ini"]));
        Assert.Null(ini.GetRaw("Main", "a"));
        Assert.Empty(ini.GetSection("Main"));
        // A file that does not exist has nothing to lose, so the failed load does not prevent the
        // save.
        Assert.True(ini.SaveFile(_folder["none.ini"]));
    }
}
