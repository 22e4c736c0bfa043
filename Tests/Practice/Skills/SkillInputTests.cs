/*
 * Plays the keys, clicks and changes of window that a player makes around his skills, and checks
 * what the client makes of them. Most tests start a skill through Field.Use, disturb it or aim it
 * with the input helpers of the client, and then read the client's state and the effects that are
 * playing. Time passes only in calls such as Wait, Step and Until, so the order of input and
 * waiting decides which case is tested. Where the result matters to both sides, the server's
 * values are compared too.
 */
using Velquor.Practice.Server;
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

public sealed class SkillInputTests
{
    [Fact]
    public void A_step_breaks_a_cast_off_and_the_next_bolt_flies_and_hits()
    {
        using var field = new Field(Wizard);
        var boar = field.Spawn(Boar, 12, 4);
        Assert.True(field.Use(203004, boar));
        field.Picture("cast", 0.5f);
        // The cast shows two glows, fixed to joints 8 and 12 of the caster. The first must really
        // be at its joint, within 0.3 units, and not merely claim to be.
        Assert.Equal([8, 12], Playing(23030).Select(glow => glow.m_iTargetJoint));
        Assert.True(Me.JointPosGet(8, out var hand) && (Playing(23030)[0].m_vPos - hand).Magnitude() < 0.3f);
        field.Client.Hold(Key.W);
        field.Client.Until(() => field.LastLine == "The spell was broken.");
        field.Client.LetGo(Key.W);
        field.Client.Wait(0.5f);
        Assert.Empty(Playing(23030));
        // A cast that is broken off has cost no mana.
        Assert.Equal(field.Hero.MaxMana, field.Hero.Mana);

        Assert.True(field.Use(203004, boar));
        field.Client.Until(() => Playing(23031).Count == 1);
        field.Picture("bolt", 0.25f);
        field.Client.Until(() => Playing(23036).Count == 1);
        field.Picture("bolt-hit", 0.2f);
        Assert.Equal(boar.MaxHealth - field.HurtBy(203004, boar), boar.Health);
        // Nothing of the skill may be left in progress after the hit, or it could stand in the way
        // of the next one.
        Assert.Empty(field.Skills.m_MySelf);
    }

    [Fact]
    public void An_area_is_aimed_with_the_ring_and_hurts_those_inside()
    {
        using var field = new Field(Wizard);
        // The pointer is placed as a share of the view, so with 1280 by 720 it is at 704, 302. It
        // has to be there before the skill is used, since the aim follows it.
        field.Client.Point((int)CQ7Base.s_CameraData.vp.Width * 55 / 100, (int)CQ7Base.s_CameraData.vp.Height * 42 / 100);
        Assert.True(field.Use(203006)); // the pointer does not move any more
        field.Client.Wait(0.5f);
        var offset = field.Main.m_vMouseSkillPos - Me.Position();
        // Spawn takes the distance ahead first and then the one to the right, hence z before x.
        // Measured from the centre of the aim, one boar is 2 units to the right and the other 7 to
        // the left, on either side of the radius of 5.
        var (inside, outside) = (field.Spawn(Boar, offset.z, offset.x + 2), field.Spawn(Boar, offset.z, offset.x - 7));
        field.Picture("ring");
        // Eight points make up the ring, each 5 units from the centre.
        Assert.Equal(8, Playing(30002).Count(point => MathF.Abs((point.m_vPos - field.Main.m_vMouseSkillPos).Magnitude() - 5) < 0.1f));
        field.Client.Press();
        field.Client.Wait(0.3f); // a slow click, which elsewhere would lead the character along
        field.Client.Release();
        field.Client.Until(() => Playing(23038).Count == 1);
        field.Picture("area", 0.5f);
        Assert.Empty(Playing(30002));
        Assert.Equal((inside.MaxHealth - field.HurtBy(203006, inside), outside.MaxHealth), (inside.Health, outside.Health));
    }

    [Theory]
    [InlineData(828, 5, 0)]
    [InlineData(820, 7, 0)] // from the bank
    [InlineData(820, 7, 1.2f)] // there to the far side of the deck
    public void On_a_bridge_the_pointer_aims_and_leads_to_the_deck_under_it(float x, float away, float aside)
    {
        using var field = new Field(Wizard);
        field.World.Travel.Send(field.Hero, field.Zone, new Spot(x, 554));
        field.Client.Until(() => WayFinder.Away(Me.Position(), new __Vector3(x, 0, 554)) < 1);
        field.Client.Wait(1);
        var (place, camera) = (Places.OnGround(Me.Position() + new __Vector3(away, 1, aside)), CQ7Base.s_CameraData);
        // The place on the deck is turned into a point of the screen with the camera's own
        // matrices, so the pointer covers just that place. The aim has to find the way back from
        // the screen to the deck within half a unit.
        var point = MathUtils._Convert3D_To_2DCoordinate(place, camera.mtxView, camera.mtxProjection, (int)camera.vp.Width, (int)camera.vp.Height);
        field.Client.Point(point.x, point.y);
        Assert.True(field.Use(203006));
        field.Picture($"ring-bridge-{x}-{aside}", 0.5f);
        Assert.InRange((field.Main.m_vMouseSkillPos - place).Magnitude(), 0, 0.5f);

        // Puts the aim away, so that the click after it leads the character to the same place
        // instead of using the skill.
        field.Client.Strike(Key.Escape);
        field.Client.ClickAtOnce();
        field.Client.Wait(3);
        Assert.InRange(Me.Distance(place), 0, 1);
    }

