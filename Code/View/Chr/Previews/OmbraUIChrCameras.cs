using System.Numerics;

namespace Velquor.View;

/// <summary>
/// Characters in windows. The game draws one into a small viewport; a camera of its own then draws it into a texture, which the window shows.
/// </summary>
public static class OmbraUIChrCameras
{
    /// <summary>The layer of such characters, which the world's camera does not see.</summary>
    public const int Layer = Layers.Previews;

    private const int IdleFrames = 120;
    private const int BeforeTheWorld = -50;

    public static bool Enabled = true;

    private static readonly int s_ambientId = Shader.Id("_ZUAmbient");
    private static readonly List<Entry> s_Entries = [];

    // Those of other previews, while one is drawn.
    private static readonly List<Renderer> s_hidden = [], s_renderers = [];

    private static Entity? s_Root;
    private static bool s_Hooked, s_FogBackup;

    /// <summary>Pixels of the texture for one of the viewport, each way: 1 or 2.</summary>
    public static int Supersample { get; private set; } = 2;

    /// <summary>Reads the device's viewport, and tells whether it is a window's.</summary>
    public static bool IsUIViewport(ref __D3DViewport9 viewport)
    {
        if (CQ7Base.s_lpD3DDev is not { } device)
            return false;
        device.GetViewport(out viewport);
        // The game may have its new size a frame before the virtual screen: the world is no preview then.
        var whole = CQ7Base.s_Options is { } options && (viewport.Width, viewport.Height) == (options.iViewWidth, options.iViewHeight);
        return Enabled && !whole && viewport is { Width: > 0, Height: > 0 }
            && (viewport.Width < VirtualScreen.VirtualW || viewport.Height < VirtualScreen.VirtualH);
    }

    /// <summary>Has a viewport shown in this frame, with the device's camera and lights as they are now.</summary>
    /// <param name="viewport">Where.</param>
    /// <param name="shown">What was drawn into it, and is kept out of the other previews.</param>
    public static void Submit(in __D3DViewport9 viewport, Entity? shown = null)
    {
        if (CQ7Base.s_lpD3DDev is not { } device || viewport.Width < 1 || viewport.Height < 1)
            return;
        var entry = GetEntry(viewport);
        if (entry.FrameUsed != Clock.Frame)
        {
            entry.FrameUsed = Clock.Frame;
            entry.Viewport = viewport;
            entry.Cam.Enabled = true;
            entry.Shown.Clear();
            UiDraw.RenderTexture(entry.RT, viewport);
        }
        if (shown)
            entry.Shown.Add(shown);
        device.GetTransform(D3D9.D3DTS_VIEW, out var view);
        device.GetTransform(D3D9.D3DTS_PROJECTION, out var projection);
        (entry.Cam.ViewOverride, entry.Cam.ProjectionOverride) = (OmbraChrVisual.ToOmbra(view), OmbraChrVisual.ToOmbra(projection));
        OmbraDeviceLights.Capture(device, entry.Pos, entry.Color, entry.Ambient8, entry.Att, entry.SpotDir, entry.Spot);
        device.GetRenderState(D3D9.D3DRS_AMBIENT, out uint ambient);
        entry.Ambient = OmbraDeviceLights.ColorOf(ambient);
    }

    /// <summary>The camera that shows a viewport in this frame; none when nothing was submitted for it.</summary>
    public static Camera? CameraOf(RectI viewport)
    {
        foreach (var entry in s_Entries)
        {
            var shown = entry.Viewport;
            if (entry.FrameUsed == Clock.Frame && viewport == new RectI(shown.X, shown.Y, shown.Width, shown.Height))
                return entry.Cam;
        }
        return null;
    }

    /// <summary>Switches off the cameras that this frame did not use, and frees those that have long been idle.</summary>
    public static void EndFrame()
    {
        for (var i = s_Entries.Count - 1; i >= 0; i--)
        {
            var entry = s_Entries[i];
            if (!entry.Cam || Clock.Frame - entry.FrameUsed > IdleFrames)
                Remove(i);
            else if (entry.FrameUsed != Clock.Frame)
                entry.Cam.Enabled = false;
        }
    }

    public static void SetSupersample(int factor)
    {
        factor = factor < 2 ? 1 : 2;
        if (factor == Supersample)
            return;
        Supersample = factor;
        RemoveAll();
    }

