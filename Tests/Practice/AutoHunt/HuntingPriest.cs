using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>A priest of level 20 who may hunt for an hour, east of the river among monsters that can hardly hurt it.</summary>
internal static class HuntingPriest
{
    public const uint BellStroke = 204001, Mend = 204003, Ward = 204005, Broth = 389160000, BrothSkill = 500010;

    public static readonly Spot Ground = new(868, 557);

    /// <summary>Enters the world with these items.</summary>
    public static Visitor Enter(WholeClient client, params (int Slot, uint Number, ushort Count)[] items)
    {
        client.EnterWorld();
        client.Wait(1); // a step that is still on its way would put the hero back
        var (world, hero) = (client.Server.World, client.OnServer);
        hero.Character.Class = 204;
        hero.Character.HuntSeconds = AutoHunts.Hour;
        hero.Place = Ground;
        world.Growth.SetLevel(hero, 20);
        foreach (var (slot, number, count) in items)
            hero.Character.Items[slot] = world.Bags.Make(number, count);
        hero.Zone.Creatures.RemoveAll(creature => creature.Breed.Like != null); // great wolves would hurt it
        return EnterAgain(client);
    }

    public static Visitor EnterAgain(WholeClient client)
    {
        client.Stop();
        client.Start();
        client.Until(() => !client.Server.World.Players.InWorld.Any());
        client.EnterWorld();
        client.Until(() => !VelquorPerfStats.ZoneLoading && !CGameProcedure.s_pProcMain!.AwaitsOwnRecord);
        return client.OnServer;
    }
}
