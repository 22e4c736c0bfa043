using Velquor.Tests.Engine.Platforms;

namespace Velquor.Tests.Practice;

/// <summary>The options in the real client, opened from the log-in. The pictures stay in artifacts/options-SET-LANGUAGE.</summary>
public sealed class OptionsRunTests(TestScreen screen) : IClassFixture<TestScreen>
{
    // Tenths of a second in which a window has opened or changed its size
    private const int Soon = 5;

    [Theory]
    [InlineData("pc", "EN", 568, 491)]
    [InlineData("mobil", "TR", 597, 583)]
    public void A_player_changes_language_music_and_the_size_of_everything(string set, string language, int optionsX, int optionsY) =>
        ClientProgram.Play(() => Run(set, language, optionsX, optionsY));

    private void Run(string set, string language, int optionsX, int optionsY)
    {
        using var server = new ServerHost(asProgram: true);
        var files = new Dictionary<string, string> { ["Option.ini"] = $"[Velquor]\nLanguage={language}\nLanguageChosen=1\n" };
        using var client = new ClientProgram(screen, $"options-{set}-{language.ToLowerInvariant()}", files, "-ui-set", set, "-centralPort", $"{server.Port}");
        client.Until("procedure null -> CGameProcLogIn");
        ClientProgram.Pause(1200);
        client.Strike("space"); // enough of the intro
        ClientProgram.Pause(1500);
        var scale = TestScreen.Height / 768f;
        Click(optionsX - 512, optionsY - 384);
        client.Keep("1-opened", Soon);

        // The middle of the window is that of the screen.
        if (set == "mobil")
            scale = TestScreen.Height / 1164f * 2;
        Click(38, -170); // window mode
        Click(38, 2); // music
        Click(38, 102); // language
        Click(38, 150); // size of the windows
        Click(38, 150);
        client.Keep("2-changed", Soon);
        Click(114, 222); // apply
        client.Keep("3-applied", Soon);
        client.Click(60, 60);
        client.Strike("Return");
        ClientProgram.Pause(300);
        client.Type("Merel");
        client.Keep("4-closed", Soon);
        Assert.Equal(0, client.Close());
        Assert.DoesNotContain("Error:", client.Output);
        var stored = client.Read("Option.ini");
        foreach (var line in (string[])["Bgm=0", "WindowMode=1", "Scale=80", language == "EN" ? "Language=TR" : "Language=EN"])
            Assert.Contains(line, stored);

        // From the middle of the screen
        void Click(int x, int y)
        {
            client.Click((int)(TestScreen.Width / 2f + x * scale), (int)(TestScreen.Height / 2f + y * scale));
            ClientProgram.Pause(200); // the pointer must not leave before the client has seen it
        }
    }
}
