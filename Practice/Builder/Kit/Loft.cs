/*
 * Builds one solid or open sheet from a source line by laying an outline around each ring and
 * covering the bands between them with quads. Make reads and checks the rings, thins or curves
 * them, then runs PlacePoints, AddLids and Skin in that order on a new instance. Those steps share
 * _rings and _points, where one index must mean the same ring in both. Skin finds the face normals
 * before any corner, and KitMesh turns each triangle by the normals it is given.
 */
using System.Numerics;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>The one solid shape: a skin over a row of rings. "beam" and "ball" are short forms of it.</summary>
internal sealed class Loft
{
    public static readonly string[] Words =
        ["n", "square", "arc", "open", "level", "curve", "flat", "soft", "folds", "rag", "rough", "sag", "drape"];

    /// <summary>
    /// Draped cloth passes from one leg to the other between x = .11 and x = -.11.
    /// </summary>
    private const float MetresOfTexture = 3, DrapeWidth = .11f;

    private readonly KitLine _line;
    private readonly int _sides, _seed;
    private readonly bool _isRound;
    private readonly float _folds, _crease;
    private readonly List<Ring> _rings;
    /// <summary>
    /// Each outline has _sides + 1 points; on a round one the last lies on the first, so the seam
    /// can have two values of u.
    /// </summary>
    private readonly List<Vector3[]> _points = [];

    private Loft(KitLine line, List<Ring> rings, int sides, int seed)
    {
        _line = line;
        _rings = rings;
        _sides = sides;
        _seed = seed;
        // Any "arc", even a full turn, makes an open sheet: it gets no lids and no smoothing
        // across its ends.
        _isRound = line.Text("arc") == null;
        _folds = line.Number("folds");
        // The least cosine at which two faces still blend. At 62 degrees (.47) an 8-sided tube
        // looks smooth, its faces being 45 apart, while a 4-sided beam keeps its edges of 90.
        // "soft" blends those too, and "flat" wins over "soft".
        _crease = MathF.Cos(Degree * (line.Has("flat") ? 1 : line.Has("soft") ? 125 : 62));
    }

    public static KitMesh Make(KitLine line, Palette palette, Detail detail, int seed)
    {
        var sides = detail.Sides((int)line.Number("n", line.Kind == "beam" ? 4 : 8));
        var rings = Ring.Read(line, palette);
        // Egg makes the rings of a ball that has only one; 8 sides pass 4 to it (4.8 cut off), and
        // few sides pass at least 3.
        if (line.Kind == "ball" && rings.Count == 1)
            rings = rings[0].Egg(line.Numbers(line.Groups[0], 4).Take(5).Last(), (int)MathF.Max(3, sides * .6f));
        if (rings.Count < 2 || sides < 1)
            throw line.Fault($"a {line.Kind} needs two rings and a side");
        if (rings.Max(ring => MathF.Max(ring.Wide, ring.Deep)) < detail.Smallest)
            return new KitMesh();
        if (detail != Detail.Full)
            Thin(rings, detail.Flattest);
        else if (line.Has("curve"))
            rings = Ring.Curved(rings);

        var loft = new Loft(line, rings, sides, seed);
        loft.PlacePoints();
        // Lids come after the points, because folds and ragged ends go by a ring's index and must
        // not count the added rings.
        if (loft._isRound && !line.Has("open"))
            loft.AddLids(smallest: detail.Flattest * 2);
        return loft.Skin();
    }

    // Leaves out rings that hardly change the outline. Those at which a joint bends stay, and so do long stretches of a paint.
    private static void Thin(List<Ring> rings, float flattest)
    {
        // Going backwards, a removal moves only rings already seen. The first and last are never
        // tried, so two always remain.
        for (var i = rings.Count - 2; i > 0; i--)
        {
            var before = rings[i - 1];
            var ring = rings[i];
            var after = rings[i + 1];
            var (behind, ahead) = (Vector3.Distance(before.At, ring.At), Vector3.Distance(ring.At, after.At));
            // How far along the ring lies between its neighbours: 1 behind and 2 ahead give a
            // third. The floor avoids 0 / 0 when all three share a place.
            var share = behind / MathF.Max(behind + ahead, 1e-6f);
            var change = Vector3.Distance(ring.At, Vector3.Lerp(before.At, after.At, share))
                + MathF.Abs(ring.Wide - float.Lerp(before.Wide, after.Wide, share));
            // A band has the paint of the ring it starts at, so removing a ring of another paint
            // gives its band to the one before; that is allowed only for a short band.
            if (change < flattest && ring.Binding.Second == null && (ring.Paint == before.Paint || ahead < flattest * 2))
                rings.RemoveAt(i);
        }
    }

