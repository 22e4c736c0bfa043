/*
 * Plays through aiming an area skill by touch: a thumb presses a slot of the skill ring, drags off
 * it, and the spot aimed at is read from m_vMouseSkillPos. Each test builds its own Thumbs from a
 * list of skill ids, whose places in the list are the slots' numbers, so "0" is the first id.
 * Skills and Aims read static state of the running client, so they mean something only once Thumbs
 * is built. The usual order is PressSlot, then Drag, Put or Aim, then Release. AssertKept is the
 * common check that an aim which ended early cost nothing.
 */
using System.Numerics;
using Velquor.Practice.Server;
using Velquor.UI.Mobil;
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

/// <summary>Aims a skill at the ground by dragging it out of its slot.</summary>
public sealed class AreaAimTests
{
    private const uint Flood = 203006, Spark = 203001;

    private static CMagicSkillMng Skills => MobilAlanNisan.Mng!;

    private static bool Aims => MobilAlanNisan.GostergeDurum(out _, out _, out _, out _, out _);

    [Theory]
    [InlineData(1920)]
    [InlineData(2400)]
    public void One_thumb_aims_while_the_other_walks(int width)
    {
        using var thumbs = new Thumbs(Wizard, width, [Flood, Spark]);
        var (client, field) = (thumbs.Client, thumbs.Field);
        // The near boar is there to be missed: if the skill landed short of the aim it could lose
        // health, and the last line wants it whole.
        var (near, far) = (field.Spawn(Boar, 4, -3), field.Spawn(Boar, 16, 1));
        var start = Me.Position();

        var joystick = TouchJoystick.Instance!.BaseCenterScreen;
        thumbs.Press(joystick, Thumbs.Left);
        thumbs.Put(joystick + new Vector2(0, 90), Thumbs.Left);
        client.Wait(0.2f);
        thumbs.PressSlot(0);
        var slot = Thumbs.Middle(Thumbs.Part("0"));
        thumbs.Drag(slot, slot + new Vector2(30, 110));
        client.Wait(0.3f);
        Assert.True(Aims);
        // First mark of how far he has come. It is compared again after another 0.3 seconds of
        // aiming, to prove that the walk goes on while the other thumb aims.
        var walked = (Me.Position() - start).Magnitude();
        Assert.True(walked > 1);
        // The aim as seen from the player, not as a place in the world. An aim that stayed put on
        // the ground while he walked 2 along z would change this by 2, and the comparison below
        // allows 0.5.
        var ahead = field.Main.m_vMouseSkillPos - Me.Position();
        client.Picture($"touch/aim-{width}");
        client.Wait(0.3f);
        Assert.True((Me.Position() - start).Magnitude() > walked + 0.5f);
        Assert.Equal(ahead.z, (field.Main.m_vMouseSkillPos - Me.Position()).z, 0.5f);
        // The walking thumb lifts first, so that he stands still when the way to the far boar is
        // measured.
        client.Release(finger: Thumbs.Left);

        // Where the far one stands on the screen's ring.
        client.Wait(0.5f);
        // Measured from where he stands now, since the walk has taken him away from start.
        var way = new __Vector3(far.Place.X, 0, far.Place.Z) - Me.Position();
        thumbs.Aim(slot, way, Flood);
        client.Picture($"touch/aim-{width}-far");
        client.Release();
        Assert.False(Aims);
        client.Until(() => far.Health < far.MaxHealth);
        Assert.Equal(near.MaxHealth, near.Health);
    }

