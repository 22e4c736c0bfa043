/*
 * Runs the client's program on a real screen, once per test and mostly against a server of its
 * own. Two tests go through TwinRun, which gives each input to the program and to its twin and
 * goes on only when both show the same picture. The other two start a ClientProgram directly and
 * judge it by its log, its loaded libraries, its end or the settings it leaves behind.
 */
using Velquor.Practice.Server;
using Velquor.Tests.Engine.Platforms;

namespace Velquor.Tests.Practice;

/// <summary>The client's program in a real window, with a real mouse and keyboard and the server's program.</summary>
public sealed class RealRunTests(TestScreen screen) : IClassFixture<TestScreen>
{
    [Fact]
    public void A_new_player_gets_to_the_chosen_nation()
    {
        using var run = new TwinRun(screen, "road", new ClientSetup { Language = null, Intro = true });
        run.Strike(Key.Space, "1-language");
        run.Click("btn_eng", "2-english");
        run.Strike(Key.Enter, "3-log-in");
        run.Type("Merel", "4-account");
        run.Strike(Key.Tab, "5-next-box");
        run.Type("reed-42", "6-password");
        run.Strike(Key.Enter, "7-news", until: () => run.Twin.LogInWindow.GetChildByID("Group_Notice_1")!.m_bVisible);
        run.Strike(Key.Enter, "8-servers");
        run.Strike(Key.Enter, "9-nation", until: () => CGameProcedure.s_pProcPrev is CGameProcNationSelect);
        run.Press("btn_vant_selection", "10-pressed");
        // Only the program gets this release. The twin keeps its button down, so no picture is
        // compared from here on, and the program's log line has to prove the change.
        screen.Do("mouseup", "1");
        run.Program.Until("CGameProcNationSelect -> CGameProcCharacterSelect");
        run.Close();
    }

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void Only_a_phone_loads_the_touch_layer(UiSet set)
    {
        using var server = new ServerHost();
        using var program = new ClientProgram(screen, $"runs/layer-{set}", new ClientSetup { Set = set }, server.Port);
        program.Until("first frame after");
        // The first value has to be true for both sets, which shows that Uses can find a library
        // at all; the false expected for PC would mean little without it.
        Assert.Equal((true, set == UiSet.Mobil), (program.Uses("Velquor.View.dll"), program.Uses("Velquor.Mobil.dll")));
    }

    [Fact]
    public void On_a_touch_screen_a_player_reads_what_became_of_his_settings_taps_a_box_and_writes()
    {
        // The text breaks off inside a key, so it is no valid JSON, and both clients start with a
        // message about it.
        var damaged = new Dictionary<string, string> { ["settings.json"] = "{\"frameLimit\": 45, \"inputB" };
        using var run = new TwinRun(screen, "touch", new ClientSetup { Language = "TR", Intro = true, Touch = true, Files = damaged });
        run.Strike(Key.Space, "1-log-in", until: () => run.Twin.Message != null);
        run.Strike(Key.Enter);
        run.Tap("Edit_ID", "2-tapped");
        run.Type("Ağİış Gündoğdu", "3-written");
        // The screen gets a dead key and then its letter, as a keyboard sends them, while the twin
        // gets the finished letters. Agree then shows that the program has joined them alike.
        screen.Do("key", "dead_circumflex", "a", "dead_circumflex", "u", "dead_circumflex", "a");
        run.Twin.Type("âûâ");
        run.Agree("4-accents");
        run.Close();
    }

    [Fact]
    public void A_player_whose_screen_goes_finds_his_windows_where_he_left_them()
    {
        using var server = new ServerHost(asProgram: true);
        // The character has to exist before the program starts, for its options let it enter the
        // world by itself. This player is disposed first and leaves the account to it.
        using (var player = new Player(server))
        {
            player.LogIn("local");
            player.Ask(PacketWriter.Of(Packets.WIZ_SEL_NATION).I8(GameDef.NATION_DORVASK));
            Assert.Equal(0, player.Create("Borg", race: 1, job: 101));
        }
        var setup = new ClientSetup { Options = ["-tessun-autoenter", "-autoEnterPassword", ServerHost.Password] };
        using var program = new ClientProgram(screen, "runs/no-screen", setup, server.Port);
        program.Until(" | oyunda "); // in the world
        // This cuts the program's connection to the screen instead of asking its window to close.
        // The file is read only once the program has ended.
        screen.Do("search", "--name", "Velquor", "windowkill");
        Patience.Until(() => program.ExitCode != null);
        Assert.Contains("Wnd_Chat=", program.Read("Player.ini"));
    }
}
