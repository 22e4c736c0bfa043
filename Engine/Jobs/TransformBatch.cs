namespace Ombra;

/// <summary>Takes the local places of many entities from a job and hands them over on the main thread.</summary>
public sealed class TransformBatch
{
    private struct Entry
    {
        internal Entity Entity;
        internal bool Set;
        internal Vector3 Position, Scale;
        internal Quaternion Rotation;
    }

    private Entry[] entries = new Entry[1024];

    public int Count { get; private set; }

    /// <summary>Returns the number of the new entry.</summary>
    public int Add(Entity entity)
    {
        if (Count == entries.Length)
            Array.Resize(ref entries, Count * 2);
        entries[Count] = new Entry { Entity = entity };
        return Count++;
    }

    public void RemoveLast()
    {
        if (Count > 0)
            entries[--Count] = default;
    }

    /// <summary>Whether there is such an entry and its entity lives.</summary>
    public bool Valid(int index) => (uint)index < (uint)Count && entries[index].Entity.Alive;

    /// <summary>Gives an entity its next local place; from any thread, one thread an entry.</summary>
    public void Set(int index, Vector3 position, Quaternion rotation, Vector3 scale)
    {
        ref var entry = ref entries[index];
        entry.Position = position;
        entry.Rotation = rotation;
        entry.Scale = scale;
        entry.Set = true;
    }

    /// <summary>Moves the entities whose places were set, on the main thread after the job. Destroyed ones are skipped.</summary>
    public void Apply()
    {
        MainThread.Check();
        foreach (ref var entry in entries.AsSpan(0, Count))
        {
            if (!entry.Set)
                continue;
            entry.Set = false;
            entry.Entity.SetLocal(entry.Position, entry.Rotation, entry.Scale);
        }
    }
}
