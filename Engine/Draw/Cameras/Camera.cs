namespace Ombra;

/// <summary>Draws the world as seen from its entity, along +z.</summary>
public sealed partial class Camera : Component
{
    /// <summary>The first enabled camera whose entity has the tag "MainCamera".</summary>
    public static Camera? Main
    {
        get
        {
            var living = ComponentType<Camera>.Info.Living;
            for (var i = 0; i < living.Count; i++)
                if (living.Items[i] is Camera { Running: true } camera && camera.Entity.Tag == "MainCamera")
                    return camera;
            return null;
        }
    }

    [Stored] public bool Ortho { get; set; }

    /// <summary>The vertical angle of view, in degrees.</summary>
    [Stored] public float Fov { get; set; } = 60;

    /// <summary>Half the height of the view when <see cref="Ortho"/>.</summary>
    [Stored] public float OrthoSize { get; set; } = 5;

    [Stored] public float Near { get; set; } = 0.3f;
    [Stored] public float Far { get; set; } = 1000;

    /// <summary>The part of the window or target that it draws on, from 0 to 1, counted from the bottom left.</summary>
    [Stored] public RectF View { get; set; } = new(0, 0, 1, 1);

    /// <summary>Cameras draw in the order of this number.</summary>
    [Stored] public int Depth { get; set; }

    [Stored] public ClearMode Clear { get; set; }
    [Stored] public Color Background { get; set; }

    /// <summary>One bit for each layer that it sees.</summary>
    [Stored] public uint Mask { get; set; } = uint.MaxValue;

    /// <summary>Where it draws instead of on the window.</summary>
    [Stored] public RenderTarget? Target { get; set; }

    [Stored] public bool Hdr { get; set; }
    [Stored] public bool Msaa { get; set; }

    /// <summary>Lets the <see cref="PostVolume"/> and the three settings below act on what it draws on the window.</summary>
    [Stored] public bool PostFx { get; set; }
    [Stored] public bool StopNaN { get; set; }
    [Stored] public AntiAlias AntiAlias { get; set; }
    [Stored] public AntiAliasQuality AntiAliasQuality { get; set; } = AntiAliasQuality.High;

    [Stored] public int Display { get; set; }

    /// <summary>How far each of the 32 layers is seen; 0 = to the far plane.</summary>
    [Stored] public float[] CullDistances { get; set; } = new float[32];

    /// <summary>Transparent things are sorted along the view axis, not by distance.</summary>
    [Stored] public bool SortByAxis { get; set; }

    /// <summary>Draws at once, into its target, together with the canvases that were given exactly this camera.</summary>
    public void Render()
    {
        MainThread.Check();
        if (Alive)
            Pipeline.Draw(this, outOfTurn: true);
    }
}
