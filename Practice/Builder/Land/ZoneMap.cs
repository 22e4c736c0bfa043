/*
 * Draws a zone's files as one picture seen from above. The constructor does it all: KeptGround
 * paints or fetches the ground, then Draw projects the triangles of the shapes and Fill paints
 * them, while _heights holds the highest point so far at each pixel. Growth and blended parts are
 * left out. _ground and _pixels have to be set first, as painting and projecting both use them.
 */
using System.Numerics;
using Velquor.Content.Formats;
using static Velquor.Practice.Builder.KitMath;

namespace Velquor.Practice.Builder;

/// <summary>A zone from straight above with north at the top, drawn from its files.</summary>
internal sealed class ZoneMap
{
    private const int MostPixels = 1024, PixelsAMetre = 4;

    private static readonly Vector3 s_toSun = Unit(new Vector3(-1, 1.4f, 1)), s_sward = Rgb(0x4C5C3C);

    private readonly LandFiles _files;
    private readonly GtdFile _ground;
    private readonly float[] _heights;
    private readonly int _pixels;
    private readonly Dictionary<Q7TextureFile, Pixmap> _pictures = [];

    public ZoneMap(LandFiles files, string zone)
    {
        _files = files;
        _ground = files.Read<GtdFile>(LandFiles.OfZone(zone, "gtd"));
        // A zone of 128 metres gives 512 pixels; from 256 metres on the picture stays at 1024 and
        // a metre gets fewer pixels.
        _pixels = (int)Math.Min(MostPixels, _ground.WorldSize * PixelsAMetre);
        _heights = new float[_pixels * _pixels];
        Picture = KeptGround(zone);
        // The heights of the ground are not entered, so a thing covers the ground even where it
        // lies below it.
        Array.Fill(_heights, float.MinValue);
        foreach (var shape in files.Read<OpdFile>(LandFiles.OfZone(zone, "opd")).Shapes.Where(shape => shape.Name != LandFiles.GrowthPrefix))
        {
            // The leftmost matrix acts first: a corner is moved by the part's pivot, then scaled,
            // turned and put in its place.
            var place = Matrix4x4.CreateScale(shape.Scale) * Matrix4x4.CreateFromQuaternion(shape.Rotation)
                * Matrix4x4.CreateTranslation(shape.Position);
            foreach (var part in shape.Parts.Where(part => !part.Material.Has(Q7Material.AlphaBlending)))
                Draw(part, Matrix4x4.CreateTranslation(part.Pivot) * place);
        }
    }

    public Pixmap Picture { get; }

    // The ground knows nothing of what stands on it.
    private Pixmap KeptGround(string zone)
    {
        var (heights, colors) = (LandFiles.OfZone(zone, "gtd"), LandFiles.OfZone(zone, "tct"));
        using var sources = new Fingerprint();
        sources.Add([_files.Hash(heights), _files.Hash(colors)]);
        var ground = RecipeCache.Shared.Get(new Recipe("land/map/" + zone, () => [new DataFile(zone, PaintGround(colors).Rgba)])
        {
            Code = LandMaker.Code, Values = sources.ToString(),
        });
        // Draw paints over Picture, so the kept bytes are copied rather than painted on.
        var picture = new Pixmap(_pixels, _pixels);
        ground[0].Content.CopyTo(picture.Rgba, 0);
        return picture;
    }

    private Pixmap PaintGround(string colors)
    {
        var maps = _files.Read<TctFile>(colors, _ground.MapSize);
        var blocks = Array.ConvertAll(maps.Maps, PictureOf);
        // Blocks run column by column: for a NumCM of 4 this is 5 * 2 = 10, which is column 2, row
        // 2.
        var middle = blocks[(maps.NumCM + 1) * (maps.NumCM / 2)];
        var sum = middle.Sum(0, 0, middle.Width, middle.Height);
        var sward = sum.AsVector3() / sum.W * .8f;
        return Pixmap.Paint(_pixels, _pixels, (u, v) =>
        {
            // North is at the top, hence 1 - v. With a NumCM of 4, u .3 and v .2 give (1.2, 3.2):
            // column 1, row 3, block 7. The whole numbers stay in what At is given, so it has to
            // repeat the picture beyond 0 to 1.
            var block = new Vector2(u, 1 - v) * maps.NumCM;
            var color = blocks[(int)block.X * maps.NumCM + (int)block.Y].At(block with { Y = -block.Y });
            // The patches of the sward would hide the paths.
            return GroundAt(new Vector2(u, 1 - v) * _ground.WorldSize, Mix(color.AsVector3() * 1.1f, sward, color.W * .6f));
        });
    }

