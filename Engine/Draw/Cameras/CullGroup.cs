namespace Ombra;

/// <summary>Hides things that would look too small.</summary>
public sealed class CullGroup : Component
{
    private Renderer[] renderers = [];
    private float size;

    /// <summary>The share of the picture's height below which they are hidden. <see cref="Graphics.LodBias"/> scales how high they count.</summary>
    [Stored] public float Threshold { get; set; } = 0.01f;

    /// <summary>What the group hides; a renderer obeys the group that took it last.</summary>
    [Stored]
    public Renderer[] Renderers
    {
        get => renderers;
        set
        {
            if (!Alive)
                return;
            Take(false);
            renderers = value;
            if (Running)
                Take(true);
        }
    }

    /// <summary>The longest side of the box around them, measured now. The group goes by what this was when it took them.</summary>
    public float WorldSize
    {
        get
        {
            Box? all = null;
            foreach (var renderer in renderers)
                if (renderer)
                    all = all is { } box ? Box.Around(box, renderer.WorldBox) : renderer.WorldBox;
            var half = all.GetValueOrDefault().Half;
            return 2 * Math.Max(half.X, Math.Max(half.Y, half.Z));
        }
    }

    /// <param name="heightOfUnit">The share of the picture's height that one unit takes where they stand.</param>
    internal bool Hides(float heightOfUnit) => size * heightOfUnit * Graphics.LodBias < Threshold;

    protected override void OnEnable() => Take(true);

    protected override void OnDisable() => Take(false);

    private void Take(bool on)
    {
        if (on)
            size = WorldSize;
        foreach (var renderer in renderers)
        {
            if (on && renderer)
                renderer.Group = this;
            else if (!on && ReferenceEquals(renderer?.Group, this))
                renderer.Group = null;
        }
    }
}
