/*
 * Runs a whole phone client against a server whose world the tests reach directly, and checks what
 * a finger does to players, townsfolk, boxes and objects of the zone. A test usually enters the
 * world, brings somebody or something near the hero, waits until the client shows it, and only
 * then taps. Several tests compare places on the screen, since the buttons of townsfolk must give
 * way to the joystick, the camera keys and the party. Results are read from the hero's static
 * state and from the client's windows.
 */
using System.Numerics;
using Velquor.Practice.Server;
using Velquor.UI.Mobil;
using static Velquor.Core.CGameBase;

namespace Velquor.Tests.Practice;

/// <summary>What a finger does in the world itself, where a tap only chooses.</summary>
public sealed class PhoneWorldTests
{
    /// <summary>
    /// Read afresh from the hero at each use; -1 means that nobody is chosen.
    /// </summary>
    private static int Target => s_pPlayer!.m_iIDTarget;

    /// <summary>
    /// Bob stays the target from one choice of the menu to the next, so after the first time a
    /// single tap opens it again. The order of the steps counts.
    /// </summary>
    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void A_second_tap_on_another_player_opens_his_menu(string language)
    {
        using var talk = new Talk(ClientSetup.Phone with { Language = language });
        var (client, menu) = (talk.Client, talk.Main.m_pUIMiniMenu25!);
        client.StandBefore(NpcSteps.Smith);
        // Five units ahead of the hero. The server moves Bob there and the client hears of it
        // later, hence the wait until he is nearer than 6.
        var beside = BagPlay.Me.Position() + BagPlay.Me.Direction() * 5;
        client.Server.World.Travel.Send(talk.Bob, talk.Bob.Zone, new Spot(beside.x, beside.z));
        var bob = talk.See(talk.Bob);
        client.Until(() => bob.Distance(BagPlay.Me.Position()) < 6);
        client.Wait(1);

        var (x, y) = client.PointOn(bob);
        client.Click(x, y);
        // The menu must still be hidden here, or the second tap would prove nothing.
        Assert.Equal((bob.IDNumber(), false), (Target, menu.m_bVisible));
        client.Click(x, y);
        client.Wait(0.2f);
        client.Picture($"touch/player-menu-{language}");
        Assert.True(menu.m_bVisible);
        client.Tap("btn_engelle");
        Assert.True(COffline2622Whisper.IsBlocked("Bob"));

        client.Click(x, y);
        client.Tap("btn_takip");
        client.Until(() => bob.Distance(BagPlay.Me.Position()) < 3);
        client.Wait(1);
        (x, y) = client.PointOn(bob);
        client.Click(x, y);
        client.Tap("btn_parti");
        talk.OtherGets(Packets.WIZ_PARTY, Packets.PARTY_PERMIT);

        // Beside everybody a short tap gives up the target, a long one doesn't.
        (x, y) = client.PointOn(null);
        client.Point(x, y);
        client.Press();
        client.Wait(0.45f);
        client.Release();
        Assert.Equal(bob.IDNumber(), Target);
        client.Click(x, y);
        Assert.Equal(-1, Target);
    }

    /// <summary>
    /// One object plays two kinds in turn: as a warp gate its button sends a packet, as a bind
    /// point it becomes the hero's object target and btn_no closes the question.
    /// </summary>
    [Fact]
    public void Things_of_the_zone_have_a_button_while_they_are_in_reach()
    {
        const int bindPoint = 0, warpGate = 5;
        using var client = new WholeClient(ClientSetup.Phone).Start();
        client.EnterWorld();
        client.StandBefore(NpcSteps.Smith);
        var stone = new CQ7Shape { m_iEventID = 31, m_iEventType = warpGate, m_vPos = s_pPlayer!.Position() };
        CGameProcMain.MobilNesneler25()!.Add(stone);
        client.Wait(1);
        client.Picture("touch/objects");
        // The smith's button has his name.
        var button = Assert.Single(Open());
        // The event number follows the leading 33 in four bytes, lowest first: 31 is 1F in hex,
        // which gives 1F000000.
        Assert.Contains("331F000000", client.SentBy(() => client.Tap(button.Name)).Split(' ')); // others are sent now and then

        stone.m_iEventType = bindPoint;
        client.Tap(Assert.Single(Open()));
        Assert.Equal(stone, s_pPlayer.m_pObjectTarget);
        client.Click("btn_no");
        stone.m_vPos += new __Vector3(9, 0, 0);
        client.Wait(1);
        Assert.Empty(Open());

        // Searches anew at each call, because buttons come and go. The text leaves out the smith's
        // button.
        IEnumerable<Entity> Open() => Enumerable.Range(0, MobilRefNpcAc.EnCok).Select(i => $"npc_ac_{i}").Where(client.Shows).Select(client.Shown)
            .Where(one => one.Down<GuiText>()!.Text == "Open");
    }

