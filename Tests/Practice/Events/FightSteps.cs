using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>A fight to its end, with the keys of the game.</summary>
internal static class FightSteps
{
    /// <summary>Comes up to somebody and strikes until he is dead. Who falls himself rises beside him.</summary>
    public static void Beat(this WholeClient client, Fighter foe)
    {
        var (hero, travel) = (client.OnServer, client.Server.World.Travel);
        client.Within(240, () =>
        {
            Assert.Same(foe.Zone, hero.Zone);
            if (!hero.IsAlive || BagPlay.Me.IsDead())
                RiseBeside(foe);
            else if (hero.DistanceTo(foe) > 12)
                travel.Send(hero, hero.Zone, hero.Zone.FreeAbout(foe.Place, foe.Place with { X = foe.Place.X + 2 }));
            else if (BagPlay.Me.m_iIDTarget != foe.Id && CGameBase.CharacterGetByID(foe.Id, true) is { } seen)
                CGameProcedure.s_pProcMain!.TargetSelect(seen);
            else if (!BagPlay.Me.m_bAttackContinous)
                client.Strike(Key.R);
            return !foe.IsAlive;
        }, $"{foe.GetType().Name} {foe.Id} falls");

        // Not before the client has heard of his death
        void RiseBeside(Fighter other)
        {
            if (!hero.IsAlive && BagPlay.Me.IsDead())
                client.Server.World.Vitals.Revive(hero, other.Place);
        }
    }
}