    private Vector4 GroundAt(Vector2 at, Vector3 color)
    {
        float Height(float east, float north) =>
            _ground.GetHeight(Math.Clamp(at.X + east, 0, _ground.WorldSize - .1f), Math.Clamp(at.Y + north, 0, _ground.WorldSize - .1f));
        // The slope comes from heights 3 metres to either side: ground that climbs 3 metres over
        // these 6 towards the east gives (-3, 6, 0), which leans west.
        var normal = Unit(new Vector3(Height(-3, 0) - Height(3, 0), 6, Height(0, -3) - Height(0, 3)));
        var height = Height(0, 0);
        // Water starts to show below a height of .05 and covers the ground fully at -.1; its
        // colour reaches the darker one at -1.
        return new Vector4(Mix(Lit(color, normal), Mix(Rgb(0x5C9490), Rgb(0x2F6C70), -height), Ease(.05f, -.1f, height)), 1);
    }

    private static Vector3 Lit(Vector3 color, Vector3 normal) => color * (.72f + .75f * Math.Max(0, Vector3.Dot(normal, s_toSun)));

    private void Draw(Q7SPart part, Matrix4x4 place)
    {
        var (mesh, texture) = (_files.Read<Q7PMeshFile>(part.MeshFile), _files.Read<Q7TextureFile>(part.Textures[0]));
        var (picture, isLeaves) = (PictureOf(texture), texture.HasAlpha); // leaves stand back, so that houses stand out
        var scale = _pixels / _ground.WorldSize;
        // z runs north but rows run down. With 512 pixels at 4 a metre, (10, 2, 20) becomes (40,
        // 432, 2), the height last.
        Vector3 OnMap(Vector3 at) => new(at.X * scale, _pixels - at.Z * scale, at.Y);
        var corners = Array.ConvertAll(mesh.Positions, corner => OnMap(Vector3.Transform(corner, place)));
        for (var i = 0; i < mesh.Indices.Length; i += 3)
        {
            var a = mesh.Indices[i];
            var b = mesh.Indices[i + 1];
            var c = mesh.Indices[i + 2];
            var normal = Unit(Vector3.TransformNormal(mesh.Normals[a] + mesh.Normals[b] + mesh.Normals[c], place));
            var color = picture.At((mesh.UVs[a] + mesh.UVs[b] + mesh.UVs[c]) / 3).AsVector3();
            Fill(corners[a], corners[b], corners[c], Lit(isLeaves ? Mix(color, s_sward, .4f) * .72f : color, normal));
        }
    }

    // Corners are pixels across and down, and the height.
    private void Fill(Vector3 a, Vector3 b, Vector3 c, Vector3 color)
    {
        var low = Vector3.Min(a, Vector3.Min(b, c));
        var high = Vector3.Max(a, Vector3.Max(b, c));
        var area = Vector3.Cross(b - a, c - a).Z;
        for (var y = Math.Max(0, (int)low.Y); y <= high.Y && y < _pixels; y++)
        {
            for (var x = Math.Max(0, (int)low.X); x <= high.X && x < _pixels; x++)
            {
                var to = new Vector3(x + .5f, y + .5f, 0) - a;
                // The weights of b and c. For corners (0, 0), (4, 0), (0, 4) the area is 16, and
                // pixel (1, 1) gets 6 / 16 = .375 for both. Corners that run the other way turn
                // both signs, so they fill as well. A triangle seen edge-on has area 0, and its
                // infinities or NaN fail the test below.
                var (ofB, ofC) = (Vector3.Cross(to, c - a).Z / area, Vector3.Cross(b - a, to).Z / area);
                var height = a.Z + (b.Z - a.Z) * ofB + (c.Z - a.Z) * ofC;
                // At equal heights the one drawn first stays.
                if (ofB >= 0 && ofC >= 0 && ofB + ofC <= 1 && height > _heights[y * _pixels + x])
                    (_heights[y * _pixels + x], Picture[x, y]) = (height, new Vector4(color, 1));
            }
        }
    }

    private Pixmap PictureOf(Q7TextureFile texture)
    {
        if (_pictures.TryGetValue(texture, out var picture))
            return picture;
        // Kept since many parts may share a texture, and decoding it for each would be slow.
        _pictures[texture] = picture = new Pixmap(texture.Width, texture.Height);
        texture.DecodeRgba32(0).CopyTo(picture.Rgba, 0);
        return picture;
    }
}
