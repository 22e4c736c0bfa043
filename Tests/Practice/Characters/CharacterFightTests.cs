/*
 * Checks what the client shows of a fight: stances, blows, the colour of a hit, ways to fall,
 * corpses and who counts as an enemy. Tests set fields of the characters directly, start an Action
 * and let the arena run until the state or animation follows. A positive m_fTimeAfterDeath makes a
 * character due to die; a blow can bring the fall forward. Each test has its own arena, since
 * xUnit makes a new instance of the class per test.
 */
using static Velquor.Core.GameDef;
using static Velquor.Tests.Practice.Arena;

namespace Velquor.Tests.Practice;

/// <summary>Actions, blows, death and corpses.</summary>
public sealed class CharacterFightTests : IDisposable
{
    private readonly Arena _arena = new();

    public void Dispose() => _arena.Dispose();

    /// <summary>
    /// Walks through pairs of hands and checks the stance, the attack that belongs to it and the
    /// moment the blow lands. Weight matters as well as class: class 31 stands in 68 at weight 20
    /// and in 71 at 60.
    /// </summary>
    [Fact]
    public void Every_kind_of_weapon_has_its_stance_and_strikes_from_it()
    {
        (byte Right, byte Left, short Weight, int Stance)[] kinds =
        [
            (0, 0, 0, 86), (11, 0, 20, 38), (21, 60, 49, 32), (21, 0, 50, 35), (21, 31, 20, 44), (31, 21, 60, 47), (22, 0, 90, 50),
            (31, 0, 20, 68), (31, 0, 60, 71), (32, 0, 90, 62), (42, 0, 90, 62), (41, 0, 79, 56), (181, 0, 80, 59), (51, 0, 80, 74),
            (52, 0, 80, 80), (0, 60, 0, 98), (110, 0, 50, 0), (0, 70, 0, 92), (71, 0, 30, 93), (100, 0, 30, 94),
        ];
        var (player, monster) = (Player(2, 2, 0, 0, 0, 0, 0, 0, 0, Sword), Monster(3, 2, 1.2f));
        // Without a target even a sword bearer breathes in the ordinary way; the target set next
        // brings the fighting stance.
        Assert.Equal(ANI_BREATH, player.JudgeAnimationBreath());
        player.m_iIDTarget = 3;
        foreach (var (right, left, weight, stance) in kinds)
        {
            // The table rows go straight into the slots, so no model file is needed for a kind of
            // weapon.
            player.m_pItemPlugBasics[0] = right == 0 ? null : new __TABLE_ITEM_BASIC { byClass = right, siWeight = weight };
            player.m_pItemPlugBasics[1] = left == 0 ? null : new __TABLE_ITEM_BASIC { byClass = left };
            // Waiting for the monster too keeps the last blow's reaction from being taken for the
            // next one's.
            _arena.Until(() => player.State() == PSA_BASIC && player.m_Chr.AniIndexCur() == stance && monster.State() == PSA_BASIC);
            if (stance is >= ANI_BOW_BREATH and <= ANI_LAUNCHER_BREATH)
                continue; // Shots are skills.

            Assert.True(player.Action(PSA_ATTACK, false, monster));
            // An attack is one of the two animations after the stance, so 38 gives 39 or 40.
            // Stance 0 has no such neighbours and borrows 39.
            Assert.InRange(player.m_Chr.AniIndexCur(), stance == 0 ? 39 : stance + 1, stance == 0 ? 39 : stance + 2);
            _arena.Until(() => monster.State() == PSA_STRUCK, atMost: 2);
            // The monster must flinch as the animation passes its strike frame, give or take two
            // frames, and not when the attack begins.
            Assert.InRange(player.m_Chr.AniDataCur()!.fFrmStrike0, player.m_Chr.FrmPrev() - 2, player.m_Chr.FrmCur());
            Assert.InRange(monster.m_Chr.AniIndexCur(), ANI_NPC_STRUCK0, ANI_NPC_STRUCK2);
        }
    }

