namespace Ombra;

public sealed partial class GuiCanvas
{
    public GuiCanvas() => Content = new CanvasContent(this);

    /// <summary>What it shows, without what the canvases inside it show.</summary>
    internal CanvasContent Content { get; }

    /// <summary>The nearest canvas above.</summary>
    internal GuiCanvas? Outer => Entity.Parent?.Up<GuiCanvas>();

    /// <summary>Gives the node of a root canvas the place and size of its pixels. While there are none, it keeps what it had.</summary>
    internal void Fit()
    {
        // What is not in the world only serves to be copied.
        if (!Alive || Entity is not { Rect: { } rect } || Entity.Scene == default)
            return;
        Entity.OwnSpace = Outer is null;
        var pixels = PixelRect;
        if (!Entity.OwnSpace || pixels.Width <= 0 || pixels.Height <= 0)
            return;
        var factor = ScaleFactor;
        Entity.LocalScale = new Vector3(factor);
        rect.Size = new Vector2(pixels.Width, pixels.Height) / factor;
        rect.Pos = pixels.Min + rect.Pivot * new Vector2(pixels.Width, pixels.Height);
    }

    internal override void Switched()
    {
        if (Alive && Entity.Rect is null)
            EngineLog.Error($"{this} is on an entity without a rectangle, so it shows nothing.");
        if (!Alive)
            Entity.OwnSpace = false;
        Content.Gather();
        GuiTree.Ordered(Entity);
    }

    // Before the hooks of everything below, so that those can measure.
    protected override void OnCreate() => Fit();

    protected override void OnEnable()
    {
        Fit();
        Content.Gather();
        GuiPass.Restructure();
    }

    protected override void OnDisable() => GuiPass.Restructure();
}
