/*
 * Lets the client's own automatic flow play from a config file and judges it by its log, its exit
 * code and the windows it opens. Start writes the config, makes the wanted characters on the
 * server and then starts the client; PlayUntil steps it frame by frame until a condition holds.
 * When the phone has a cut-out, PlayUntil also searches the open windows after each step for what
 * a finger could not press.
 */
using System.Reflection;
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

/// <summary>The flow that plays without a person.</summary>
public sealed class AutoFlowTests : IDisposable
{
    private const string Account = $"spec={WholeClient.Account}:{ServerHost.Password}";

    // What the phone's keys open no window for yet; whoever makes one takes its key off. The clan's bank opens beside an innkeeper, and the VIP storage
    // with a key to it.
    private static readonly string[] s_withoutWindow =
    [
        "cbank", "extra",
    ];

    private WholeClient _client = null!;
    /// <summary>
    /// Stays null until the client posts its quit message, which is how the tests know that the
    /// flow has ended.
    /// </summary>
    private int? _exitCode;
    /// <summary>
    /// Must be set before Start, which copies it into the phone's setup. A value other than (0, 0)
    /// also turns on the search for faults in PlayUntil.
    /// </summary>
    private (int Left, int Right) _cutOut;

    // What no finger could press in a window when it was last seen, by its id.
    private readonly Dictionary<string, string[]> _outOfReach = [];

    // Without the time before each line
    private string[] Lines => [.. _client.Read(AutoFlow25.UsualLog).Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(line => line[9..])];

    public void Dispose() => _client.Dispose();

    [Theory]
    [InlineData(UiSet.PC, 0, 0)]
    [InlineData(UiSet.Mobil, 100, 0)]
    [InlineData(UiSet.Mobil, 0, 100)]
    public void A_fresh_account_gets_a_character_and_every_window_opens(UiSet set, int left, int right)
    {
        _cutOut = (left, right);
        Start($"{Account}:Ayşe:2\nchecks=1", set);
        PlayUntil(() => CGameProcedure.s_pProcActive is CGameProcMain);
        var main = _client.UntilInWorld();
        // Reflection finds the window fields of the main procedure that are still hidden. They are
        // counted now, before the flow opens them, because the last line of the log must name the
        // same number.
        var hidden = typeof(CGameProcMain).GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .Select(field => (field.Name, Window: field.GetValue(main) as CQ7UIBase)).Where(member => member.Window is { m_bVisible: false }).ToList();
        var windows = hidden.Count;
        // Guards the count itself: the inventory must be among the hidden windows and have
        // children, or the search would have found nothing worth opening.
        Assert.Contains(hidden, member => member is { Name: nameof(main.m_pUIInventory), Window.m_Children.Count: > 0 });

        PlayUntil(() => _exitCode != null);

        Assert.Equal(
            ["giris", "ulus", "karakter olustur (yuva 0)", "olustur gonderildi Ayşe irk 11 sinif 201", "oyuna gir (yuva 0)", "pencereler"],
            Lines.Where(line => line.StartsWith("adim ")).Select(line => line[5..]));
        Assert.Contains(Lines, line => line.StartsWith("stat sinif 201 seviye 1 serbest 0 STR 75 "));
        Assert.Contains("hud ok", Lines);
        Assert.True(Lines[^1] == $"TAMAM (pencere acildi {windows}, hata 0)", $"There are {windows} windows:\n{string.Join('\n', Lines)}");
        Assert.Equal(0, _exitCode);
        Assert.DoesNotContain(_client.Logged, line => line.Contains(ServerHost.Password));
        // Holds what was found when a window was last seen open, so a control that was covered for
        // a moment while it opened does not count.
        Assert.Empty(_outOfReach.Values.SelectMany(faults => faults));
    }

    [Fact]
    public void The_phones_keys_open_their_windows()
    {
        Start($"{Account}:Tilda\nmobil=1", UiSet.Mobil, "Tilda");
        PlayUntil(() => _exitCode != null);
        const string opened = "pencere ";
        // A line such as "pencere cbank acik=0" becomes the pair "cbank" and "0": the key, and
        // whether a window was seen to open.
        var keys = Lines.Where(line => line.StartsWith(opened, StringComparison.Ordinal)).Select(line => line[opened.Length..].Split(" acik=")).ToArray();
        Assert.Equal(MobilRefKomut.TurAnahtarlari, keys.Select(key => key[0]));
        Assert.Equal(s_withoutWindow, keys.Where(key => key[1] == "0").Select(key => key[0]));
        // The keys in s_withoutWindow are enough to make the flow end with 1, although it has gone
        // through the whole list.
        Assert.Equal(1, _exitCode);
    }

