using Velquor.Tests.Engine.Platforms;

namespace Velquor.Tests.Practice;

/// <summary>The real client as on a device with a touch screen: the mouse is a finger, and the keyboard that of the device. Its pictures stay in artifacts/touch.</summary>
public sealed class TouchRunTests(TestScreen screen) : IClassFixture<TestScreen>
{
    private const string TouchLog = "VELQUOR_TOUCHLOG";

    [Fact]
    public void A_player_reads_what_became_of_his_settings_taps_a_box_and_writes() =>
        ClientProgram.Play(() => Run());

    private void Run()
    {
        Environment.SetEnvironmentVariable(TouchLog, "1");
        var files = new Dictionary<string, string>
        {
            ["settings.json"] = "{\"frameLimit\": 45, \"inputB",
            ["Option.ini"] = "[Velquor]\nLanguage=TR\nLanguageChosen=1\n",
        };
        using var server = new ServerHost(asProgram: true);
        using var client = new ClientProgram(screen, "touch", files, "-touch-device", "-centralPort", $"{server.Port}");
        Environment.SetEnvironmentVariable(TouchLog, null);
        client.Until("first frame");
        client.Keep("1-told");
        client.Strike("Return");
        ClientProgram.Pause(1000);
        client.Strike("space"); // enough of the intro
        ClientProgram.Pause(1000);
        using var empty = client.Keep("2-log-in");
        client.Click(640, 362);
        client.Until("bitti #1 Ui");
        client.Type("Ağİış");
        client.Strike("dead_circumflex");
        client.Strike("a");
        using var written = client.Keep("3-written");
        Assert.NotEqual(empty.Bytes, written.Bytes);
        client.Strike("Return");
        Assert.Equal(0, client.Close());
        Assert.DoesNotContain("Error:", client.Output);
    }
}
