/*
 * Keeps one Tally per character, which counts only for the zone it was made in, and sends the
 * players news of it. When a fight reports a death, Count books it for the fallen, raises the
 * killer's streak through SetStreak, and ends with CountAssists, which draws on the help that
 * NoteHelp has gathered. Forget drops tallies when a player arrives elsewhere or leaves, or when
 * an event ends. The two rank answers read the same tallies through KillsOf and TallyOf.
 */
namespace Velquor.Practice.Server;

/// <summary>Counts who of the players kills whom, tells the streaks, and lists the fighters of the two battle zones.</summary>
internal sealed partial class BattleNews
{
    public const int LongestStreak = 999;

    private const byte OfBorder = 2, OfChaos = 3;
    private const byte OfKills = 1, OfAssists = 2, Own = 1, Ended = 2, Milestone = 3;
    private const int KillsBetweenMilestones = 10;

    private readonly GameWorld _world;
    private readonly Dictionary<Character, Tally> _tallies = [];

    public BattleNews(GameWorld world)
    {
        _world = world;
        world.Fights.HealthChanged += NoteHelp;
        world.Fights.Slain += Count;
        // Arriving again in the zone of the tally keeps it; only a change of zone drops it.
        world.Travel.Arrived += visitor => Forget((character, tally) => character == visitor.Character && tally.Zone != visitor.Zone);

        // Whose connection broke in an event comes back to it, and to what he has won.
        world.Players.Left += visitor => Forget((character, tally) => character == visitor.Character && tally.Zone.Event is not { IsOn: true });
    }

    /// <summary>Goes on as if a player had killed so many without dying; 0 ends the streak.</summary>
    public void SetStreak(Visitor visitor, ushort streak)
    {
        var tally = TallyOf(visitor);
        // Kills grow by as much as the streak rises: from 3 to 5 adds 2, while a fall to 0 adds
        // nothing, so the kills outlast the streak.
        _tallies[visitor.Character] = tally with { Kills = (ushort)(tally.Kills + Math.Max(0, streak - tally.Streak)), Streak = streak };
        visitor.Send(streak == 0 ? News(OfKills, Ended) : Streak(Own, visitor, streak));
        // The whole zone hears of 10, 20, 30 and so on; 0 needs its own test, as it also divides
        // by 10 without a rest.
        if (streak > 0 && streak % KillsBetweenMilestones == 0)
            visitor.Zone.Tell(Streak(Milestone, visitor, streak));
    }

    // Both lists end with the experience that is sure, and what a premium adds to it.
    [Answers(Packets.WIZ_RANK, OfBorder, Stage.InWorld)]
    public void SendBorderBattle(Visitor visitor, Packet packet)
    {
        if (visitor.Zone.Event is not BorderBattle battle)
            return;
        var answer = PacketWriter.Of(Packets.WIZ_RANK).U8(OfBorder);
        foreach (var nation in (byte[])[1, 2])
        {
            // The cap of 255 in FightersAround falls on both nations together, before they are
            // parted here; the order by kills stays.
            var side = FightersAround(visitor).FindAll(fighter => fighter.Nation == nation);
            answer.U16((ushort)side.Count);
            foreach (var fighter in side)
                answer.Text16(fighter.Character.Name).U8(nation).U16(0).U16(0).Text16(fighter.Clan?.Name ?? "").U32(KillsOf(fighter));
        }
        var lesson = battle.LessonFor(visitor);
        visitor.Send(answer.U64(lesson).U64(EventPay.PremiumOn(_world, visitor, lesson)));
    }

    [Answers(Packets.WIZ_RANK, OfChaos, Stage.InWorld)]
    public void SendChaosBattle(Visitor visitor, Packet packet)
    {
        if (visitor.Zone.Event is not ChaosDungeon dungeon)
            return;
        var fighters = FightersAround(visitor);
        var answer = PacketWriter.Of(Packets.WIZ_RANK).U8(OfChaos).U8((byte)fighters.Count);
        foreach (var fighter in fighters)
            answer.Text16(fighter.Character.Name).U16(KillsOf(fighter)).U16(TallyOf(fighter).Deaths);
        var lesson = dungeon.LessonFor(visitor);
        visitor.Send(answer.I32((int)lesson).I32((int)EventPay.PremiumOn(_world, visitor, lesson)));
    }

    private static PacketWriter News(byte kind, byte what) => PacketWriter.Of(Packets.WIZ_KILLASSIST).U8(kind).U8(what);

    private static PacketWriter Streak(byte what, Visitor killer, ushort streak) =>
        News(OfKills, what).U32(0).Text16(killer.Character.Name).U8(killer.Nation).U16(streak);

    /// <summary>Whom a player has killed since he came into the zone.</summary>
    public ushort KillsOf(Visitor fighter) => TallyOf(fighter).Kills;

    /// <summary>An event has ended there: nobody comes back to what he did in it.</summary>
    public void Forget(Zone zone) => Forget((_, tally) => tally.Zone == zone);

    private void Forget(Func<Character, Tally, bool> isOver)
    {
        // Dictionary allows Remove during its own enumeration, so no list of keys is needed;
        // adding here would throw.
        foreach (var (character, tally) in _tallies)
        {
            if (isOver(character, tally))
                _tallies.Remove(character);
        }
    }

    /// <summary>
    /// A missing tally, or one of another zone, reads as a new one full of zeros. That one is not
    /// stored, so whoever changes it must write it back to _tallies.
    /// </summary>
    private Tally TallyOf(Visitor fighter) =>
        _tallies.GetValueOrDefault(fighter.Character) is { } tally && tally.Zone == fighter.Zone ? tally : new Tally(fighter.Zone);

    /// <summary>
    /// The cap lets the count fit the single byte that SendChaosBattle writes.
    /// </summary>
    private List<Visitor> FightersAround(Visitor visitor) =>
        [.. _world.Players.People.Where(other => other.Zone == visitor.Zone).OrderByDescending(KillsOf).Take(byte.MaxValue)];

    private void Count(Fighter fallen, Fighter killer)
    {
        if (fallen is not Visitor victim)
            return;
        var tally = TallyOf(victim);
        // Stored before SetStreak, which reads the tally again and would otherwise lose the death.
        // The local tally keeps the old numbers, so the tests below see the streak and assists
        // that have just ended.
        _tallies[victim.Character] = tally with { Deaths = (ushort)(tally.Deaths + 1), Assists = 0 };
        if (tally.Streak > 0)
            SetStreak(victim, 0);
        if (tally.Assists > 0)
            TellAssists(victim, 0, 0);
        // A death without a player behind it, or by one's own hand, has been counted by now but
        // brings nobody a kill.
        if (killer.Player is not { } winner || winner == victim)
            return;
        SetStreak(winner, (ushort)(TallyOf(winner).Streak + 1));
        CountAssists(victim, winner);
    }

    /// <summary>
    /// Immutable: each change makes a copy that must replace the stored one.
    /// </summary>
    private sealed record Tally(Zone Zone, ushort Kills = 0, ushort Deaths = 0, ushort Streak = 0, ushort Assists = 0);
}
