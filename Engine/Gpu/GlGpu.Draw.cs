/*
 * Carries out one draw at a time, sending OpenGL only those program, geometry, state and clip
 * changes that differ from the last draw. Draw binds everything first and issues the call last.
 * Apply compares the new state with the remembered one group by group, and ApplyMasks turns mask
 * nesting into stencil settings. The remembered values must match what OpenGL really has, or
 * needed changes are skipped.
 */
using Silk.NET.OpenGL;

namespace Ombra;

internal sealed unsafe partial class GlGpu
{
    /// <summary>
    /// The place in the table is the code in GpuState. Apply tests for 0, 1 and 10 by number, so
    /// the order must stay.
    /// </summary>
    private static readonly BlendingFactor[] Factors =
    [
        BlendingFactor.Zero, BlendingFactor.One, BlendingFactor.DstColor, BlendingFactor.SrcColor, BlendingFactor.OneMinusDstColor,
        BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcColor, BlendingFactor.DstAlpha, BlendingFactor.OneMinusDstAlpha,
        BlendingFactor.SrcAlphaSaturate, BlendingFactor.OneMinusSrcAlpha,
    ];

    /// <summary>
    /// Indexed by GpuState.DepthTest; 0 and 8 both let everything pass.
    /// </summary>
    private static readonly DepthFunction[] Tests =
    [
        DepthFunction.Always, DepthFunction.Never, DepthFunction.Less, DepthFunction.Equal, DepthFunction.Lequal,
        DepthFunction.Greater, DepthFunction.Notequal, DepthFunction.Gequal, DepthFunction.Always,
    ];

    private GpuState state;

    public void Draw(in GpuDraw draw)
    {
        if (boundProgram != (uint)draw.Program)
            gl.UseProgram(boundProgram = (uint)draw.Program);
        if (boundGeometry != draw.Geometry)
            BindGeometry(draw.Geometry);
        if (state != draw.State)
            Apply(draw.State);
        for (var unit = 0; unit < draw.TextureCount; unit++)
            BindTexture(unit, draw.Textures[unit]);
        // These three blocks come from the ranges kept in wantedValues, while material and objects
        // bring theirs with the draw.
        BindWanted(GpuBlock.Camera);
        BindWanted(GpuBlock.Globals);
        BindWanted(GpuBlock.Lights);
        BindValues(GpuBlock.Material, draw.Material, draw.MaterialSize);
        BindValues(GpuBlock.Objects, draw.Objects, ObjectValues.BlockSize);
        if (clip != draw.Clip)
        {
            // A clip only ever narrows the drawing to its overlap with part; without one, part
            // itself is the limit.
            clip = draw.Clip;
            Scissor(clip is { } c ? Overlap(c, part) : part);
        }

        var kind = draw.Kind switch { MeshKind.Lines => PrimitiveType.Lines, MeshKind.Points => PrimitiveType.Points, _ => PrimitiveType.Triangles };
        var wide = geometries[draw.Geometry]!.Wide;
        var type = wide ? DrawElementsType.UnsignedInt : DrawElementsType.UnsignedShort;
        // OpenGL takes a byte offset into the index buffer here: start 6 is byte 12 with short
        // indices and byte 24 with wide ones.
        var start = (void*)(nint)(draw.Start * (wide ? 4 : 2));
        if (draw.Instances > 1)
            gl.DrawElementsInstancedBaseVertex(kind, (uint)draw.Count, type, start, (uint)draw.Instances, draw.BaseVertex);
        else if (draw.BaseVertex != 0)
            gl.DrawElementsBaseVertex(kind, (uint)draw.Count, type, start, draw.BaseVertex);
        else
            gl.DrawElements(kind, (uint)draw.Count, type, start);
    }

    private void BindWanted(GpuBlock block) => BindValues(block, wantedValues[(int)block].Offset, wantedValues[(int)block].Size);

    /// <summary>
    /// Spans of 0 to 10 and 4 to 20 give a start of 4 and a size of 6. Rectangles that do not meet
    /// get a size of zero or less.
    /// </summary>
    private static RectI Overlap(RectI a, RectI b)
    {
        int x = Math.Max(a.X, b.X), y = Math.Max(a.Y, b.Y);
        return new RectI(x, y, Math.Min(a.X + a.Width, b.X + b.Width) - x, Math.Min(a.Y + a.Height, b.Y + b.Height) - y);
    }

    /// <summary>
    /// With force every setting is sent, whatever the remembered state says.
    /// </summary>
    private void Apply(GpuState next, bool force = false)
    {
        var last = state;
        state = next;
        if (force || (last.Source, last.Destination) != (next.Source, next.Destination))
        {
            var (source, destination) = (Factor(next.Source), Factor(next.Destination));
            // One and Zero just replace what is there, so blending can be off. Otherwise, with
            // destination 10, alpha 0.5 over 0.5 gives 0.5 + 0.5 * 0.5 = 0.75; with destination 1
            // the old alpha stays.
            if ((next.Source, next.Destination) == (1, 0))
                gl.Disable(EnableCap.Blend);
            else
                gl.Enable(EnableCap.Blend);
            // Alpha says how much is covered: more by every layer, whatever its colours do.
            if (next.Destination == 10)
                gl.BlendFuncSeparate(source, destination, BlendingFactor.One, destination);
            else if (next.Destination == 1)
                gl.BlendFuncSeparate(source, destination, BlendingFactor.Zero, destination);
            else
                gl.BlendFunc(source, destination);
        }
        if (force || last.DepthTest != next.DepthTest)
            gl.DepthFunc(next.DepthTest < Tests.Length ? Tests[next.DepthTest] : DepthFunction.Always);
        if (force || last.WritesDepth != next.WritesDepth)
            gl.DepthMask(next.WritesDepth);
        if (force || last.Recedes != next.Recedes)
        {
            if (next.Recedes)
                gl.Enable(EnableCap.PolygonOffsetFill);
            else
                gl.Disable(EnableCap.PolygonOffsetFill);
        }
        if (force || last.Cull != next.Cull)
        {
            if (next.Cull == 0)
                gl.Disable(EnableCap.CullFace);
            else
                gl.Enable(EnableCap.CullFace);
            // Names the side that is dropped, not the one that is kept.
            if (next.Cull != 0)
                gl.CullFace(next.Cull == 1 ? TriangleFace.Front : TriangleFace.Back);
        }
        if (force || (last.Stencil, last.Masks) != (next.Stencil, next.Masks))
            ApplyMasks(next);
    }

    private void ApplyMasks(GpuState next)
    {
        if (next is { Stencil: GuiStencil.None, Masks: 0 })
        {
            gl.Disable(EnableCap.StencilTest);
        }
        else
        {
            gl.Enable(EnableCap.StencilTest);
            // The stencil holds how many masks cover a pixel. With Masks at 2, Add raises 2 to 3
            // inside the new mask, contents then draw with Masks at 3, and Take, again with Masks
            // at 2, matches 3 and lowers it to 2.
            gl.StencilFunc(StencilFunction.Equal, next.Masks + (next.Stencil == GuiStencil.Take ? 1 : 0), 0xFF);
            gl.StencilOp(StencilOp.Keep, StencilOp.Keep,
                next.Stencil switch { GuiStencil.Add => StencilOp.Incr, GuiStencil.Take => StencilOp.Decr, _ => StencilOp.Keep });
        }
        // Adding or taking a mask changes only the stencil, so colours are held back meanwhile.
        WriteColors(next.Stencil == GuiStencil.None);
    }

    private static BlendingFactor Factor(byte code) => code < Factors.Length ? Factors[code] : BlendingFactor.One;
}
