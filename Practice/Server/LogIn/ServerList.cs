using System.Globalization;

namespace Velquor.Practice.Server;

/// <summary>The list of game servers. All its entries lead to this server; some have a crowd, so that the client has more than one load to show.</summary>
internal sealed class ServerList(RealmInfo realm, Kingdoms kingdoms, Players players, int gamePort)
{
    /// <summary>Where the client looks for a game server whose address names no port.</summary>
    public const int UsualGamePort = 15001;

    /// <summary>Where the client finds the game.</summary>
    public string Address { get; } =
        gamePort == UsualGamePort ? "127.0.0.1" : string.Create(CultureInfo.InvariantCulture, $"127.0.0.1:{gamePort}");

    public void Send(Visitor visitor, Packet packet)
    {
        var (dorvask, vantiel) = (kingdoms.Of(1), kingdoms.Of(2));
        var answer = PacketWriter.Of(Packets.LS_SERVERLIST).U16(0).U8((byte)realm.Servers.Length);
        for (var i = 0; i < realm.Servers.Length; i++)
        {
            var (name, crowd) = realm.Servers[i];
            answer.Text16("").Text16(Address).Text16(name);
            answer.U16((ushort)(players.Count + crowd)).U16((ushort)(i + 1)).U16(1).U16((ushort)realm.Capacity).U16((ushort)(realm.Capacity - players.Count));
            answer.Skip(2);
            answer.Text16(dorvask.King).Text16(dorvask.NoticeFor(visitor)).Text16(vantiel.King).Text16(vantiel.NoticeFor(visitor));
        }
        visitor.Send(answer);
    }
}
