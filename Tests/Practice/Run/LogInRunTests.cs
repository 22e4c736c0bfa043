using Velquor.Tests.Engine.Platforms;

namespace Velquor.Tests.Practice;

/// <summary>The road of a new player in the real client, from the first picture to the chosen nation. Its pictures stay in artifacts/road-SET-LANGUAGE.</summary>
public sealed class LogInRunTests(TestScreen screen) : IClassFixture<TestScreen>
{
    // Tenths of a second in which every fade and every change of windows has ended
    private const int Soon = 5;

    [Theory]
    [InlineData("pc", "en")]
    [InlineData("pc", "tr")]
    [InlineData("mobil", "en")]
    [InlineData("mobil", "tr")]
    public void A_new_player_gets_to_the_chosen_nation(string set, string language) =>
        ClientProgram.Play(() => Run(set, language));

    private void Run(string set, string language)
    {
        using var server = new ServerHost(asProgram: true);
        using var client = new ClientProgram(screen, $"road-{set}-{language}", "-ui-set", set, "-centralPort", $"{server.Port}");
        client.Until("procedure null -> CGameProcLogIn");
        ClientProgram.Pause(1200);
        client.Keep("1-maker");
        client.Strike("space");
        ClientProgram.Pause(300);
        Click(512, language == "en" ? 352 : 408);
        client.Keep("2-language");
        client.Strike("Return");
        client.Keep("3-log-in", Soon);

        client.Type("Merel");
        client.Strike("Tab");
        ClientProgram.Pause(200);
        client.Type("reed-42");
        client.Keep("4-typed", Soon);
        client.Strike("Return");
        ClientProgram.Pause(300);
        client.Keep("5-news", Soon);
        client.Strike("Return");
        client.Keep("6-servers", Soon);
        client.Strike("Return");
        client.Until("CGameProcLogIn -> CGameProcNationSelect");
        client.Keep("7-nation");
        Click(712, 574);
        if (set == "mobil")
        {
            client.Keep("8-sure");
            client.Strike("Return");
        }
        client.Until("CGameProcNationSelect -> CGameProcCharacterSelect");
        client.Keep("9-next");
        Assert.Equal(0, client.Close());
        Assert.DoesNotContain("Error:", client.Output);

        // A point of a window that lies in the middle and is as high as the screen
        void Click(int x, int y)
        {
            var scale = TestScreen.Height / 768f;
            client.Click((int)(TestScreen.Width / 2f + (x - 512) * scale), (int)(TestScreen.Height / 2f + (y - 384) * scale));
        }
    }
}