    private void PlacePoints()
    {
        Vector3 side = default, front = Vector3.UnitY + Vector3.UnitZ;
        for (var i = 0; i < _rings.Count; i++)
        {
            var along = _line.Has("level") ? Vector3.UnitY : Direction(i);
            // The first side must not run along the row, or nothing would be left of it once that
            // part is taken away below.
            if (i == 0)
                side = MathF.Abs(along.X) > .8f ? Vector3.UnitZ : Vector3.UnitX;
            // Each ring starts from the side of the one before, which keeps the outlines from
            // twisting against each other.
            side = Unit(side - along * Vector3.Dot(side, along));
            var across = Vector3.Cross(side, along);
            // The cross product may change its sign where the row turns back; keeping to the last
            // front stops the skin from crossing itself.
            front = Vector3.Dot(across, front) < 0 ? -across : across;
            _points.Add(Outline(i, side, front));
        }
    }

    private Vector3 Direction(int index)
    {
        var ring = _rings[index];
        // Rings at the same place give no direction, so the search passes over them.
        var next = _rings.Skip(index).FirstOrDefault(other => other.At != ring.At, ring);
        var last = _rings.Take(index).LastOrDefault(other => other.At != ring.At, ring);
        return Unit(Unit(next.At - ring.At) + Unit(ring.At - last.At));
    }

    private Vector3[] Outline(int index, Vector3 side, Vector3 front)
    {
        var ring = _rings[index];
        var isBeam = _line.Kind == "beam";
        var arc = _line.List("arc", least: 2) ?? (isBeam ? [45, 405] : [0, 360]);
        // The power of the outline: 2 gives an ellipse, and 60 nearly a box. At 45 degrees, 60
        // gives a reach of 1.398, which puts the corner at .99 of both Wide and Deep.
        var square = _line.Number("square", isBeam ? 60 : 2);
        var rough = _line.Number("rough");
        var sag = _line.Number("sag");
        var rag = index == _rings.Count - 1 ? Unit(ring.At - _rings[index - 1].At) * _line.Number("rag") : default;
        var points = new Vector3[_sides + 1];
        for (var k = 0; k <= _sides; k++)
        {
            var (sin, cos) = MathF.SinCos(float.Lerp(arc[0], arc[1], k / (float)_sides) * Degree);
            // Folds grow from none at the first ring to their full depth at the last. The hash
            // takes the last point of a round outline as point 0, so the seam stays closed.
            var reach = MathF.Pow(MathF.Pow(MathF.Abs(sin), square) + MathF.Pow(MathF.Abs(cos), square), -1 / square)
                * (1 + _folds * InOrOut(k) * index / (_rings.Count - 1) + rough * Hash(_seed + index, _isRound ? k % _sides : k));
            var point = ring.At + (side * sin * ring.Wide + front * cos * ring.Deep) * reach;
            // With sag 1, a point at x = .5 on a ring at height 2 rises by .5; rings at or below 0
            // stay.
            points[k] = point + rag * InOrOut(k) + Vector3.UnitY * (sag * point.X * point.X * MathF.Max(ring.At.Y, 0));
        }
        return points;
    }

    /// <summary>
    /// Even points go in (-1) and odd ones out (1); the closing point of a round outline counts as
    /// point 0.
    /// </summary>
    private int InOrOut(int side) => (_isRound ? side % _sides : side) % 2 * 2 - 1;