    // A preview that moves keeps its camera. Two of one size that are shown together have one each.
    private static Entry GetEntry(in __D3DViewport9 viewport)
    {
        Entry? free = null;
        foreach (var entry in s_Entries)
        {
            if (!entry.Cam || (entry.Viewport.Width, entry.Viewport.Height) != (viewport.Width, viewport.Height))
                continue;
            if (entry.FrameUsed != Clock.Frame)
                free ??= entry;
            else if ((entry.Viewport.X, entry.Viewport.Y) == (viewport.X, viewport.Y))
                return entry;
        }
        return free ?? Add(viewport);
    }

    private static Entry Add(in __D3DViewport9 viewport)
    {
        if (!s_Hooked)
        {
            Pipeline.CameraBegin.Add(OnBegin);
            Pipeline.CameraEnd.Add(OnEnd);
            s_Hooked = true;
        }
        if (!s_Root)
            s_Root = new Entity("Velquor UI Character Cameras") { KeepAcrossScenes = true };
        var name = $"UIChr {viewport.X},{viewport.Y} {viewport.Width}x{viewport.Height}";
        var target = new RenderTarget(viewport.Width * Supersample, viewport.Height * Supersample) { Name = name, Wrap = TextureWrap.Clamp };
        var camera = new Entity(name, s_Root).Add<Camera>();
        camera.Clear = ClearMode.Color;
        camera.Background = new Color(0, 0, 0, 0);
        camera.Mask = 1u << Layer;
        (camera.Depth, camera.Target) = (BeforeTheWorld, target);
        s_Entries.Add(new Entry(camera, target));
        return s_Entries[^1];
    }

    private static void Remove(int index)
    {
        s_Entries[index].Cam.Entity.Destroy();
        s_Entries[index].RT.Destroy();
        s_Entries.RemoveAt(index);
    }

    private static void RemoveAll()
    {
        while (s_Entries.Count > 0)
            Remove(s_Entries.Count - 1);
    }

    private static Entry? Find(Camera camera)
    {
        foreach (var entry in s_Entries)
        {
            if (entry.Cam == camera)
                return entry;
        }
        return null;
    }

    private static void OnBegin(Camera camera)
    {
        HangWatchdog.Mark("ui chr cam begin");
        if (Find(camera) is not { } entry)
            return;
        (s_FogBackup, SceneLook.Fog) = (SceneLook.Fog, false);
        OmbraDeviceLights.Upload(entry.Pos, entry.Color, entry.Ambient8, entry.Att, entry.SpotDir, entry.Spot);
        Globals.Set(s_ambientId, entry.Ambient);
        Globals.Keyword(OmbraDeviceLights.DeviceKeyword, true);
        foreach (var other in s_Entries)
        {
            if (other != entry && other.Cam.Enabled)
                Hide(other, entry);
        }
    }

    // All previews share one layer, and their models stand in the same place.
    private static void Hide(Entry other, Entry drawn)
    {
        foreach (var root in other.Shown)
        {
            if (!root || drawn.Shown.Contains(root))
                continue;
            root.All(s_renderers);
            foreach (var renderer in s_renderers)
            {
                if (!renderer.Off)
                    s_hidden.Add(renderer);
                renderer.Off = true;
            }
            s_renderers.Clear();
        }
    }

    private static void OnEnd(Camera camera)
    {
        HangWatchdog.Mark("ui chr cam end");
        if (Find(camera) == null)
            return;
        foreach (var renderer in s_hidden)
            renderer.Off = false;
        s_hidden.Clear();
        SceneLook.Fog = s_FogBackup;
        if (TessunGame.Instance?.Entity.Get<OmbraDeviceLights>() is { } lights)
            lights.ForceApply();
        else
            Globals.Keyword(OmbraDeviceLights.DeviceKeyword, false);
    }

    [Reset(Lifetime.Host)]
    private static void Reset()
    {
        RemoveAll();
        Pipeline.CameraBegin.Remove(OnBegin);
        Pipeline.CameraEnd.Remove(OnEnd);
        s_Root?.Destroy();
        s_Root = null;
        s_Hooked = false;
        Enabled = true;
        Supersample = 2;
    }

    private sealed class Entry(Camera camera, RenderTarget target)
    {
        public readonly Camera Cam = camera;
        public readonly RenderTarget RT = target;
        public readonly List<Entity> Shown = [];
        public __D3DViewport9 Viewport;
        public int FrameUsed = -1;

        // The device's lights when the character was drawn.
        public readonly Vector4[] Pos = Lights(), Color = Lights(), Ambient8 = Lights(), Att = Lights(), SpotDir = Lights(), Spot = Lights();
        public Vector4 Ambient;

        private static Vector4[] Lights() => new Vector4[OmbraDeviceLights.MaxLights];
    }
}
