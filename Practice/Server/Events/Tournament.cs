/*
 * Keeps the score of a timed fight between two nations, while ZoneEvent starts, announces and
 * closes it. Each death that the world reports reaches Count, which filters it, raises one side's
 * score and tells the zone. HasWon and Farewell read the same two scores at the end.
 */
namespace Velquor.Practice.Server;

/// <summary>The tournament between Red, which are the Dorvask, and Blue, the Vantiel. Each fallen rival is a point.</summary>
internal sealed class Tournament : ZoneEvent
{
    private const byte Score = 18;
    private const int Lasts = 180;
    private const float Sight = 80;

    private readonly GameWorld _world;
    private readonly ushort[] _scores = new ushort[2];

    public Tournament(GameWorld world) : base(world, "tournament", 96, Lasts)
    {
        _world = world;
        world.Fights.Died += Count;
    }

    protected override string Task =>
        "Red are the Dorvask, Blue the Vantiel. Each rival whom you fell is a point for your side. / Kırmızı Dorvask, Mavi Vantiel. Devirdiğin her rakip tarafına bir puan.";

    protected override string Farewell(Visitor visitor) => $"Red {_scores[0]}, Blue {_scores[1]} / Kırmızı {_scores[0]}, Mavi {_scores[1]}";

    protected override Orders Orders => new(
        resident => Orders.Nearest(resident, Zone.Players, Sight),
        resident => (Orders.Beside(resident, Zone.Plan.HomeOf(resident.Nation)), Orders.Run));

    protected override void Begin() => Array.Clear(_scores);

    protected override void Describe(Visitor visitor) => visitor.Send(Standing);

    /// <summary>
    /// Nation 1 compares index 0 with index 1, nation 2 the reverse. A draw such as 3:3 gives false
    /// to both sides, not null.
    /// </summary>
    protected override bool? HasWon(Visitor visitor) => _scores[visitor.Nation - 1] > _scores[2 - visitor.Nation];

    private void Count(Fighter fallen, Fighter killer)
    {
        // Residents who fill the sides are Visitors too, so their fall also scores.
        if (!IsOn || fallen is not Visitor || fallen.Zone != Zone || killer.Player is not { } winner || fallen.Nation == winner.Nation)
            return;
        _scores[winner.Nation - 1]++;
        Zone.Tell(Standing);
    }

    private PacketWriter Standing => PacketWriter.Of(Packets.WIZ_BATTLE_EVENT).U8(Score).U8(0).U16(_scores[0]).U16(_scores[1]).U32(SecondsLeft);
}
