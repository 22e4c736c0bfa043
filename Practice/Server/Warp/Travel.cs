namespace Velquor.Practice.Server;

/// <summary>Takes players to other places and zones.</summary>
internal sealed class Travel(GameWorld world)
{
    // Moves that the client sends from the old place until it hears of the jump must not bring the player back.
    private const float LeewayAfterJump = 3;
    private const double SecondsToHear = 0.7;

    /// <summary>A player is about to be taken elsewhere, if only some steps on, and has not been told yet.</summary>
    public event Action<Visitor>? Departing;

    /// <summary>The same, but for a jump: whoever is carried away leaves a fight, and cannot have walked.</summary>
    public event Action<Visitor>? CarriedOff;

    /// <summary>A player is about to leave its zone for another one.</summary>
    public event Action<Visitor>? LeavingZone;

    /// <summary>A player has come into another zone, and been told of it.</summary>
    public event Action<Visitor>? Arrived;

    /// <summary>Takes a player to a place of this zone or of another one, which its client then loads.</summary>
    /// <param name="entersAnew">Whether its client enters the zone again although it is there.</param>
    public void Send(Visitor visitor, Zone zone, Spot place, bool entersAnew = false)
    {
        CarriedOff?.Invoke(visitor);
        if (zone == visitor.Zone && !entersAnew)
        {
            visitor.Skills.Interrupt();
            Jump(visitor, place);
            return;
        }
        Departing?.Invoke(visitor);
        if (zone != visitor.Zone)
            LeavingZone?.Invoke(visitor);
        Put(visitor, place);

        if (zone != visitor.Zone)
            world.Magic.Effects.LeaveZone(visitor);
        Surroundings.Hide(visitor);
        visitor.Zone = zone;
        visitor.Character.Zone = zone.Number;
        visitor.Stage = Stage.Travelling;
        world.Players.Save(visitor);
        visitor.Send(PacketWriter.Of(Packets.WIZ_ZONE_CHANGE).U8(Packets.ZONE_CHANGE_TELEPORT)
            .U16(zone.Number).U16(0).U16(place.TenthsX).U16(place.TenthsZ).U16(0).U8(0).I16(0));
    }

    /// <summary>Puts a player down at another place of this zone.</summary>
    public void Jump(Visitor visitor, Spot place)
    {
        Departing?.Invoke(visitor);
        Put(visitor, place);
        visitor.Send(PacketWriter.Of(Packets.WIZ_WARP).U16(place.TenthsX).U16(place.TenthsZ).I16(0));
        visitor.Zone.Tell(Moves.Placing(visitor), except: visitor);
    }

    /// <summary>Changes a player's place without telling anybody.</summary>
    public void Put(Visitor visitor, Spot place)
    {
        visitor.Place = place;
        visitor.Character.Y = 0;
        visitor.IsSitting = false;
        Moves.Limit(visitor, LeewayAfterJump, world.Now + SecondsToHear);
    }

    /// <summary>The client has loaded the zone.</summary>
    [Answers(Packets.WIZ_ZONE_CHANGE, Packets.ZONE_CHANGE_LOADING, Stage.Travelling)]
    public void TakeLoaded(Visitor visitor, Packet packet)
    {
        world.Magic.Effects.GoOn(visitor);
        visitor.Send(PacketWriter.Of(Packets.WIZ_ZONE_CHANGE).U8(Packets.ZONE_CHANGE_LOADED));
    }

    /// <summary>The client is ready to hear of the zone.</summary>
    [Answers(Packets.WIZ_ZONE_CHANGE, Packets.ZONE_CHANGE_LOADED, Stage.Travelling)]
    public void TakeArrival(Visitor visitor, Packet packet)
    {
        visitor.Stage = Stage.Playing;
        DescribeZone(visitor);
        if (!visitor.IsAlive)
            world.Vitals.Raise(visitor); // before anybody sees him, who would have a corpse there
        Surroundings.Introduce(visitor);
        world.Loot.ShowAll(visitor);
        Arrived?.Invoke(visitor);
    }

    /// <summary>Tells a player the rules, the tariff, the time and the weather of its zone.</summary>
    public void DescribeZone(Visitor visitor)
    {
        const byte EverybodyFights = 2;
        var rules = visitor.Opponent == null ? visitor.Zone.Plan.Rules : EverybodyFights;
        var mayMingle = visitor.Zone.Plan.NationsFight ? (byte)0 : (byte)1;
        visitor.Send(PacketWriter.Of(Packets.WIZ_ZONEABILITY).U8(Packets.ZONE_ABILITY_UPDATE)
            .U8(mayMingle).U8(rules).U8(mayMingle).I16(world.Shops.TariffFor(visitor)));
        world.Sky.Describe(visitor);
    }
}
