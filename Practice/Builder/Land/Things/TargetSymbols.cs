using System.Numerics;
using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>What marks a player's target, in the colour of each nation: a pointer over its head, and a ring at its feet.</summary>
/// <remarks>The game stretches the shape to the target's width and to a little more than its height. The ring has to be part 1.</remarks>
internal static class TargetSymbols
{
    private const string Pointer = "target_pointer", Ring = "target_ring";
    private const float RingHalf = .6f, RingLift = .03f;
    private const float PointerHalf = .035f, PointerTip = .9f, PointerTop = 1;

    private static readonly (string Nation, Color4 Color)[] s_nations = [("dorvask", new(1, .55f, .25f, 1)), ("vantiel", new(.45f, .9f, 1, 1))];
    private static readonly Vector2[] s_corners = [new(0, 1), new(0, 0), new(1, 0), new(1, 1)];

    public static IEnumerable<DataFile> Files() =>
    [
        Mesh(Ring, [.. s_corners.Select(corner => Around(corner, RingHalf, RingLift))], s_corners, [0, 1, 2, 0, 2, 3]),
        Mesh(Pointer, [.. s_corners.Select(corner => Around(corner, PointerHalf, PointerTop)), new Vector3(0, PointerTip, 0)],
            [.. s_corners.Select(_ => Vector2.Zero), Vector2.One], [0, 1, 4, 1, 2, 4, 2, 3, 4, 3, 0, 4]),
        Texture(Ring, Pixmap.Paint(128, 128, RingAt)),
        Texture(Pointer, Pixmap.Paint(8, 8, (_, _) => Vector4.One)),
        .. s_nations.Select(nation => new DataFile($@"Misc\target_{nation.Nation}.q7shape",
            new Q7Shape { Name = "target", Parts = [Part(Pointer, nation.Color), Part(Ring, nation.Color)] }.ToArray())),
    ];

    private static Vector3 Around(Vector2 corner, float half, float height) => new((corner.X * 2 - 1) * half, height, (1 - corner.Y * 2) * half);

    // A bright line with a faint glow inside it
    private static Vector4 RingAt(float u, float v)
    {
        var radius = new Vector2(u * 2 - 1, v * 2 - 1).Length();
        var line = Math.Clamp((.07f - Math.Abs(radius - .88f)) * 30, 0, 1);
        var glow = radius < .88f ? MathF.Pow(radius / .88f, 4) * .35f : 0;
        return new Vector4(1, 1, 1, Math.Max(line, glow));
    }

    private static DataFile Mesh(string name, Vector3[] places, Vector2[] uvs, ushort[] indices) =>
        new(LandFiles.MeshOf(name), Q7PMeshFile.Solid(name, places, Array.ConvertAll(places, _ => Vector3.UnitY), uvs, indices).ToArray());

    private static DataFile Texture(string name, Pixmap picture) => new(LandFiles.TextureOf(name), picture.ToTexture(name, D3DFormat.A8R8G8B8, mips: true));

    private static Q7SPart Part(string name, Color4 color) => new()
    {
        MeshFile = LandFiles.MeshOf(name),
        Textures = [LandFiles.TextureOf(name)],
        Material = Q7Material.Default with
        {
            Diffuse = color,
            SrcBlend = Q7Material.BlendSrcAlpha,
            DestBlend = Q7Material.BlendInvSrcAlpha,
            RenderFlags = Q7Material.AlphaBlending | Q7Material.NotUseLight | Q7Material.NotZWrite | Q7Material.DoubleSided,
        },
    };
}
