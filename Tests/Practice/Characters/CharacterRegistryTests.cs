/*
 * Checks how characters are found, drawn and labelled by placing a few figures in an Arena and
 * comparing identities, pixels and recorded calls. A typical test sets positions and settings,
 * lets a frame pass so that they take effect, then turns a world point into a pixel with PixelOf
 * and asks Registry who is there. SeenModel tells whether a figure was posed and Overlay collects
 * the label calls, so drawing can be asserted without reading a picture. xUnit builds a new
 * instance for each test, which gives each its own arena, released in Dispose.
 */
using static Velquor.Core.GameDef;
using static Velquor.Tests.Practice.Arena;

namespace Velquor.Tests.Practice;

/// <summary>Who is drawn and picked, and what stands above and lies under a character.</summary>
public sealed class CharacterRegistryTests : IDisposable
{
    private readonly Arena _arena = new();

    public void Dispose() => _arena.Dispose();

    [Fact]
    public void A_click_picks_the_right_one_of_three_that_stand_behind_each_other()
    {
        // The identities run against the depth, 13 in front at z 2 and 11 at the back at z 6, so
        // the answer cannot come from the order of the numbers.
        CPlayerNPC[] row = [Monster(13, 0, 2), Player(12, 0, 4), Monster(11, 0, 6)];
        Look(new(0, 1.2f, -4), new(0, 1.2f, 0));
        _arena.Run(.5f);
        // Gives the identity only if the returned character and the out value agree. With nobody
        // hit, the lifted comparison of null with a number is false and the result is -1, as for
        // the point three metres to the side.
        static int Click(float x, float y, float z)
        {
            var pixel = PixelOf(new(x, y, z));
            return Registry.PickPrecisely(pixel.x, pixel.y, out var id, out _)?.IDNumber() == id ? id : -1;
        }
        Assert.Equal((13, -1), (Click(0, 1.2f, 2), Click(3, 1.2f, 2)));

        // Beside the head of the first, still inside its box, shows the head of the second.
        row[1].PositionSet(row[1].m_vPosFromServer = new(.42f, 0, 4), true);
        _arena.Frame();
        var beside = PixelOf(new(.42f, 1.62f, 4));
        // Pick goes by the box and still names the first at this pixel, while PickPrecisely passes
        // it by and finds 12. The pair of assertions holds the difference between the two.
        Assert.Same(row[0], Registry.Pick(beside.x, beside.y, out _, out _));
        Assert.Equal(12, Click(.42f, 1.62f, 4));

        // A time after death above zero makes a character count as dead. The click then goes
        // through 13 to 11, and the nearest enemy becomes 12 at z 4 although 13 at z 2 is closer.
        // The search for the nearest NPC still returns the dead one.
        row[0].m_fTimeAfterDeath = .1f;
        Assert.Equal(11, Click(-.1f, 1.2f, 6));
        Assert.Same(row[1], Registry.CharacterGetByNearestEnemy(default));
        Assert.Same(row[0], Registry.CharacterGetByNearestNPC(default));
        row[1].m_fTimeAfterDeath = .1f;
        Assert.Same(row[2], Registry.CharacterGetByNearestEnemy(default));
    }

