/*
 * Times a frame of 200 effects against BareFrame, which moves quads, writes their corners into one
 * shared array and submits them to the same alpha manager. Its number of quads is what the effects
 * drew in their last warm-up frame. The effects must not be disposed before the timing ends, as
 * BareFrame relies on the frame time and the draw hook that they installed.
 */
using System.Numerics;

namespace Velquor.Bench.Effects;

/// <summary>A frame of 200 effects, against a loop that moves as many quads in one array and submits them the same way.</summary>
internal sealed class ParticleFrames() : Measurement("effects: 200 of 30 particles, against a bare loop", limit: 2)
{
    private const int Effects = 200;

    public override double Run()
    {
        using var effects = new BenchEffects(Effects);
        // The fixed seed gives the same places and speeds in each run.
        var random = new Random(1);
        Vector3 Any(float size) => new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle()) * size;
        var quads = Enumerable.Range(0, effects.Drawn).Select(_ => (Place: Any(15), Speed: Any(.01f))).ToArray();
        var vertices = new __VertexXyzColorT1[4 * quads.Length];
        var ratio = TimesAsLongAtBest(400, effects.Frame, () => BareFrame(quads, vertices));
        Remark = $"{quads.Length} quads in {ShortestOf(50, effects.Frame) * 1e3:0.00} ms";
        return ratio;
    }

    private static void BareFrame((Vector3 Place, Vector3 Speed)[] quads, __VertexXyzColorT1[] vertices)
    {
        for (var i = 0; i < quads.Length; i++)
        {
            var place = quads[i].Place += quads[i].Speed * CQ7Base.s_fSecPerFrm;
            for (var corner = 0; corner < 4; corner++)
            {
                // Corners 0 to 3 get (0,0), (1,0), (1,1) and (0,1), the order around the edge that
                // a fan of two triangles needs.
                float u = corner is 1 or 2 ? 1 : 0, v = corner / 2;
                vertices[4 * i + corner].Set(place.X + u, place.Y - v, place.Z, uint.MaxValue, u, v);
            }
            var fan = CQ7Base.s_AlphaMgr.Add()!;
            fan.pVertices = vertices;
            fan.nVertexStart = 4 * i;
            fan.nPrimitiveCount = 2;
            (fan.ePrimitiveType, fan.fCameraDistance) = (D3D9.D3DPT_TRIANGLEFAN, place.Z);
        }
        CQ7Base.s_AlphaMgr.Render();
    }
}
