namespace Ombra;

/// <summary>Groups with their volumes. A group also obeys those around it.</summary>
public sealed class SoundMixer : Record
{
    /// <summary>This many decibels and fewer are silent.</summary>
    public const float Silence = -80;

    private SoundGroup[]? groups;

    /// <summary>What the groups are made of, outer ones first.</summary>
    [Stored] public List<SoundBus> Buses { get; set; } = [];

    private SoundGroup[] Groups
    {
        get
        {
            if (groups is not null)
                return groups;
            var made = new List<SoundGroup>();
            foreach (var bus in Buses)
                made.Add(new SoundGroup(bus, made.FindLast(g => bus.Path.StartsWith(g.Path + "/", StringComparison.Ordinal))));
            return groups = [.. made];
        }
    }

    /// <summary>All groups whose path has these names in a row, with those under them.</summary>
    public SoundGroup[] FindGroups(string path) => Array.FindAll(Groups, g => $"/{g.Path}/".Contains($"/{path}/", StringComparison.Ordinal));

    /// <summary>Sets a volume in decibels, of which -80 is silent; false when there is no such parameter.</summary>
    public bool Set(string parameter, float decibels)
    {
        if (Find(parameter) is not { } group || float.IsNaN(decibels))
            return false;
        group.Decibels = Math.Clamp(decibels, Silence, 20);
        return true;
    }

    public bool Get(string parameter, out float decibels)
    {
        var group = Find(parameter);
        decibels = group?.Decibels ?? 0;
        return group is not null;
    }

    private SoundGroup? Find(string parameter) => parameter.Length == 0 ? null : Array.Find(Groups, g => g.Parameter == parameter);
}
