/*
 * Keeps the score of a war in which two nations hold monuments. Begin wipes the last war, and each
 * GoOn first lets Decide settle every monument, then adds the points and tells the zone. _owners
 * has a nation's number for each monument, in the order of Monuments, with 0 for nobody; _scores
 * has nation 1 at index 0 and nation 2 at index 1.
 */
namespace Velquor.Practice.Server;

/// <summary>
/// The moon war for the monuments, the standing stones of the heath. A nation takes one by standing at it while no enemy does,
/// and scores again and again for all that it owns.
/// </summary>
internal sealed class MoonWar(GameWorld world) : ZoneEvent(world, "moon", 64, 180)
{
    public const float Reach = 5;

    private const byte Owners = 0, Scores = 2;
    /// <summary>
    /// GoalOf adds Apart as a handicap of 0 to 30: resident 3 has (3 + 0) % 7 * 5 = 15 on monument
    /// 0 and none on monument 4.
    /// </summary>
    private const float Sight = 10, Apart = 5;

    private readonly GameWorld _world = world;
    private readonly byte[] _owners = new byte[Monuments.Count];
    private readonly ushort[] _scores = new ushort[2];

    public static IReadOnlyList<Spot> Monuments { get; } =
        [new(114, 128), new(128, 128.4f), new(142, 128), new(118.4f, 138), new(137.6f, 138), new(123.2f, 146.3f), new(132.8f, 146.3f)];

    public override (string Name, IReadOnlyList<Spot> Spots) Goals => ("Anıt", Monuments);

    protected override string Task =>
        "Stand at one of the seven monuments, without an enemy there, and it is your nation's. The map shows them. Each brings points as long as you keep it. / Yedi anıttan birinin yanında dur; orada düşman yoksa anıt ulusunundur. Harita hepsini gösterir. Elinizde kalan her anıt puan getirir.";

    protected override string Farewell(Visitor visitor) => $"Moon war: {Result} / Ay savaşı: {Result}";

    /// <summary>
    /// A foe in sight comes before the monument. Beside keeps a resident 2.5 from its middle,
    /// within Reach, so he counts there.
    /// </summary>
    protected override Orders Orders => new(
        resident => Orders.Nearest(resident, Zone.Players, Sight),
        resident => (Orders.Beside(resident, Monuments[GoalOf(resident)]), Orders.Run));

    private string Result => $"Dorvask {_scores[0]}, Vantiel {_scores[1]}";

    protected override void Begin()
    {
        // One object serves war after war, so nothing may be left of the one before.
        Array.Clear(_owners);
        Array.Clear(_scores);
    }

    protected override void Describe(Visitor visitor)
    {
        visitor.Send(OwnerList);
        visitor.Send(ScoreList);
        visitor.Send(Clock);
    }

    protected override void GoOn(int step)
    {
        for (var monument = 0; monument < _owners.Length; monument++)
            Decide(monument);
        // Whoever owns three monuments gets three points each time, whether anybody still stands
        // there or not.
        for (var nation = 1; nation <= 2; nation++)
            _scores[nation - 1] += (ushort)_owners.Count(owner => owner == nation);
        Zone.Tell(OwnerList);
        Zone.Tell(ScoreList);
    }

    /// <summary>
    /// The index 2 - Nation is the other nation's: 1 for nation 1, 0 for nation 2. In a draw
    /// neither has won.
    /// </summary>
    protected override bool? HasWon(Visitor visitor) => _scores[visitor.Nation - 1] > _scores[2 - visitor.Nation];

    private void Decide(int monument)
    {
        var near = Zone.Players.FindAll(player => player.IsAlive && player.Place.DistanceTo(Monuments[monument]) <= Reach);
        // Nothing changes when nobody living is near, when the first found owns it already, or
        // when both nations are there.
        if (near is not [var first, ..] || _owners[monument] == first.Nation || near.Exists(player => player.Nation != first.Nation))
            return;
        _owners[monument] = first.Nation;
        near.ForEach(player => Chat.Tell(player, "This monument is your nation's now. / Bu anıt artık ulusunun."));
    }

    // The nearest that is not his nation's, though each has a liking of his own, so that they spread.
    private int GoalOf(Visitor resident) => Enumerable.Range(0, _owners.Length)
        .MinBy(monument => resident.Place.DistanceTo(Monuments[monument]) + (_owners[monument] == resident.Nation ? 100 : 0)
            + (resident.Id + monument) % _owners.Length * Apart);

    private PacketWriter OwnerList => PacketWriter.Of(Packets.WIZ_MAP_EVENT).U8(Owners).U8((byte)_owners.Length).Bytes(_owners);

    /// <summary>
    /// Nation 2 goes first here, the other way round than in the array.
    /// </summary>
    private PacketWriter ScoreList => PacketWriter.Of(Packets.WIZ_MAP_EVENT).U8(Scores).U16(_scores[1]).U16(_scores[0]);
}
