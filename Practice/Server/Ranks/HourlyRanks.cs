/*
 * Counts kills per character in _now for the running hour and keeps those of the hour before in
 * _before. Deaths reach Count through the fights, and Tick sees the hour change, gives the prizes,
 * moves the tallies on and adds hearsay kills for residents. IsActive and SecondsLeft derive from
 * _hour, the beginning of the hour being counted, so the prizes must be given before it moves.
 * Clients read the ranking and the prizes through the handlers registered with world.Mobile.
 */
namespace Velquor.Practice.Server;

/// <summary>Counts the players whom each player kills in the chaos zone, hour by hour, and has letters bring the prizes. An hour also ends with the server.</summary>
[JoinsWorld]
internal sealed class HourlyRanks
{
    private const byte Feature = 8, Ranking = 1, Rewards = 2, ThisHour = 0, LastHour = 1;
    private const int MaskBit = 8, Listed = 20, SecondsOfHour = 3600;
    private const ushort ChaosZone = 85;
    private const double SecondsBetweenRumours = 180;

    private readonly GameWorld _world;
    private readonly HourlyPlan _plan;

    private Dictionary<Character, Tally> _now = [], _before = [];
    private DateTime _hour;
    /// <summary>
    /// 0 only until the first rumours, by which Tick knows that BeginWithRumours has yet to run.
    /// </summary>
    private double _nextRumour;

    public HourlyRanks(GameWorld world)
    {
        _world = world;
        _plan = JsonFile.Read<HourlyPlan>(Path.Combine(world.Realm.Folder, "hourlyranks.json"));
        _hour = HourOf(world.LocalTime);
        world.Mobile.Announce(MaskBit);
        world.Mobile.Contest = () => (IsActive, SecondsLeft);
        world.Mobile.Add(Feature, Ranking, SendRanking);
        world.Mobile.Add(Feature, Rewards, (visitor, _) => SendRewards(visitor));
        world.Fights.Died += Count;
        world.Ticked += Tick;
        world.Closing += GivePrizes;
    }

    /// <summary>
    /// From is included and To is not: 20 to 23 covers the hours that begin at 20, 21 and 22.
    /// </summary>
    private bool IsActive => _hour.Hour >= _plan.From && _hour.Hour < _plan.To;

    /// <summary>
    /// Rounded up, and held at 0 when the hour is over but Tick has not yet moved _hour.
    /// </summary>
    private uint SecondsLeft => (uint)Math.Clamp(Math.Ceiling((_hour.AddHours(1) - _world.LocalTime).TotalSeconds), 0, SecondsOfHour);

    private static DateTime HourOf(DateTime time) => time.Date.AddHours(time.Hour);

    /// <summary>
    /// Prizes and lists both use this order, so they agree; equal kills are parted by name, and no
    /// two share a place.
    /// </summary>
    private static List<Tally> Ranked(Dictionary<Character, Tally> tallies, byte nation) =>
    [
        .. tallies.Values.Where(tally => tally.Nation == nation).OrderByDescending(tally => tally.Kills)
            .ThenBy(tally => tally.Character.Name, StringComparer.Ordinal),
    ];

    private void Count(Fighter fallen, Fighter killer)
    {
        if (fallen is Visitor victim && killer.Player is { } winner && winner != victim && victim.Zone.Number == ChaosZone)
            Count(winner, 1);
    }

    private void Count(Visitor winner, int kills)
    {
        if (!IsActive)
            return;
        // The account is kept in the tally, so GivePrizes can address a winner without needing his
        // Visitor.
        var known = _now.GetValueOrDefault(winner.Character) ?? new Tally(winner.KeptIn, winner.Character, winner.Nation, 0);
        // The cap keeps the kills within the 16 bits in which SendRanking writes them.
        _now[winner.Character] = known with { Kills = Math.Min(ushort.MaxValue, known.Kills + kills) };
    }

    private void Tick()
    {
        var hour = HourOf(_world.LocalTime);
        if (hour != _hour)
        {
            // Comes first because it needs the old _hour and _now. After a leap, say from 14 to 16
            // o'clock, _before becomes empty, as nothing was counted at 15.
            GivePrizes();
            (_before, _now) = (hour == _hour.AddHours(1) ? _now : [], []);
            _hour = hour;
        }
        if (_world.Now < _nextRumour)
            return;
        if (_nextRumour == 0)
            BeginWithRumours();
        _nextRumour = _world.Now + SecondsBetweenRumours;
        SpreadRumour();
    }

