namespace Velquor.Core;

/// <summary>The panel that changes items into others of their kind.</summary>
public static partial class CUICrossExchange25
{
    public static void Toggle25()
    {
    }
}