    [Fact]
    public void A_loot_box_stands_away_from_the_own_character_and_takes_its_corpse_with_it()
    {
        var (corpse, falling) = (Monster(3, -.5f, 3), Monster(4, 5, 3));
        (corpse.m_iDroppedItemID, falling.m_iDroppedItemID) = (70, 71);
        Registry.MoveToCorpsesForcely(corpse, false);
        CPlayerOtherMgr.LootBoxKur(corpse);
        _arena.Frame();
        // The body lies at x -0.5, so its box must have moved at least 1.3 m further to the side.
        Assert.True(corpse.m_vOfflineLootBox.x <= -1.8f);
        var box = PixelOf(CPlayerOtherMgr.LootBoxCenter(corpse));
        Assert.Same(corpse, Registry.PickCorpse(box.x, box.y, out _));

        // Behind the empty body of another one it can be opened, too.
        var empty = Monster(5, corpse.m_vOfflineLootBox.x, corpse.m_vOfflineLootBox.z);
        Registry.MoveToCorpsesForcely(empty, false);
        _arena.Frame();
        Assert.Same(corpse, Registry.PickCorpse(box.x, box.y, out _));
        Registry.CorpseRemove(empty, true);

        Registry.CorpseRemove(corpse, false);
        Assert.Null(Registry.PickCorpse(box.x, box.y, out _));

        Registry.CorpseRemoveByBundle(70);
        // Bundle 71 is taken away while its owner still stands among the NPCs and only starts to
        // die on the next line. Once it has left m_NPCs, it must not turn up in m_Corpses either.
        Registry.CorpseRemoveByBundle(71);
        falling.ActionDying(PSD_KEEP_POSITION, default);
        _arena.Until(() => Registry.m_NPCs.Count == 0);
        Assert.Equal(0, Registry.m_Corpses.Count);
    }

    [Fact]
    public void The_settings_hide_far_players_and_strangers_but_never_the_target()
    {
        // Identities 2 to 7 stand at z 2 to 7, so the index in the array is also the rank by
        // distance.
        var players = Enumerable.Range(2, 6).Select(id => Player(id, 0, id)).ToArray();
        // Draws one frame and gives a sign for each player, nearest first: a dot for not posed, x
        // for posed with the name culled, N for posed with a name. The counters are zeroed first,
        // or poses of earlier frames would count.
        string Drawn()
        {
            Array.ForEach(players, player => SeenModel.Of(player).Poses = 0);
            _arena.Frame();
            return string.Concat(players.Select(player => SeenModel.Of(player).Poses == 0 ? '.' : player.m_bNameCulled25 ? 'x' : 'N'));
        }
        CPlayerOtherMgr.s_iVisiblePlayers25 = 3;
        CPlayerOtherMgr.s_iNameMax25 = 2;
        Own.m_iIDTarget = 7;
        Own.m_InfoBase.iKnightsID = players[1].m_InfoBase.iKnightsID = 4;
        // Three are drawn and two of them named. The target, identity 7 in the last place, comes
        // on top of both limits.
        Assert.Equal("NNx..N", Drawn());
        CPlayerOtherMgr.s_iHidePlayers25 = 1;
        // Setting 1 leaves the clan mate at index 1 and the target.
        Assert.Equal(".N...N", Drawn());
        CPlayerOtherMgr.s_iHidePlayers25 = 2;
        players[3].m_iIDTarget = Own.IDNumber();
        // Setting 2 drops the clan mate too, and leaves whoever targets the own character, here
        // index 3, and the own target.
        Assert.Equal("...N.N", Drawn());

        // Nor does a click find whom nobody sees, or the key for the nearest enemy one who hides.
        var pixel = PixelOf(new(0, 1.2f, 2));
        Assert.Same(players[3], Registry.PickPrecisely(pixel.x, pixel.y, out _, out _));
        players[0].m_bVisible = false;
        // Index 1 is found though the setting keeps it undrawn: this search passes over those with
        // m_bVisible false, not those whom the settings hide.
        Assert.Same(players[1], Registry.CharacterGetByNearestEnemy(default));
    }