    [Fact]
    public void A_double_click_attacks_whom_its_first_click_met_though_he_has_run_on()
    {
        using var field = new Field(Warrior);
        // This is the client's figure of the boar, not the server's creature. The test moves only
        // the figure, and sets its position from the server along with it so that it does not walk
        // back.
        var boar = (CPlayerNPC)CGameBase.CharacterGetByID(field.Spawn(Boar, 7).Id, true)!;
        var (x, y) = field.Client.PointOn(boar);
        field.Client.Click(x, y);
        boar.PositionSet(boar.m_vPosFromServer = boar.Position() + new __Vector3(4, 0, 0), true);
        // The second click falls on the same point of the screen, where the boar no longer is, and
        // must still count for the boar.
        field.Client.ClickAtOnce();
        Assert.Equal((boar.IDNumber(), true), (Me.m_iIDTarget, Me.m_bAttackContinous));

        // A third click no longer belongs to the pair, so it meets the empty ground and ends both
        // the target and the attack.
        field.Client.ClickAtOnce(); // who goes on clicking means what is there now
        Assert.Equal((-1, false), (Me.m_iIDTarget, Me.m_bAttackContinous));
    }

    [Fact]
    public void Whoever_turns_to_another_window_while_running_stands_still()
    {
        using var field = new Field(Wizard);
        field.Client.Hold(Key.W);
        field.Client.Until(() => Me.StateMove() == GameDef.PSM_RUN);
        // The key is still held when the window loses the focus, and is let go while another
        // window has it. The character must stop at once and must not run on when the player
        // returns.
        field.Client.TurnTo(game: false);
        field.Client.Step(2);
        Assert.Equal(GameDef.PSM_STOP, Me.StateMove());
        field.Client.LetGo(Key.W);
        field.Client.TurnTo(game: true);
        field.Client.Wait(0.5f);
        Assert.Equal(GameDef.PSM_STOP, Me.StateMove());
    }

    [Fact]
    public void Escape_puts_an_aim_away_and_the_next_click_is_only_a_click()
    {
        using var field = new Field(Wizard);
        Assert.True(field.Use(203006));
        field.Client.Step(2);
        field.Client.Strike(Key.Escape);
        Assert.Equal((CMagicSkillMng.NotAiming, 0), (field.Skills.m_dwRegionMagicState, Playing(30002).Count));
        // The key was used up by the aim, so it must not open the exit menu as well.
        Assert.False(field.Main.m_pUIExitMenu.m_bVisible);
        // Clicks while watching what the client sends: no message about a skill may go out.
        Assert.False(field.Client.Sends(Packets.WIZ_MAGIC_PROCESS, () => field.Client.Click(640, 300)));
    }

    [Fact]
    public void What_is_pressed_right_after_an_arrival_is_used_as_soon_as_the_server_knows_of_it()
    {
        const uint standFast = 201006, brothSkill = 500010;
        using var field = new Field(Warrior);
        var (client, hero, away) = (field.Client, field.Hero, field.World.Zones[1]);
        // Leaves room for the drink to heal, since the test knows by the health that it was used.
        hero.WeakenTo(10);
        field.World.Travel.Send(hero, away, away.Plan.HomeOf(hero.Nation));
        // The client has reached the new zone while the server still counts the hero as
        // travelling. Both skills are pressed in this gap and must be kept until they can be used.
        client.Until(() => field.Main.AwaitsArrival);
        Assert.Equal(Stage.Travelling, hero.Stage);
        SkillSlots.Use(Row(standFast));
        SkillSlots.Use(Row(brothSkill));
        client.Within(3, () => hero.Health > 10 && hero.Skills.Guard > 0);
    }

    [Fact]
    public void An_aim_ends_with_a_journey_and_with_the_life_of_its_player()
    {
        using var field = new Field(Wizard);
        Assert.True(field.Use(203006));
        var away = field.World.Zones[1];
        field.World.Travel.Send(field.Hero, away, away.Plan.HomeOf(field.Hero.Nation));
        // Waits for both sides, the client's zone and the server's stage, because the aim that
        // follows needs the arrival to be complete.
        field.Client.Until(() => Me.m_InfoExt.iZoneCur == 710 && field.Hero.Stage == Stage.Playing);
        Assert.Equal(CMagicSkillMng.NotAiming, field.Skills.m_dwRegionMagicState);

        Assert.True(field.Use(203006));
        // The hero is named as his own striker, so no enemy is needed to end his life.
        field.World.Fights.Damage(field.Hero, field.Hero, field.Hero.Health);
        field.Client.Until(() => Me.IsDead());
        field.Client.Step(2);
        Assert.Equal((CMagicSkillMng.NotAiming, 0), (field.Skills.m_dwRegionMagicState, Playing(30002).Count));
    }
}
