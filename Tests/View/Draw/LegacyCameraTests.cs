using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Velquor.Tests.View;

public sealed class LegacyCameraTests : IDisposable
{
    private const int Width = 320, Height = 240;

    static LegacyCameraTests() => ComponentTypes.Register(typeof(ZUZone).Assembly);

    public LegacyCameraTests() => Loop.Init(new LoopOptions { Width = Width, Height = Height });

    public void Dispose()
    {
        Loop.Quit();
        Loop.Step();
    }

    [Fact]
    public void A_point_drawn_with_the_games_matrices_lies_on_the_pixel_that_the_game_computes()
    {
        __Matrix44 view = default, projection = default;
        view.LookAtLH(new(10, 20, 30), new(12, 19, 25), new(0, 1, 0));
        projection.PerspectiveFovLH(1, (float)Width / Height, 0.7f, 512);
        var camera = new Entity("camera").Add<Camera>();
        camera.Clear = ClearMode.Color;
        camera.ViewOverride = Unsafe.BitCast<__Matrix44, Matrix4x4>(view);
        camera.ProjectionOverride = Unsafe.BitCast<__Matrix44, Matrix4x4>(projection);
        var material = new Material(Shader.Find("Velquor/FX"));
        var mesh = new Mesh();
        mesh.SetIndices([0], false);
        mesh.SetParts([new MeshPart(0, 1, 0, MeshKind.Points)]);

        foreach (var point in (__Vector3[])[new(12, 19, 25), new(10.5f, 21, 25), new(60, 5, -80), new(11, 18.5f, 28)])
        {
            mesh.SetVertices([new Vector3(point.x, point.y, point.z)]);
            mesh.RecalcBox();
            Draw.Mesh(mesh, 0, Matrix4x4.Identity, material);
            Loop.Step();
            var lit = MemoryMarshal.Cast<byte, uint>(Capture.Pixels()).IndexOf(uint.MaxValue);
            var expected = MathUtils._Convert3D_To_2DCoordinate(point, view, projection, Width, Height);
            Assert.InRange(lit % Width - expected.x, -1, 1);
            Assert.InRange(Height - 1 - lit / Width - expected.y, -1, 1);
        }
    }
}
