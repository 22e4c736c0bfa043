namespace Ombra;

/// <summary>Gives its node the preferred size of what it holds.</summary>
public sealed class GuiFit : Component
{
    [Stored] public bool Width { get; set; }
    [Stored] public bool Height { get; set; }
}
