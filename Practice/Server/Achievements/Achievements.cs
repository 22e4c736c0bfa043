/*
 * Turns kills, deaths, levels, finished quests and arrivals into progress on achievements, and
 * answers requests for details, a summary or a reward. The constructor hooks the world's events;
 * those that report a deed go through OpenFor, which picks the achievements still to be counted,
 * to SetCount, which stores the count and calls Complete once the need is met. Progress lives in
 * the character's Deeds, while the achievements are read once from the realm's folder. Those with
 * a time of their own are passed over by OpenFor: kills reach them through CountInChallenge, and
 * Tick ends the late ones.
 */
namespace Velquor.Practice.Server;

/// <summary>Counts what players do towards their achievements, and gives the rewards.</summary>
internal sealed partial class Achievements
{
    private const ushort Done = 1, Refused = 0;

    private readonly GameWorld _world;
    private readonly Dictionary<ushort, Achievement> _all;
    /// <summary>
    /// World time at the last Tick, in seconds; the difference to the next one is what players are
    /// credited with.
    /// </summary>
    private double _lastTick;

    public Achievements(GameWorld world)
    {
        _world = world;
        _all = Achievement.Read(world.Realm.Folder);
        world.Fights.Slain += CountFight;
        // Levels and quests are reported as totals, not as steps, so a repeated event cannot count
        // twice.
        world.Growth.Risen += visitor => Reach(visitor, Deed.Rise, visitor.Character.Level);
        world.Quests.Finished += visitor =>
            Reach(visitor, Deed.Quest, visitor.Character.Quests.Values.Count(quest => quest.Stage == QuestStage.Finished));
        world.Travel.Arrived += visitor => Reach(visitor, Deed.Visit, 1);
        world.Players.Left += visitor => _challenges.Remove(visitor);
        world.Ticked += Tick;
    }

    public IReadOnlyDictionary<ushort, Achievement> All => _all;

    [Answers(Packets.WIZ_USER_ACHIEVE, AchieveCode.Details, Stage.InWorld)]
    public void SendDetails(Visitor visitor, Packet packet)
    {
        // ToList makes the reads happen here; left lazy, they would come after the check whether
        // the packet was cut. The cap bounds the work whatever count the client names.
        var ids = Enumerable.Range(0, Math.Min((int)packet.read_ushort(), AchieveCode.MostDetails)).Select(_ => packet.read_ushort()).ToList();
        if (!packet.IsCut())
            SendDetails(visitor, ids.FindAll(_all.ContainsKey));
    }

    [Answers(Packets.WIZ_USER_ACHIEVE, AchieveCode.Summary, Stage.InWorld)]
    public void SendSummary(Visitor visitor, Packet packet)
    {
        var deeds = visitor.Character.Deeds;
        // Progress may name an achievement that the table does not have. It is dropped here, since
        // the lookup below would throw.
        var completed = deeds.Achievements.Where(entry => AchieveState.IsCompleted(entry.Value.State) && _all.ContainsKey(entry.Key))
            .Select(entry => _all[entry.Key]).ToList();
        // Whole minutes go out, so 150 seconds show as 2. The points are summed anew from the
        // table each time and not stored.
        var answer = AchieveCode.Of(AchieveCode.Summary).U32((uint)(deeds.SecondsPlayed / 60)).U32(deeds.MonstersKilled).U32(deeds.PlayersDefeated)
            .U32(deeds.Deaths).U32((uint)completed.Sum(achievement => achievement.Points));
        // The client gets a fixed number of places; those beyond the end of the list are filled
        // with 0.
        for (var i = 0; i < AchieveCode.Recent; i++)
            answer.U16(deeds.Newest.ElementAtOrDefault(i));
        for (var section = 0; section < AchieveCode.Sections; section++)
            answer.U16((ushort)completed.Count(achievement => achievement.Section == section));
        visitor.Send(answer);
    }

    [Answers(Packets.WIZ_USER_ACHIEVE, AchieveCode.Reward, Stage.Playing)]
    public void TakeReward(Visitor visitor, Packet packet)
    {
        var id = packet.read_ushort();
        if (packet.IsCut())
            return;
        var result = Refused;
        // Only a completed achievement whose item has not been fetched passes. Missing progress is
        // null and fails the pattern, so it is answered with Refused.
        if (visitor.Character.Deeds.Achievements.GetValueOrDefault(id) is { State: AchieveState.RewardWaits } progress && _all.TryGetValue(id, out var achievement))
        {
            // The state moves on only after Give has succeeded. When the bag cannot take the item,
            // the reward keeps waiting and can be asked for again.
            if (_world.Bags.WhyNot(visitor, _world.Bags.Make(achievement.Item, achievement.ItemCount)) is { } why)
                Chat.Tell(visitor, why); // the client only knows that it was refused
            else if (_world.Bags.Give(visitor, achievement.Item, achievement.ItemCount))
                (progress.State, result) = (AchieveState.Finished, Done);
        }
        visitor.Send(AchieveCode.Of(AchieveCode.Reward).U16(id).U16(result));
    }

    private static AchievementProgress ProgressOf(Visitor visitor, ushort id)
    {
        // Creates the entry on first use, so this is for code that is about to count. Code that
        // only looks uses GetValueOrDefault and leaves the kept progress as it is.
        var all = visitor.Character.Deeds.Achievements;
        return all.TryGetValue(id, out var progress) ? progress : all[id] = new AchievementProgress();
    }