    /// <summary>
    /// The bag stays open for 1.0 to 1.5 seconds, a tenth longer each round, and the smith's button
    /// is clicked soon after it closes. At 30 frames a second 0.4 seconds are 12 frames, at 10 a
    /// second 0.6 seconds are only 6.
    /// </summary>
    [Theory]
    [InlineData(30, 0.4f)]
    [InlineData(10, 0.6f)] // a slow phone
    public void Whoever_closes_the_bag_can_talk_to_somebody_at_once(int framesPerSecond, float soon)
    {
        using var client = new WholeClient(ClientSetup.Phone with { FrameTime = 1f / framesPerSecond }).Start();
        client.EnterWorld();
        var smith = client.StandBefore(NpcSteps.Smith);
        client.Wait(1);
        var menu = CGameProcedure.s_pProcMain!.m_pUIQuestMenu;
        var (x, y) = WholeClient.Middle(client.TalkButton(smith));
        List<int> lost = [];
        for (var tenths = 10; tenths < 16; tenths++)
        {
            client.Tap("btn_06");
            client.Wait(tenths / 10f);
            client.Tap("btn_06");
            client.Wait(soon);
            client.Point(x, y);
            client.ClickAtOnce();
            client.Wait(1);
            if (!menu.m_bVisible)
                lost.Add(tenths);
            // Hidden by hand, or the next round would find this menu and pass without its own
            // click.
            menu.SetVisible(false);
            client.Wait(1);
        }
        Assert.Empty(lost);
    }

    /// <summary>
    /// Turns the hero by 15 degrees a step, so that the smith's button wanders across the screen
    /// and over the joystick.
    /// </summary>
    [Fact]
    public void The_buttons_of_townsfolk_leave_the_joystick_free()
    {
        using var client = new WholeClient(ClientSetup.Phone).Start();
        client.EnterWorld();
        var smith = client.StandBefore(NpcSteps.Smith).Position();
        var joystick = TouchJoystick.Instance!.BaseScreenRect;
        var lifted = 0;
        var corners = new Vector3[4];
        for (var side = 0; side < 24; side++)
        {
            s_pPlayer!.RotateTo(side * MathF.Tau / 24, true);
            client.Wait(1);
            foreach (var button in Enumerable.Range(0, MobilRefNpcAc.EnCok).Select(n => $"npc_ac_{n}").Where(client.Shows))
            {
                client.Shown(button).Rect!.Corners(corners);
                // Corner 0 is the lower left, corner 2 the upper right. A button that overlaps the
                // joystick sideways must have its lower edge at the joystick's top or higher.
                var meets = corners[0].X < joystick.Max.X && corners[2].X > joystick.X;
                Assert.False(meets && corners[0].Y < joystick.Max.Y, $"{side}: {corners[0]} to {corners[2]}");
                lifted += meets ? 1 : 0;
            }
        }
        // If no button had ever come above the joystick, the check in the loop would have tested
        // nothing.
        Assert.True(lifted > 0);
    }

