/*
 * Checks the phone's target frame, attack button, row of effects and war scores in a running
 * world. Start builds the Field that Client and the helpers rely on, and Dispose closes it after
 * the test. Creatures and players come from the practice server, while most effects are put
 * straight into the client's status bar by Strengthen. Icon, Corner and Edge turn what is on the
 * screen into positions, so that layout can be compared before and after a tap, a drag or a new
 * entry into the world.
 */
using System.Numerics;
using Velquor.Practice.Server;
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

/// <summary>What a phone shows of a fight: the target, what lasts on the player, and what the player gains.</summary>
public sealed class PhoneFightTests : IDisposable
{
    /// <summary>
    /// Indexes into the four corners that Edge reads: the first gives a node's lower edge, the
    /// second its upper edge.
    /// </summary>
    private const int LowerLeft = 0, UpperRight = 2;

    private Field? _field;

    private WholeClient Client => _field!.Client;

    public void Dispose() => _field?.Dispose();

    [Fact]
    public void Who_taps_somebody_while_he_runs_past_him_chooses_him()
    {
        var field = Start(1920, 0, "EN");
        var boar = (CPlayerNPC)CGameBase.CharacterGetByID(field.Spawn(Field.Boar, 7).Id, true)!;
        for (var tap = 0; tap < 6; tap++) // quick ones and such that rest
        {
            // Clearing the target makes each of the six taps prove itself; a choice left from the
            // tap before would hide a miss.
            field.Main.ChooseTarget(-1);
            Client.Steer(tap % 2 == 0 ? 1 : -1, 0);
            Client.Wait(tap == 0 ? 0.3f : 0.6f);
            var (x, y) = Client.PointOn(boar);
            Client.Click(x, y);
            // The number of the tap stands on both sides so that a failure tells which one missed.
            Assert.Equal((tap, boar.IDNumber()), (tap, Field.Me.m_iIDTarget));
        }
    }

    [Theory]
    [InlineData(1920, 0, "EN")]
    [InlineData(2400, 100, "TR")]
    public void The_target_has_a_frame_and_buttons_that_suit_it(int width, int left, string language)
    {
        var field = Start(width, left, language);
        using var joris = new Player(Client.Server);
        var friend = CGameBase.s_pOPMgr!.UPCGetByID((int)field.Join(joris, Field.Priest).Id, true)!;
        var boar = field.Spawn(Field.Boar, 3);
        Client.Tap("btn_sonraki_hedef");
        Client.Until(() => Field.Me.m_iIDTarget == boar.Id);
        Client.Tap("btn_saldir");
        // Less than 100 percent on the target bar shows that a blow has landed and has reached the
        // client.
        Client.Until(() => field.Main.m_pUITargetBar.m_iPct25 < 100);
        Client.Wait(0.2f);
        Client.Picture($"touch/target-beast-{width}");
        Client.Tap("mobil_hedef_sandik");
        Client.Until(() => COffline2622DropSearch.s_pInstance is { m_bVisible: true });
        Client.Wait(1);
        AutoFlow25.MobilHepsiniKapat!();

        var guard = CGameBase.CharacterGetByID(field.Spawn(NpcSteps.Guard, 4, 1).Id, true)!;
        // Sharing the player's nation makes the guard a townsman, for whom the chest button goes
        // and the mirror button comes.
        guard.m_InfoBase.eNation = Field.Me.Nation();
        field.Main.TargetSelect(guard);
        Client.Wait(0.5f);
        Client.Picture($"touch/target-townsman-{width}");
        Assert.Equal((false, true), (Shown("mobil_hedef_sandik"), Shown("mobil_hedef_ayna")));

        field.Main.TargetSelect(friend);
        Client.Wait(0.5f);
        Client.Picture($"touch/target-player-{width}");
        Client.Tap("btn_etkilesim82");
        Client.Wait(0.5f);
        Client.Picture($"touch/target-menu-{width}");
        Assert.True(COffline2622MiniMenu.IsOpen);
        var (x, y) = Client.PointOn(null);
        Client.Click(x, y); // closes the menu, and leaves the target
        Assert.Equal((false, friend.IDNumber()), (COffline2622MiniMenu.IsOpen, Field.Me.m_iIDTarget));
        Client.Tap("btn_pm");
        Client.Wait(0.5f);
        Client.Picture($"touch/target-whisper-{width}");
        Assert.Equal("Joris", Assert.Single(COffline2622Whisper.s_Windows).m_szPartner);
    }

    [Fact]
    public void The_attack_goes_to_the_nearest_enemy_when_somebody_friendly_is_chosen()
    {
        var field = Start(1920, 0, "EN");
        var guard = CGameBase.CharacterGetByID(field.Spawn(NpcSteps.Guard, 12, 1).Id, true)!;
        guard.m_InfoBase.eNation = Field.Me.Nation();
        field.Main.TargetSelect(guard);
        var place = Field.Me.Position();
        Client.Tap("btn_saldir");
        Client.Wait(1);
        // With nobody but the friendly guard about, the attack must not make the player run to
        // him.
        Assert.InRange(Field.Me.Distance(place), 0, 0.1f);

        var boar = field.Spawn(Field.Boar, 3);
        field.Main.TargetSelect(guard);
        Client.Tap("btn_saldir");
        Client.Until(() => Field.Me.m_bAttackContinous);
        // The guard was chosen again before the tap, so the change of target is the work of the
        // attack button.
        Assert.Equal(boar.Id, Field.Me.m_iIDTarget);
    }

