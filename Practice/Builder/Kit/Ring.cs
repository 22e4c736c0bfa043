using System.Numerics;

namespace Velquor.Practice.Builder;

/// <summary>A ring of a loft: "x y z width [depth]", measured from its middle, and perhaps a paint, a shade ^0 to ^9 and a joint.</summary>
internal readonly record struct Ring(Vector3 At, float Wide, float Deep, float Shade, Paint Paint, Binding Binding)
{
    /// <summary>The rings of a line. What a ring doesn't tell stays as it was in the one before.</summary>
    public static List<Ring> Read(KitLine line, Palette palette)
    {
        var rings = new List<Ring>();
        var ring = new Ring(default, 0, 0, .5f, palette.Find(line.Name, line), default);
        foreach (var words in line.Groups)
        {
            var numbers = line.Numbers(words, least: rings.Count == 0 ? 4 : 3);
            ring = ring with { At = new Vector3(numbers) };
            if (numbers.Length > 3)
                ring = ring with { Wide = numbers[3], Deep = numbers[^1] };
            foreach (var word in words.Where(word => !KitLine.IsNumber(word)))
            {
                ring = word[0] switch
                {
                    '@' => ring with { Binding = Binding.Parse(word, line) },
                    '^' => ring with { Shade = line.ToNumber(word[1..]) / 10 },
                    _ => ring with { Paint = palette.Find(word, line) },
                };
            }
            rings.Add(ring);
        }
        return rings;
    }

    /// <summary>One more ring between each two, on a spline through their neighbours.</summary>
    public static List<Ring> Curved(List<Ring> rings)
    {
        var finer = new List<Ring> { rings[0] };
        for (var i = 0; i + 1 < rings.Count; i++)
            finer.AddRange(Between(rings[Math.Max(i - 1, 0)], rings[i], rings[i + 1], rings[Math.Min(i + 2, rings.Count - 1)]), rings[i + 1]);
        return finer;
    }

    /// <summary>The rings of an egg around this one.</summary>
    public List<Ring> Egg(float high, int bands)
    {
        var rings = new List<Ring>();
        for (var i = 0; i <= bands; i++)
        {
            var (sin, cos) = float.SinCosPi(i / (float)bands);
            rings.Add(this with { At = At - Vector3.UnitY * high * cos, Wide = Wide * sin, Deep = Deep * sin });
        }
        return rings;
    }

    private static Ring Between(Ring before, Ring from, Ring to, Ring after)
    {
        var binding = from.Binding.Second != null ? to.Binding
            : to.Binding.Second == null && from.Binding != to.Binding ? new Binding(from.Binding.Joint, to.Binding.Joint, .5f) : from.Binding;
        var at = (9 * (from.At + to.At) - before.At - after.At) / 16;
        return new Ring(at, Middle(ring => ring.Wide), Middle(ring => ring.Deep), Middle(ring => ring.Shade), from.Paint, binding);

        float Middle(Func<Ring, float> value) => (9 * (value(from) + value(to)) - value(before) - value(after)) / 16;
    }
}
