using System.Globalization;
using System.Reflection;

namespace Velquor.Practice.Builder;

/// <summary>The words of layout sources for the game's numbers.</summary>
internal static class LayoutNames
{
    private static readonly Dictionary<string, UiNodeType> s_kinds = new(StringComparer.Ordinal)
    {
        ["base"] = UiNodeType.Base, ["button"] = UiNodeType.Button, ["static"] = UiNodeType.Static, ["progress"] = UiNodeType.Progress,
        ["image"] = UiNodeType.Image, ["scroll"] = UiNodeType.ScrollBar, ["string"] = UiNodeType.String, ["track"] = UiNodeType.TrackBar,
        ["edit"] = UiNodeType.Edit, ["area"] = UiNodeType.Area, ["tooltip"] = UiNodeType.Tooltip, ["icon"] = UiNodeType.Icon,
        ["list"] = UiNodeType.List, ["group15"] = UiNodeType.Group15, ["group16"] = UiNodeType.Group16, ["group17"] = UiNodeType.Group17,
        ["flash"] = UiNodeType.Flash,
    };

    /// <summary>The key of a node that stands for no control.</summary>
    public const string Plain = "node";

    public static bool IsKind(string key) => key == Plain || s_kinds.ContainsKey(key);

    /// <summary>Null for a node that stands for no control.</summary>
    public static UiNodeType? Kind(string key) => key == Plain ? null : s_kinds[key];

    /// <summary>A number, or the names of constants without their prefix, parted by blanks, which add up.</summary>
    public static uint Constants(LayoutKeys keys, string key, string prefix)
    {
        if (keys[key] is not { } value)
            return 0;
        if (value.Number is not null)
            return (uint)keys.Whole(key);
        uint sum = 0;
        foreach (var word in keys.Text(key).Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (word.StartsWith("0x", StringComparison.Ordinal) && uint.TryParse(word.AsSpan(2), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var number))
                sum |= number;
            else if (typeof(Q7UIDef).GetField(prefix + word, BindingFlags.Public | BindingFlags.Static)?.GetValue(null) is { } constant)
                sum |= Convert.ToUInt32(constant, CultureInfo.InvariantCulture);
            else
                throw keys.Fault($"there is no {prefix}{word}", key);
        }
        return sum;
    }
}