    [Fact]
    public void A_key_that_shows_no_window_fails_the_tour_although_it_goes_on()
    {
        // The odd case and the spaces round the equals sign are deliberate: the config must be
        // read the same way, and tILDA must find the character Tilda.
        Start($"{Account}:tILDA\nMOBIL = 1\nhold=2", "Tilda");
        _client.AllowError("no such key");
        var main = CGameProcedure.s_pProcMain!;
        // Cuts the tour down to two keys and puts the test's own opener in place: "broken" throws,
        // while "exit" shows the exit menu. The tour must log the first and still reach the
        // second, ending with one window opened and two errors.
        AutoFlow25.MobilAnahtarlar = ["broken", "exit"];
        AutoFlow25.MobilHepsiniKapat = () => main.m_pUIExitMenu.SetVisible(false);
        AutoFlow25.MobilPencereAc = key =>
        {
            (key == "exit" ? main : throw new InvalidOperationException("no such key")).RequestExit();
            return true;
        };

        PlayUntil(() => _exitCode != null);

        Assert.Equal(
            [
                "mobil anahtar 2 shots=False", "pencere broken: InvalidOperationException no such key", "pencere broken acik=0", "pencere exit acik=1",
                "TAMAM (pencere acildi 1, hata 2)", "oyunda bekleniyor 2 sn", "bakis 0.00 imlec 0 768", "bekleme bitti, cikis",
            ],
            Lines.TakeLast(8));
        Assert.Equal(1, _exitCode);
    }

    [Theory]
    [InlineData("spec=Merel", "HATA zaman asimi: giris (CGameProcLogIn)")]
    [InlineData($"{Account}:Ada", "HATA bos yuva yok")]
    public void A_flow_that_cannot_go_on_ends_with_a_failure(string config, string result)
    {
        // Three characters leave the account without an empty slot for Ada. The other case gives
        // no password, so the flow stays at the login until its own time limit ends it.
        Start(config, "Tilda", "Osric", "Brann");
        PlayUntil(() => _exitCode != null);
        Assert.Equal(($"{result} (pencere acildi 0, hata 0)", 1), (Lines[^1], _exitCode));
    }

    [Fact]
    public void Where_the_window_opens_behind_another_program_the_view_stays_as_it_is()
    {
        // The lost focus is queued before the client starts, so it is there from the first frames,
        // as when another program lies in front.
        Start($"{Account}:Tilda", new ClientSetup { BeforeStart = static () => SystemEvents.Queue.Add(new(SystemEventKind.FocusLost, Clock.Real)) }, "Tilda");
        PlayUntil(() => CGameProcedure.s_pProcActive is CGameProcMain);
        _client.UntilInWorld();
        var yaw = CGameProcedure.s_pEng!.m_fRotYawVPGod;
        _client.Wait(2);
        Assert.Equal(yaw, CGameProcedure.s_pEng.m_fRotYawVPGod);
    }

    [Fact]
    public void A_file_without_the_start_option_is_left_alone()
    {
        // Built here and not by Start, which passes the option along with the file; here the file
        // lies there without the option.
        _client = new WholeClient(new ClientSetup { Files = { [AutoFlow25.ConfigFile] = Account } }).Start();
        _client.ReachNationSelect();
        _client.Wait(5);
        Assert.IsType<CGameProcNationSelect>(CGameProcedure.s_pProcActive);
        Assert.DoesNotContain(_client.Logged, line => line.Contains(nameof(AutoFlow25)));
    }

    private void Start(string config, params string[] characters) => Start(config, UiSet.PC, characters);

    private void Start(string config, UiSet set, params string[] characters)
    {
        var phone = ClientSetup.Phone with { Size = (2400, 1080), CutOut = _cutOut, IsLively = true };
        Start(config, set == UiSet.Mobil ? phone : new ClientSetup(), characters);
    }

    private void Start(string config, ClientSetup setup, params string[] characters)
    {
        _client = new WholeClient(setup with { Options = [AutoFlow25.FileOption], Files = new() { [AutoFlow25.ConfigFile] = config }, FrameTime = 0.1f });
        if (characters.Length > 0)
        {
            // The characters are made over a connection of their own, which is closed at the end
            // of this block, before the client logs in to the same account.
            using var maker = new Player(_client.Server);
            maker.Prepare(WholeClient.Account, characters[0]);
            // Index comes before Skip, so the numbers match the slots: with Tilda, Osric and
            // Brann, Osric gets slot 1 and Brann slot 2.
            foreach (var (slot, name) in characters.Index().Skip(1))
                Assert.Equal(0, maker.Create(name, slot));
        }
        _client.Start();
        Win32.HostPostQuitMessage += code => _exitCode = code;
    }

    /// <summary>
    /// Counts played time, not real time: at 0.1 seconds a frame, ten steps make one second. The
    /// limit of twice StepLimit leaves the flow room to report its own timeout first.
    /// </summary>
    private void PlayUntil(Func<bool> done)
    {
        for (var played = 0f; !done(); played += _client.Setup.FrameTime)
        {
            Assert.True(played < 2 * AutoFlow25.StepLimit, "The flow does not end.");
            _client.Step();
            if (_cutOut != default)
                LookForFaults();
        }
    }

    private void LookForFaults()
    {
        // Overwrites what was noted for the window before, so an empty array clears an earlier
        // fault. Without a native set there is nothing to look through.
        foreach (var window in UiHost.Instance?.NativeSet?.OpenWindows ?? [])
            _outOfReach[window.Id.Value] = [.. TouchFaults.Covered(window).Select(fault => $"{window.Id}: {fault}")];
    }
}