    [Fact]
    public void Labels_stack_above_the_head_with_marks_left_of_the_name_for_those_who_came_near()
    {
        var (player, overlay) = (Player(2, 0, 15), new Overlay());
        CWorldOverlay.s_View = overlay;
        _arena.Frame();
        Assert.Empty(overlay.Drawn);

        // The distance along z is now 9 and the labels appear. Further down it grows to 19, where
        // the clan name still shows, and to 20.5, where the font is given up.
        Own.PositionSet(0, 0, 6, true);
        player.KnightsInfoSet(7, "Herons", 0, 0);
        player.OfflineNpRankSet(12, 256 + 7);
        player.m_bPartyLeader25 = true;
        player.BalloonStringSet("0123456789", 0xFFFFFFFF);
        _arena.Frame();
        var (head, name) = (PixelOf(player.HeadPosition() + new __Vector3(0, player.Height() / 10, 0)), player.m_pIDFont!.m_Size);
        // The name ends 5 pixels above the point over the head. The first mark, 16 pixels wide,
        // ends 3 pixels left of the centred name, and each further one starts 18 pixels more to
        // the left.
        var (top, left) = (head.y - name.cy - 5, (int)(head.x - name.cx / 2f) - 3 - 16);
        // A mark is centred on the name's line: with a name 20 pixels high it starts 2 pixels
        // below the top.
        var (markTop, clanTop) = (top + (name.cy - 16) / 2, top - 5 - player.m_pClanFont!.m_Size.cy);
        Assert.Equal(
            [
                ("0 No2", head.x, top), ("crest 7", left, markTop), ("rank 12", left - 18, markTop), ("party", left - 36, markTop),
                ("1 Herons", head.x, clanTop), ("3 0123456789", head.x, clanTop - 5 - player.m_pBalloonFont!.m_Size.cy),
            ],
            overlay.Drawn);
        Assert.Equal(CPlayerBase.FXID_NP_RANK_MIRAGE, CGameProcMain.s_OfflineRankFx[2]);
        // Ten characters of speech stay for about two seconds.
        Assert.Equal(2, _arena.Until(() => player.m_pBalloonFont == null), .1f);

        Own.PositionSet(0, 0, -4, true);
        CPlayerBase.s_bHideUserID25 = true;
        // The overlay adds up over frames, so it is emptied to see this one alone. Hiding the name
        // takes the marks beside it away as well.
        overlay.Drawn.Clear();
        _arena.Frame();
        Assert.Equal("1 Herons", Assert.Single(overlay.Drawn).What);
        Own.PositionSet(0, 0, -5.5f, true);
        _arena.Frame();
        Assert.Null(player.m_pIDFont);
    }

    [Fact]
    public void A_long_line_of_speech_stands_above_the_head_in_several()
    {
        const string said = "The ferry is late again, and nobody at the landing knows whether it will come at all before the evening.";
        Own.BalloonStringSet(said, uint.MaxValue);
        var shown = Own.m_pBalloonFont!.m_szText25!;
        // Turning the breaks back into spaces must give the sentence again, so a break replaces a
        // space and no word is cut or lost.
        Assert.Equal((said, true), (shown.Replace('\n', ' '), shown.Contains('\n')));
        Assert.InRange(Own.m_pBalloonFont.m_Size.cx, 100, 260);
    }

