/*
 * Sets the hero walking by the map or by WayRound and checks that he still gets on after an
 * interruption: a death, a stop just short of a corner, or an arrival exactly on one. Progress is
 * measured as distance from a start or to a goal. SetOut here taps through the map's windows,
 * while WayRound.SetOut names a place directly.
 */
using static Velquor.Tests.Practice.Field;

namespace Velquor.Tests.Practice;

/// <summary>The map's way for a finger, when something comes between.</summary>
public sealed class PhoneWayTests
{
    [Fact]
    public void Who_fell_on_the_way_is_led_again_once_he_has_risen()
    {
        using var field = new Field(Priest, ClientSetup.Phone);
        var (client, hero) = (field.Client, field.Hero);
        var foe = field.Spawn(Boar, 30);
        SetOut(client);
        client.Until(() => Me.IsMovingNow());
        // Damage equal to his whole health fells him while he is still walking, so the old way is
        // cut off unfinished.
        field.World.Fights.Damage(foe, hero, hero.Health);
        client.Until(() => field.Main.m_pOffline2622Resurrection!.m_bVisible);
        client.Wait(0.6f);
        client.Tap(client.Shown("group_0").Child("btn")!);
        client.Until(() => Me.IsAlive());
        // A fresh boar gives the map's list a row to tap again.
        field.Spawn(Boar, 30);

        var risen = Me.Position();
        SetOut(client);
        client.Until(() => WayFinder.Away(Me.Position(), risen) > 3);
    }

    [Fact]
    public void Who_stops_short_of_a_corner_is_led_on_around_it()
    {
        using var client = new WholeClient(ClientSetup.Phone).Start();
        client.EnterFullWorld();
        client.Wait(1);
        Me.PositionSet(new(806.4f, Me.Position().y, 577.78f), true); // behind the smith's house
        client.Step(2);
        var vendor = new __Vector3(799, 0, 602);
        WayRound.SetOut(vendor);
        client.Until(() => WayFinder.Away(Me.Position(), vendor) < 2);
    }

    [Fact]
    public void Who_has_come_exactly_to_a_corner_goes_on_to_the_next()
    {
        using var field = new Field(Warrior, ClientSetup.Phone);
        var start = Me.Position();
        Me.SetMoveTargetPos(start); // as the shortened step of a long frame ends
        field.Main.HeadOnFor(start + new __Vector3(-4, 0, 0));
        field.Client.Within(3, () => WayFinder.Away(Me.Position(), start) > 3);
    }

    private static void SetOut(WholeClient client)
    {
        // The order matters: the list of monsters must be showing before its first row can be
        // tapped, and that row is chosen before the way is started.
        client.Tap("btn_globalmap");
        client.Tap("btn_yaratik_goster");
        client.Wait(0.6f);
        client.Tap("satir_0");
        client.Tap("btn_hedefe_git");
    }
}
