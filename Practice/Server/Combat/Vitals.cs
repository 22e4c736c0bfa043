namespace Velquor.Practice.Server;

/// <summary>The health and mana of players: how they come back at rest, and after a death.</summary>
internal sealed class Vitals(GameWorld world)
{
    private const double SecondsBetweenRecoveries = 5, SecondsToCalmDown = 6;
    private const int StandingPercent = 4, SittingPercent = 12;

    private const uint LifeStone = 379006000;
    private const int StonesALevel = 3, LeastLevelForStones = 6;

    private const double SecondsSpared = 8;

    private readonly Dictionary<Visitor, double> _spared = [];
    private double _nextRecovery;

    public static void SendHealth(Visitor visitor) =>
        visitor.Send(PacketWriter.Of(Packets.WIZ_HP_CHANGE).I16((short)visitor.MaxHealth).I16((short)visitor.Health).U32(0));

    /// <summary>Gives or takes mana, as far as there is room or any, and tells the player.</summary>
    public static void ChangeMana(Visitor visitor, int change)
    {
        visitor.Mana = Math.Clamp(visitor.Mana + change, 0, visitor.MaxMana);
        visitor.Send(PacketWriter.Of(Packets.WIZ_MSP_CHANGE).I16((short)visitor.MaxMana).I16((short)visitor.Mana));
    }

    /// <summary>For one who left the game dead, before its client is told of it.</summary>
    public static void RaiseAtHome(Visitor visitor)
    {
        visitor.Place = visitor.Zone.Plan.HomeOf(visitor.Nation);
        visitor.Character.Y = 0;
        visitor.Health = visitor.MaxHealth;
    }

    [Answers(Packets.WIZ_REGENE, Stage.Playing)]
    public void TakeRevival(Visitor visitor, Packet packet)
    {
        const byte ByLifeStones = 2;
        var way = packet.read_byte();
        if (visitor.IsAlive)
            return;

        // A client asks only once, so one who cannot pay goes home.
        var level = visitor.Character.Level;
        var hasPaid = way == ByLifeStones && level >= LeastLevelForStones && world.Bags.Take(visitor, LifeStone, level * StonesALevel);
        Revive(visitor, hasPaid ? visitor.Place : null);
    }

    /// <summary>Has a dead player rise with all its health: at a place, else at its nation's home in the zone.</summary>
    public void Revive(Visitor visitor, Spot? place = null)
    {
        Raise(visitor, place);
        Surroundings.Reappear(visitor);
    }

    /// <summary>The same for one whom the others don't see yet.</summary>
    public void Raise(Visitor visitor, Spot? place = null)
    {
        Surroundings.Withdraw(visitor);
        var height = place == visitor.Place ? visitor.Character.Y : default; // or one who fell on a bridge would rise under it
        world.Travel.Put(visitor, place ?? visitor.Zone.Plan.HomeOf(visitor.Nation));
        visitor.Character.Y = height;
        visitor.Health = visitor.MaxHealth;
        Spare(visitor);
        world.Players.Save(visitor);
        visitor.Send(PacketWriter.Of(Packets.WIZ_REGENE).U16(visitor.Character.X).U16(visitor.Character.Z).U16(height));
        SendHealth(visitor);
    }

    /// <summary>Keeps other players from striking somebody for some seconds, until he strikes himself.</summary>
    public void Spare(Visitor visitor)
    {
        visitor.IsSpared = true;
        _spared[visitor] = world.Now;
    }

    public void Tick()
    {
        foreach (var (visitor, since) in _spared)
        {
            if (world.Now - since < SecondsSpared)
                continue;
            visitor.IsSpared = false;
            _spared.Remove(visitor);
        }
        if (world.Now < _nextRecovery)
            return;
        _nextRecovery = world.Now + SecondsBetweenRecoveries;
        foreach (var player in world.Zones.SelectMany(zone => zone.Players).Where(player => player.IsAlive))
        {
            var percent = player.IsSitting ? SittingPercent : StandingPercent;
            if (world.Now - player.LastFight >= SecondsToCalmDown)
                world.Fights.Heal(player, player.MaxHealth * percent / 100);
            if (player.Mana < player.MaxMana)
                ChangeMana(player, player.MaxMana * percent / 100);
        }
    }
}
