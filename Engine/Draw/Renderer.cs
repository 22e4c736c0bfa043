namespace Ombra;

public enum Shadow { Off, On }

/// <summary>Base of the components that draw something in the world.</summary>
public abstract class Renderer : Component
{
    /// <summary>The first material.</summary>
    public Material? Shared
    {
        get => Materials.Length > 0 ? Materials[0] : null;
        set => Materials = value is null ? [] : [value, .. Materials.Skip(1)];
    }

    /// <summary>One for each part of the mesh.</summary>
    [Stored] public Material[] Materials { get; set; } = [];

    /// <summary>Not drawn, though everything else goes on.</summary>
    [Stored] public bool Off { get; set; }

    /// <summary>Whether it casts a shadow.</summary>
    [Stored] public Shadow Shadow { get; set; } = Shadow.On;

    /// <summary>Whether shadows fall on it.</summary>
    [Stored] public bool Receives { get; set; } = true;

    /// <summary>Whether any camera drew it in the last frame.</summary>
    public bool Visible { get; internal set; }

    /// <summary>Values of this renderer alone.</summary>
    public MaterialBlock? Block { get; set; }

    public virtual Box WorldBox => new(Entity.Position, default);

    // Kept and read back; they change nothing.
    [Stored] public bool Probes { get; set; }
    [Stored] public bool MotionVectors { get; set; }
    [Stored] public bool Occlusion { get; set; }
    [Stored] public float DetailBias { get; set; }
}
