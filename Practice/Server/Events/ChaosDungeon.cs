namespace Velquor.Practice.Server;

/// <summary>The chaos dungeon, where everybody counts his own kills.</summary>
internal sealed class ChaosDungeon(GameWorld world) : ZoneEvent(world, 85)
{
    private const byte TimeLeft = 2;

    protected override void Describe(Visitor visitor) => visitor.Send(PacketWriter.Of(Packets.WIZ_KELVARET).U8(TimeLeft).U32(SecondsLeft));
}