    /// <summary>
    /// Steps with the smith behind the camera (a depth of zero or less) are left out. In the others
    /// his button must be opaque and take hits, and they must be more than 12 of the 24.
    /// </summary>
    [Fact]
    public void Whoever_can_be_talked_to_has_his_button_wherever_he_stands_in_the_view()
    {
        const int sides = 24;
        using var client = new WholeClient(ClientSetup.Phone).Start();
        client.EnterWorld();
        var smith = client.StandBefore(NpcSteps.Smith);
        var seen = 0;
        List<int> without = [];
        for (var side = 0; side < sides; side++)
        {
            s_pPlayer!.RotateTo(side * MathF.Tau / sides, true);
            client.Wait(1);
            var place = smith.Position();
            if (WorldOverlay.Instance!.WorldCamera!.ToViewport(new Vector3(place.x, place.y, place.z)).Z <= 0)
                continue;
            seen++;
            client.Picture($"touch/talk-side-{side}");
            if (client.TalkButton(smith).Get<GuiGroup>() is { BlocksHits: true, Alpha: 1 })
                continue;
            without.Add(side);
        }
        Assert.Empty(without);
        Assert.True(seen > sides / 2);
    }

    /// <summary>
    /// A boar dies at every 30 degrees of a circle of 4 units, so the boxes come to lie behind
    /// different controls. The box's own button has to open it each time.
    /// </summary>
    [Fact]
    public void Boxes_behind_the_chat_and_the_skill_slots_can_be_opened()
    {
        using var field = new Field(Field.Warrior, ClientSetup.Phone);
        var (client, box) = (field.Client, field.Main.m_pUIDroppedItemDlg);
        for (var side = 0; side < 12; side++)
        {
            var (sin, cos) = MathF.SinCos(side * MathF.Tau / 12);
            var boar = field.Spawn(Field.Boar, 4 * sin, 4 * cos);
            field.World.Fights.Damage(field.Hero, boar, boar.Health);
            client.Until(() => client.Shows("sandik_topla_0"), $"side {side}");
            client.Wait(1);
            field.Picture($"loot-side-{side}");
            client.Tap("sandik_topla_0");
            client.Until(() => box.m_bVisible);
            client.Tap("btn_topla");
            // The button must be gone too, or the next round would take it for that of the new
            // box.
            client.Until(() => !box.m_bVisible && !client.Shows("sandik_topla_0"));
        }
    }

    /// <summary>
    /// Two townsfolk share one spot, so their buttons are stacked. When one leaves, the other's
    /// button moves under the finger that was meant for him. A click at that moment must choose
    /// nobody, while a later tap works again.
    /// </summary>
    [Fact]
    public void Who_means_somebody_that_has_just_left_talks_to_nobody_else()
    {
        using var client = new WholeClient(ClientSetup.Phone).Start();
        client.EnterWorld();
        var hero = client.OnServer;
        CPlayerNPC[] both = [Call(NpcSteps.Smith), Call(NpcSteps.Ferrywoman)];
        client.Wait(1);
        Array.Sort(both, (one, another) => Place(another).Y - Place(one).Y);
        var (left, other) = (both[0], both[1]); // whose button lies on top
        var (x, y) = Place(left);
        client.Point(x, y);
        left.PositionSet(left.Position() + new __Vector3(30, 0, 0), true);
        client.Until(() => Place(other).Y == y);
        client.ClickAtOnce();
        Assert.Equal(-1, Target);
        client.Tap(client.TalkButton(other));
        Assert.Equal(other.IDNumber(), Target);

        (int X, int Y) Place(CPlayerNPC npc) => WholeClient.Middle(client.TalkButton(npc));

        CPlayerNPC Call(short kind)
        {
            // The client doesn't know the newcomer until the server's news arrives, so the lookup
            // is repeated.
            var npc = client.Server.World.Monsters.Spawn(hero.Zone, new CreaturePlace(kind, hero.Place.X, hero.Place.Z, hero.Nation));
            client.Until(() => s_pOPMgr!.NPCGetByID((int)npc.Id, false) != null);
            return s_pOPMgr!.NPCGetByID((int)npc.Id, false)!;
        }
    }