    [Fact]
    public void The_attack_on_a_monster_on_the_bridge_leads_from_the_water_beside_it_onto_the_deck()
    {
        var field = Start(1920, 0, "EN");
        var boar = field.World.Monsters.Spawn(field.Zone, new CreaturePlace(Field.Boar, 833.3f, 552.8f));
        // A next step that never falls due keeps the boar on the bridge.
        boar.NextStep = double.MaxValue;
        field.Hero.Place = new Spot(833.7f, 552);
        // Server and client each hold a position, so both are set; the client's height of -1 puts
        // him below the deck.
        Field.Me.PositionSet(new __Vector3(833.7f, -1, 552), true);
        Client.Wait(1);
        Client.Tap("btn_sonraki_hedef");
        Client.Tap("btn_saldir");
        Client.Within(12, () => boar.Health < boar.MaxHealth);
    }

    [Fact]
    public void Whoever_sets_out_for_a_place_leaves_the_fight()
    {
        var field = Start(1920, 0, "EN");
        field.Spawn(Field.Boar, 3);
        Client.Tap("btn_sonraki_hedef");
        Client.Tap("btn_saldir");
        Client.Until(() => Field.Me.m_bAttackContinous);
        // The goal lies 15 away from the player, so he has to break off to get there.
        var goal = Field.Me.Position() + new __Vector3(-15, 0, 0);
        field.Main.WalkTo25(goal);
        Client.Until(() => Field.Me.Distance(goal) < 2);
        Assert.False(Field.Me.m_bAttackContinous);
    }

    [Theory]
    [InlineData(1920, 0, "EN")]
    [InlineData(2400, 100, "TR")]
    public void Twenty_effects_tell_their_time_and_move_with_a_finger(int width, int left, string language)
    {
        var field = Start(width, left, language);
        field.Use(201002);
        Client.Until(() => Bar.MobilBufSayisi25() == 1);
        // One effect is there already through the server, so this adds nineteen.
        Strengthen(20);
        field.Main.TargetSelect((int)field.Spawn(Field.Boar, 3).Id, true);
        Client.Wait(1);
        Client.Picture($"touch/buffs-{width}");
        // The sixth effect was added when five were there and so got the time at index 5: 3661
        // seconds, one hour and one minute.
        Assert.Equal("1sa 1dk", TimeOf(5));

        // A double tap ends what does good. This one ends by itself after ten seconds.
        var first = Icon(0);
        Client.Tap(first);
        Client.Tap(first);
        Client.Until(() => Bar.MobilBufSayisi25() == 19);

        Client.Tap(Icon(4));
        Client.Wait(0.1f);
        // Of 30 frames with the card open at most 10 may allocate, so texts must not be built anew
        // in each frame.
        Assert.InRange(BusyFrames(30), 0, 10);
        Client.Picture($"touch/buff-card-{width}");
        var card = UiHost.Instance!.NativeSet!.Find("re_hpbar")!.Entity.Parent!.Child("mobil_buf_kart")!;
        Assert.True(card.Active);
        Client.Wait(6.2f);
        Assert.False(card.Active);

        var place = Corner(Icon(0));
        var (x, y) = WholeClient.Middle(Icon(0));
        Client.Drag(x, y, x - 60, y + 150);
        Client.Wait(0.2f);
        Client.Picture($"touch/buffs-moved-{width}");
        var moved = Corner(Icon(0));
        // The finger moves 60 and 150 pixels, about 161.6 in a straight line; times 1080 / 1164
        // that is about 149.9 in node positions, with 3 allowed either way.
        Assert.Equal(MathF.Sqrt(60 * 60 + 150 * 150) * 1080 / 1164, Vector2.Distance(place, moved), 3f);

        Client.ReenterWorld();
        // Entering the world anew calls for new effects, and their row has to appear where the
        // finger left it.
        Strengthen(3);
        Client.Wait(0.5f);
        Assert.True(Vector2.Distance(moved, Corner(Icon(0))) < 3);
    }

    [Fact]
    public void The_row_of_effects_sticks_to_its_usual_place_and_goes_back_there_with_the_layout()
    {
        Start(1920, 0, "EN");
        Strengthen(3);
        Client.Wait(0.5f);
        var usual = Corner(Icon(0));
        Move(-300, 250);
        Assert.True(Vector2.Distance(usual, Corner(Icon(0))) > 300);
        // Both moves together end 4 pixels right and 4 below the start. The exact match that
        // follows shows that the row snaps to its usual place when dropped so near.
        Move(304, -246);
        Assert.Equal(usual, Corner(Icon(0)));

        Move(-300, 250);
        Client.Say("/hudreset");
        Client.Wait(0.5f);
        Assert.Equal(usual, Corner(Icon(0)));
        // A second entry shows that the reset also holds for the place that is remembered.
        Client.ReenterWorld();
        Strengthen(3);
        Client.Wait(0.5f);
        Assert.Equal(usual, Corner(Icon(0)));

        void Move(int right, int down)
        {
            var (x, y) = WholeClient.Middle(Icon(0));
            Client.Drag(x, y, x + right, y + down);
            Client.Wait(0.3f);
        }
    }

