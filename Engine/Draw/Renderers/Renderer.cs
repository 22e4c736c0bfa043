namespace Ombra;

public enum Shadow { Off, On }

/// <summary>Base of the components that draw something in the world.</summary>
public abstract class Renderer : Component
{
    /// <summary>All that run.</summary>
    internal static readonly GapList<Renderer> Shown = new(static (r, at) => r.shownAt = at, closing: true);

    private int shownAt = -1;
    private MaterialBlock? block;

    // The frame in which a camera drew it last.
    private int seen = -1;

    /// <summary>The first material.</summary>
    public Material? Shared
    {
        get => Materials.Length > 0 ? Materials[0] : null;
        set
        {
            if (Materials.Length > 0 && value is not null)
                Materials[0] = value;
            else
                Materials = value is null ? [] : [value];
        }
    }

    /// <summary>One for each part of the mesh; parts without one are not drawn.</summary>
    [Stored] public Material[] Materials { get; set; } = [];

    /// <summary>Not drawn, though everything else goes on.</summary>
    [Stored] public bool Off { get; set; }

    /// <summary>Whether it casts a shadow.</summary>
    [Stored] public Shadow Shadow { get; set; } = Shadow.On;

    /// <summary>Whether shadows fall on it.</summary>
    [Stored] public bool Receives { get; set; } = true;

    /// <summary>Whether any camera drew it in the last frame that was drawn.</summary>
    public bool Visible => seen >= 0 && seen == Pipeline.LastFrame;

    /// <summary>Values of this renderer alone. It keeps a copy of what it is given, so one block serves many renderers.</summary>
    public MaterialBlock? Block
    {
        get => block;
        set
        {
            if (!Alive || ReferenceEquals(block, value))
                return;
            if (value is null)
                block = null;
            else
                (block ??= new MaterialBlock()).Take(value);
        }
    }

    /// <summary>Hides it while it looks too small.</summary>
    internal CullGroup? Group { get; set; }

    public virtual Box WorldBox => new(Entity.Position, default);

    /// <summary>Above 0 its textures lose their detail nearer to the eye, below 0 further away: by half a level for each 1.</summary>
    [Stored] public float DetailBias { get; set; }

    // Kept and read back; they change nothing.
    [Stored] public bool Probes { get; set; }
    [Stored] public bool MotionVectors { get; set; }
    [Stored] public bool Occlusion { get; set; }

    /// <summary>Whether it goes into the shadow map. What turns to face the view never does.</summary>
    internal virtual bool Casts => false;

    /// <summary>Says that a camera has it in its view, and what it shows there.</summary>
    internal void Show(in DrawPlace place)
    {
        seen = Clock.Frame;
        Emit(place);
    }

    /// <summary>Adds its parts to a queue.</summary>
    internal abstract void Emit(in DrawPlace place);

    /// <summary>Adds the parts of a mesh that have a material, with its own values; <paramref name="bones"/> is for skinned ones.</summary>
    private protected void Emit(in DrawPlace place, Mesh mesh, in Matrix4x4 world, int bones = 0)
    {
        var item = new DrawItem { Mesh = mesh, World = world, Variant = place.Variant, Object = bones };
        item.Coarser = (sbyte)Math.Clamp(2 * DetailBias, -4, 3);
        if (block is { IsEmpty: false })
            (item.Block, item.BlockCount) = (block.Array, block.Values.Length);
        var lastQueue = (place.Variant & ShaderVariant.Caster) != 0 ? DrawQueue.FirstTransparent - 1 : int.MaxValue;
        for (var parts = Math.Min(mesh.PartCount, Materials.Length); item.Part < parts; item.Part++)
        {
            item.Material = Materials[item.Part];
            if (item.Material && item.Material.Queue <= lastQueue)
                place.Queue.Add(item, place.Distance);
        }
    }

    protected override void OnEnable() => Shown.Add(this);

    protected override void OnDisable() => Shown.RemoveAt(shownAt);
}