    /// <summary>
    /// Follows the own character through three cases where a new action must not cut off the
    /// animation under way.
    /// </summary>
    [Fact]
    public void An_attack_plays_out_a_walker_is_struck_above_the_legs_and_sitting_ends_by_standing_up()
    {
        var monster = Monster(3, 0, 1);
        Own.m_iIDTarget = 3;
        Own.Action(PSA_ATTACK, true, monster);
        var attack = Own.m_Chr.AniIndexCur();
        Assert.False(Own.Action(PSA_STRUCK, false));
        Assert.True(Own.Action(PSA_BASIC, true));
        // The state changes at once while the attack's animation runs on to its end.
        Assert.Equal((PSA_BASIC, attack), (Own.State(), Own.m_Chr.AniIndexCur()));
        Assert.True(_arena.Until(() => Own.m_Chr.AniIndexCur() == ANI_NAKED_BREATH_A) > .3f);

        Assert.True(Own.ActionMove(PSM_WALK));
        Assert.False(Own.ActionMove(PSM_WALK));
        Own.Action(PSA_STRUCK, false);
        // The legs go on walking and the blow plays on the upper body alone, which has its own
        // frame control.
        Assert.Equal(ANI_WALK, Own.m_Chr.AniIndexCur());
        Own.ActionMove(PSM_RUN);
        Assert.InRange(Own.m_Chr.m_FrmCtrlUpper.iAni, ANI_STRUCK0, ANI_STRUCK2);
        Own.ActionMove(PSM_STOP);
        // With the target gone the character returns to ANI_BREATH, the animation the test ends
        // on.
        Own.m_iIDTarget = -1;
        _arena.Run(2);

        Own.Action(PSA_SITDOWN, true);
        _arena.Run(12);
        Assert.Equal((PSA_SITDOWN, ANI_SITDOWN_BREATH), (Own.State(), Own.m_Chr.AniIndexCur()));
        // A sitting character refuses to attack, and leaves the seat through the standing-up
        // animation.
        Assert.False(Own.Action(PSA_ATTACK, true, monster));
        Own.Action(PSA_BASIC, true);
        Assert.Equal(ANI_STANDUP, Own.m_Chr.AniIndexCur());
        _arena.Until(() => Own.m_Chr.AniIndexCur() == ANI_BREATH);
    }

    [Fact]
    public void A_hit_flashes_red_and_gives_the_hair_its_colour_back_but_a_guard_shows_nothing()
    {
        var enemy = Player(2, 0, 1);
        // The lowest byte is red, so 0x0000FF becomes (1, 0, 0, 1). This dyed colour differs from
        // the original material, and the flash must give back the dye.
        enemy.OfflineHairColorSet(0x0000FF);
        var (upper, hair) = (enemy.Part(PART_POS_UPPER)!, enemy.Part(PART_POS_HAIR_HELMET)!);
        Own.m_iIDTarget = 2;
        Own.Action(PSA_ATTACK, false, enemy);
        _arena.Until(() => enemy.State() == PSA_STRUCK);
        Assert.Equal(.2f, upper.m_Mtl.Diffuse.g, .01f);
        _arena.Run(2);
        Assert.Equal((upper.m_MtlOrg.Diffuse, new __ColorValue(1, 0, 0, 1)), (upper.m_Mtl.Diffuse, hair.m_Mtl.Diffuse));

        // The flag sits on the attacker. As a guarded blow leaves the enemy's state alone, the
        // counter of strikes tells when it has landed.
        Own.m_bGuardSuccess = true;
        var strikes = CPlayerBase.s_iVurusEfekti25;
        Own.Action(PSA_ATTACK, false, enemy);
        _arena.Until(() => CPlayerBase.s_iVurusEfekti25 > strikes);
        Assert.Equal((PSA_BASIC, 0), (enemy.State(), enemy.m_fDurationColorTime));
    }

    /// <summary>
    /// Takes a monster from the killing blow to the end of its corpse, with one weapon per way of
    /// dying.
    /// </summary>
    [Theory]
    [InlineData(Sword, PSD_KNOCK_DOWN)]
    [InlineData(GreatSword, PSD_DISJOINT)]
    [InlineData(Dagger, PSD_KEEP_POSITION)]
    public void The_killing_blow_fells_by_its_weapon_and_the_corpse_fades_and_goes(uint weapon, sbyte death)
    {
        var monster = Monster(3, 0, 1.2f);
        var seen = SeenModel.Of(monster);
        Wear(Own, weapon);
        Own.m_iIDTarget = 3;
        Assert.True(Own.ToggleAttackContinous());
        _arena.Until(() => Own.State() == PSA_ATTACK);
        // Makes the monster due to die while the attack is already under way, so that this blow
        // fells it.
        monster.m_fTimeAfterDeath = .1f;

        // Left to the timer, the fall would come after about 2.9 seconds; less than 2 shows that
        // the blow caused it.
        Assert.True(_arena.Until(monster.IsDead) < 2);
        Assert.Equal(death, monster.m_eStateDying);
        Assert.False(monster.ActionMove(PSM_RUN));
        _arena.Until(() => Registry.CorpseGetByID(3) == monster);
        // It stood at 1.2 before the striker, so beyond 2 it was thrown back. The dagger's victim
        // stays where it was.
        Assert.Equal(death != PSD_KEEP_POSITION, monster.Position().z > 2);
        Assert.Null(Registry.CharacterGetByID(3, false));
        Assert.Equal(1, seen.Alpha);
        // The corpse is still opaque when it lies down, half faded at 14.5 seconds and gone about
        // half a second later.
        _arena.Until(() => monster.m_fTimeAfterDeath >= 14.5f, atMost: 15);
        Assert.Equal(.5f, seen.Alpha, .05f);
        _arena.Until(() => !CGameBase.IsValidCharacter(monster), atMost: .6f);
    }

