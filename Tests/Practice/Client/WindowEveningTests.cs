/*
 * Plays in one lively practice world while the window loses its focus, changes its size and
 * rescales its interface, and checks that fights, chat, drags and options come through. BagPlay
 * owns the client and the server; xUnit builds a new instance of the class for each test, so
 * nothing carries over, and Dispose ends the world. Take applies a size and an interface scale
 * together and then lets time pass. AssertSizeStays sets only the size, runs one change of a
 * setting and demands the same size afterwards.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.BagPlay;

namespace Velquor.Tests.Practice;

/// <summary>An evening in a window: other programs come in front, edges are dragged and the interface grows, while one plays on.</summary>
public sealed class WindowEveningTests : IDisposable
{
    /// <summary>
    /// Neighbouring entries differ in size, and so do the last and the first, so a loop that wraps
    /// round with the modulo still makes a real change at each step.
    /// </summary>
    private static readonly (int Width, int Height, int Percent)[] s_changes = [(1000, 700, 70), (1920, 1080, 100), (1229, 768, 80), (1600, 900, 100)];

    private readonly BagPlay _play = new(new ClientSetup { IsLively = true, Level = 20 });

    private WholeClient Client => _play.Client;

    public void Dispose() => _play.Dispose();

    [Fact]
    public void A_fight_goes_on_behind_other_programs_and_at_each_size()
    {
        var place = new CreaturePlace(103, _play.OnServer.Place.X, _play.OnServer.Place.Z + 4);
        foreach (var change in s_changes)
        {
            var boar = _play.World.Monsters.Spawn(_play.OnServer.Zone, place);
            // The boar is spawned on the server, and the client must have heard of it before it
            // can be selected by its number.
            Client.Until(() => CGameBase.s_pOPMgr!.NPCGetByID(boar.Id, true) != null);
            _play.Main.TargetSelect(CGameBase.s_pOPMgr!.NPCGetByID(boar.Id, true)!);
            Client.Strike(Key.R);
            // The first hit has to land before the focus goes, so that a fight already under way
            // is what must go on.
            Client.Until(() => boar.Health < boar.MaxHealth);
            Client.TurnTo(game: false);
            Take(change);
            Client.Wait(1);
            Client.TurnTo(game: true);
            Client.Within(60, () => boar.Health <= 0);
            // The attack has to be over before the next round, because a press of R during an
            // attack would end it instead of beginning one.
            Client.Until(() => !Me.m_bAttackContinous);
        }
    }

    [Fact]
    public void The_world_stays_in_sight_while_the_edge_is_dragged()
    {
        // The fog's end before the first resize is the measure for the steps that follow; the
        // check for more than 100 keeps a collapsed view from passing as unchanged.
        var sight = SceneLook.FogEnd;
        Assert.True(sight > 100);
        for (var step = 1; step < 9; step++)
        {
            // Width shrinks while height grows: step 1 gives 1209 x 778, step 8 gives 1069 x 848.
            // A single frame follows, so a view that is rebuilt from nothing would be caught
            // before it could recover.
            AppWindow.Resize(1229 - 20 * step, 768 + 10 * step);
            Client.Step();
            Assert.InRange(SceneLook.FogEnd, sight - 5, sight + 5); // it goes on towards what the weather wants
        }
    }

    [Fact]
    public void Who_turns_away_while_running_stands_and_a_half_line_waits()
    {
        Client.Hold(Key.W);
        Client.Until(Me.IsMovingNow);
        // W is still down when the focus goes, and it is released only while the other program is
        // in front. The character must stop without that release, and must not set off again on
        // return.
        Client.TurnTo(game: false);
        Client.Step(5);
        Assert.False(Me.IsMovingNow());
        Client.LetGo(Key.W);
        Client.TurnTo(game: true);
        Client.Wait(1);
        Assert.False(Me.IsMovingNow());

        foreach (var change in s_changes)
        {
            Client.Strike(Key.Enter);
            // The line begins before the switch and is finished after it. Only if the first half
            // survived does the chat show, for example, "Tilda : 1000 pixels".
            Client.Type($"{change.Width} ");
            Client.TurnTo(game: false);
            Take(change);
            Client.TurnTo(game: true);
            Client.Enter("pixels");
            Client.Until(() => Client.ChatLines.Contains($"Tilda : {change.Width} pixels"));
        }
    }

    [Fact]
    public void Who_lets_go_beyond_the_edge_of_the_window_runs_no_further()
    {
        Client.Point(400, 384);
        Client.Press();
        Client.Wait(0.5f);
        Assert.True(Me.IsMovingNow());
        // The pointer leaves at the left edge with the button still down, so the release comes at
        // a negative X and must still end the run.
        Client.Point(-20, 400);
        Client.Release();
        Client.Wait(4);
        Assert.False(Me.IsMovingNow());
    }

    [Fact]
    public void Items_stay_under_the_pointer_and_none_is_lost_on_the_way()
    {
        _play.Give(Axe, Broth);
        _play.OpenBag();
        Client.Wait(1);
        foreach (var (number, change) in s_changes.Index())
        {
            // The axe's slot is read anew in each round, and the target moves on from bag slot 20
            // to 23.
            var (from, to) = (_play.SlotOf(Axe), ItemSlot.Bag + 20 + number);
            Client.Point(_play.Cell(from));
            Client.Press();
            Client.Point(_play.Cell(to));
            Take(change);
            // The resize has moved the cells while the button is down, so the pointer must go to
            // where the target cell is now.
            Client.Point(_play.Cell(to));
            Client.Release();
            _play.Settle();
            Assert.Equal(to, _play.SlotOf(Axe));
            Client.Picture($"windows/evening-{change.Width}-{change.Percent}");

            // The axe goes back, so that the next round starts from the slot this one did.
            _play.Drag(to, from);
            _play.Settle();
            Assert.Equal(from, _play.SlotOf(Axe));
        }
    }

    [Fact]
    public void Each_option_can_be_changed_after_the_window_was_resized()
    {
        string[] controls =
        [
            "chk_vsync", "chk_shadow", "sld_viewdist", "sel_l_texture", "chk_bgm", "chk_sfx", "sld_snddist", "sel_r_language", "sld_mouse",
            "sel_l_uiscale", "chk_window", "sel_l_resolution",
        ];
        // The last part of a control's name is the key for CUIOption.TestValue: "sel_l_texture"
        // becomes "texture". Both arrays share their order, so one number finds the control and
        // its value.
        string[] keys = [.. controls.Select(id => id.Split('_')[^1])];
        foreach (var (number, id) in controls.Index())
        {
            // Twelve controls go round four sizes, so each size is used three times; control 5,
            // for example, gets entry 1, 1920 x 1080.
            var (width, height, _) = s_changes[number % s_changes.Length];
            AppWindow.Resize(width, height);
            Open();
            var before = Values();
            Client.Click(id);
            var chosen = Values();
            Assert.NotEqual(before[number], chosen[number]);
            Client.Click("btn_ok");
            Client.Wait(0.5f);
            // These two settings may change the window themselves; after the others it must still
            // have the size set above.
            if (keys[number] is not ("resolution" or "window"))
                Assert.Equal((width, height), (AppWindow.Size.Width, AppWindow.Size.Height));
            Open();
            // The dialog was closed and opened again, so this value comes from what was kept and
            // not from the click itself.
            Assert.Equal(chosen[number], Values()[number]);
            Client.Picture($"windows/options-{keys[number]}");
            Client.Click("btn_cancel");
        }

        string?[] Values() => [.. keys.Select(CUIOption.TestValue)];

        void Open()
        {
            Client.Wait(0.5f);
            CUIOption.Open();
            Client.Wait(0.5f);
        }
    }

    [Fact]
    public void No_setting_but_the_screens_own_gives_the_window_another_size()
    {
        foreach (var (number, option) in COption25.Defs.Where(option => option.Id != "Screen/WindowMode").Index())
        {
            // An option at its maximum goes to its minimum, and any other goes to its maximum, so
            // the value really changes wherever the two ends differ.
            var value = COption25.Get(option.Id) == option.Max ? option.Min : option.Max;
            AssertSizeStays(number, option.Id, () =>
            {
                COption25.Change(option.Id, value);
                CUIQuenbyHelper25.SaveAndApplyAll25();
            });
        }
        new PanelHands(Client).Open();
        var settings = PanelHands.Panel.Binder;
        foreach (var (number, key) in settings.Keys.Where(key => settings.KindOf(key) != SettingsBinder.Kind.Button).Index())
        {
            AssertSizeStays(number, key, () =>
            {
                // A value above 0 goes down by one and any other becomes 1: 3 turns into 2, and 0
                // into 1. Either way it is a new value.
                settings.SetValue(key, settings.GetValue(key) > 0 ? settings.GetValue(key) - 1 : 1);
                PanelHands.Panel.SaveNow();
            });
        }
        Client.Picture("windows/all-settings-changed");
    }

    private void AssertSizeStays(int number, string setting, Action change)
    {
        var (width, height, _) = s_changes[number % s_changes.Length];
        AppWindow.Resize(width, height);
        Client.Step(3);
        change();
        Client.Step(3);
        // The setting's name stands on both sides only to appear in the message when the sizes
        // differ.
        Assert.Equal((setting, width, height), (setting, AppWindow.Size.Width, AppWindow.Size.Height));
    }

    private void Take((int Width, int Height, int Percent) change)
    {
        AppWindow.Resize(change.Width, change.Height);
        CUIOption.HostSetUIScale!(change.Percent);
        Client.Wait(0.5f);
    }
}
