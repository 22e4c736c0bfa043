using System.Globalization;

namespace Velquor.View;

/// <summary>Joins a thing of a zone's scene to the shape that the game moves, shows and hides.</summary>
public sealed class EventObject : Component
{
    private const string PartPrefix = "part";

    /// <summary>The shape's place in the zone's object file, -1 for none.</summary>
    public int shapeIndex = -1;

    public int eventId;
    public int eventType;
    public int npcId;
    public int npcStatus;

    /// <summary>Whether its parts can move.</summary>
    public bool isExtra;

    /// <summary>The children that draw the shape's parts, by their number.</summary>
    public Entity?[] parts = [];

    /// <summary>The number in a name like "part12" or "part12_lod"; -1 for any other name.</summary>
    public static int PartIndex(string? name)
    {
        if (name == null || !name.StartsWith(PartPrefix, StringComparison.Ordinal))
            return -1;
        var digits = name.AsSpan(PartPrefix.Length);
        if (digits.IndexOfAnyExceptInRange('0', '9') is >= 0 and var end)
            digits = digits[..end];
        return int.TryParse(digits, NumberStyles.None, CultureInfo.InvariantCulture, out var index) ? index : -1;
    }

    /// <summary>Finds the parts among the children; the first of a number wins.</summary>
    public static Entity?[] PartsOf(Entity thing, int partCount)
    {
        var parts = new Entity?[Math.Max(partCount, 0)];
        foreach (var child in thing)
        {
            var index = PartIndex(child.Name);
            if (index >= 0 && index < parts.Length)
                parts[index] ??= child;
        }
        return parts;
    }

    public void CollectParts(int partCount) => parts = PartsOf(Entity, partCount);
}