    [Fact]
    public void A_thumb_that_begins_to_aim_before_the_last_spell_is_over_aims_after_it()
    {
        const uint fog = 203005;
        // Spark lies in slot 1 and the fog in slot 2, which are the two tapped before the thumb
        // goes to Flood in slot 0.
        using var thumbs = new Thumbs(Wizard, 1920, [Flood, Spark, fog]);
        var (client, boar) = (thumbs.Client, thumbs.Field.Spawn(Boar, 8));
        thumbs.Field.Main.TargetSelect(boar.Id, true);
        thumbs.Tap("1");
        client.Until(() => Me.HasCastUnderWay);
        thumbs.Tap("2"); // he thinks better of it
        var slot = Thumbs.Middle(Thumbs.Part("0"));
        thumbs.PressSlot(0);
        thumbs.Drag(slot, slot + new Vector2(0, 60));
        // The thumb is already 60 off the slot, yet no aim may begin while the last spell still
        // runs.
        Assert.False(Aims);
        // The thumb creeps on by 1 at a time, from 60 to 139 at most, and stops as soon as the aim
        // begins. If it never does, the loop still ends and the assertion after it fails.
        for (var moved = 60; moved < 140 && !Aims; moved++)
            thumbs.Put(slot + new Vector2(0, moved));
        Assert.True(Aims);
        client.Release();
        // The server's hero gets an entry for Flood only if the skill really reached him, so this
        // looks beyond what the client shows.
        client.Within(3, () => thumbs.Field.Hero.Skills.ReadyAt.ContainsKey(Flood));
    }

    [Fact]
    public void A_thumb_that_begins_to_aim_right_after_the_last_spell_aims_soon_and_reads_of_no_failure()
    {
        using var thumbs = new Thumbs(Wizard, 1920, [Flood, Spark]);
        var (client, boar) = (thumbs.Client, thumbs.Field.Spawn(Boar, 8));
        boar.Health = 1000;
        thumbs.Field.Main.TargetSelect(boar.Id, true);
        thumbs.Tap("1");
        // Both must hold at once: the cast is over, and KomboErken82 is true for Flood. The thumb
        // goes down right at that moment.
        client.Until(() => Skills.KomboErken82(Row(Flood)) && !Skills.IsCasting());
        var slot = Thumbs.Middle(Thumbs.Part("0"));
        thumbs.PressSlot(0);
        thumbs.Drag(slot, slot + new Vector2(0, 60));
        for (var moved = 60; moved < 140 && !Aims; moved++)
            thumbs.Put(slot + new Vector2(0, moved));
        Assert.True(Aims);
        client.Release();
        // The moves made before the aim began may have been refused, but the player must not read
        // of it.
        Assert.DoesNotContain(fmt.format_text_resource(TextResources.IDS_SKILL_FAIL_EFFECTING), client.InfoLines);
    }

    [Fact]
    public void While_the_skills_are_open_a_drag_moves_it_on_the_ring_and_takes_it_off()
    {
        using var thumbs = new Thumbs(Wizard, 1920, [Flood, Spark]);
        var client = thumbs.Client;
        client.Tap("btn_04");
        client.Wait(1);
        Drag("0", Thumbs.Middle(Thumbs.Part("2")));
        // The skill is moved, not copied: its old slot holds 0, and Spark between them stays where
        // it was.
        Assert.Equal([0, Spark, Flood], SkillBarPlay.Page(0));
        Drag("2", new Vector2(400, 500));
        client.Picture("touch/aim-taken-off");
        // The page ends with its last filled slot, so with Flood gone there are two entries left
        // and not three.
        Assert.Equal([0, Spark], SkillBarPlay.Page(0));

        void Drag(string slot, Vector2 to)
        {
            var from = Thumbs.Middle(Thumbs.Part(slot));
            thumbs.Press(from, Thumbs.Right);
            thumbs.Drag(from, to);
            // Asked while the finger is still down, because after the release there would be no
            // aim to see in any case.
            Assert.False(Aims);
            client.Release();
            client.Wait(0.3f);
        }
    }

    [Fact]
    public void On_a_bridge_the_aim_lies_on_its_deck()
    {
        using var thumbs = new Thumbs(Wizard, 1920, [Flood]);
        var (client, field) = (thumbs.Client, thumbs.Field);
        field.World.Travel.Send(field.Hero, field.Zone, new Spot(828, 554));
        // The server moves him, and the client follows later. Without this wait the slot could be
        // pressed at the old place.
        client.Until(() => Me.Position().x > 827);
        client.Wait(1);
        thumbs.PressSlot(0);
        thumbs.Aim(Thumbs.Middle(Thumbs.Part("0")), new __Vector3(5, 0, 0), Flood);
        client.Wait(0.5f);
        client.Picture("touch/aim-bridge");
        var (deck, ring) = (Me.Position().y, World.First<MobilAlanGosterge>()!.Entity.Child("Alan")!.Get<LineRenderer>()!.WorldBox);
        // The deck's height is taken from the player who stands on it. An aim that fell through to
        // what lies beneath would differ by more than 0.3.
        Assert.Equal(deck, field.Main.m_vMouseSkillPos.y, 0.3f);
        Assert.InRange(ring.Min.Y, deck - 0.3f, deck + 0.3f);
    }

