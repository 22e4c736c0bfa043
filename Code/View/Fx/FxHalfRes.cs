using System.Numerics;
using System.Runtime.InteropServices;
using static Velquor.View.FxMaterials;

namespace Velquor.View;

/// <summary>Draws effects that only add light at half the width and height, for a quarter of the pixels, and adds that to the picture.</summary>
public static class FxHalfRes
{
    public const string ShaderName = "Hidden/Velquor/FxHalfRes";

    /// <summary>The player's setting.</summary>
    public static bool Enabled;

    private static readonly int s_BaseMap = Shader.Id("_BaseMap"), s_SrcTexel = Shader.Id("_VelquorFxSrcTexel");
    private static readonly List<Item> s_Items = new(128);

    private static Pass? s_Pass;
    private static Material? s_Mat;
    private static Camera? s_Camera;
    private static Frustum s_Planes;
    private static int s_Frame = -1;

    /// <summary>Items taken since <see cref="Begin"/>.</summary>
    public static int LastQueued => s_Items.Count;

    /// <summary>Items out of sight since <see cref="Begin"/>.</summary>
    public static int LastCulled { get; private set; }

    /// <summary>Whether the pass ran at half size the last time. With several samples a pixel it cannot.</summary>
    public static bool LastHalf { get; private set; }

    public static bool Supported => Shader.Find(ShaderName);

    public static void Install()
    {
        if (s_Pass != null)
            return;
        s_Pass = new Pass();
        Pipeline.CameraBegin.Add(OnBegin);
    }

    /// <summary>Forgets the items of the frame before, and tells whether items are taken in this one.</summary>
    public static bool Begin(Camera? camera)
    {
        s_Items.Clear();
        (s_Camera, LastCulled) = (null, 0);
        if (!Enabled || !camera || s_Pass == null || !Supported)
            return false;
        if (!s_Mat)
            s_Mat = new Material(Shader.Find(ShaderName)) { Name = "VelquorFxHalfRes" };
        s_Camera = camera;
        s_Frame = Clock.Frame;
        s_Planes = camera.Frustum;
        return true;
    }

    /// <summary>Whether a blend adds something that does not depend on what is there, so that it may be added later.</summary>
    public static bool IsAdditive(int src, int dst, int zwrite) =>
        dst == BlendOne && zwrite == 0
        && src is BlendZero or BlendOne or BlendSrcColor or BlendSrcAlpha or BlendInverseSrcColor or BlendInverseSrcAlpha;

    /// <summary>Has a part of a mesh drawn by the pass, unless it is out of sight.</summary>
    public static void Add(Mesh mesh, int sub, in Matrix4x4 model, Material mat, Texture tex, Box worldBounds, SamplerState? sampler = null)
    {
        if (s_Planes.Touches(worldBounds))
            s_Items.Add(new Item(mesh, sub, model, mat, tex, sampler));
        else
            LastCulled++;
    }

    /// <summary>The pass's share of the effects' line of figures ("yarim": half, "tam": full size).</summary>
    public static string Describe() => $"half={(Enabled ? 1 : 0)}/{(LastHalf ? "yarim" : "tam")} q={LastQueued} cull={LastCulled}";

    private static void OnBegin(Camera camera)
    {
        if (s_Items.Count > 0 && camera == s_Camera && s_Frame == Clock.Frame && s_Mat)
            Pipeline.Enqueue(camera, PassStage.AfterTransparent, s_Pass!);
    }

    [Reset(Lifetime.Host)]
    private static void Reset()
    {
        Pipeline.CameraBegin.Remove(OnBegin);
        s_Items.Clear();
        s_Mat?.Destroy();
        s_Pass = null;
        s_Mat = null;
        s_Camera = null;
        s_Frame = -1;
        Enabled = false;
        LastCulled = 0;
        LastHalf = false;
    }

    private readonly record struct Item(Mesh Mesh, int Sub, Matrix4x4 Model, Material Mat, Texture Tex, SamplerState? Sampler);

    private sealed class Pass : RenderPass
    {
        // The passes of the shader.
        private const int CopyDepth = 0, Composite = 1;

        private readonly MaterialBlock _block = new();

        public override void Run(PassContext context)
        {
            LastHalf = context.Color is { Width: >= 2, Height: >= 2, Samples: < 2 };
            if (LastHalf)
                DrawAtHalfSize(context, s_Mat!);
            else
                DrawItems(context);
        }

        private static int Half(int pixels) => (pixels + 1) / 2;

        // The camera may draw on a part of its target only, between bars; the two copies go from whole to whole.
        private void DrawAtHalfSize(PassContext context, Material steps)
        {
            var color = context.Color;
            var depth = context.Depth;
            var part = context.Part;
            var half = context.Temp(Half(color.Width), Half(color.Height), color);
            steps.SetVector(s_SrcTexel, new Vector4(1f / depth.Width, 1f / depth.Height, 0, 0));
            context.SetTarget(half);
            context.Clear(Color.Clear, depth: true);
            context.Blit(depth, steps, CopyDepth);
            context.SetTarget(half, new RectI(part.X / 2, part.Y / 2, Half(part.Width), Half(part.Height)));
            DrawItems(context);
            context.SetTarget(color);
            context.Blit(half, steps, Composite);
        }

        private void DrawItems(PassContext context)
        {
            foreach (ref readonly var item in CollectionsMarshal.AsSpan(s_Items))
            {
                _block.SetTexture(s_BaseMap, item.Tex);
                context.Mesh(item.Mesh, item.Sub, item.Model, item.Mat, _block, item.Sampler);
            }
        }
    }
}
