namespace Velquor.Core;

/// <summary>Lends out resources by file name: each file is loaded once, and its users are counted.</summary>
/// <remarks>A resource without users stays until the next <see cref="CQ7MngBekletme86.Bosalt"/>, because it is often wanted again soon.</remarks>
public sealed partial class CQ7Mng<T> where T : CQ7BaseFileAccess, new()
{
    private readonly Dictionary<string, Entry> _byName = new(FileNameComparer.Instance);
    private readonly Dictionary<T, Entry> _byResource = new(ReferenceEqualityComparer.Instance);

    public CQ7Mng() => CQ7MngBekletme86.Add(Release);

    /// <summary>The number of resources held.</summary>
    public int Count => _byName.Count;

    /// <summary>
    /// The resource of a file, loaded when it is not there yet; null, with the reason in the log, when that fails. Whoever adds
    /// a reference gives it back with <see cref="Delete"/>. The first reference is always added: a resource that was first
    /// asked for without one stays.
    /// </summary>
    public T? Get(string? file, bool addRef = true, int lod = 0)
    {
        if (string.IsNullOrEmpty(file))
            return null;
        if (!_byName.TryGetValue(file, out var entry))
            return Load(file, lod);
        if (addRef || entry.References == 0)
            entry.References++;
        return entry.Resource;
    }

    /// <summary>Gives a reference back and clears its holder; <paramref name="release"/> frees an unused resource at once.</summary>
    public void Delete(ref T? holder, bool release = false)
    {
        var resource = holder;
        holder = null;
        if (resource == null || !_byResource.TryGetValue(resource, out var entry))
            return;
        if (entry.References > 0)
            entry.References--;
        if (entry.References == 0 && release)
            Remove(entry);
    }

    /// <summary>Takes in a resource that is already loaded, under its file name and with one reference; −1 when it cannot.</summary>
    public int Add(T? resource)
    {
        if (resource == null || resource.m_szFileName.Length == 0 || _byName.ContainsKey(resource.m_szFileName) || _byResource.ContainsKey(resource))
        {
            Log.warn("CQ7Mng<{}> - cannot add \"{}\": a new name is needed", typeof(T).Name, resource?.m_szFileName ?? "");
            return -1;
        }
        Register(resource.m_szFileName, resource);
        return 0;
    }

    /// <summary>Whether a resource is held under this name; loads nothing.</summary>
    public bool IsExist(string? file) => !string.IsNullOrEmpty(file) && _byName.ContainsKey(file);

    private T? Load(string file, int lod)
    {
        var pinned = IsPinned(file);
        var resource = new T { m_iLOD = pinned ? 0 : lod };
        if (!resource.LoadFromFile(file))
        {
            resource.Dispose();
            return null;
        }
        var entry = Register(file, resource);
        if (pinned)
            Pin(entry);
        return resource;
    }

    private Entry Register(string file, T resource)
    {
        var entry = new Entry(file, resource) { References = 1 };
        _byName.Add(file, entry);
        _byResource.Add(resource, entry);
        return entry;
    }

    private void Remove(Entry entry)
    {
        _byName.Remove(entry.File);
        _byResource.Remove(entry.Resource);
        entry.Resource.Dispose();
    }

    private int Release(bool all)
    {
        var unused = _byName.Values.Where(entry => all || entry.References == 0).ToArray();
        if (all)
            PinnedCount25 = 0;
        foreach (var entry in unused)
            Remove(entry);
        return unused.Length;
    }

    private sealed class Entry(string file, T resource)
    {
        public readonly string File = file;
        public readonly T Resource = resource;
        public int References;
    }
}
