namespace Velquor.Practice.Builder;

/// <summary>A window as its source describes it.</summary>
/// <param name="Id">The name of its file.</param>
/// <param name="File">Where the game looks for the layout; null for a window that only small screens have.</param>
/// <param name="Desktop">How the desktop shows it, null likewise.</param>
/// <param name="Mobile">How small screens show it, null for not at all.</param>
internal sealed record LayoutWindow(string Id, string? File, LayoutDesign? Desktop, LayoutDesign? Mobile);

/// <summary>One of the two designs of a window.</summary>
/// <param name="Root">The window itself; its box is its place on the virtual screen.</param>
internal sealed record LayoutDesign(LayoutNode Root)
{
    public string Family { get; init; } = "";
    public WindowScope Scope { get; init; }
    public MobilKural Rule { get; init; }

    /// <summary>What the engine's side lies on where the game draws the ground itself. It grows with the window.</summary>
    public LayoutPicture? Ground { get; init; }

    /// <summary>Where a design of its own stands on a small screen.</summary>
    public SourceValue? Place { get; init; }

    /// <summary>The pictures that it shows.</summary>
    public IEnumerable<LayoutPicture> Pictures => Root.Pictures.Append(Ground).OfType<LayoutPicture>();
}
