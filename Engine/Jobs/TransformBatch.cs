namespace Ombra;

/// <summary>Takes the local places of many entities from a job and hands them over on the main thread.</summary>
public sealed class TransformBatch
{
    private readonly List<(Entity Entity, Vector3 Position, Quaternion Rotation, Vector3 Scale, bool Set)> entries = [];

    public int Count => entries.Count;

    /// <summary>Returns the number of the new entry.</summary>
    public int Add(Entity entity)
    {
        entries.Add((entity, default, default, default, false));
        return entries.Count - 1;
    }

    public void RemoveLast() => entries.RemoveAt(entries.Count - 1);

    /// <summary>Whether there is such an entry and its entity lives.</summary>
    public bool Valid(int index) => (uint)index < (uint)entries.Count && entries[index].Entity;

    /// <summary>From any thread, one thread an entry.</summary>
    public void Set(int index, Vector3 position, Quaternion rotation, Vector3 scale) =>
        entries[index] = (entries[index].Entity, position, rotation, scale, true);

    /// <summary>Moves the entities, on the main thread after the job. Destroyed ones are skipped.</summary>
    public void Apply()
    {
        foreach (var (entity, position, rotation, scale, set) in entries)
            if (set) (entity.LocalPosition, entity.LocalRotation, entity.LocalScale) = (position, rotation, scale);
    }
}
