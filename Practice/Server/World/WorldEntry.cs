namespace Velquor.Practice.Server;

/// <summary>Takes a player into the world: first its own character, and once the client has built that, everybody around.</summary>
internal sealed class WorldEntry(Realm realm, Players players, Surroundings surroundings, TimeProvider clock)
{
    private const byte IsLoaded = 1;
    private const byte HasEntered = 2;

    // How often moves arrive, for the clients that take them in short form.
    private static readonly byte[] s_moveBands = new VelquorMoveBands { IntervalMs = [100], FlushMs = 5 }.Write();

    private readonly CharacterSheet _sheet = new(realm.Items);

    public void Take(Visitor visitor, Packet packet)
    {
        switch (packet.read_byte())
        {
            case IsLoaded when visitor.Stage == Stage.Loading:
                Enter(visitor);
                break;
            case HasEntered when visitor.Stage == Stage.Playing:
                surroundings.Introduce(visitor);
                break;
        }
    }

    private void Enter(Visitor visitor)
    {
        players.Enter(visitor);
        var info = PacketWriter.Of(Packets.WIZ_MYINFO);
        _sheet.Own(visitor).Write(info);
        visitor.Peer.SendCompressed(info.Written); // mostly empty slots

        // The record of the character clears the rules of the zone, so they follow it.
        visitor.Send(PacketWriter.Of(Packets.WIZ_ZONEABILITY).U8(Packets.ZONE_ABILITY_UPDATE).U8(1).U8(0).U8(1).I16(0));
        var now = clock.GetLocalNow();
        visitor.Send(PacketWriter.Of(Packets.WIZ_TIME)
            .I16((short)now.Year).I16((short)now.Month).I16((short)now.Day).I16((short)now.Hour).I16((short)now.Minute));
        visitor.Send(PacketWriter.Of(Packets.WIZ_WEATHER).U8(realm.Zone.Weather.Kind).I16(realm.Zone.Weather.Percent));
        if (visitor.Peer.Caps.HasFlag(VelquorCaps.CompactMove))
            visitor.Peer.Send(s_moveBands);
        visitor.Send(PacketWriter.Of(Packets.WIZ_GAMESTART));
    }
}
