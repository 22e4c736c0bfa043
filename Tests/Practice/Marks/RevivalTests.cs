/*
 * Lets the hero die on the practice server and follows the ways back: to the town, by a scroll on
 * the spot, by a friend's help or by stones of life. Client and server are both at hand, so a test
 * can compare what the player sees, such as Me and the window of choices, with the place, bag and
 * health that the server keeps. Most tests call Die, which returns once the window is open, then
 * pick a row, press btn_ok and wait with Until for the answer. Other tests cover what may lie over
 * the window, refused or incomplete answers, and the killer's name that it shows.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

/// <summary>Each way back from the dead.</summary>
public sealed class RevivalTests
{
    /// <summary>
    /// Scroll and LifeStone are numbers of items in the bag; Rising is the number of the skill that
    /// the scroll serves, and the window lists the scroll under it.
    /// </summary>
    private const uint Scroll = 389205000, LifeStone = 379006000, Rising = 500040;

    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void A_scroll_raises_on_the_spot_and_the_town_is_asked_about_while_one_is_left(string language)
    {
        // Two scrolls, because the first is used up and the second must still be in the bag for
        // the town to be asked about.
        using var field = new Field(Priest, language, (20, Scroll, 2), (21, LifeStone, 5));
        var client = field.Client;
        var window = field.Main.m_pOffline2622Resurrection!;
        var place = field.Hero.Place;

        Die(field);
        Assert.Equal((Rising, null), (Assert.Single(window.m_Scrolls).dwID, client.Message));
        // Row 1 is the scroll. Without a click on a row, btn_ok stands for the town.
        client.Click(window.m_pRowBtns[1]!);
        client.Picture($"marks/death-{language}");
        client.Click("btn_ok");
        client.Until(() => Me.IsAlive());
        // He rises where he fell, and one of the two scrolls is gone.
        Assert.Equal((place, 1, false), (field.Hero.Place, Bags.CountOf(field.Hero.Character, Scroll), window.m_bVisible));

        Die(field);
        Assert.Contains("(1)", window.m_pRowTexts[1]!.m_szString);
        // Return accepts the town, and since a scroll is left this brings up the question instead
        // of sending him off.
        client.Strike(Key.Enter);
        client.Click(window.m_pExplain0!); // beside the question, which stays in front
        var answer = window.m_pMsgBox!.GetChildByID("btn_cancel")!;
        // Whatever lies topmost at the middle of the Cancel button must belong to the button's own
        // window; if the click beside it had raised the choice, something else would be found
        // there.
        Assert.True(PortBridge.Current!.TryGetNode(answer, out var shown) && GuiEvents.Current!.Top(Thumbs.Middle(shown))!.IsUnder(shown.Up<UiWindowRoot>()!.Entity));
        client.Picture($"marks/death-question-{language}");
        client.Click(answer);
        // Cancel leads back to the choice and leaves him dead.
        Assert.True(window.m_bVisible && Me.IsDead());
        client.Click("btn_ok");
        client.Click(window.m_pMsgBox.m_pBtn_OK!);
        client.Until(() => Me.IsAlive());
        // Now he stands at his nation's home and still has the scroll, as the town costs none.
        Assert.Equal((field.Zone.Plan.HomeOf(field.Hero.Nation), 1), (field.Hero.Place, Bags.CountOf(field.Hero.Character, Scroll)));
    }

    [Fact]
    public void Whoever_is_struck_down_is_asked_nothing_before_he_has_fallen_and_may_use_his_scroll()
    {
        using var field = new Field(Warrior, items: [(20, Scroll, 1)]);
        var (client, window) = (field.Client, field.Main.m_pOffline2622Resurrection!);
        var (boar, place) = (field.Spawn(Boar, 2), field.Hero.Place);
        field.Hero.Health = 1;
        // With one point of health left, the first strike that does any harm ends the loop.
        while (field.Hero.IsAlive)
            field.World.Fights.Strike(boar, field.Hero);
        client.Until(() =>
        {
            // Checked each time the condition is tried, so even a question that shows briefly
            // before the window opens fails the test.
            Assert.Null(client.Message);
            return window.m_bVisible;
        });
        Assert.True(Me.IsDead());
        client.Click(window.m_pRowBtns[1]!);
        client.Click("btn_ok");
        client.Until(() => Me.IsAlive() && !window.m_bVisible);
        Assert.Equal((place, 0), (field.Hero.Place, Bags.CountOf(field.Hero.Character, Scroll)));
    }

    [Theory]
    [InlineData(UiSet.PC, "before")]
    [InlineData(UiSet.PC, "as")]
    [InlineData(UiSet.PC, "after")]
    [InlineData(UiSet.Mobil, "before")]
    [InlineData(UiSet.Mobil, "as")]
    [InlineData(UiSet.Mobil, "after")]
    public void Whoever_opens_the_map_about_his_death_sees_how_he_rises(UiSet set, string when)
    {
        using var field = new Field(Warrior, ClientSetup.On(set));
        var (client, window) = (field.Client, field.Main.m_pOffline2622Resurrection!);
        // The map is open before the death, opened as soon as Die returns, or opened eight seconds
        // after that.
        if (when == "before")
            COffline2622GlobalMap.Open(true);
        Die(field);
        if (when == "after")
            client.Wait(8);
        if (when != "before")
            COffline2622GlobalMap.Open(true);
        client.Wait(0.2f);
        client.Picture($"marks/death-{set}-map-{when}");
        Assert.True(COffline2622GlobalMap.s_pInstance!.m_bVisible && IsInFront(window.m_pRows[0]!));
        // The other two cases end here; what follows about the player's own wish for the map is
        // tried once for each interface.
        if (when != "after")
            return;

        // Who then wants the map has it, until he opens it anew.
        CGameProcedure.s_pUIMgr!.SetFocusedUI(COffline2622GlobalMap.s_pInstance);
        // A full second passes, to show that the choice does not push itself in front again while
        // the map has the focus.
        client.Wait(1);
        Assert.False(IsInFront(window.m_pRows[0]!));
        COffline2622GlobalMap.s_pInstance.Close();
        client.Wait(0.2f);
        COffline2622GlobalMap.Open(true);
        client.Wait(0.2f);
        Assert.True(IsInFront(window.m_pRows[0]!));

        // A row is in front when the topmost thing at its middle belongs to the row's own window.
        // A row without a node counts as not in front.
        static bool IsInFront(CQ7UIBase row) => PortBridge.Current!.TryGetNode(row, out var shown)
            && GuiEvents.Current!.Top(Thumbs.Middle(shown))!.IsUnder(shown.Up<UiWindowRoot>()!.Entity);
    }

    [Fact]
    public void Return_is_for_the_map_that_he_has_opened_and_not_for_the_choice_that_comes_before_it_again()
    {
        using var field = new Field(Warrior);
        var (client, window) = (field.Client, field.Main.m_pOffline2622Resurrection!);
        Die(field);
        client.Strike(Key.M);
        client.Step();
        // The choice takes the focus back when the map opens, so the Return struck next does reach
        // it and must still not be taken as an answer.
        Assert.Equal(window, CGameProcedure.s_pUIMgr!.m_pUIFocused);
        client.Strike(Key.Enter);
        client.Wait(1);
        // He carries no scroll, so a Return taken for the town would have raised him without any
        // question.
        Assert.True(Me.IsDead() && window.m_bVisible);
    }

    [Fact]
    public void The_last_words_of_the_dead_fade()
    {
        using var field = new Field(Warrior);
        Die(field);
        Me.BalloonStringSet("Not again", 0xFFFFFFFF);
        field.Client.Until(() => Me.State() == GameDef.PSA_DEATH);
        // The balloon's font is null once the words are gone; waiting for the state of death first
        // makes sure that they fade in that state too.
        field.Client.Until(() => Me.m_pBalloonFont == null);
    }

    [Fact]
    public void An_answer_that_does_not_say_where_leaves_the_choice_to_the_dead()
    {
        using var field = new Field(Warrior);
        var (client, window) = (field.Client, field.Main.m_pOffline2622Resurrection!);
        Die(field);
        // The server's own answer would raise him, so it is kept silent and the test supplies the
        // answer itself.
        client.IsServerSilent = true;
        client.Click("btn_ok");
        Assert.False(window.m_bVisible);
        // A single number where a place is expected. The window, closed since the click, has to
        // come back, or he would have no way to rise.
        client.Hear(PacketWriter.Of(Packets.WIZ_REGENE).U16(100));
        client.Until(() => window.m_bVisible);
        // The second request must really be sent; a window that is merely visible again would not
        // be enough.
        Assert.True(client.Sends(Packets.WIZ_REGENE, () => client.Click("btn_ok")));
    }

    [Fact]
    public void A_scroll_that_the_server_refuses_leaves_the_choice_to_the_dead()
    {
        using var field = new Field(Warrior, items: [(20, Scroll, 1)]);
        var (client, window) = (field.Client, field.Main.m_pOffline2622Resurrection!);
        Die(field);
        // The server holds the skill back for another 1000 on its clock, so it refuses the scroll.
        field.Hero.Skills.ReadyAt[Rising] = field.World.Now + 1000;
        client.Click(window.m_pRowBtns[1]!);
        client.Click("btn_ok");
        // The refusal is awaited before the window, so that a window still open from before the
        // answer is not taken for one that has come back.
        client.Until(() => field.Heard.Exists(message => message is [Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_FAIL, ..]));
        client.Until(() => window.m_bVisible);
        Assert.True(Me.IsDead());

        client.Click("btn_ok");
        // The refused scroll is still in the bag, so the way to the town asks its question here as
        // well.
        client.Click(window.m_pMsgBox!.m_pBtn_OK!);
        client.Until(() => Me.IsAlive());
    }

    [Fact]
    public void The_living_keep_their_scroll_and_a_friend_or_stones_of_life_raise_the_dead()
    {
        using var field = new Field(Warrior, items: [(20, Scroll, 1), (21, LifeStone, 200)]);
        var client = field.Client;
        var window = field.Main.m_pOffline2622Resurrection!;
        var place = field.Hero.Place;
        // He is alive, so the server answers with a failure and the scroll must not be spent.
        field.Main.OfflineUseResurrectionSkill(Row(Rising));
        client.Until(() => field.Heard.Exists(message => message is [Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_FAIL, ..]));
        Assert.Equal(1, Bags.CountOf(field.Hero.Character, Scroll));

        Die(field);
        // Leaves the question about the town open, so that the friend's help comes while both
        // windows show; both must close by themselves.
        client.Click("btn_ok");
        field.World.Vitals.Revive(field.Hero, place);
        client.Until(() => Me.IsAlive() && !window.m_bVisible && !window.m_pMsgBox!.m_bVisible);

        Die(field);
        var dialog = field.Main.m_pUIDead;
        // This dialog is shown by hand, as the window of choices has opened for the death instead.
        dialog.SetVisible(true);
        client.Step(2);
        client.Click(dialog.m_pTextAlive!);
        client.Click(dialog.m_MsgBox.GetChildByID("Btn_Yes")!);
        client.Until(() => Me.IsAlive() && !window.m_bVisible);
        // The stones cost three for each level: at level 60 that is 180, leaving 20 of the 200.
        // The place stays the same.
        Assert.Equal((place, 200 - 3 * field.Hero.Character.Level), (field.Hero.Place, Bags.CountOf(field.Hero.Character, LifeStone)));
    }

    [Fact]
    public void Without_the_window_a_list_offers_the_scroll_once_it_is_carried()
    {
        using var field = new Field(Warrior);
        var (client, main) = (field.Client, field.Main);
        // Without the window the client falls back on the plain list, which has to be built for
        // the given screen size first.
        main.m_pOffline2622Resurrection = null;
        main.InitResurrectionList(COfflineUI.UITable()!, 1024, 768);
        // Die cannot be used here, because it waits for the window that has just been removed.
        field.World.Fights.Damage(field.Spawn(Boar, 20), field.Hero, field.Hero.Health);
        client.Until(() => Me.IsDead() && client.Message != null);
        Assert.False(main.m_pUIResurrection!.m_bVisible);

        // The scrolls arrive after the death, so the list must appear when the bag changes and not
        // only at the moment of dying.
        field.World.Bags.Give(field.Hero, Scroll, 3);
        client.Until(() => main.m_pUIResurrection.m_bVisible);
        Assert.Equal("Scroll of Rising (3)", main.m_pList_ResurrectItems!.m_ListString.Single().m_szString);
        main.m_pUIResurrection.OnKeyPress(DInput.DIK_RETURN);
        // Rising also has to take away the message that came with the death.
        client.Until(() => Me.IsAlive() && client.Message == null);
    }

    [Fact]
    public void On_a_small_screen_damage_rises_the_losses_show_and_one_tap_chooses()
    {
        using var client = new WholeClient(ClientSetup.Phone with { Size = (1200, 540) }).Start();
        var main = client.EnterWorld();
        var (world, window) = (client.Server.World, main.m_pOffline2622Resurrection!);
        // The hero is taken from the zone's list of players, so the test waits until the server
        // has put him there.
        client.Until(() => world.Zones[0].Players.Count == 1);
        var hero = world.Zones[0].Players[0];
        var boar = world.Monsters.Spawn(hero.Zone, new CreaturePlace(Boar, hero.Place.X + 2, hero.Place.Z + 3));
        client.Wait(1);
        world.Fights.Damage(hero, boar, 37);
        client.Until(() => WorldTextPool.ActiveFloats == 1);
        client.Picture("marks/mobile-fight");

        world.Bags.Give(hero, Scroll);
        world.Fights.Damage(boar, hero, hero.Health);
        client.Until(() => window.m_bVisible);
        // The loss and the killer are told to the client directly, which fixes the number to be
        // read: 1234567 shows as "1,234,567".
        main.ExpKaybi80(1234567);
        main.OlumBasladi25("Bog Boar");
        client.Step(3);
        client.Picture("marks/mobile-death");
        // Nothing is selected beforehand here, shown by -1, so that a single tap on a row can be
        // the whole choice.
        Assert.Equal((-1, "1,234,567"), (window.m_iSelected, ((Entity)CMobilVeri25.YerliBul(window, "mobil_olum_exp")!).Down<GuiText>()!.Text));
        // No btn_ok follows: the tap alone uses the scroll.
        client.Click(window.m_pRowBtns[1]!);
        client.Until(() => Bags.CountOf(hero.Character, Scroll) == 0 && !window.m_bVisible);
    }

    [Fact]
    public void Who_falls_by_a_skill_reads_whose_it_was_also_when_it_has_hurt_for_long()
    {
        const uint venom = 202006, bolt = 300104;
        using var field = new Field(Priest, ClientSetup.Phone);
        var (client, hero, window) = (field.Client, field.Hero, field.Main.m_pOffline2622Resurrection!);
        var (boar, wisp) = (field.Spawn(Boar, 14), field.Spawn(Wisp, 12, 4));
        hero.Health = 1;
        // The wisp is left to attack by itself, so the first name comes from a real fight.
        field.World.Monsters.Provoke(wisp, hero);
        Assert.Equal("Lantern Wisp", Killer());
        client.Picture("marks/mobile-death-by-skill");

        // Both are stunned so that their own attacks do not decide the second death, which is to
        // come from the effects applied below.
        field.Stun(boar);
        field.Stun(wisp);
        field.World.Vitals.Revive(hero, hero.Place);
        client.Until(() => Me.IsAlive() && !window.m_bVisible);
        Hurt(boar, venom);
        // The wisp's bolt comes last on purpose. Six seconds later the boar's venom is still at
        // work and ends the last point of health, so the name must be that of the venom's caster
        // and not of the latest one.
        Hurt(wisp, bolt);
        client.Wait(6);
        hero.Health = 1;
        Assert.Equal("Bog Boar", Killer());

        void Hurt(Creature caster, uint skill) =>
            field.World.Magic.Effects.Apply(caster, field.World.Realm.Skills[skill]!, new MagicRecord(skill, caster.Id, hero.Id));

        string Killer()
        {
            client.Until(() => window.m_bVisible);
            // The name is read a few frames after the window opens, to give the text time to be
            // filled in.
            client.Step(3);
            return ((Entity)CMobilVeri25.YerliBul(window, "mobil_olum_rakip")!).Down<GuiText>()!.Text;
        }
    }

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void No_question_about_his_own_doings_lies_over_the_choice_of_the_dead(UiSet set)
    {
        using var play = new BagPlay(ClientSetup.On(set));
        var (client, storage) = (play.Client, play.Main.m_pUIWareHouseDlg);
        client.AskInnkeeper("Use storage.", storage);
        // Takes an item of which there is more than one, as only then is he asked how many to
        // move.
        storage.ReceiveMessage(Array.Find(storage.m_pMyWareInv, static item => item?.iCount > 1)!.pUIIcon!, Q7UIDef.UIMSG_ICON_RUP);
        Assert.True(CQ7UIWndBase.s_pCountableItemEdit!.m_bVisible);
        var answers = 0;
        AssertEnds(static () => CQ7UIWndBase.s_pCountableItemEdit!.m_bVisible, $"count-{set}");
        COffline2622Prompt.Choose("", "Sell it?", () => answers++, () => answers--);
        AssertEnds(static () => COffline2622Prompt.IsAsking("Sell it?"), $"choice-{set}");
        COffline2622Prompt.Ask("", "How many?", "5", _ => answers++, () => answers--);
        AssertEnds(static () => COffline2622Prompt.IsAsking("How many?"), $"amount-{set}");
        // Each of the two prompts ends through its second callback and takes one away: 0 - 1 - 1 =
        // -2. Had one been accepted, the sum would be 0.
        Assert.Equal(-2, answers);

        // A line being typed to others is no question about his doings, so it has to outlast the
        // death together with its prompt.
        COffline2622Prompt.Ask("", "To all:", "", null);
        client.Type("I need");
        play.World.Fights.Damage(play.OnServer, play.OnServer, play.OnServer.Health);
        client.Until(() => play.Main.m_pOffline2622Resurrection!.m_bVisible);
        Assert.True(COffline2622Prompt.IsAsking("To all:"));

        // Makes sure that the question is showing, lets the hero die by his own hand, checks that
        // the question is gone, and revives him so that the next one can be tried.
        void AssertEnds(Func<bool> isAsked, string picture)
        {
            client.Step(2);
            Assert.True(isAsked());
            play.World.Fights.Damage(play.OnServer, play.OnServer, play.OnServer.Health);
            client.Until(() => play.Main.m_pOffline2622Resurrection!.m_bVisible);
            client.Wait(1);
            client.Picture($"marks/death-over-{picture}");
            Assert.False(isAsked());
            play.World.Vitals.Revive(play.OnServer, play.OnServer.Place);
            client.Until(() => Me.IsAlive() && !play.Main.m_pOffline2622Resurrection!.m_bVisible);
        }
    }

    [Fact]
    public void Who_dies_again_right_after_he_has_risen_reads_of_the_second_death()
    {
        using var field = new Field(Warrior);
        var (client, hero, main) = (field.Client, field.Hero, field.Main);
        var (boar, wisp) = (field.Spawn(Boar, 2), field.Spawn(Wisp, 2, 2));
        hero.Health = 1;
        while (hero.IsAlive)
            field.World.Fights.Strike(boar, hero);
        client.Until(() => main.m_pOffline2622Resurrection!.m_bVisible);
        Assert.Equal("Bog Boar", main.m_szOlumRakip25);
        // Leaves a loss from the first death, so that the -1 expected at the end proves that the
        // second death has cleared it.
        main.m_lOlumExp25 = 1000;
        field.World.Vitals.Revive(hero, hero.Place);
        client.Until(() => Me.IsAlive());
        field.World.Fights.Damage(wisp, hero, hero.Health); // it is told without a killer
        client.Until(() => Me.IsDead());
        // The second death names no killer and tells no loss: the empty name and -1 must replace
        // what the first one left.
        Assert.Equal(("", -1), (main.m_szOlumRakip25, main.m_lOlumExp25));
    }

    /// <summary>
    /// Kills with damage equal to the health that is left, dealt by a boar newly spawned at each
    /// call. It needs the window to exist, and lets another second and a half pass after it opens
    /// before the caller goes on.
    /// </summary>
    private static void Die(Field field)
    {
        field.World.Fights.Damage(field.Spawn(Boar, 30), field.Hero, field.Hero.Health);
        field.Client.Until(() => field.Main.m_pOffline2622Resurrection!.m_bVisible);
        field.Client.Wait(1.5f);
    }
}
