namespace Ombra;

public enum PassStage { AfterOpaque, AfterTransparent, AfterAll }

/// <summary>The drawing of a frame, and where others take part in it.</summary>
public static partial class Pipeline
{
    private static readonly List<(Camera Camera, PassStage Stage, RenderPass Pass)> Passes = [];

    /// <summary>Raised before a camera reads its globals, so a change made here holds for that camera only.</summary>
    public static Signal<Camera> CameraBegin { get; } = new();

    public static Signal<Camera> CameraEnd { get; } = new();

    public static Signal FrameBegin { get; } = new();

    public static Signal FrameEnd { get; } = new();

    /// <summary>Adds a pass to this frame's drawing of a camera.</summary>
    public static void Enqueue(Camera camera, PassStage stage, RenderPass pass)
    {
        MainThread.Check();
        if (camera)
            Passes.Add((camera, stage, pass));
    }

    /// <summary>The passes of a camera's stage by number; none after the last.</summary>
    internal static RenderPass? PassAt(Camera camera, PassStage stage, int number)
    {
        foreach (var pass in Passes)
            if (ReferenceEquals(pass.Camera, camera) && pass.Stage == stage && number-- == 0)
                return pass.Pass;
        return null;
    }

    /// <summary>Drops the passes of a camera that has been drawn.</summary>
    internal static void Forget(Camera camera)
    {
        for (var i = Passes.Count - 1; i >= 0; i--)
            if (ReferenceEquals(Passes[i].Camera, camera))
                Passes.RemoveAt(i);
    }
}
