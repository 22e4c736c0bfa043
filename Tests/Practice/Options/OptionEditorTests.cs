/*
 * Changes options through several editors in turn and checks that each leaves the others' entries
 * in the file. The client starts before the constructor makes the hands that work its panel.
 * Values are compared in the file, in the windows and in what the game goes by. The last test
 * covers a file that is locked or damaged while a single entry is written.
 */
namespace Velquor.Tests.Practice;

/// <summary>The settings panel, the options window and the game's options all write Option.ini.</summary>
public sealed class OptionEditorTests : IDisposable
{
    private readonly WholeClient _client = new WholeClient().Start();
    private readonly PanelHands _hands;

    public OptionEditorTests() => _hands = new PanelHands(_client);

    public void Dispose() => _client.Dispose();

    private static string OptionFile => OmbraOptionWindow.IniPath;

    [Fact]
    public void None_undoes_what_another_has_changed()
    {
        _client.Click("btn_option");
        _client.Click("chk_bgm");
        _client.Click("sel_l_uiscale");
        _client.Click("sel_r_gamesettings"); // nothing is saved yet
        var binder = PanelHands.Panel.Binder;
        _hands.Click("vsync");
        binder.SetValue("g_viewDist", 4);
        binder.SetValue("framelimit", 3);
        binder.SetValue("language", 1);
        _hands.Click("btn_close");
        _client.Step(2);
        // The window must show its own unsaved choices, music off and 90 %, together with what the
        // panel changed meanwhile. The binder was given positions, not values: 4 stands for a
        // distance of 300.
        Assert.Equal(("off", "off", "90 %", "300", "Türkçe"), (CUIOption.TestValue("vsync"), CUIOption.TestValue("bgm"), CUIOption.TestValue("uiscale"), CUIOption.TestValue("viewdist"), CUIOption.TestValue("language")));
        _client.Click("btn_ok");
        CheckAll("Bgm=0");

        // The game's own windows change the options in memory, and then write them all.
        COption25.Set("Sound/Bgm", 1);
        // This writes from memory, so an entry that the other two editors changed only in the file
        // would be overwritten with its old value here.
        Assert.True(COption25.Save(OptionFile));
        COption25.Apply();
        CheckAll("Bgm=1");

        void CheckAll(string music)
        {
            var stored = File.ReadAllLines(OptionFile);
            Assert.All([music, "VSyncEnabled=0", "Distance=300", "Language=TR", "LanguageSelect=1", "Scale=90"], line => Assert.Contains(line, stored));
            Assert.Equal((300, 120, false, true), (VelquorGraphics.G!.viewDist, VelquorSettings.Current.frameLimit, VelquorSettings.Current.vsync, Q7Lang.IsTurkish));
        }
    }

    [Fact]
    public void The_language_chosen_at_the_first_start_outlasts_a_change_of_the_graphics()
    {
        var question = COffline2622LanguageSelect.Make()!;
        _client.Click(question.Find("btn_tur")!);
        _client.Click(question.Find("btn_ok")!);
        VelquorGraphics.LowestPreset();
        Assert.Equal(("TR", "1"), (VelquorSettingsPanel.IniValue("Velquor", "Language"), VelquorSettingsPanel.IniValue("Velquor", "LanguageChosen")));
    }

    [Fact]
    public void A_file_that_cannot_be_read_is_not_replaced_by_a_single_option()
    {
        COption25.Set("Mouse/RoateSpeed", 250);
        COption25.Save(OptionFile);
        var before = File.ReadAllText(OptionFile);
        // The using covers just the next statement, so the file is free again when it is compared.
        using (File.Open(OptionFile, FileMode.Open, FileAccess.Read, FileShare.None)) // another program holds it
            VelquorSettingsPanel.WriteIni("Screen", "VSyncEnabled", "0");
        Assert.Equal(before, File.ReadAllText(OptionFile));

        File.WriteAllBytes(OptionFile, [1, 2, 3, 0, 255]);
        VelquorSettingsPanel.WriteIni("Screen", "VSyncEnabled", "0");
        // The 250 is not in the five bytes written above, so the entries from before the damage
        // must have been brought back, not just the new one written.
        Assert.Equal(("0", "250"), (VelquorSettingsPanel.IniValue("Screen", "VSyncEnabled"), VelquorSettingsPanel.IniValue("Mouse", "RoateSpeed")));
        Assert.True(File.Exists(OptionFile + ".damaged"));
    }
}
