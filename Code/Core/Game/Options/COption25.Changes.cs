namespace Velquor.Core;

// What the player has changed in an open window and not saved yet. It counts at once, but nobody else's reading or writing of the file
// loses or keeps it.
public static partial class COption25
{
    // The stored values behind such changes
    private static readonly Dictionary<string, int> s_Stored = new(StringComparer.Ordinal);

    /// <summary>Changes an option for the player, until it is saved or dropped.</summary>
    public static void Change(string id, int value)
    {
        if (DefOf(id) is not { } def)
            return;
        s_Stored.TryAdd(id, s_Values[id]);
        s_Values[id] = Math.Clamp(value, def.Min, def.Max);
        if (s_Values[id] == s_Stored[id])
            s_Stored.Remove(id); // else saving would undo what another window makes of it by then
    }

    /// <summary>The value of an option without what the player has changed and not saved.</summary>
    public static int StoredOf(string id) => s_Stored.TryGetValue(id, out var stored) ? stored : Get(id);

    /// <summary>Takes back what was changed and not saved.</summary>
    [Reset(Lifetime.Character)]
    public static void DropChanges()
    {
        foreach (var (id, value) in s_Stored)
            s_Values[id] = value;
        s_Stored.Clear();
    }

    /// <summary>Saves what the player has changed. What other windows have written since stays. False when the file cannot be written.</summary>
    public static bool SaveChanges()
    {
        Reload();
        if (!Save(IniPath(), changes: true))
            return false;
        s_Stored.Clear();
        return true;
    }

    /// <summary>Reads the options again. In place of a file that is missing or cannot be read, what is in memory counts.</summary>
    public static void Reload()
    {
        if (IniPath() is { Length: > 0 } path && new CIni().LoadFile(path))
            Load(path);
    }
}
