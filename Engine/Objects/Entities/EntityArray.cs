/*
 * Keeps siblings packed in order, for an entity's children and a scene's roots alike, and rewrites
 * each Index with its slot, so that removing and moving need no search.
 */
using System.Collections;

namespace Ombra;

/// <summary>Siblings in their order; each knows its own index.</summary>
internal struct EntityArray
{
    internal Entity[]? Items;
    internal int Count;

    /// <summary>
    /// A negative index becomes a huge uint, so one comparison rejects both ends.
    /// </summary>
    internal readonly Entity this[int index] =>
        (uint)index < (uint)Count ? Items![index] : throw new ArgumentOutOfRangeException(nameof(index));

    internal void Add(Entity entity)
    {
        if (Items is null)
            Items = new Entity[4];
        else if (Count == Items.Length)
            Array.Resize(ref Items, Count * 2);
        entity.Index = Count;
        Items[Count++] = entity;
    }

    internal void Remove(Entity entity)
    {
        // Index is taken on trust: the entity must stand in this very array.
        var at = entity.Index;
        Count--;
        Array.Copy(Items!, at + 1, Items!, at, Count - at);
        // Otherwise the spare slot would keep an entity reachable.
        Items![Count] = null!;
        for (var i = at; i < Count; i++)
            Items[i].Index = i;
    }

    internal readonly void Move(Entity entity, int to)
    {
        var from = entity.Index;
        to = Math.Clamp(to, 0, Count - 1);
        // From 1 to 3, slots 2 and 3 shift down to 1 and 2; only 1 to 3 are renumbered.
        if (from < to)
            Array.Copy(Items!, from + 1, Items!, from, to - from);
        else
            Array.Copy(Items!, to, Items!, to + 1, from - to);
        Items![to] = entity;
        for (var i = Math.Min(from, to); i <= Math.Max(from, to); i++)
            Items[i].Index = i;
    }
}

/// <summary>The entities of a scene that have no parent.</summary>
internal sealed class SceneRoots : IReadOnlyList<Entity>
{
    /// <summary>
    /// Must stay a field: Add through a property would change a copy and lose Count.
    /// </summary>
    internal EntityArray Items;

    public int Count => Items.Count;
    public Entity this[int index] => Items[index];

    public IEnumerator<Entity> GetEnumerator()
    {
        // Count is read anew at each step, so roots added during the walk are visited too.
        for (var i = 0; i < Items.Count; i++)
            yield return Items[i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
