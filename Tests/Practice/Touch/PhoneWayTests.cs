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
        field.World.Fights.Damage(foe, hero, hero.Health);
        client.Until(() => field.Main.m_pOffline2622Resurrection!.m_bVisible);
        client.Wait(0.6f);
        client.Tap(client.Shown("group_0").Child("btn")!);
        client.Until(() => Me.IsAlive());
        field.Spawn(Boar, 30);

        var risen = Me.Position();
        SetOut(client);
        client.Until(() => WayFinder.Away(Me.Position(), risen) > 3);
    }

    private static void SetOut(WholeClient client)
    {
        client.Tap("btn_globalmap");
        client.Tap("btn_yaratik_goster");
        client.Wait(0.6f);
        client.Tap("satir_0");
        client.Tap("btn_hedefe_git");
    }
}