    private void SendDetails(Visitor visitor, List<ushort> ids)
    {
        var answer = AchieveCode.Of(AchieveCode.Details).U16((ushort)ids.Count);
        foreach (var id in ids)
        {
            // A challenge given up is shown like one never begun, open with a count of 0, whatever
            // is stored.
            var progress = IsGivenUp(visitor, id) ? null : visitor.Character.Deeds.Achievements.GetValueOrDefault(id);
            answer.U16(id).U8(progress?.State ?? AchieveState.Open).U32(progress?.Count ?? 0);
        }
        visitor.Send(answer);
    }

    // Achievements that count by themselves, and are not completed.
    private IEnumerable<Achievement> OpenFor(Visitor visitor) => _all.Values.Where(achievement =>
        achievement.Seconds == 0 && (achievement.Zone == 0 || achievement.Zone == visitor.Zone.Number)
        && !AchieveState.IsCompleted(visitor.Character.Deeds.Achievements.GetValueOrDefault(achievement.Id)?.State ?? 0));

    private void CountFight(Fighter fallen, Fighter killer)
    {
        if (fallen is Visitor victim)
        {
            // The death counts whoever caused it, and before the returns below. Survive
            // achievements not yet completed fall back to 0; completed ones are no longer in
            // OpenFor.
            victim.Character.Deeds.Deaths++;
            foreach (var achievement in OpenFor(victim).Where(achievement => achievement.Needs.Deed == Deed.Survive).ToList())
                SetCount(victim, achievement, 0);
        }
        // A kill without a player behind it, or a player's own death by his own hand, earns nobody
        // anything.
        if (killer.Player is not { } winner || winner == fallen)
            return;
        if (fallen is Visitor)
        {
            winner.Character.Deeds.PlayersDefeated++;
            CountFor(winner, fallen);
            return;
        }
        foreach (var hunter in _world.Parties.Sharers(winner)) // as quests do
        {
            hunter.Character.Deeds.MonstersKilled++;
            CountFor(hunter, fallen);
        }
    }

    private void CountFor(Visitor winner, Fighter fallen)
    {
        // The list is settled before any count changes, because the filter reads the states that
        // SetCount writes.
        foreach (var achievement in OpenFor(winner).Where(achievement => Counts(achievement.Needs, fallen)).ToList())
            SetCount(winner, achievement, ProgressOf(winner, achievement.Id).Count + 1);
        CountInChallenge(winner, fallen);
    }

    /// <summary>
    /// A monster counts for Hunt and Survive alike, where a needed monster of 0 accepts every kind.
    /// Any other fallen fighter counts for Defeat alone.
    /// </summary>
    private static bool Counts(Achievement.Task needs, Fighter fallen) => fallen is Creature monster
        ? needs.Deed is Deed.Hunt or Deed.Survive && (needs.Monster == 0 || monster.CountsAs(needs.Monster))
        : needs.Deed == Deed.Defeat;

    /// <summary>
    /// Sets the count to the given total instead of adding to it: with a need of 20, level 20
    /// completes a Rise achievement at once. For Visit the total is 1, and the zone test in OpenFor
    /// decides which arrivals matter.
    /// </summary>
    private void Reach(Visitor visitor, Deed deed, int count)
    {
        foreach (var achievement in OpenFor(visitor).Where(achievement => achievement.Needs.Deed == deed).ToList())
            SetCount(visitor, achievement, count);
    }

    private void SetCount(Visitor visitor, Achievement achievement, int count)
    {
        var progress = ProgressOf(visitor, achievement.Id);
        // An unchanged count sends nothing, so a death with no kills since the last one stays
        // silent.
        if (progress.Count == count)
            return;
        (progress.Count, progress.State) = ((ushort)Math.Min(count, achievement.Needs.Count), AchieveState.Running);
        // Compares the count as given, while the stored one is capped at the need: 12 of 10 is
        // kept as 10 and completes.
        if (count >= achievement.Needs.Count)
            Complete(visitor, achievement, progress);
        else
            visitor.Send(AchieveCode.Of(AchieveCode.Count).U16(achievement.Id).U8(0).U16(progress.Count).U16(0));
    }

    private void Complete(Visitor visitor, Achievement achievement, AchievementProgress progress)
    {
        // Without an item there is nothing to fetch, so the achievement is finished at once;
        // otherwise TakeReward makes the last step.
        progress.State = achievement.Item != 0 ? AchieveState.RewardWaits : AchieveState.Finished;
        var newest = visitor.Character.Deeds.Newest;
        newest.Insert(0, achievement.Id);
        // One entry is added at a time, so removing the single oldest one is enough to keep the
        // length.
        if (newest.Count > AchieveCode.Recent)
            newest.RemoveAt(AchieveCode.Recent);
        _world.Players.Save(visitor);
        visitor.Send(AchieveCode.Of(AchieveCode.Completed).U16(achievement.Id));
        SendDetails(visitor, [achievement.Id]); // With the message before, a client forgets how it stands
    }

    private void Tick()
    {
        // Should the clock step back, nobody loses time already played.
        var passed = Math.Max(0, _world.Now - _lastTick);
        _lastTick = _world.Now;
        foreach (var visitor in _world.Players.InWorld)
            visitor.Character.Deeds.SecondsPlayed += passed;
        EndLateChallenges();
    }
}