    [Fact]
    public void The_shadow_has_the_cells_that_rays_from_the_skin_meet_and_leaves_the_device_as_it_was()
    {
        Own.PositionSet(3, 2, 1, true);
        _arena.Frame();
        foreach (var (sun, degrees) in new[] { (5f, 106), (3.5f, 130), (.5f, 50) })
        {
            // The detail level is set to 0, yet the expected cells below come from Skin(2): the
            // shadow does not follow the level in use.
            Own.m_Chr.m_nLOD = 0;
            Own.RenderShadow(sun);
            // The unit vector in which light falls. At 106 degrees it is about (0.28, -0.96, 0),
            // down and a little towards positive x; at 50 degrees it leans the other way.
            var light = new __Vector3(-MathF.Cos(MathUtils.DegreesToRadians(degrees)), -MathF.Sin(MathUtils.DegreesToRadians(degrees)), 0);
            var corners = Own.m_pvVertex.Select(vertex => vertex.V + new __Vector3(3, 2.1f, 1)).ToArray();
            var expected = new ushort[32 * 32];
            foreach (var vertex in Own.m_Chr.m_Parts.SelectMany(part => part.Skin(2)!.Vertices()!))
            {
                var from = new __Vector3(vertex.x, vertex.y, vertex.z) * Own.m_Chr.m_Matrix;
                foreach (var face in Own.m_pIndex.Chunk(3))
                {
                    var a = corners[face[0]];
                    var b = corners[face[1]];
                    var c = corners[face[2]];
                    if (MathUtils._IntersectTriangle(from, light, a, b, c, out _, out _, out _, out var hit))
                        expected[(int)((hit.z - corners[3].z) / 9.2f * 32) * 32 + (int)((hit.x - corners[3].x) / 9.2f * 32)] = 0xA000;
                }
            }
            // Guards the comparison that follows: if no ray met the ground, a blank texture would
            // pass.
            Assert.InRange(expected.Count(texel => texel != 0), 4, 40);
            Assert.Equal(expected, Own.m_N3Tex.m_lpTexture!.Bits!.Chunk(2).Select(texel => BitConverter.ToUInt16(texel)));
        }
        Assert.Equal(0, (Own.m_vTVertex[1].V - new __Vector3(5.3f, 2.1f, 3.3f)).Magnitude(), .001f);
        CQ7Base.s_lpD3DDev!.GetRenderState(D3D9.D3DRS_ZWRITEENABLE, out bool writesDepth);
        Assert.True(writesDepth);

        Own.PositionSet(0, 0, 50, true);
        // The comparison with zero is true for all eight values and only serves to assign the
        // frame number inside the condition. From this far away the shadow is due in two frames of
        // eight.
        Assert.Equal(2, Enumerable.Range(0, 8).Count(frame => (CPlayerBase.s_iShadowFrame25 = frame) >= 0 && Own.ShadowRasterDue25()));
    }

    [Fact]
    public void A_preview_that_the_screen_cuts_stays_in_the_middle_of_its_rectangle()
    {
        var (device, middle) = (CQ7Base.s_lpD3DDev!, default(_POINT));
        Own.m_ChrInv.m_pVisual = new SeenModel
        {
            Posed = () =>
            {
                device.GetViewport(out var port);
                device.GetTransform(D3D9.D3DTS_VIEW, out var view);
                device.GetTransform(D3D9.D3DTS_PROJECTION, out var projection);
                var at = new __Vector3(0, (Own.m_ChrInv.Height() + .2f) / 2, 0) * view * projection;
                middle = new((int)MathF.Round(port.X + (1 + at.x) / 2 * port.Width), (int)MathF.Round(port.Y + (1 - at.y) / 2 * port.Height));
            },
        };
        device.LightEnable(3, true);
        // The first rectangle lies inside the screen, the second sticks out at the left and top,
        // and the third reaches x 880 on a screen 800 wide.
        foreach (var (x, y) in new[] { (300, 200), (-60, -40), (680, 380) })
        {
            Own.InventoryChrRender(new _RECT(x, y, x + 200, y + 300));
            Assert.InRange(middle.x - x, 99, 101);
            Assert.InRange(middle.y - y, 148, 152);
        }
        device.GetLightEnable(3, out var on);
        device.GetViewport(out var restored);
        Assert.Equal((true, 800), (on, restored.Width));
    }

    /// <summary>
    /// Records calls in the order they come, as the label test compares the whole list, order
    /// included.
    /// </summary>
    private sealed class Overlay : IWorldOverlayView
    {
        public List<(string What, int X, int Y)> Drawn { get; } = [];

        public bool Target(__Vector3 position, float size, float height, CQ7Shape symbol) => false;

        public void Float(__Vector3 world, int value, int kind)
        {
        }

        public void Label(int owner, int line, int centreX, int top, string? text, uint color, int pixelHeight, bool bold, int clanId) =>
            Drawn.Add(($"{line} {text}", centreX, top));

        public void RankMark(int owner, int tier, int left, int top) => Drawn.Add(($"rank {tier}", left, top));

        public void PartyMark(int owner, int left, int top) => Drawn.Add(("party", left, top));

        public bool ClanMark(int owner, int clanId, int left, int top)
        {
            Drawn.Add(($"crest {clanId}", left, top));
            return true;
        }
    }
}
