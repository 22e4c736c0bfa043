namespace Velquor.Core;

/// <summary>A window that stands beside another one, and goes there again when the screen has got another size: each would keep to the edge that is nearer to it.</summary>
public interface IBesideWindow
{
    void PlaceBeside();
}
