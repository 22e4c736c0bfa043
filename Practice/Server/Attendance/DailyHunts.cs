/*
 * Keeps each character's progress in the daily hunts, counts kills for it and hands out the
 * rewards. Deaths reach Count, which credits those who share the kill and sends the list to a
 * hunter whose progress moved. Client requests reach Take, which sends the list or claims a
 * reward. All paths get their progress from ProgressOf, which also starts it afresh on a new day,
 * so no timer is needed at midnight.
 */
namespace Velquor.Practice.Server;

/// <summary>The daily quests. What was done counts until midnight, but a reward that was earned waits until it is taken.</summary>
[JoinsWorld]
internal sealed class DailyHunts
{
    private const byte List = 0, Claim = 1, Waiting = 0, Running = 2, RewardReady = 3;
    private const int RewardPlaces = 4;

    private readonly GameWorld _world;
    /// <summary>
    /// A hunt is known by its position here, in the characters' progress as well as to clients.
    /// Reordering the file would give progress to another hunt.
    /// </summary>
    private readonly DailyHunt[] _all;

    public DailyHunts(GameWorld world)
    {
        _world = world;
        _all = JsonFile.Read<DailyHunt[]>(Path.Combine(world.Realm.Folder, "dailyhunts.json"));
        world.Fights.Died += Count;
        world.Events.Greeting += Send; // a reward may wait
    }

    [Answers(Packets.WIZ_PVORL_HOOK, Extension.DailyQuests, Stage.InWorld)]
    public void Take(Visitor visitor, Packet packet)
    {
        switch (packet.read_byte())
        {
            case List: Send(visitor); break;
            case Claim when packet.read_byte() is var index && !packet.IsCut(): Reward(visitor, index); break;
        }
    }

    // Whoever has begun one goes on with it when he outgrows it, perhaps by its last monster.
    private bool IsOpenTo(Visitor visitor, int index) => ProgressOf(visitor, index) is { Kills: > 0, IsRewarded: false }
        || (visitor.Character.Level >= _all[index].From && visitor.Character.Level <= _all[index].To);

    /// <summary>
    /// Creates or replaces the entry as a side effect. With 7 of 10 kills from yesterday it starts
    /// again at 0, while 10 of 10 without the reward is kept. Once that reward is taken, the next
    /// call on a later day replaces the entry.
    /// </summary>
    private DailyHunt.Progress ProgressOf(Visitor visitor, int index)
    {
        var (all, today) = (visitor.Character.DailyHunts, DateOnly.FromDateTime(_world.LocalTime));
        if (!all.TryGetValue(index, out var progress) || (progress.Day != today && !IsOwed(index, progress)))
            all[index] = progress = new DailyHunt.Progress { Day = today };
        return progress;
    }

    private bool IsOwed(int index, DailyHunt.Progress progress) => !progress.IsRewarded && progress.Kills >= _all[index].Count;

    private void Count(Fighter fallen, Fighter killer)
    {
        if (fallen is not Creature monster || killer.Player is not { } slayer)
            return;
        // Worked out once for the monster, as it is the same for each hunter.
        int[] hunts = [.. _all.Index().Where(entry => monster.CountsAs(entry.Item.Monster)).Select(entry => entry.Index)];
        foreach (var hunter in _world.Parties.Sharers(slayer))
        {
            var isNews = false;
            // The |= evaluates Counts each time. A short-circuiting || would skip the remaining
            // hunts after the first that moved.
            foreach (var index in hunts)
                isNews |= Counts(hunter, index);
            if (isNews)
                Send(hunter); // his log may stand open, and the tracker shows that a reward is ready
        }
    }

    // Whether one more monster brings a hunter on.
    private bool Counts(Visitor hunter, int index)
    {
        // Kills stop at the required count, so further monsters bring neither progress nor another
        // message.
        if (!IsOpenTo(hunter, index) || ProgressOf(hunter, index) is not { } progress || progress.Kills >= _all[index].Count)
            return false;
        progress.Kills++;
        return true;
    }

    private void Reward(Visitor visitor, int index)
    {
        // The index comes from the client, so its range is checked before it is used. If the
        // reward cannot be given, IsRewarded stays false and the hunt can be claimed again.
        if (index < _all.Length && IsOwed(index, ProgressOf(visitor, index)))
            ProgressOf(visitor, index).IsRewarded = _world.Quests.Reward(visitor, _all[index].Rewards);
        visitor.Send(Extension.Of(Extension.DailyQuests).U8(Claim));
        Send(visitor); // The answer itself has no list
    }

    private void Send(Visitor visitor)
    {
        var shown = _all.Index().Where(entry => IsOpenTo(visitor, entry.Index)).ToList();
        var now = _world.LocalTime;
        var list = Extension.Of(Extension.DailyQuests).U8(List).U16((ushort)shown.Count);
        foreach (var (index, hunt) in shown)
        {
            var progress = ProgressOf(visitor, index);
            // A rewarded hunt is tested first, since its kills have reached the count too and
            // would show it as ready.
            var state = progress.IsRewarded ? Waiting : progress.Kills >= hunt.Count ? RewardReady : Running;
            list.U8((byte)index).Text16(hunt.Name).U16(progress.Kills).U16(hunt.Count).U8(state)
                .U32(state == Waiting ? (uint)(now.Date.AddDays(1) - now).TotalSeconds : 0).U8(hunt.From).U8(hunt.To).U8(hunt.Zone);
            // The record has a fixed number of reward places, and missing rewards are filled with
            // zeros.
            for (var i = 0; i < RewardPlaces; i++)
                list.U32(hunt.Rewards.ElementAtOrDefault(i)?.Item ?? 0).U32((uint)(hunt.Rewards.ElementAtOrDefault(i)?.Count ?? 0));
        }
        visitor.Send(list);
    }
}
