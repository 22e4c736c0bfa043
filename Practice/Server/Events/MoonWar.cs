namespace Velquor.Practice.Server;

/// <summary>The moon war. The nations take the monuments in turns, and score for those that they own.</summary>
internal sealed class MoonWar(GameWorld world) : ZoneEvent(world, 64)
{
    private const byte Owners = 0, Scores = 2, TimeLeft = 2;
    private const int Monuments = 7;

    private readonly byte[] _owners = new byte[Monuments];
    private readonly ushort[] _scores = new ushort[2];

    protected override string Farewell => $"Moon war: {Result} / Ay savaşı: {Result}";

    private string Result => $"Dorvask {_scores[0]}, Vantiel {_scores[1]}";

    protected override void Begin()
    {
        Array.Clear(_owners);
        Array.Clear(_scores);
    }

    protected override void Describe(Visitor visitor)
    {
        visitor.Send(OwnerList);
        visitor.Send(ScoreList);
        visitor.Send(PacketWriter.Of(Packets.WIZ_KELVARET).U8(TimeLeft).U32(SecondsLeft));
    }

    protected override void GoOn(int step)
    {
        _owners[step * 2 % Monuments] = (byte)(1 + step % 2);
        for (var nation = 1; nation <= 2; nation++)
            _scores[nation - 1] += (ushort)_owners.Count(owner => owner == nation);
        Zone.Tell(OwnerList);
        Zone.Tell(ScoreList);
    }

    private PacketWriter OwnerList => PacketWriter.Of(Packets.WIZ_MAP_EVENT).U8(Owners).U8(Monuments).Bytes(_owners);

    private PacketWriter ScoreList => PacketWriter.Of(Packets.WIZ_MAP_EVENT).U8(Scores).U16(_scores[1]).U16(_scores[0]);
}
