/*
 * Plays short scenes in the practice server's world and checks what the state bar, target bar,
 * effect icons and small health bar make of them. A Field gives a test the client, the server's
 * world and the hero; the test acts through the server or straight on the client's objects, lets
 * time pass with Wait, Until or Step, and then compares the controls with the expected state. Buff
 * is the shared way to get effects onto the row, in the order given. Some tests call the bars
 * directly, without time passing, to get exact values.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>The bars and the icons of lasting effects, in the practice server's world.</summary>
public sealed class BarPlayTests
{
    private const uint Strike = 201001, Sprint = 201002, StandFast = 201006;

    private static __InfoPlayerMySelf Own => Field.Me.m_InfoExt;

    [Theory]
    [InlineData("EN")]
    [InlineData("TR")]
    public void A_fight_shows_on_the_bars(string language)
    {
        using var field = new Field(Field.Warrior, language);
        var client = field.Client;
        var bar = field.Main.m_pUIStateBarAndMiniMap;
        var target = field.Main.m_pUITargetBar;
        // Both effects are up before the fight, so the pictures show them beside the target bar.
        Buff(field, Sprint, StandFast);
        var boar = field.Spawn(Field.Boar, 2);
        field.Main.TargetSelect((int)boar.Id, true);
        client.Wait(1);
        Assert.Equal((true, 3, 100), (target.m_bVisible, target.Frame25, target.m_iPct25));

        Assert.True(field.Use(Strike, boar));
        client.Until(() => target.m_iPct25 < 100);
        // The percentage is cut, not rounded: 93 of 120 would be 9300 / 120 = 77.
        Assert.Equal(boar.Health * 100 / boar.MaxHealth, target.m_iPct25);
        // Right after a hit the fill has shrunk and the drop behind it has not, which leaves the
        // lost health visible. It has caught up by the check after 2.5 more seconds.
        Assert.True(target.m_pDrop25!.GetWidth() > target.m_pFill25!.GetWidth());
        client.Picture($"bars/fight-{language}");
        // Without the first condition the wait could end at once on full health, before the boar
        // had struck back.
        client.Until(() => field.Hero.Health < field.Hero.MaxHealth && bar.m_pText_HP!.m_szString == $"{field.Hero.Health} / {field.Hero.MaxHealth}");
        Assert.Equal(($"{Own.iMSP} / {Own.iMSPMax}", "Lv.20 Tilda"), (bar.m_pText_MP!.m_szString, bar.m_pText_LevelID25!.m_szString));
        client.Wait(2.5f);
        Assert.Equal(target.m_pFill25.m_rcRegion, target.m_pDrop25.m_rcRegion);

        field.World.Growth.Gain(field.Hero, Growth.Needed(20) / 3);
        client.Until(() => bar.m_pText_Exp!.m_szString == "EXP:33.33%");
        client.Wait(4);
        // The text has two decimals, but the bar's ratio is cut to thousandths: 0.3333 would be
        // 0.0003 away from 0.333 and fail the tolerance of 0.0001.
        Assert.Equal(0.333f, bar.m_pProgress_ExpP!.Ratio25, 0.0001f);
        client.Picture($"bars/hurt-{language}");
    }

    [Fact]
    public void A_selected_player_has_the_frame_of_its_nation_and_the_mark_of_its_rank()
    {
        using var field = new Field(Field.Warrior);
        using var joris = new Player(field.Client.Server);
        // The server knows the player by the id that Join gives; the client's own copy is looked
        // up by it, and rank and frame are set on that copy without the server.
        var (target, seen) = (field.Main.m_pUITargetBar, CGameBase.s_pOPMgr!.UPCGetByID((int)field.Join(joris, Field.Priest).Id, true)!);
        (seen.m_iOfflineNpRank, seen.m_bOfflineNpCerceve82) = (3, false);
        field.Main.TargetSelect(seen);
        field.Client.Wait(0.5f);
        field.Client.Picture("bars/ranked-player");
        Assert.Equal((0, @"symbol_us\s_0_31_0.dxt", ""), (target.Frame25, target.m_szOfflineMark, target.m_szOfflineMarkFrame));

        seen.m_bOfflineNpCerceve82 = true;
        field.Client.Wait(0.5f);
        field.Client.Picture("bars/player-of-ranked-clan");
        // A missing texture gives null, and null > 0 is false, so the name of the frame must lead
        // to a picture that really loads.
        Assert.True(CQ7Base.s_MngTex.Get(target.m_szOfflineMarkFrame)?.Width > 0);

        field.Main.TargetSelect((int)field.Spawn(Field.Boar, 8).Id, true);
        field.Client.Draw();
        // The boar has no rank, so the mark of the player selected before must be gone.
        Assert.Equal((3, ""), (target.Frame25, target.m_szOfflineMark));
    }

    [Fact]
    public void Names_follow_who_sits_whatever_the_minimap_shows()
    {
        const byte EverybodyFights = 2;
        using var field = new Field(Field.Warrior);
        using var player = new Player(field.Client.Server);
        var joris = CGameBase.s_pOPMgr!.UPCGetByID(field.Join(player, Field.Priest).Id, true)!;
        // This makes the zone one where the two players may fight; the hostility asserted below is
        // what the loop depends on.
        field.Client.Hear(PacketWriter.Of(Packets.WIZ_ZONEABILITY).U8(Packets.ZONE_ABILITY_UPDATE).U8(0).U8(EverybodyFights).U8(0).I16(0));
        CUIStateBar.Offline2622PlayerFilter = 2;
        Assert.True(CGameBase.s_pPlayer!.IsHostileTarget(joris));
        // Sitting comes first, so the second round proves that a hidden name returns when the
        // player stands up.
        foreach (var sits in (bool[])[true, false])
        {
            joris.Action(sits ? GameDef.PSA_SITDOWN : GameDef.PSA_BASIC, true, null, true);
            field.Client.Wait(0.5f);
            Assert.Equal(!sits, joris.m_InfoBase.bRenderID);
        }
    }

    [Fact]
    public void Effects_count_down_and_end_also_while_the_state_bar_is_off()
    {
        using var field = new Field(Field.Warrior);
        var (client, bar) = (field.Client, field.Main.m_pUIStateBarAndMiniMap);
        Buff(field, Sprint, StandFast);
        var (first, second) = (bar.m_pMagic[0], bar.m_pMagic[1]);
        // The row grows from right to left: the first icon's left edge is the second's right edge.
        // The right end is kept to check later that the second icon moves into the freed place.
        var end = first.pIcon.m_rcRegion.right;
        Assert.Equal(first.pIcon.m_rcRegion.left, second.pIcon.m_rcRegion.right);

        bar.SetVisible(false);
        first.fDuration = 3.2f;
        client.Wait(1);
        // After one second about 2.2 are left, and the text rounds up to 3, so it does not read 0
        // while the effect still runs.
        Assert.Equal("3", COffline2622Window.Str(first.pIcon, "text_time")!.m_szString);
        client.Picture("bars/bar-off");
        // Together 3.5 seconds have passed, more than the 3.2 the first effect had.
        client.Wait(2.5f);
        Assert.Equal((second, end), (Assert.Single(bar.m_pMagic), second.pIcon.m_rcRegion.right));
    }

    [Fact]
    public void A_double_click_cancels_an_effect_once_and_a_dragged_row_stays()
    {
        using var field = new Field(Field.Warrior);
        var (client, bar) = (field.Client, field.Main.m_pUIStateBarAndMiniMap);
        Buff(field, Sprint, StandFast);
        var from = bar.m_pMagic[0].pIcon.m_rcRegion;
        // The icon is held 10 pixels inside its corner, so its top should come to about 290,
        // within the range checked below.
        client.Drag(from.left + 10, from.top + 10, 500, 300);
        var dropped = bar.m_pMagic[0].pIcon.m_rcRegion;
        Assert.InRange(dropped.top, 200, 300);
        // The right edge is what is saved, under the character's name, since the row is built from
        // that side.
        Assert.Equal($"{dropped.right}", COption25.GetText("BuffIcons_Tilda_Right", ""));

        client.Wait(1); // or the end of the drag would be the first of the two clicks
        client.DoubleClick(bar.m_pMagic[0].pIcon);
        client.Until(() => bar.m_pMagic.Count == 1);
        // The remaining effect takes the place of the cancelled one, so the pointer now rests on
        // another icon. That is why the quick extra clicks that follow could cancel it by mistake,
        // and must not.
        Assert.Equal((StandFast, dropped), (bar.m_pMagic[0].dwSkillID, bar.m_pMagic[0].pIcon.m_rcRegion));

        // To an impatient player nothing had seemed to happen.
        client.ClickAtOnce();
        client.ClickAtOnce();
        client.Wait(1);
        Assert.Single(bar.m_pMagic);
    }

    [Fact]
    public void A_harmful_effect_stays_and_a_second_cast_keeps_the_longer_time()
    {
        const uint coldHand = 203003;
        using var field = new Field(Field.Warrior);
        var bar = field.Main.m_pUIStateBarAndMiniMap;
        // No time passes between these calls, so the result is exact: the longer of 50 and 30 is
        // kept, and the extension makes it 55. Adding the casts would give 85, replacing the first
        // would give 35.
        bar.AddMagic(Field.Row(coldHand), 50);
        bar.AddMagic(Field.Row(coldHand), 30);
        bar.ExtendMagic25(coldHand, 5);
        var magic = Assert.Single(bar.m_pMagic);
        // False means that the double click is not taken, so a harmful effect cannot be cancelled
        // this way.
        Assert.False(bar.ReceiveMessage(magic.pIcon, Q7UIDef.UIMSG_ICON_DBLCLK));
        Assert.Equal(55, magic.fDuration);
    }

    [Fact]
    public void Odd_amounts_and_states_show_soundly()
    {
        using var field = new Field(Field.Warrior);
        var (bar, target) = (field.Main.m_pUIStateBarAndMiniMap, field.Main.m_pUITargetBar);
        bar.UpdateHP(1500, 1200, true);
        // A maximum below zero is ignored: text and ratio stay those of the call before, where
        // 1500 of 1200 filled the bar to 1 and no further.
        bar.UpdateHP(50, -1, true);
        Assert.Equal(("1500 / 1200", 1f), (bar.m_pText_HP!.m_szString, bar.m_pProgress_HP!.Ratio25));
        // 50,000,000 times 100 is above 2,147,483,647, so the percentage is right only if it is
        // worked out in more than 32 bits.
        target.UpdateHP(50_000_000, 100_000_000, true);
        Assert.Equal((50, 122), (target.m_iPct25, target.m_pFill25!.GetWidth()));

        // The statuses add up from row to row. With 2 on, neither 1 nor 8 changes the colour; with
        // 2 off, 1 shows its own; with 1 off too, the bar is white although 8 is still on, so 8
        // has no colour here.
        foreach (var (status, on, color) in (ReadOnlySpan<(int, bool, uint)>)
            [(2, true, 0xFFD080FF), (1, true, 0xFFD080FF), (8, true, 0xFFD080FF), (2, false, 0xFFFFA050), (1, false, 0xFFFFFFFF)])
        {
            bar.SetHpStatus25(status, on);
            Assert.All(bar.m_pProgress_HP.m_Children.OfType<CQ7UIImage>(), image => Assert.Equal(color, image.m_Color));
        }
        // A zone without a name gives an empty text, not null.
        Assert.Equal(["Pellisar", "", "Vantiel Landing"], new[] { 210, 215, 10000 }.Select(CUIStateBar.ZoneName25));
    }

    [Fact]
    public void The_small_bar_follows_its_options_and_keeps_its_place()
    {
        using var field = new Field(Field.Warrior);
        var (client, small) = (field.Client, COffline2622SubHpBar.s_pInstance!);
        var usual = small.GetPos();
        client.Drag(usual.x + 50, usual.y + 10, 600, 400);
        // Until PosLock is set to 0 a drag leaves the bar where it is.
        Assert.Equal(usual, small.GetPos());

        COption25.Set("SubHpBar/PosLock", 0);
        COption25.Set("SubHpBar/Vertical", 1);
        client.Step(2);
        // The bar stands upright now, so a point 100 pixels down lies on it.
        client.Drag(usual.x + 10, usual.y + 100, 600, 400);
        client.Step(2);
        Assert.NotEqual(usual, small.GetPos());
        Assert.Equal(small.GetPos().x, COffline2622Option.LoadInt("subhp_x", -1));
        client.Picture("bars/small-upright");

        COption25.Set("SubHpBar/Original", 1);
        client.Step(2);
        // The fallback is 0 here, so the -1 must have been stored by going back to the original,
        // and is not just a missing value.
        Assert.Equal((usual, -1), (small.GetPos(), COffline2622Option.LoadInt("subhp_x", 0)));
    }

    [Fact]
    public void A_steady_frame_of_the_bars_allocates_nothing()
    {
        using var field = new Field(Field.Warrior);
        var (main, bar) = (field.Main, field.Main.m_pUIStateBarAndMiniMap);
        Buff(field, StandFast);
        main.TargetSelect((int)field.Spawn(Field.Boar, 8).Id, true);
        COffline2622GlobalMap.Open(false);
        field.Client.Wait(1);
        // The list is made before the measurement, so that its own memory is not counted.
        CQ7UIBase[] windows = [bar, bar.m_pMiniMap25!, bar.m_pMagic[0].pIcon.m_pParent!, main.m_pUITargetBar, COffline2622GlobalMap.s_pInstance!];

        // The font learns each digit once.
        bar.m_pMagic[0].fDuration = 60;
        Frames(330);
        // The count is of this thread only, and Frames calls the bars directly instead of stepping
        // the client, so other work of a frame does not disturb it.
        var before = GC.GetAllocatedBytesForCurrentThread();
        Frames(90);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Frames(int count)
        {
            for (var i = 0; i < count; i++)
            {
                main.UpdateUI_MiniMap();
                COffline2622SubHpBar.Sync25();
                COffline2622SubHpBar.Tick25xx();
                foreach (var window in windows)
                {
                    window.Tick();
                    window.MouseProc(0, new _POINT(500, 500), new _POINT(500, 500));
                    window.MobilGuncelle25();
                }
            }
        }
    }

    private static void Buff(Field field, params uint[] skills)
    {
        foreach (var skill in skills)
        {
            // A skill may be refused at first, so the cast is tried until it is taken. Then the
            // icon must appear before the next skill, which keeps the order of the row the same as
            // that of the arguments.
            field.Client.Until(() => field.Use(skill, field.Hero));
            field.Client.Until(() => field.Main.m_pUIStateBarAndMiniMap.m_pMagic.Exists(magic => magic.dwSkillID == skill));
            field.Client.Wait(1.2f);
        }
    }
}