    [Fact]
    public void Whoever_dies_where_nobody_looks_falls_as_soon_as_others()
    {
        // The camera stands at z = -6 and looks forward, so victims at -60 are behind it and get a
        // negative level of detail. Death must not wait for them to be drawn.
        CPlayerBase[] victims = [Monster(3, 0, -60), Player(2, 3, -60), Own];
        Own.PositionSet(0, 0, -57, true);
        Array.ForEach(victims, victim => victim.m_fTimeAfterDeath = .1f);
        _arena.Until(() => victims.All(victim => victim.State() == PSA_DEATH));
        Assert.All(victims[..2], victim => Assert.True(victim.LODLevel() < 0));
        Assert.Same(victims[0], Registry.CorpseGetByID(3));
    }

    [Fact]
    public void Whoever_is_struck_down_from_where_nobody_looks_falls_at_once()
    {
        var (victim, killer) = (Monster(3, 0, 1), Player(2, 0, -60));
        _arena.Until(() => killer.LODLevel() < 0);
        killer.m_iIDTarget = 3;
        Assert.True(killer.Action(PSA_ATTACK, false, victim));
        (victim.m_iIDKiller, victim.m_fTimeAfterDeath) = (2, .1f);
        // The killer is out of sight, yet his blow must count: under 1 second is too soon for the
        // timer, which takes about 2.9.
        Assert.True(_arena.Until(victim.IsDead) < 1);
    }

    [Fact]
    public void A_blow_throws_back_also_who_dies_for_the_second_time()
    {
        for (var death = 0; death < 2; death++)
        {
            // Going back to the origin lets the second throw be measured like the first. The
            // direction given points to +z and the body flies to -z.
            Own.PositionSet(0, 0, 0, true);
            Own.ActionDying(PSD_KNOCK_DOWN, new(0, 0, 1));
            _arena.Run(1);
            Assert.True(Own.Position().z < -.5f);
            Own.Action(PSA_BASIC, true, null, true);
        }
    }

    [Fact]
    public void Players_who_wait_for_help_do_not_fade()
    {
        CPlayerBase[] players = [Own, Player(2, 0, 1)];
        foreach (var player in players)
        {
            var seen = SeenModel.Of(player);
            player.Action(PSA_DEATH, false, null, true);
            // At this age a monster's corpse is half transparent; a player's must stay opaque.
            player.m_fTimeAfterDeath = 14.5f;
            _arena.Frame();
            Assert.Equal(1, seen.Alpha);
        }
    }

    [Fact]
    public void The_own_character_strikes_at_the_pace_of_its_weapon_and_only_what_is_before_it_and_in_reach()
    {
        var monster = Monster(3, 0, 1.5f);
        Wear(Own, Sword);
        Item(Sword).siAttackInterval = 150;
        Own.m_fAttackDelta = 1.5f;
        Own.m_iIDTarget = 3;
        // The reach is half the sum of both radii plus 1.
        Assert.Equal((Own.Radius() + monster.Radius()) / 2 + 1, Own.AttackableDistance(monster), .001f);
        Own.RotateTo(MathUtils.DegreesToRadians(46), true);
        _arena.Frame();
        // The monster is near enough, but 46 degrees aside is too far. Passing false leaves the
        // angle out, and then it may be struck.
        Assert.Equal((false, true), (Own.IsAttackableTarget(monster), Own.IsAttackableTarget(monster, false)));

        CGameProcedure.s_pEng!.m_eViewPoint = GameEngDef.VP_THIRD_PERSON;
        Own.ToggleAttackContinous();
        _arena.Until(() => Own.State() == PSA_ATTACK);
        var first = Own.m_fAttackTimeRecent;
        // An interval of 150 divided by the delta of 1.5 is 100, and the blows come 1 second
        // apart. The tolerance of .04 is a little more than one frame.
        Assert.Equal(1, _arena.Until(() => Own.m_fAttackTimeRecent > first), .04f);

        // The monster walks out of the sword's reach, which has to end the attack.
        monster.MoveTo(0, 0, 9, 3, 1);
        _arena.Until(() => Own.State() == PSA_BASIC);
        Own.PlugSet(PLUG_POS_RIGHTHAND, "", null, null);
        Wear(Own, Bow);
        Assert.True(Own.AttackableDistance(monster) > 25);
    }

    [Fact]
    public void Who_stands_on_ones_own_spot_can_be_struck()
    {
        var monster = Monster(3, 0, 0);
        Wear(Own, Sword);
        // At distance 0 there is no direction to compare with, so even a turn of 135 degrees must
        // not forbid the blow.
        Own.RotateTo(MathUtils.DegreesToRadians(135), true);
        _arena.Frame();
        Assert.Equal((0, true), (Own.Distance(monster.Position()), Own.IsAttackableTarget(monster)));
    }

