/*
 * Builds the walls of a zone by joining two text files. BoxesOfThings gathers the boxes of each
 * thing from the common file, and Read then makes one Wall for each box at each placing on the
 * land's "put" lines. LinesOf splits both files: words before the first bar are the head, later
 * parts are groups of numbers, and text behind # is dropped.
 */
using System.Globalization;
using System.Numerics;

namespace Velquor.Practice.Server;

/// <summary>Reads the walls of all that is put into a zone from the sources of its land. What is sown there, such as trees, is left out.</summary>
internal static class WallFile
{
    public static Wall[] Read(string folder, string land)
    {
        var boxes = BoxesOfThings(Path.Combine(folder, "common", "things.txt"));
        var lines = LinesOf(Path.Combine(folder, land + ".txt"));
        // The first line that is not blank or a comment must hold this word: middle=512,256 splits
        // into three parts, and the last two become the origin.
        var middle = lines[0].Head.FirstOrDefault(word => word.StartsWith("middle=", StringComparison.Ordinal))
            ?? throw new InvalidDataException($"{land}.txt does not begin with the middle of its zone.");
        var origin = Numbers(middle.Split('=', ',')[1..]);
        return
        [
            .. from line in lines
               where line.Head[0] == "put"
               from placing in line.Groups
               from box in boxes.GetValueOrDefault(line.Head[1], [])
               select Put(box, placing, new Vector2(origin[0], origin[1])),
        ];
    }

    private static Wall Put(float[] box, float[] placing, Vector2 middle)
    {
        // A placing may stop after its two coordinates: the turn is then 0 and the size 1.
        var (degrees, size) = (placing.ElementAtOrDefault(2), placing.Length > 3 ? placing[3] : 1);
        // The leftmost matrix acts first: scale the box's offset, turn it, then move it. An offset
        // of (1, 0) at size 2 and 90 degrees becomes (2, 0), then (0, -2).
        var place = Matrix3x2.CreateTranslation(box[0] * size, box[1] * size) * Matrix3x2.CreateRotation(-float.DegreesToRadians(degrees))
            * Matrix3x2.CreateTranslation(middle + new Vector2(placing[0], placing[1]));
        return new Wall(place, new Vector2(box[2], box[3]) * size);
    }

    private static Dictionary<string, float[][]> BoxesOfThings(string file)
    {
        var (boxes, thing) = (new Dictionary<string, float[][]>(), "");
        foreach (var (head, groups) in LinesOf(file))
        {
            // Wall lines belong to the nearest thing line above them, and several add up.
            if (head[0] == "thing")
                thing = head[1];
            else if (head[0] == "wall")
                boxes[thing] = [.. boxes.GetValueOrDefault(thing, []), .. groups];
        }
        return boxes;
    }

    // Only the lines that matter here have their groups read.
    private static (string[] Head, float[][] Groups)[] LinesOf(string file) =>
    [
        .. from line in File.ReadLines(file)
           let parts = Array.ConvertAll(line.Split('#')[0].Split('|'), part => part.Split(' ', StringSplitOptions.RemoveEmptyEntries))
           where parts[0].Length > 0
           select (parts[0], parts[0][0] is "put" or "wall" ? Array.ConvertAll(parts[1..], Numbers) : []),
    ];

    private static float[] Numbers(string[] words) => Array.ConvertAll(words, word => float.Parse(word, CultureInfo.InvariantCulture));
}
