/*
 * Turns each drawing call of a frame into vertices in one shared geometry and into an entry of a
 * batch list. DrawPrimitive checks the input, finds the material, picks or opens a batch, then
 * appends the vertices and extends that batch. Because only the last batch can grow, each batch
 * covers an unbroken run of indices and the order of submission is kept. ResetFrame must run after
 * the flush, as geometry, batches and counts describe a single frame.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Velquor.View;

// Takes the primitives of a frame and joins neighbours that can be drawn together.
public sealed partial class FxPlayer
{
    /// <summary>Primitives are joined up to this many vertices.</summary>
    public const int MaxBatchVerts = 1200;

    // Shadows lie on the ground, so the water comes over them.
    private const int ShadowQueue = 2890;

    private const int BlendedQueue = 3000, FirstOpaqueQueue = 2450, LastOpaqueQueue = 2499;
    private const int ArgumentMask = 0xF;

    private readonly FxGeometry _geometry = new();
    private readonly FxUnprojection _unprojection = new();
    private readonly List<Batch> _batches = new(256);
    private int _opaqueCount;
    private bool _shaderMissLogged;

    // Most primitives look like the one before them.
    private (Look Look, Matrix4x4 World, Material? Material, bool Additive) _lastLook;

    /// <summary>
    /// True means the primitive is dealt with, even if it was empty or its world was not finite;
    /// false means it was rejected and counted as such. The first vertex decides for all whether
    /// they are in screen space, and count may not exceed the array.
    /// </summary>
    public bool DrawPrimitive(in FxPrimState state, D3DVertex[] vertices, int count)
    {
        if (count < 1)
            return true;
        var screen = vertices[0].transformed;
        // Prepare runs only for screen vertices and must come before Append, which uses the camera
        // it has read. Their world is then the identity, since they are turned into world points.
        if (FxGeometry.KindOf(state.PrimitiveType) is not { } kind || !ShaderReady() || (screen && !_unprojection.Prepare()))
            return Reject();
        var world = screen ? Matrix4x4.Identity : OmbraChrVisual.ToOmbra(state.World);
        if (!FxGeometry.IsFinite(world))
        {
            _counts.NaNSkipped++;
            return true;
        }

        var texture = SamplesTexture(state) ? state.Tex?.HostTexture as Texture : null;
        // Opaque primitives get rising queues so that they are drawn in the order they came: the
        // third gets 2450 + 2 = 2452. From the fiftieth on they share 2499. Only opaque ones
        // advance the counter.
        var queue = state.Shadow ? ShadowQueue : state.AlphaBlend ? BlendedQueue : Math.Min(FirstOpaqueQueue + _opaqueCount++, LastOpaqueQueue);
        if (MaterialFor(state, world, texture, queue) is not { } material)
            return Reject();

        var key = new BatchKey(material, state.Tex, state.AddressU, state.AddressV, state.MagFilter, kind, state.Shadow, PreviewOf(state));
        // The reference points into the list's own array, so nothing may be added to _batches
        // while it is in use.
        ref var batch = ref BatchFor(key, world, texture, state.AlphaBlend, count);
        var indicesBefore = _geometry.IndexCount;
        if (!_geometry.Append(state.PrimitiveType, vertices.AsSpan(0, count), screen ? _unprojection : null, ref batch.Min, ref batch.Max))
            _counts.NaNSkipped++;
        batch.VCount += count;
        // The indices are measured by difference, as their number depends on the primitive type
        // and not only on count.
        batch.ICount += _geometry.IndexCount - indicesBefore;
        _counts.Add(state, kind, screen);
        return true;
    }

    private static bool SamplesTexture(in FxPrimState state) =>
        !(PicksVertex(state.ColorOp, state.ColorArg1) && PicksVertex(state.AlphaOp, state.AlphaArg1));

    /// <summary>
    /// The mask drops modifier bits, so a complemented diffuse argument (0x10) still counts as the
    /// vertex colour. When colour and alpha both pick it, the texture has no influence and the
    /// material is made without one.
    /// </summary>
    private static bool PicksVertex(int operation, int argument) =>
        operation == D3D9.D3DTOP_SELECTARG1 && (argument & ArgumentMask) == D3D9.D3DTA_DIFFUSE;

    /// <summary>
    /// Without a device the viewport stays zero but is not null, so the primitive still counts as a
    /// character in a window.
    /// </summary>
    private static RectI? PreviewOf(in FxPrimState state)
    {
        if (!state.UiCharacter)
            return null;
        __D3DViewport9 viewport = default;
        CQ7Base.s_lpD3DDev?.GetViewport(out viewport);
        return new RectI(viewport.X, viewport.Y, viewport.Width, viewport.Height);
    }

    private bool Reject()
    {
        _counts.Rejected++;
        return false;
    }

    /// <summary>
    /// The pool looks for the shader again at each call until it is found, while the error is
    /// logged once.
    /// </summary>
    private bool ShaderReady()
    {
        if (_pool.Ready)
            return true;
        if (!_shaderMissLogged)
            EngineLog.Error("Velquor efekt: 'Velquor/FX' gölgelendiricisi bulunamadı — efekt ilkelleri çizilmiyor (CQ7FXView.s_nFallback)");
        _shaderMissLogged = true;
        return false;
    }

    // The last batch when the primitive can join it, else a new one.
    private ref Batch BatchFor(in BatchKey key, in Matrix4x4 world, Texture? texture, bool blend, int count)
    {
        // Opaque primitives are not joined, each has a batch of its own.
        if (blend && _batches.Count > 0)
        {
            ref var open = ref CollectionsMarshal.AsSpan(_batches)[^1];
            // With 1000 vertices in the batch, 200 more still fit and 201 open a new one. A single
            // primitive above the limit gets a batch to itself. The worlds must be exactly equal,
            // because a batch is drawn with one matrix.
            if (open.Blend && open.VCount + count <= MaxBatchVerts && open.Key == key && open.Model == world)
                return ref open;
        }
        // Additive comes from _lastLook, so MaterialFor must have run for this same primitive. Min
        // and Max start inside out so that the first point replaces both.
        _batches.Add(new Batch
        {
            Key = key, Model = world, Tex = texture, Blend = blend, Additive = _lastLook.Additive,
            IStart = _geometry.IndexCount, Min = new Vector3(float.MaxValue), Max = new Vector3(float.MinValue),
        });
        return ref CollectionsMarshal.AsSpan(_batches)[^1];
    }

    private Material? MaterialFor(in FxPrimState state, in Matrix4x4 world, bool useTex, int queue)
    {
        var look = new Look(state.AlphaBlend, state.SrcBlend, state.DestBlend, state.ColorOp, state.ColorArg1, state.ColorArg2,
            state.AlphaOp, state.AlphaArg1, state.AlphaArg2, state.AlphaTest, state.AlphaRef, state.ZEnable, state.ZWrite, state.Cull, useTex, queue);
        // After ResetFrame the stored queue is 0, which no primitive gets, so the first one of a
        // frame goes to the pool, where a material that is no longer alive is replaced.
        if (look == _lastLook.Look && world == _lastLook.World)
            return _lastLook.Material;
        var s = FxMaterials.World(look.AlphaBlend, look.SrcBlend, look.DestBlend, look.ColorOp, look.ColorArg1, look.ColorArg2, look.AlphaOp,
            look.AlphaArg1, look.AlphaArg2, look.AlphaTest, look.AlphaRef, look.ZEnable, look.ZWrite, look.Cull, world, useTex, queue, true);
        var material = _pool.Get(s.Src, s.Dst, s.ColorOp, s.AlphaOp, s.UseTex, s.ZTest, s.ZWrite, s.AlphaRef, queue, s.Cull);
        _lastLook = (look, world, material, look.AlphaBlend && FxHalfRes.IsAdditive(s.Src, s.Dst, s.ZWrite));
        return material;
    }

    private void ResetFrame()
    {
        _geometry.Clear();
        _batches.Clear();
        _lastLook = default;
        _counts = default;
        _opaqueCount = 0;
        _pool.BeginFrame();
        CQ7FXView.BeginFrame();
    }

    // The states of the device that decide on the material.
    private readonly record struct Look(
        bool AlphaBlend, int SrcBlend, int DestBlend, int ColorOp, int ColorArg1, int ColorArg2, int AlphaOp, int AlphaArg1, int AlphaArg2,
        bool AlphaTest, int AlphaRef, bool ZEnable, bool ZWrite, int Cull, bool UseTex, int Queue);

    // What all primitives of a batch share. Preview is the viewport of a character in a window.
    private readonly record struct BatchKey(
        Material Mat, IDirect3DTexture9? D3DTex, int AddressU, int AddressV, int MagFilter, MeshKind Topology, bool Shadow, RectI? Preview);

    // One draw.
    private struct Batch
    {
        public BatchKey Key;
        public Matrix4x4 Model;
        public Texture? Tex;
        public int VCount, IStart, ICount;
        public bool Blend, Additive;
        public Vector3 Min, Max;

        public readonly bool UiCharacter => Key.Preview.HasValue;

        /// <summary>
        /// A middle and half the size: 2 to 6 gives 4 and 2. Without indices Min and Max may still
        /// be inside out, hence the empty box.
        /// </summary>
        public readonly Box Box => ICount == 0 ? default : new Box((Min + Max) / 2, (Max - Min) / 2);

        public readonly SamplerState Sampler =>
            new(Wrap(Key.AddressU), Wrap(Key.AddressU), Key.MagFilter == D3D9.D3DTEXF_POINT ? TextureFilter.Point : TextureFilter.Linear);

        /// <summary>
        /// Modes other than clamp, mirroring included, become repeat.
        /// </summary>
        private static TextureWrap Wrap(int address) => address == D3D9.D3DTADDRESS_CLAMP ? TextureWrap.Clamp : TextureWrap.Repeat;
    }
}