    [Fact]
    public void Who_stands_close_before_one_and_higher_can_be_struck()
    {
        var monster = Monster(3, 0, 0.5f);
        Wear(Own, Sword);
        Own.RotateTo(0, true);
        _arena.Frame();
        // Being .9 higher and .5 ahead makes a slope of about 61 degrees. If height counted
        // towards the angle, the blow would be refused, as 46 degrees sideways already is. No
        // frame runs after this line, so the height holds for the check.
        monster.PositionSet(Own.Position() + new __Vector3(0, 0.9f, 0.5f), true);
        Assert.True(Own.IsAttackableTarget(monster));
    }

    [Fact]
    public void A_character_whose_files_are_missing_still_moves_casts_fights_and_dies()
    {
        // Changes the rows in the tables, so the InitChr calls below and the new monster meet the
        // missing files.
        foreach (var looks in new[] { Looks, CGameBase.s_pTbl_NPC_Looks.Find(1)! })
        {
            (looks.szJointFN, looks.szAniFN) = (@"Chr\gone.q7joint", @"Chr\gone.q7anim");
            Array.Fill(looks.szPartFNs, @"Chr\gone.q7cpart");
        }
        _arena.Client.AllowError("gone");
        Own.InitChr(Looks);
        Own.InitHair();
        Wear(Own, Sword);
        var monster = Monster(3, 0, 3);

        Own.ActionMove(PSM_WALK);
        Own.SetMoveTargetID(3);
        _arena.Until(() => !Own.IsMovingNow());
        Own.Action(PSA_SPELLMAGIC, false);
        // Without an animation to play out, the cast must still last a while and then end by
        // itself.
        Assert.True(_arena.Until(() => Own.State() == PSA_BASIC) > .5f);
        Own.m_iIDTarget = 3;
        Own.ToggleAttackContinous();
        _arena.Until(() => Own.State() == PSA_ATTACK);

        monster.m_fTimeAfterDeath = Own.m_fTimeAfterDeath = .1f;
        // The count starts at .1 and the fall comes 2.9 seconds later, that is at 3.
        Assert.Equal(2.9f, _arena.Until(monster.IsDead), .1f);
        _arena.Until(() => Registry.CorpseGetByID(3) != null && Own.m_iSendRegeneration == 1);
        // A missing model has no size to measure, which must not end in an infinite or undefined
        // position or scale.
        Assert.True(float.IsFinite(monster.Position().Magnitude() + Own.m_ChrInv.m_vScale.y));
    }

    [Fact]
    public void The_zone_says_who_is_an_enemy()
    {
        (Own.m_InfoBase.iKnightsID, Own.m_InfoBase.iKnightsWarEnemyID) = (5, 6);
        CPlayerBase[] others =
        [
            new CPlayerNPC { m_InfoBase = { eNation = 0 } },
            new CPlayerNPC { m_InfoBase = { eNation = 2 } },
            new CPlayerOther { m_InfoBase = { eNation = 2 } },
            new CPlayerOther { m_InfoBase = { eNation = 1, iKnightsID = 5, iAllianceID = 9 } },
            new CPlayerOther { m_InfoBase = { eNation = 1, iKnightsID = 6, iAllianceID = 9 } },
        ];
        // Gives one sign per character, x for an enemy: "x...x" in zone type 0 means the monster
        // and the clan at war.
        string Enemies(int zone)
        {
            Own.m_InfoExt.eZoneAbilityType = (byte)zone;
            return string.Concat(others.Select(other => Own.IsHostileTarget(other) ? 'x' : '.'));
        }

        // A monster, a foreign NPC, a foreigner, one of the player's clan, one of the clan at war
        Assert.Equal(["x...x", "xxx.x", "x.xxx", "x.x.x", "x.x.x", "xxxxx", "x.x.x", "x.x.x", "x.x.."], Enumerable.Range(0, 9).Select(Enemies));
        (Own.m_InfoExt.szOpponent, others[3].m_InfoBase.szID) = ("Carl", "Carl");
        // Now the opponent is hostile although he is of the same clan, while the foreigner and the
        // clan at war, enemies here before, no longer are.
        Assert.Equal("x..x.", Enemies(2)); // in a duel
        Own.m_InfoBase.iAllianceID = 9;
        // A shared alliance outweighs the war between clans: the last sign was x in this zone
        // type.
        Assert.Equal("x.x..", Enemies(4));
        Own.m_InfoBase.iAuthority = AUTHORITY_LIMITED_MANAGER;
        // In zone type 5 all five were enemies; this authority leaves none.
        Assert.Equal(".....", Enemies(5));
    }
}
