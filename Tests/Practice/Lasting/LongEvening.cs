using System.Reflection;
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>Hunting by itself, a crowd that comes and goes, journeys, all windows and another character, again and again.</summary>
internal sealed class LongEvening
{
    private const int Village = 21, Wood = 71, Crowd = 60;
    private const int MostLooks = 20;
    private const double Settled = 1.02;

    private static readonly Spot s_ground = new(816, 540);

    private readonly WholeClient _client;

    public LongEvening(WholeClient client)
    {
        _client = client;
        using (var player = new Player(client.Server))
        {
            player.Prepare(WholeClient.Account, "Tilda");
            player.Create("Osric", slot: 1);
        }
        client.EnterWorld();
        GrowUp();
    }

    private Visitor Hero => _client.OnServer;

    private GameWorld World => _client.Server.World;

    /// <summary>A lively realm, on the player's own machine or phone.</summary>
    public static ClientSetup On(UiSet set)
    {
        var desktop = new ClientSetup { IsLively = true, FrameTime = 0.1f };
        return set == UiSet.PC ? desktop : desktop with { Set = set, Touch = true, Size = (1200, 540) };
    }

    /// <summary>Plays one round, and ends it in the village with nobody near and all windows closed.</summary>
    /// <param name="minutes">How long it hunts.</param>
    /// <param name="journeys">How often it goes to the other zone and back.</param>
    public void Play(float minutes, int journeys)
    {
        Hunt(minutes);
        for (var i = 0; i < journeys; i++)
        {
            Travel(Wood);
            Travel(Village);
        }
        new AllWindows(_client).Tour();
        ChangeCharacter();
    }

    /// <summary>What the client holds now, once all has settled and a frame was drawn.</summary>
    public Holdings Holdings()
    {
        _client.Wait((float)VelquorLoadPhase.PackSeconds + 1);
        _client.Draw();
        GC.Collect();
        GC.WaitForPendingFinalizers();
        _client.Step(2); // gives back to the graphics card what was forgotten
        var (objects, graphics) = (0, 0L);
        Ombra.World.Each(one =>
        {
            objects++;
            graphics += one is Texture or Mesh ? one.MemoryBytes : 0;
        });
        return new Holdings(GC.GetTotalMemory(true), objects, graphics);
    }

    /// <summary>
    /// The same beside what it held before. While that is much more it looks again: what the last round left may still be on its way out, on threads
    /// that take their time on a busy machine.
    /// </summary>
    public Holdings Holdings(Holdings before)
    {
        var held = Holdings();
        for (var looks = 1; looks < MostLooks && held.TimesOf(before) > Settled; looks++)
            held = Holdings();
        return held;
    }

    private void GrowUp()
    {
        const int strongEnough = 40;
        World.Growth.SetLevel(Hero, strongEnough);
        Hero.Character.HuntSeconds = 100 * AutoHunts.Hour;
    }

    private void Hunt(float minutes)
    {
        World.Travel.Send(Hero, Hero.Zone, s_ground);
        _client.Until(() => CGameBase.s_pPlayer!.Distance(s_ground.X, CGameBase.s_pPlayer.Position().y, s_ground.Z) < 1);
        var experience = Hero.Character.Experience;
        _client.Click("btn_genie_start");
        _client.Until(() => COffline2622Genie.s_pInstance!.m_bRunning && Hero.IsHunting);
        for (var third = 0; third < 3; third++)
        {
            Gather(third == 1 ? Crowd : 0);
            _client.Wait(minutes * 20);
            Assert.True(COffline2622Genie.s_pInstance!.m_bRunning, string.Join(" | ", _client.InfoLines.TakeLast(8)));
        }
        Assert.True(Hero.Character.Experience > experience, "Nothing was hunted.");
        _client.Click(_client.Setup.Set == UiSet.Mobil ? "btn_genie_start" : "btn_genie_stop"); // phones have one button for both
        _client.Until(() => !Hero.IsHunting);
    }

    private void Gather(int count)
    {
        _client.Say($"+crowd {count}");
        _client.Until(() => CGameBase.s_pOPMgr!.m_UPCs.Count >= count);
    }

    private void Travel(int number)
    {
        var zone = World.ZoneOf(number)!;
        World.Travel.Send(Hero, zone, zone.Plan.HomeOf(Hero.Nation));
        _client.Until(() => Hero.Stage == Stage.Playing && CGameBase.s_pPlayer!.m_InfoExt.iZoneCur == number * 10 && !VelquorPerfStats.ZoneLoading);
        _client.Wait(2);
    }

    private void ChangeCharacter()
    {
        var slot = _client.BackToCharacters().OfflineSlotIndex();
        _client.Click(slot == 0 ? "btn_right" : "btn_left");
        _client.UntilCharactersStand();
        _client.StartSelected();
        _client.UntilInWorld();
        GrowUp();
    }
}