    [Fact]
    public void Let_go_over_the_circle_at_the_top_the_skill_is_kept()
    {
        using var thumbs = new Thumbs(Wizard, 1920, [Flood]);
        var client = thumbs.Client;
        client.Until(() => !VelquorPerfStats.ZoneLoading);
        var slot = Thumbs.Middle(Thumbs.Part("0"));
        thumbs.PressSlot(0);
        thumbs.Drag(slot, slot + new Vector2(0, 60));
        // Taken before the thumb goes to the circle, because that move must not drag the aim along
        // with it.
        var aim = thumbs.Field.Main.m_vMouseSkillPos;
        thumbs.Put(MobilAlanNisan.IptalEkran);
        Assert.Equal(aim, thumbs.Field.Main.m_vMouseSkillPos);
        client.Picture("touch/aim-cancel");
        client.Release();
        AssertKept(client);
    }

    [Fact]
    public void A_second_aim_a_window_and_a_slot_that_goes_end_it()
    {
        // Flood lies in slots 0 and 4, so that two thumbs can each begin an aim with it.
        using var thumbs = new Thumbs(Wizard, 1920, [Flood, Spark, 0, 0, Flood]);
        var client = thumbs.Client;
        var (slot, other) = (Thumbs.Middle(Thumbs.Part("0")), Thumbs.Middle(Thumbs.Part("4")));
        Begin();
        thumbs.PressSlot(4, Thumbs.Other);
        thumbs.Drag(other, other + new Vector2(0, -60), Thumbs.Other);
        // Both thumbs are still down here, so it is the second aim that ended the first, and not a
        // release.
        Assert.False(Aims);
        client.Release(finger: Thumbs.Other);
        client.Release();
        AssertKept(client);

        // The window lies over the joystick too.
        var joystick = TouchJoystick.Instance!.BaseCenterScreen;
        thumbs.Press(joystick, Thumbs.Left);
        thumbs.Put(joystick + new Vector2(90, 0), Thumbs.Left);
        Begin();
        // Makes sure that the joystick is held before the window opens. Otherwise the wait for it
        // to end would pass without proving anything.
        Assert.True(TouchInput.JoystickActive);
        client.Strike(Key.M);
        client.Until(() => !Aims);
        client.Until(() => !TouchInput.JoystickActive);
        client.Release();
        client.Release(finger: Thumbs.Left);
        client.Tap("btn_close");
        AssertKept(client);

        Begin();
        // Takes the slot away under the thumb. The field is static and outlives this test, so it
        // must go back to 8, which the tap at the end needs as well.
        CUIHotKeyDlg.s_iOffline2622UseSlots = 0;
        client.Until(() => !Aims);
        client.Release();
        CUIHotKeyDlg.s_iOffline2622UseSlots = 8;
        client.Wait(0.3f);
        AssertKept(client);

        // A tap sends it by itself.
        thumbs.Tap("0");
        client.Until(() => Skills.IsCasting());

        // Leaves the thumb down with the aim under way, so the caller has to release it.
        void Begin()
        {
            thumbs.PressSlot(0);
            thumbs.Drag(slot, slot + new Vector2(0, 60));
            client.Wait(0.7f); // longer than what selects a slot
            Assert.True(Aims);
        }
    }

    /// <summary>
    /// Waits first, so that a cast which starts late is noticed too. Then nothing may be aimed or
    /// cast, and Flood must be ready at once, with a cooldown of zero or less.
    /// </summary>
    private static void AssertKept(WholeClient client)
    {
        client.Wait(0.5f);
        Assert.False(Aims);
        Assert.Equal((CMagicSkillMng.NotAiming, false), (Skills.m_dwRegionMagicState, Skills.IsCasting()));
        Assert.True(Skills.GetCooldown(Row(Flood)) <= 0);
    }
}
