/*
 * Clicks through the options window of a whole client by control ids, keeping a picture at each
 * stage. Option.ini is read only after the client has stopped, and must then hold every changed
 * setting.
 */
namespace Velquor.Tests.Practice;

/// <summary>The options, opened from the log-in. The pictures stay in artifacts/pictures/options.</summary>
public sealed class OptionsRoadTests
{
    [Theory]
    [InlineData(UiSet.PC, "EN")]
    [InlineData(UiSet.Mobil, "TR")]
    public void A_player_changes_language_music_and_the_size_of_everything(UiSet set, string language)
    {
        using var client = new WholeClient(new ClientSetup { Set = set, Language = language, Size = (1600, 1000) }).Start();
        client.Click("btn_option");
        Keep("1-opened");
        // The size is clicked twice because the expected Scale=80 belongs to two steps, while one
        // click turns the language from EN to TR or back.
        foreach (var control in (string[])["chk_window", "chk_bgm", "sel_l_language", "sel_l_uiscale", "sel_l_uiscale"])
            client.Click(control);
        Keep("2-changed");
        client.Click("btn_apply");
        Keep("3-applied");
        client.Click(60, 60); // beside the window, which stays in front
        client.Strike(Key.Enter);
        Assert.False(CUIOption.IsOpen);
        Keep("4-closed");

        client.Stop();
        foreach (var line in (string[])["Bgm=0", "WindowMode=1", "Scale=80", language == "EN" ? "Language=TR" : "Language=EN"])
            Assert.Contains(line, client.Read("Option.ini"));

        void Keep(string name) => client.Picture($"options/{set}-{language}-{name}");
    }
}