    private void BeginWithRumours()
    {
        const int atFirst = 12;
        for (var i = 0; i < atFirst; i++)
            SpreadRumour();
        // A copy, so that kills counted later in this hour do not show up in the last one.
        _before = new Dictionary<Character, Tally>(_now);
    }

    // The residents fight in that zone only by hearsay, so that a player has rivals.
    private void SpreadRumour()
    {
        Visitor[] residents = [.. _world.Players.InWorld.Where(player => player.IsResident)];
        // One resident drawn by lot gets 1 to 3 kills, as Next(3) gives 0 to 2.
        if (residents.Length > 0)
            Count(residents[_world.Dice.Next(residents.Length)], 1 + _world.Dice.Next(3));
    }

    private void GivePrizes()
    {
        if (!IsActive)
            return;
        foreach (var nation in (byte[])[1, 2])
        {
            foreach (var (index, winner) in Ranked(_now, nation).Take(_plan.Top).Index())
            {
                var place = index + 1;
                // Residents and places that no prize covers are passed over, but they still take
                // up their place: behind a resident who is first, the next player is second.
                if (winner.Account is not { } account || Array.Find(_plan.Prizes, prize => prize.First <= place && place <= prize.Last) is not { } prize)
                    continue;
                _world.Post.DeliverOrHold(account, winner.Character, Letter.OfRealm(
                    "Chaos Zone", "Hourly ranking / Saatlik sıralama", $"Your place: {place}. / Sıran: {place}.", _world.Date) with
                {
                    Item = _world.Bags.Make(prize.Item) with { Count = prize.Count },
                });
            }
        }
    }

    private void SendRanking(Visitor visitor, Packet packet)
    {
        var hour = packet.read_byte();
        if (packet.IsCut())
            return;
        var answer = Extension.OfMobile(Feature, Ranking);
        if (hour > LastHour)
        {
            visitor.Send(answer.U8(MobileResult.Invalid));
            return;
        }
        var tallies = hour == ThisHour ? _now : _before;
        // The beginning of the asked hour in Unix time. At 14:10 the last hour gives now less 600
        // less 3600 seconds, which is 13:00.
        var begun = _world.Date.ToUnixTimeSeconds() - (long)(_world.LocalTime - _hour).TotalSeconds - hour * SecondsOfHour;
        // Whether the contest is on and the seconds left are those of the running hour, even when
        // the last one is asked for.
        answer.U8(MobileResult.Done).U8(hour).U8(Convert.ToByte(IsActive)).U32(SecondsLeft).U32((uint)begun).U8(2);
        foreach (var nation in (byte[])[1, 2])
        {
            var listed = Ranked(tallies, nation).Take(Listed).ToList();
            answer.U8(nation).U8((byte)listed.Count);
            foreach (var (index, tally) in listed.Index())
                answer.U8((byte)(index + 1)).Text16(tally.Character.Name).U16((ushort)tally.Kills);
        }
        var own = tallies.GetValueOrDefault(visitor.Character);
        // Sought in the whole nation, so a player beyond the 20 listed learns his place too; 0
        // means that he has no tally.
        var place = own == null ? 0 : Ranked(tallies, own.Nation).IndexOf(own) + 1;
        visitor.Send(answer.U16((ushort)(own?.Kills ?? 0)).U8((byte)Math.Min(place, byte.MaxValue)));
    }

    private void SendRewards(Visitor visitor)
    {
        var answer = Extension.OfMobile(Feature, Rewards).U8(_plan.Top).U8(_plan.From).U8(_plan.To).U8((byte)_plan.Prizes.Length);
        foreach (var prize in _plan.Prizes)
            answer.U8(prize.First).U8(prize.Last).U32(prize.Item).U16(prize.Count);
        visitor.Send(answer);
    }

    /// <summary>What a character has done within an hour.</summary>
    /// <param name="Account">Null for a resident, who gets no letters.</param>
    private sealed record Tally(Account? Account, Character Character, byte Nation, int Kills);
}
