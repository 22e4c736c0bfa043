namespace Velquor.Practice.Server;

/// <summary>Takes a player into the world: first its own character, and once the client has built that, everybody around.</summary>
[JoinsWorld]
internal sealed class WorldEntry(GameWorld world)
{
    private const byte IsLoaded = 1;
    private const byte HasEntered = 2;

    // How often moves arrive, for the clients that take them in short form.
    private static readonly byte[] s_moveBands = new VelquorMoveBands { IntervalMs = [100], FlushMs = 5 }.Write();

    [Answers(Packets.WIZ_GAMESTART, Stage.Loading | Stage.Playing)]
    public void Take(Visitor visitor, Packet packet)
    {
        switch (packet.read_byte())
        {
            case IsLoaded when visitor.Stage == Stage.Loading:
                Enter(visitor);
                break;
            case HasEntered when visitor.Stage == Stage.Playing:
                Surroundings.Introduce(visitor);
                world.Loot.ShowAll(visitor);
                world.Stalls.ShowAll(visitor);
                world.Notices.Greet(visitor);
                world.Clans.Greet(visitor);
                world.ClanBoard.Remind(visitor);
                world.Kingdoms.Greet(visitor);
                world.Events.Greet(visitor);
                world.Sieges.Remind(visitor);
                world.Boxes.SendLists(visitor);
                world.Premiums.SendList(visitor);
                SystemInventory.Remind(visitor);
                TimedItems.Greet(visitor, world.Realm);
                world.Quests.SendAll(visitor);
                world.Parties.Places.Reunite();
                world.Events.GoOnWith(visitor);
                break;
        }
    }

    private void Enter(Visitor visitor)
    {
        visitor.Zone = world.ZoneOf(visitor.Character.Zone)!;
        visitor.IsHunting = false;
        visitor.SealsExperience = false;
        world.Players.Enter(visitor);
        world.Clans.Recognise(visitor);
        TimedItems.RemoveExpired(visitor);
        world.Sheet.Refresh(visitor);
        if (!visitor.IsAlive)
            Vitals.RaiseAtHome(visitor);

        var info = PacketWriter.Of(Packets.WIZ_MYINFO);
        var own = CharacterSheet.Own(visitor);
        own.LoyaltyMonthly = MonthlyHonour.Of(visitor.Character, world.LocalTime);
        world.Premiums.Describe(visitor, own);
        own.Write(info);
        visitor.SendCompressed(info); // mostly empty slots
        Looks.Remind(visitor);

        // The record of the character clears the rules of the zone, so they follow it.
        world.Travel.DescribeZone(visitor);
        if (visitor.TakesCompactMoves)
            visitor.Peer.Send(s_moveBands);
        visitor.Send(PacketWriter.Of(Packets.WIZ_GAMESTART));
    }
}
