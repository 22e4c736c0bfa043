using System.Numerics;

namespace Velquor.View;

/// <summary>The camera that the canvases of the windows belong to. It sees nothing of the world, and lies on the window where the world's camera does.</summary>
public static class UiCamera
{
    public const string Name = "Velquor UI Camera";

    private const float LeastDepth = 10;

    private static readonly List<GuiCanvas> s_Swapped = [];

    /// <summary>The camera, null until it is first asked for.</summary>
    public static Camera? Cam { get; private set; }

    /// <summary>The camera of the world that it follows.</summary>
    public static Camera? Source { get; private set; }

    /// <summary>Whether the canvases belong to the world's camera right now, which takes a picture of both.</summary>
    public static bool Capturing { get; private set; }

    /// <summary>The one camera; a scene may have brought one along, or several.</summary>
    public static Camera Ensure()
    {
        if (Cam)
            return Cam;
        var cameras = new List<Camera>();
        World.Find(cameras);
        Cam = null;
        foreach (var camera in cameras)
        {
            if (camera.Name != Name)
                continue;
            if (Cam is null)
                Cam = camera;
            else
                camera.Entity.Destroy();
        }
        if (Cam is null)
        {
            Cam = new Entity(Name) { KeepAcrossScenes = true }.Add<Camera>();
            Cam.Clear = ClearMode.Nothing;
            Cam.Mask = 0;
            Cam.Depth = -100;
        }
        (Cam.Entity.Position, Cam.Entity.Rotation) = (Vector3.Zero, Quaternion.Identity);
        return Cam;
    }

    /// <summary>Has the camera see as the world's does.</summary>
    public static Camera Sync(Camera? world)
    {
        var camera = Ensure();
        if (!world)
            return camera;
        Source = world;
        camera.Ortho = world.Ortho;
        camera.Fov = world.Fov;
        camera.OrthoSize = world.OrthoSize;
        camera.Near = world.Near;
        camera.Display = world.Display;
        camera.Far = Math.Max(world.Near + 1, LeastDepth);
        // A size of NaN is not above 0 either.
        if (world.View is { Width: > 0, Height: > 0 } view && !float.IsNaN(view.X + view.Y))
            camera.View = view;
        return camera;
    }

    /// <summary>Gives the canvases to the world's camera, which is about to take a picture.</summary>
    public static void BeginCapture(Camera? world)
    {
        s_Swapped.Clear();
        if (!Cam || !world)
            return;
        World.Find(s_Swapped);
        s_Swapped.RemoveAll(static canvas => canvas.Root != canvas || canvas.Camera != Cam);
        Capturing = s_Swapped.Count > 0;
        Give(world);
    }

    /// <summary>Gives the canvases back.</summary>
    public static void EndCapture()
    {
        Give(Cam);
        s_Swapped.Clear();
        Capturing = false;
    }

    private static void Give(Camera? camera)
    {
        foreach (var canvas in s_Swapped)
            canvas.Camera = camera;
        if (s_Swapped.Count > 0)
            GuiCanvas.UpdateAll();
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        Cam = Source = null;
        Capturing = false;
        s_Swapped.Clear();
    }
}
