namespace Velquor.Practice.Server;

/// <summary>The tournament between Red and Blue, which others fight out.</summary>
internal sealed class Tournament(GameWorld world) : ZoneEvent(world, 96)
{
    private const byte Score = 18;

    private readonly ushort[] _scores = new ushort[2];

    protected override string Farewell => $"Red {_scores[0]}, Blue {_scores[1]} / Kırmızı {_scores[0]}, Mavi {_scores[1]}";

    protected override void Begin() => Array.Clear(_scores);

    protected override void Describe(Visitor visitor) => visitor.Send(Standing);

    protected override void GoOn(int step)
    {
        _scores[step % 3 / 2]++;
        Zone.Tell(Standing);
    }

    private PacketWriter Standing => PacketWriter.Of(Packets.WIZ_BATTLE_EVENT).U8(Score).U8(0).U16(_scores[0]).U16(_scores[1]).U32(SecondsLeft);
}
