namespace Velquor.Practice.Server;

/// <summary>The monsters that a zone's plan summons, one kind after the other: the next comes when the last of them has fallen.</summary>
internal sealed class Waves(GameWorld world, Zone zone, int level)
{
    private readonly CreaturePlace[][] _kinds = [.. zone.Plan.Summons!.GroupBy(place => place.Prototype).Select(kind => kind.ToArray())];
    private readonly List<Creature> _present = [];

    public int Count => _kinds.Length;

    /// <summary>Of the one that is there, from 1 on.</summary>
    public int Number { get; private set; }

    public bool IsLast => Number == Count;

    public void CallNext()
    {
        var strength = (byte)Math.Clamp(level, 1, Growth.HighestLevel);
        foreach (var place in _kinds[Number++])
            _present.Add(world.Monsters.Spawn(zone, place, world.Realm.Breeds[place.Prototype].AtLevel(strength)));
    }

    /// <summary>Whether somebody who has fallen was the last of them.</summary>
    public bool EndsWith(Fighter fallen) => _present.Exists(one => one == fallen) && _present.TrueForAll(one => !one.IsAlive);

    public void Dismiss() => _present.ForEach(world.Monsters.Dismiss);
}
