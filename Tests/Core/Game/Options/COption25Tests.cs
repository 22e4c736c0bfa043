/*
 * Checks COption25, which holds the option values in static state and reads and writes them as an
 * ini file. The constructor points HostIniPath at a file in a temporary folder, so that writes
 * made without a path land there too, and fixes the UI set to PC. Load writes a text to that file
 * and loads it. Because values outlive a test, a test sets or loads what it depends on.
 */
namespace Velquor.Tests.Core;

public sealed class COption25Tests : IDisposable
{
    private readonly TempFolder _folder = new();
    private readonly string _ini;

    public COption25Tests()
    {
        _ini = _folder["Option.ini"];
        CUIOption.HostIniPath = () => _ini;
        UiSets.Override = UiSet.PC;
    }

    public void Dispose() => _folder.Dispose();

    private void Load(string text)
    {
        File.WriteAllText(_ini, text);
        COption25.Load(_ini);
    }

    [Fact]
    public void Every_option_outlives_a_restart_and_other_settings_stay()
    {
        File.WriteAllText(_ini, "[Login]\r\nAccount=ada\r\n");
        // Gives each option a value other than its default, so one that is not saved shows up
        // after the reload.
        foreach (var def in COption25.Defs)
            COption25.Set(def.Id, def.Default == def.Max ? def.Min : def.Max);
        var set = COption25.Defs.Select(def => COption25.Get(def.Id)).ToArray();
        Assert.True(COption25.Save(_ini));

        // This file does not exist, so loading it brings the defaults back. Without this step the
        // values still in memory could pass for loaded ones.
        COption25.Load(_folder["none.ini"]);
        Assert.NotEqual(set, COption25.Defs.Select(def => COption25.Get(def.Id)));
        COption25.Load(_ini);
        Assert.Equal(set, COption25.Defs.Select(def => COption25.Get(def.Id)));

        var ini = CIni.Read(_ini);
        Assert.Equal(("ada", "EN"), (ini.GetRaw("Login", "Account"), ini.GetRaw("Velquor", "Language")));
    }

    /// <summary>
    /// Covers an empty file, binary noise, and an ini with an unclosed section, a key without a
    /// name, text for a number, a value below its bounds and one too large for an int.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("\0\u0001garbage ÿÿÿ\0")]
    [InlineData("[ViewPort\nDistance=far\n=\n[NewLootingSystem]\nFlag=-1x\nVersion=3\n[Graphic2]\nBright=99999999999")]
    public void A_damaged_file_gives_defaults(string text)
    {
        // Moves one value off its default first, so that the load has something to reset.
        COption25.Set("ViewPort/Distance", 300);
        Load(text);
        Assert.All(COption25.Defs, def => Assert.Equal(def.Default, COption25.Get(def.Id)));
        Assert.True(COption25.Save(_ini));
    }

    /// <summary>
    /// Distance is held between 100 and 500, and a Version of 3 comes back as 12. Ids are
    /// case-sensitive: viewport/distance names no option, so setting it does nothing and reading it
    /// gives 0.
    /// </summary>
    [Theory]
    [InlineData("ViewPort/Distance", 50, 100)]
    [InlineData("ViewPort/Distance", 900, 500)]
    [InlineData("NewLootingSystem/Version", 3, 12)]
    [InlineData("viewport/distance", 300, 0)]
    public void Values_stay_within_their_bounds(string id, int value, int stored)
    {
        COption25.Set(id, value);
        Assert.Equal(stored, COption25.Get(id));
    }

    /// <summary>
    /// Keys under [Velquor] win over the option's own section, so 250 beats 50 and 80 beats 70.
    /// Effect=0 counts only beside Hdr25; alone it gives 1. A Flag written unsigned is taken over
    /// bit by bit: 4294901759 - 4294967296 = -65537.
    /// </summary>
    [Theory]
    [InlineData("[Velquor]\nLanguage=EN\n[Language]\nLanguageSelect=1", "Language/LanguageSelect", 0)]
    [InlineData("[Language]\nLanguageSelect=0", "Language/LanguageSelect", 0)]
    [InlineData("[Velquor]\nMouseSensitivity=250\n[Mouse]\nRoateSpeed=50", "Mouse/RoateSpeed", 250)]
    [InlineData("[Velquor]\nUIScale=80\n[UIScale]\nScale=70", "UIScale/Scale", 80)]
    [InlineData("[Graphic2]\nEffect=0", "Graphic2/Effect", 1)]
    [InlineData("[Graphic2]\nEffect=0\nHdr25=1", "Graphic2/Effect", 0)]
    [InlineData("[NewLootingSystem]\nFlag=4294901759", "NewLootingSystem/Flag", -65537)]
    public void Older_and_second_keys_count(string text, string id, int value)
    {
        Load(text);
        Assert.Equal(value, COption25.Get(id));
    }

    [Fact]
    public void What_is_kept_at_once_outdoes_a_change_not_saved_yet()
    {
        Load("");
        COption25.Change("UserOption/Whisper", 1);
        // Keep has to replace the pending 1 as well as the stored value, so the 0 holds both
        // before and after DropChanges.
        COption25.Keep("UserOption/Whisper", 0);
        Assert.False(COption25.RejectWhisper25());
        COption25.DropChanges();
        Assert.False(COption25.RejectWhisper25());
    }

    [Fact]
    public void Small_texts_are_kept_as_one_line_and_written_only_when_they_change()
    {
        COption25.SetText("Note", "a\r\nb");
        // Both characters of the line break become a space, hence two of them, and the name is
        // found whatever its case.
        Assert.Equal("a  b", COption25.GetText("note", ""));
        // With the file gone, a write would show by its return; setting the same text again must
        // not cause one.
        File.Delete(_ini);
        COption25.SetText("Note", "a\r\nb");
        Assert.False(File.Exists(_ini));
        Assert.Equal("none", COption25.GetText("missing", "none"));
    }

    [Fact]
    public void Applying_reaches_engine_language_and_screen_once()
    {
        var screens = new List<bool>();
        CUIOption.HostApplyScreen = (windowed, _, _, _) => screens.Add(windowed);
        CQ7Base.s_Options = new __Options();
        COption25.Set("ViewPort/Distance", 400);
        COption25.Set("Screen/WindowMode", 1);
        COption25.Set("Language/LanguageSelect", 1);
        COption25.Apply();
        // The second call finds the window mode unchanged, so the screen is not switched again and
        // the list keeps one entry.
        COption25.Apply();
        Assert.Equal((400, 1, true), (CQ7Base.s_Options.iViewDist, CQ7Base.s_Options.iUseShadow, Q7Lang.IsTurkish));
        Assert.Equal([true], screens);
    }
}
