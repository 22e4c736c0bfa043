/*
 * Writes the birds of a zone as one list file and, for each flight, a shape and a text file that
 * points to it, all named from the same start and the flight's index.
 */
using System.Text;
using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>The birds of a zone: their list, and for each its file and its shape.</summary>
internal static class BirdFiles
{
    private const float Bobbing = 3;

    public static IEnumerable<DataFile> Of(ZonePlan plan, ThingFiles things)
    {
        var start = $@"misc\bird\{plan.Name}_Bird";
        var names = plan.Birds.Select((_, i) => $"{start}{i}.brd").ToArray();
        // Two birds give "count = 2" and then two lines with their .brd names; no birds give
        // "count = 0" alone.
        yield return Text(start + ".lst", $"count = {names.Length}\n{string.Concat(names.Select(name => name + "\n"))}");
        foreach (var (flight, name) in plan.Birds.Zip(names))
        {
            var shape = Path.ChangeExtension(name, "q7shape");
            yield return new DataFile(shape, new Q7Shape { Name = flight.Bird.Name, Parts = things.PartsOf(flight.Bird) }.ToArray());
            yield return Text(name, $"""
                ResourceName = {shape}
                Pivot = {flight.Middle.X} {flight.Height} {flight.Middle.Y}
                Radius = {flight.Radius}
                RadiusY = {Bobbing}
                Speed = {flight.Speed}

                """);
        }
    }

    /// <summary>
    /// Taking a FormattableString puts off the formatting, so that 1.5 can't become "1,5" under
    /// another culture.
    /// </summary>
    private static DataFile Text(string name, FormattableString text) =>
        new(name, Encoding.ASCII.GetBytes(FormattableString.Invariant(text).ReplaceLineEndings("\n")));
}
