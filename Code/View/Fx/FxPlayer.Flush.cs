/*
 * Ends the frame: Flush publishes the counts, puts the gathered geometry into one mesh and draws
 * it batch by batch in the order of submission. The number of a batch is also the number of its
 * mesh part, and both loops rely on that. Additive triangles may go to the half-resolution pass
 * instead of being drawn directly. It has to run before ResetFrame empties the lists.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Velquor.View;

// Hands the batches of the frame to the engine.
public sealed partial class FxPlayer
{
    /// <summary>The squared length up to which a vector points nowhere.</summary>
    internal const float NoDirection = 1e-8f;

    private static readonly int s_BaseMap = Shader.Id("_BaseMap"), s_SrcBlend = Shader.Id("_SrcBlend"), s_DstBlend = Shader.Id("_DstBlend");
    private static readonly Box s_Everywhere = new(default, new Vector3(50000));

    private readonly List<MeshPart> _parts = new(256);
    private readonly MaterialBlock _block = new();

    // Whether what is already in the picture is a factor of the blend: brighter than white, it gives other colours than were meant.
    private static bool ReadsDst(Material material) => IsDst(material.GetFloat(s_SrcBlend)) || IsDst(material.GetFloat(s_DstBlend));

    /// <summary>
    /// The material keeps its blend factors as floats, so they are cast back before the comparison.
    /// </summary>
    private static bool IsDst(float factor) =>
        (int)factor is FxMaterials.BlendDstColor or FxMaterials.BlendInverseDstColor or FxMaterials.BlendDstAlpha or FxMaterials.BlendInverseDstAlpha;

    /// <summary>
    /// The shift binds tighter than the mask, so this tests the single bit of FxLayer.
    /// </summary>
    private static bool SeesEffects(Camera camera) => (camera.Mask & 1u << FxLayer) != 0;

    /// <summary>
    /// The first match wins: characters in windows and shadows ignore LayerOverride, and an
    /// override of 0 is valid. A camera that leaves out the effects layer gets them on the world's
    /// layer.
    /// </summary>
    private static int LayerOf(in Batch batch, Camera camera) =>
        batch.UiCharacter ? Layers.Previews
        : batch.Key.Shadow ? Layers.World
        : LayerOverride >= 0 ? LayerOverride
        : SeesEffects(camera) ? FxLayer : Layers.World;

    private void Flush()
    {
        // The draw figures start at zero here and are counted straight into s_Last while drawing.
        s_Last = _counts with { Verts = _geometry.VertexCount };
        TotalPrims += _counts.Prims;
        // Must precede the drawing, since DrawBatch reads Hdr.
        if (WorldCamera)
            ApplyHdr(WorldCamera.Hdr && OmbraPostFx.IsOn);
        // Called before the early return, so also in frames that have nothing to draw.
        var halfRes = FxHalfRes.Begin(WorldCamera);
        if (_geometry.IndexCount == 0 || !WorldCamera)
            return;
        DrawBatches(Upload(), WorldCamera, halfRes && LayerOverride < 0 && SeesEffects(WorldCamera));
        TotalDraws += LastDraws;
    }

    private Mesh Upload()
    {
        var mesh = _pool.NextMesh();
        _geometry.Upload(mesh);
        _parts.Clear();
        // Empty batches get a part too, otherwise the later numbers would shift.
        foreach (ref readonly var batch in CollectionsMarshal.AsSpan(_batches))
            _parts.Add(new MeshPart(batch.IStart, batch.ICount, 0, batch.Key.Topology, batch.Box));
        mesh.SetParts(CollectionsMarshal.AsSpan(_parts));
        mesh.Box = s_Everywhere;
        return mesh;
    }

    private void DrawBatches(Mesh mesh, Camera camera, bool halfRes)
    {
        Vector3 eye = CQ7Base.s_CameraData.vEye.ToEngine(), look = CQ7Base.s_CameraData.vAt.ToEngine() - eye;
        // Normalizing a vector of no length gives NaN, so forward is used only when eye and target
        // are more than 0.0001 apart.
        var keepOrder = FxMaterials.KeepOrder && look.LengthSquared() > NoDirection;
        var (forward, previousDepth) = (Vector3.Normalize(look), float.MaxValue);
        var batches = CollectionsMarshal.AsSpan(_batches);
        for (var i = 0; i < batches.Length; i++)
        {
            ref readonly var batch = ref batches[i];
            if (batch.ICount == 0)
                continue;
            // Blended batches get their real bounds, opaque ones a box so wide that it tells
            // nothing of their place.
            var box = batch.Blend ? FxMaterials.WorldBoundsOf(batch.Box, batch.Model) : s_Everywhere;
            if (halfRes && batch is { Additive: true, UiCharacter: false, Key: { Shadow: false, Topology: MeshKind.Triangles } })
            {
                FxHalfRes.Add(mesh, i, batch.Model, batch.Key.Mat, batch.Tex ?? Texture.White, box, batch.Sampler);
                s_Last.Draws++;
                continue;
            }
            // previousDepth is handed from batch to batch, so this must run in submission order.
            // Characters in windows have another camera, for which this eye and direction do not
            // hold.
            if (keepOrder && batch is { Blend: true, UiCharacter: false })
                box = FxMaterials.KeepSubmitOrder(box, eye, forward, ref previousDepth);
            DrawBatch(mesh, i, batch, box, camera);
        }
    }

    private void DrawBatch(Mesh mesh, int part, in Batch batch, Box box, Camera world)
    {
        var camera = batch.Key.Preview is { } viewport ? OmbraUIChrCameras.CameraOf(viewport) : world;
        // The block is reused, so white must be set explicitly or the texture of the batch before
        // would remain.
        _block.SetTexture(s_BaseMap, batch.Tex ?? Texture.White);
        Draw.Mesh(mesh, part, batch.Model, batch.Key.Mat, LayerOf(batch, world), camera, _block, batch.Sampler, box);
        if (Hdr && batch.Blend && ReadsDst(batch.Key.Mat))
            s_Last.DstReadBatches++;
        if (batch.Key.Shadow)
            s_Last.ShadowDraws++;
        else
            s_Last.Draws++;
    }
}