    private void AddLids(float smallest)
    {
        // Both places are worked out before the loop, so the far lid must go in first: a near lid
        // would shift the end by one.
        foreach (var (ring, place) in new[] { (_rings[^1], _rings.Count), (_rings[0], 0) })
        {
            if (MathF.Max(ring.Wide, ring.Deep) < smallest)
                continue;
            // All points of a lid lie in the ring's middle, so its band becomes a fan; the
            // triangles without area are dropped by KitMesh.
            _points.Insert(place, [.. Enumerable.Repeat(ring.At, _sides + 1)]);
            _rings.Insert(place, ring);
        }
    }

    private KitMesh Skin()
    {
        var faces = FaceNormals();
        var around = WayAround();
        var mesh = new KitMesh();
        for (var band = 0; band < _rings.Count - 1; band++)
        {
            for (var side = 0; side < _sides; side++)
            {
                var (face, paint) = (faces[band, side], _rings[band].Paint);
                mesh.Quad(At(band, side), At(band, side + 1), At(band + 1, side + 1), At(band + 1, side));

                Corner At(int ring, int point)
                {
                    var fold = _folds > 0 ? InOrOut(point) * .13f * ring / _rings.Count : 0;
                    var place = _points[ring][point];
                    return new Corner(place, Smoothed(faces, face, ring, point), around[point], _rings[ring].Shade + fold, paint,
                        Bound(_rings[ring], place));
                }
            }
        }
        return mesh;
    }

    // Cloth that is draped around both legs follows each on its side, and both in between.
    private Binding Bound(Ring ring, Vector3 place)
    {
        // Only a binding to a single joint whose name ends in R is shared out; others stay as the
        // ring has them.
        if (!_line.Has("drape") || ring.Binding is not { Joint: [.., 'R'] right, Second: null })
            return ring.Binding;
        return Ease(DrapeWidth, -DrapeWidth, place.X) switch
        {
            0 => ring.Binding,
            1 => ring.Binding.Mirrored(),
            var left => new Binding(right, Binding.OtherSide(right), left),
        };
    }

    // They point away from the rings' middles, whichever way the rings run.
    private Vector3[,] FaceNormals()
    {
        var faces = new Vector3[_rings.Count - 1, _sides];
        var outward = 0f;
        for (var i = 0; i < _rings.Count - 1; i++)
        {
            for (var k = 0; k < _sides; k++)
            {
                // The cross product of the diagonals still works where one edge has shrunk to a
                // point, as at a lid.
                var normal = Vector3.Cross(_points[i + 1][k + 1] - _points[i][k], _points[i + 1][k] - _points[i][k + 1]);
                // One sum decides for the whole shape, so a few faces that look inward, as in deep
                // folds, can't turn alone.
                outward += Vector3.Dot(normal, _points[i][k] - _rings[i].At + _points[i + 1][k] - _rings[i + 1].At);
                faces[i, k] = normal.Length() < 1e-8f ? default : Unit(normal);
            }
        }
        for (var i = 0; i < faces.Length && outward < 0; i++)
            faces[i / _sides, i % _sides] *= -1;
        return faces;
    }

    private float[] WayAround()
    {
        var widest = _points[_rings.IndexOf(_rings.MaxBy(ring => ring.Wide + ring.Deep))];
        var way = new float[_sides + 1];
        for (var k = 0; k < _sides; k++)
            way[k + 1] = way[k] + Vector3.Distance(widest[k], widest[k + 1]) / MetresOfTexture;
        return way;
    }

    // The mean of the faces at a point that meet this one without a sharp edge.
    private Vector3 Smoothed(Vector3[,] faces, Vector3 face, int ring, int point)
    {
        var sum = Vector3.Zero;
        for (var band = Math.Max(ring - 1, 0); band <= Math.Min(ring, _rings.Count - 2); band++)
        {
            for (var side = point - 1; side <= point; side++)
            {
                // Side -1 becomes the last side and _sides the first, which smooths over the seam.
                // Neighbours are compared with the face being covered, so one point can have
                // different normals on two faces.
                var other = faces[band, (side + _sides) % _sides];
                if ((_isRound || side >= 0 && side < _sides) && Vector3.Dot(other, face) >= _crease)
                    sum += other;
            }
        }
        return Unit(sum);
    }
}
