namespace Velquor.View;

/// <summary>Draws the canvases once the world's camera is finished, its effects on the whole picture included, so that none of them touches the windows.</summary>
/// <remarks>Without it they are drawn at the end of the frame.</remarks>
public static class UiAfterPost
{
    public const int Layer = Layers.Gui;
    public const uint LayerBit = 1u << Layer;

    private static readonly Pass s_Pass = new();
    private static IReadOnlyList<RendererLayers>? s_CheckedAsset;
    private static bool s_Hooked, s_AssetOk;

    /// <summary>Whether the last camera that sees the windows has drawn them.</summary>
    public static bool Active { get; private set; }

    /// <summary>Takes part in the drawing from now on.</summary>
    public static void Install()
    {
        if (s_Hooked)
            return;
        s_Hooked = true;
        Pipeline.CameraBegin.Add(OnBegin);
    }

    /// <summary>Whether no renderer of the pipeline draws the windows' layer itself.</summary>
    internal static bool IsFit(IReadOnlyList<RendererLayers> renderers)
    {
        foreach (var renderer in renderers)
        {
            if (((renderer.OpaqueMask | renderer.TransparentMask) & LayerBit) == 0)
                continue;
            Log.warn("Velquor arayüz: '{}' çizicisinin katman maskesinde UI (5) var — arayüz son işlemeden SONRA değil, kamerada (son işlemeyle) çizilir. PC_Renderer / Mobile_Renderer gibi opak + saydam maskeden UI'yı çıkarın.", renderer.Name);
            return false;
        }
        return true;
    }

    private static void OnBegin(Camera camera)
    {
        if ((camera.Mask & LayerBit) == 0)
            return;
        if (!ReferenceEquals(s_CheckedAsset, Graphics.Renderers))
            s_AssetOk = IsFit(s_CheckedAsset = Graphics.Renderers);
        // The canvases lie on the window once, so of all cameras only the one that they follow draws them.
        Active = s_AssetOk && camera == UiCamera.Source && !camera.Target;
        if (Active)
            Pipeline.Enqueue(camera, PassStage.AfterAll, s_Pass);
    }

    private sealed class Pass : RenderPass
    {
        public override void Run(PassContext context) => context.DrawGui();
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_CheckedAsset = null;
        s_AssetOk = Active = false;
    }
}
