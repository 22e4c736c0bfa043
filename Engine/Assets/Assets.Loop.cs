namespace Ombra;

public static partial class Assets
{
    internal static void Open(LoopOptions options) { }

    internal static void Close() { }

    /// <summary>Finishes loads within the slice of the frame, then tells those who wait.</summary>
    internal static void FinishLoads() { }
}