    [Fact]
    public void The_buttons_of_townsfolk_make_way_for_the_keys_of_the_camera()
    {
        using var client = new WholeClient(ClientSetup.Phone).Start();
        client.EnterWorld();
        var smith = client.StandBefore(NpcSteps.Smith);
        client.Wait(1);
        // As if the smith stood behind them.
        var keys = client.Shown("kamera");
        var button = client.TalkButton(smith).Name;
        // The keys move as one, so this puts the middle of btn_uzaklastir on the middle of the
        // smith's button, which then has to move away.
        keys.Position += Middle(button) - Middle("btn_uzaklastir");
        client.Wait(1);
        client.Picture("touch/talk-beside-keys");
        client.Tap(button);
        Assert.Equal(smith.IDNumber(), Target);

        Vector3 Middle(string name) => PhoneWorldTests.Middle(client, name);
    }

    /// <summary>
    /// The party window is pushed onto the smith's button. Afterwards both must be reachable: the
    /// member's line chooses Bob, the button chooses the smith.
    /// </summary>
    [Fact]
    public void The_buttons_of_townsfolk_make_way_for_the_party()
    {
        using var talk = new Talk(ClientSetup.Phone);
        var client = talk.Client;
        talk.FoundParty();
        var smith = client.StandBefore(NpcSteps.Smith);
        client.Wait(1);
        // As if the smith stood behind it.
        var button = client.TalkButton(smith).Name;
        client.Shown("Base_Party1").Up<UiWindow>()!.Entity.Position += Middle(client, button) - Middle(client, "Base_Party1");
        client.Wait(1);
        client.Picture("touch/talk-beside-party");
        client.Tap("Base_Party1");
        Assert.Equal(talk.Bob.Id, Target);
        client.Tap(button);
        Assert.Equal(smith.IDNumber(), Target);
    }

    /// <summary>
    /// The mean of two opposite corners is the middle, wherever the pivot lies.
    /// </summary>
    private static Vector3 Middle(WholeClient client, string name)
    {
        var corners = new Vector3[4];
        client.Shown(name).Rect!.Corners(corners);
        return (corners[0] + corners[2]) / 2;
    }

    /// <summary>
    /// The help is called first so that the chat has text which could shine through. The mirror
    /// must turn the alpha of the group around the chat's input to 0, and closing it must bring
    /// back 1.
    /// </summary>
    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void Nothing_shows_through_the_mirror(string language)
    {
        using var client = new WholeClient(ClientSetup.Phone with { Language = language, IsLively = true }).Start();
        client.EnterWorld();
        client.Say("+help");
        client.Until(() => client.ChatLines.Any(line => line.StartsWith("+crowd", StringComparison.Ordinal)));
        var mirror = CGameProcedure.s_pProcMain!.m_pUIHair25!;
        var chat = client.Shown("edit0").Up<GuiGroup>()!;
        mirror.Open25();
        client.Wait(1);
        client.Picture($"touch/mirror-{language}");
        Assert.Equal(0, chat.Alpha);
        client.Tap("btn_cancle");
        client.Wait(0.5f);
        client.Picture($"touch/help-{language}");
        Assert.Equal(1, chat.Alpha);
    }

    /// <summary>
    /// Both checks are needed: a text wider than its box could run under the cross even if the box
    /// itself ends before it.
    /// </summary>
    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void The_name_of_whoever_talks_ends_before_the_cross(string language)
    {
        using var client = new WholeClient(ClientSetup.Phone with { Language = language }).Start();
        client.EnterWorld();
        foreach (var person in new[] { AnvilSteps.Forgemaster, NpcSteps.Smith, StorageSteps.Innkeeper })
        {
            client.TalkTo(person);
            client.Wait(0.5f);
            client.Picture($"touch/talk-{person}-{language}");
            var (name, cross) = (client.Shown("Text_NpcName"), client.Shown("btn_close"));
            var text = name.Get<GuiText>()!;
            Assert.True(text.Preferred().X <= name.Rect!.Rect.Width, text.Text);
            Assert.True(Thumbs.Middle(name).X + Thumbs.Width(name) / 2 < Thumbs.Middle(cross).X - Thumbs.Width(cross) / 2, text.Text);
            client.Tap("btn_close");
        }
    }
}