    [Fact]
    public void The_scores_of_a_war_make_way_for_the_buttons_of_a_player()
    {
        var field = Start(1920, 0, "EN");
        using var joris = new Player(Client.Server);
        var friend = field.Join(joris, Field.Priest);
        new Velquor.Practice.Server.BorderBattle(field.World).Open(field.Hero, friend);
        // Joris has no client to answer for him, so the test reports by hand that his zone is
        // loaded.
        joris.Send(PacketWriter.Of(Packets.WIZ_ZONE_CHANGE).U8(Packets.ZONE_CHANGE_LOADED).U16(0));
        Client.Until(() => Client.Shows("str_dvscore") && CGameBase.s_pOPMgr!.UPCGetByID((int)friend.Id, true) != null);
        Client.Wait(0.5f);
        Client.Picture("touch/war");
        var scores = Client.Shown("str_dvscore").Up<UiWindow>()!.Entity;
        var top = Edge(scores, UpperRight);

        field.Main.TargetSelect(CGameBase.s_pOPMgr!.UPCGetByID((int)friend.Id, true)!);
        Client.Wait(0.5f);
        Client.Picture("touch/war-target");
        // Y grows upwards here, so the upper edge of the scores below the lower edge of the button
        // means that they do not overlap.
        Assert.True(Edge(scores, UpperRight) < Edge(Client.Shown("btn_etkilesim82"), LowerLeft));
        field.Main.TargetSelect(-1, true);
        Client.Wait(0.5f);
        Assert.Equal(top, Edge(scores, UpperRight));
    }

    // Frames that allocate: those of the status texts and of the times that tell seconds.
    private static int BusyFrames(int frames)
    {
        var busy = 0;
        for (var i = 0; i < frames; i++)
        {
            // The thread's allocation counter is compared around a single step. A frame counts
            // once, however much it allocates, and work on other threads is not seen.
            var before = GC.GetAllocatedBytesForCurrentThread();
            Loop.Step();
            busy += GC.GetAllocatedBytesForCurrentThread() > before ? 1 : 0;
        }
        return busy;
    }

    private static CUIStateBar Bar => CGameProcedure.s_pProcMain!.m_pUIStateBarAndMiniMap;

    /// <summary>
    /// Fills the bar up to count effects in all, those already there included. It takes skills from
    /// the table in order and skips those without an icon file; should the table run out first, the
    /// check at the end fails.
    /// </summary>
    private static void Strengthen(int count)
    {
        float[] seconds = [45, 59, 754, 1800, 28 * 60, 3661, 7265];
        foreach (var (_, skill) in CGameBase.s_pTbl_Skill)
        {
            if (Bar.MobilBufSayisi25() == count)
                return;
            // The time goes by the number of effects present, so after seven the times start over:
            // the eighth gets 45 seconds again.
            if (skill.dw1stTableType == 4 && FileIO.Exists(CUIStateBar.SkillIconFN(skill.dwID)))
                Bar.AddMagic(skill, seconds[Bar.MobilBufSayisi25() % seconds.Length]);
        }
        Assert.Equal(count, Bar.MobilBufSayisi25());
    }

    /// <summary>
    /// Looks the node up anew at each call, because the effect at an index changes when another one
    /// ends.
    /// </summary>
    private static Entity Icon(int buff)
    {
        Assert.True(PortBridge.Current!.TryGetNode(Bar.MobilBufSimge25(buff)!, out var node));
        return node;
    }

    private static string TimeOf(int buff) => Icon(buff).Child("mobil_sure")!.Get<GuiText>()!.Text;

    private static Vector2 Corner(Entity node) => new(node.Position.X, node.Position.Y);

    private static float Edge(Entity node, int corner)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        node.Rect!.Corners(corners);
        return corners[corner].Y;
    }

    /// <summary>
    /// Searches just the window that holds the target's health bar. A missing button and a hidden
    /// one both give false.
    /// </summary>
    private bool Shown(string name) => MobilPencereDuzen.Bul(Client.Shown("prg_hp").Up<UiWindow>()!.Entity, name) is { ActiveInTree: true };

    /// <summary>
    /// Must come first in a test, since Client and Shown read the field it sets. Left is the width
    /// of the cut-out at the left side of the screen, zero for none.
    /// </summary>
    private Field Start(int width, int left, string language) => _field = new Field(Field.Warrior, ClientSetup.Phone with { Size = (width, 1080), Language = language, CutOut = (left, 0) });
}
