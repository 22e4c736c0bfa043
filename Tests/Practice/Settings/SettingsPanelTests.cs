/*
 * Drives the settings panel through a whole client, once for each pairing of interface set and
 * language. The test changes bloom, music volume and language, checks the effect of the last two
 * at once, then restarts the client and reads all three again. The pictures are taken on the way
 * and carry the set and the starting language in their names.
 */
using System.Globalization;

namespace Velquor.Tests.Practice;

/// <summary>The settings panel as players use it. The pictures stay in artifacts/pictures/settings.</summary>
public sealed class SettingsPanelTests
{
    [Theory]
    [InlineData(UiSet.PC, "EN")]
    [InlineData(UiSet.PC, "TR")]
    [InlineData(UiSet.Mobil, "EN")]
    [InlineData(UiSet.Mobil, "TR")]
    public void The_panel_opens_from_the_log_in_and_keeps_what_is_changed(UiSet set, string language)
    {
        using var client = new WholeClient(new ClientSetup { Set = set, Language = language }).Start();
        var hands = new PanelHands(client);
        hands.Open();
        Keep("1-display");
        hands.Click("g_bloom_up");
        Keep("2-display-below");

        hands.Click("tab_audio");
        hands.Drag("music", 0.25f);
        var music = PanelHands.Panel.Binder.GetValue("music");
        Assert.InRange(music, 22, 28);
        // The slider counts in hundredths of the gain, so a value of 25 must give the music bus
        // 0.25.
        Assert.Equal(music / 100f, AudioSystem.BusGain(AudioBus.Bgm), 0.001f);
        Keep("3-sound");

        hands.Click("tab_game");
        Keep("4-game");
        hands.Click(language == "EN" ? "language_up" : "language_down");
        Assert.Equal(language == "EN" ? "Ayarlar" : "Settings", PanelHands.Text("title"));
        hands.Click("tab_keys");
        Keep("5-keys-other-language");
        hands.Close();
        Assert.False(CUIOption.IsOpen);

        client.Restart();
        // The client was set up with the other language, so this holds only if the switch outlived
        // the restart.
        Assert.Equal(language == "EN", Q7Lang.IsTurkish);
        hands.Open();
        Assert.Equal((music, 1), (PanelHands.Panel.Binder.GetValue("music"), PanelHands.Panel.Binder.GetValue("g_bloom")));

        void Keep(string name) => client.Picture($"settings/{set}-{language}-{name}");
    }
}
