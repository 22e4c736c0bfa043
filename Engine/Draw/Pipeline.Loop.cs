namespace Ombra;

public static partial class Pipeline
{
    /// <summary>All cameras, then the GUI.</summary>
    internal static void DrawFrame() { }
}
