/*
 * Plays one long session with a lively client while a listening post hears it: the village, a
 * crowd, a hunt, rain and the wood. It asserts nothing about the sound. The marks on the error
 * stream give the second at which each part begins and the peak so far.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

public sealed class HalfHourTests
{
    [Fact]
    public void Listen()
    {
        using var client = new WholeClient(new ClientSetup { IsLively = true, Level = 20 }).Start();
        client.EnterWorld();
        var hero = client.OnServer;
        // The hunts below last 420 + 300 and then 300 seconds, and this allowance has to outlast
        // them.
        hero.Character.HuntSeconds = 100 * AutoHunts.Hour;
        using var post = client.Listen("sounds/half-hour");
        void Mark(string what) => Console.Error.WriteLine($"{post.Seconds:F0} {what} peak {post.Peak}");
        Mark("village");
        foreach (var npc in new[] { NpcSteps.Smith, NpcSteps.Grocer, NpcSteps.ClassMaster, NpcSteps.Guard, NpcSteps.Ferrywoman })
        {
            client.StandBefore(npc);
            Mark($"before {npc}");
            client.Wait(90);
        }
        Mark("crowd");
        client.Say("+crowd 20");
        client.Wait(60);
        client.Say("+crowd 0");
        Mark("hunt");
        client.Server.World.Travel.Send(hero, hero.Zone, new Spot(816, 540));
        client.Wait(3);
        client.Click("btn_genie_start");
        client.Wait(420);
        Mark("rain on the hunt");
        Sky.SetWeather(hero.Zone, new Weather(CQ7SkyMng.SW_RAINY, 100));
        client.Wait(300);
        client.Click("btn_genie_stop");
        Mark("wood");
        var zone = client.Server.World.ZoneOf(71)!;
        client.Server.World.Travel.Send(hero, zone, zone.Plan.HomeOf(hero.Nation));
        // Both sides have to arrive before the next click: the server counts the hero as playing,
        // and the client shows 710, its number for the server's zone 71.
        client.Until(() => hero.Stage == Stage.Playing && CGameBase.s_pPlayer!.m_InfoExt.iZoneCur == 710);
        Mark("in the wood");
        client.Click("btn_genie_start");
        client.Wait(300);
        Mark("end");
    }
}
