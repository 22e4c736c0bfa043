namespace Velquor.Practice.Server;

/// <summary>The event on the mountain: a place and a time.</summary>
internal sealed class MountainEvent(GameWorld world) : ZoneEvent(world, 87)
{
    private const uint Elapsing = 10;

    protected override void Describe(Visitor visitor) => visitor.Send(Timer(Elapsing).U16(Seconds).U16((ushort)(Seconds - SecondsLeft)));
}
