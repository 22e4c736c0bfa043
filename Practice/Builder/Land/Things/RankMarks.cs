using System.Numerics;
using Velquor.Content.Formats;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>The marks of the six tiers of rank: a diamond in the tier's metal, for the clan's rank inside a ring. The ring is there alone too.</summary>
internal static class RankMarks
{
    private const int Side = 32;

    // The first numbers of the three sets: framed, plain, and for the party's list
    private const int Framed = 20, Plain = 30, InList = 50;

    // What the bar of a target lays over a plain mark
    private const int Ring = 1;

    private static readonly Vector3[] s_metals = [Rgb(0xF5D060), Rgb(0xDCE4E4), Rgb(0xB48CE0), Rgb(0xC87A44), Rgb(0x7DB8B2), Rgb(0x93A25E)];

    public static IEnumerable<DataFile> Files() => (
        from set in new[] { Framed, Plain, InList }
        from tier in Enumerable.Range(0, s_metals.Length)
        select FileOf(set + tier, at => MarkAt(at, s_metals[tier], set == Framed))).Append(FileOf(Ring, at => Paint(at, s_metals[0], InRing(at))));

    private static DataFile FileOf(int number, Func<Vector2, Vector4> colorAt)
    {
        var name = $"s_0_{number}_0";
        var picture = Pixmap.Paint(Side, Side, (u, v) => colorAt(new Vector2(u * 2 - 1, v * 2 - 1)));
        return new DataFile($@"symbol_us\{name}.dxt", picture.ToTexture(name, D3DFormat.A8R8G8B8, mips: false));
    }

    private static Vector4 MarkAt(Vector2 at, Vector3 metal, bool isFramed)
    {
        var inside = (isFramed ? .72f : .98f) - Math.Abs(at.X) - Math.Abs(at.Y);
        return Paint(at, metal, isFramed ? Math.Max(inside, InRing(at)) : inside);
    }

    private static float InRing(Vector2 at) => .17f - Math.Abs(at.Length() - .82f);

    // The upper half is the lighter one.
    private static Vector4 Paint(Vector2 at, Vector3 metal, float inside) =>
        new(metal * (at.Y < 0 ? 1 : .72f) * Ease(.04f, .16f, inside), Ease(-.04f, .04f, inside));
}
