/*
 * Plays one event through a real client and its server, once with the PC windows and once with the
 * phone's. The hero joins, declines to leave, clears creatures until the chief stands in the zone,
 * beats him and then leaves by the same question. The client is steered by clicks, while
 * creatures, places and health are read or set straight on the server, so steps and waits between
 * them let the two catch up.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>The hunt on the mountain, from the window that offers it to the chest.</summary>
public sealed class MountainTests
{
    private const short Chief = 123;

    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void The_chief_is_beaten_and_who_goes_home_then_has_his_chest(UiSet set)
    {
        using var play = new EventPlay(set);
        var (client, hero) = (play.Client, play.Hero);
        play.Join("mountain");
        play.ArriveIn(870);
        client.Wait(3);
        client.Picture($"{play.Folder}/mountain");
        AskForTown("Btn_No");
        // Taken before the first kill, so that the comparison at the end covers what the whole
        // hunt brought.
        var honour = hero.Character.Honour;

        // The first is fought for. The others fall at once, or the residents could have more of them.
        play.Beat(Nearest()!);
        Creature? chief = null;
        // The search follows right after the step, so a chief who appears in it ends the loop
        // before the next blow could fall on him. With nothing alive the loop just steps on.
        while (chief == null)
        {
            if (Nearest() is { } beast)
                World(client).Fights.Damage(hero, beast, beast.Health);
            client.Step();
            chief = hero.Zone.Creatures.Find(beast => beast.Origin.Prototype == Chief);
        }
        World(client).Travel.Send(hero, hero.Zone, chief.Place with { Z = chief.Place.Z - 5 });
        client.Wait(2);
        client.Picture($"{play.Folder}/mountain-chief");
        play.Beat(chief);
        client.Wait(2);
        client.Picture($"{play.Folder}/mountain-won");
        World(client).Fights.Heal(hero, hero.MaxHealth); // the weak cannot leave
        client.Wait(1);
        AskForTown("Btn_Yes");
        play.ArriveIn(210);
        Assert.Equal(1, play.CountOf(EventPay.VictorsChest));
        Assert.True(hero.Character.Honour > honour);
        Assert.Contains(client.InfoLines, line => line.StartsWith("Sabrunt Mountain: ", StringComparison.Ordinal) && !line.EndsWith("Draw", StringComparison.Ordinal));
        client.Wait(2);
        client.Picture($"{play.Folder}/mountain-reward");
        // The client counts this zone as 870, the server as 87. Once the hero is home, neither
        // monsters nor players may be left in it.
        Assert.DoesNotContain(World(client).ZoneOf(87)!.Creatures, beast => beast.Breed.IsMonster);
        Assert.DoesNotContain(World(client).Players.InWorld, other => other.Zone.Number == 87);

        void AskForTown(string answer)
        {
            if (client.Setup.Touch)
            {
                client.Tap("btn_menu");
                client.Wait(0.5f);
                client.Tap("btn_m_sehir");
            }
            else
            {
                client.Click("btn_07");
            }
            client.Wait(0.5f);
            client.Picture($"{play.Folder}/mountain-leave");
            client.Answer("Leave the event?", answer);
            client.Wait(1);
        }

        // Null when nothing in the zone is alive, as MinBy gives null for an empty sequence of
        // objects.
        Creature? Nearest() => hero.Zone.Creatures.Where(beast => beast.IsAlive).MinBy(hero.DistanceTo);
    }

    private static GameWorld World(WholeClient client) => client.Server.World;
}
