using System.Globalization;
using System.Numerics;

namespace Velquor.Practice.Builder;

/// <summary>What the sources of zones ask of a line besides what models do.</summary>
internal static class PlanLines
{
    /// <summary>The numbers of each group.</summary>
    public static float[][] Rows(this KitLine line, int least) => Array.ConvertAll(line.Groups, group =>
        group.Length >= least ? Array.ConvertAll(group, line.ToNumber) : throw line.Fault($"\"{string.Join(' ', group)}\" needs {least} numbers"));

    public static Vector2 Pair(this KitLine line, string option, Vector2 usual) =>
        line.List(option, least: 2) is { } pair ? new Vector2(pair) : usual;

    /// <summary>Refuses a slip of the pen in a line that has no name.</summary>
    public static void AllowOptions(this KitLine line, params string[] known)
    {
        if (line.Head.Skip(1).FirstOrDefault(word => !known.Contains(word.Split('=')[0])) is { } word)
            throw line.Fault($"\"{line.Kind}\" knows no \"{word}\"");
    }

    /// <summary>The colour of the group "name RRGGBB".</summary>
    public static uint Color(this KitLine line, string name) =>
        Array.Find(line.Groups, group => group[0] == name) is [_, var digits]
            && uint.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var color)
            ? color
            : throw line.Fault($"\"{line.Kind}\" needs a colour \"{name}\"");
}
