namespace Velquor.Content;

/// <summary>The zones that the table of zones lacks. Fields are named as in the sources.</summary>
public sealed class ZoneCatalog
{
    public const string Key = "catalog/zones";

    public List<Entry?>? entries;

    /// <summary>The first zone of this name, in any case.</summary>
    public Entry? Find(string? name) => entries?.Find(entry => entry != null && string.Equals(entry.name, name, StringComparison.OrdinalIgnoreCase));

    public static string TerrainFileName(string name) => $"zones\\{name}.gtd";

    /// <summary>One zone.</summary>
    public class Entry
    {
        /// <summary>Its row in the table; 0 for none.</summary>
        public int zoneId;

        /// <summary>The names of its files derive from it.</summary>
        public string? name;

        /// <summary>What the player reads; empty for <see cref="name"/>.</summary>
        public string? displayName;

        public string? skyFile;
        public string? minimapFile;

        /// <summary>The points on each side of its ground.</summary>
        public int mapSize = 513;

        /// <summary>Of what was worked out for it ahead of time.</summary>
        public string? bakeHash;

        /// <summary>Whether the maps show enemies.</summary>
        public bool indicateEnemyPlayer;
    }
}
