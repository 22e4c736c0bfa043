namespace Ombra;

public enum PassStage { AfterOpaque, AfterTransparent, AfterAll }

/// <summary>The drawing of a frame, and where others take part in it.</summary>
public static partial class Pipeline
{
    /// <summary>Raised before a camera reads its globals, so a change made here holds for that camera only.</summary>
    public static Signal<Camera> CameraBegin { get; } = new();

    public static Signal<Camera> CameraEnd { get; } = new();

    public static Signal FrameBegin { get; } = new();

    public static Signal FrameEnd { get; } = new();

    /// <summary>Adds a pass to this frame's drawing of a camera.</summary>
    public static void Enqueue(Camera camera, PassStage stage, RenderPass pass) { }
}
