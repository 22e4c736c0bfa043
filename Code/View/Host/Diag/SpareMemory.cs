namespace Velquor.View;

/// <summary>
/// Memory that the game can fill without the system's help, which gives each page only when it is first touched. A crowd that arrives touches
/// thousands, and collections as many again.
/// </summary>
internal static class SpareMemory
{
    private const int Bytes = 16 << 20, Block = 64 << 10, Page = 4 << 10;

    /// <summary>Touches it, and leaves it to the collector as free. It takes some milliseconds.</summary>
    public static void Prepare()
    {
        using (CollectionPause.Begin(Bytes))
            for (var touched = 0; touched < Bytes; touched += Block)
                Touch(new byte[Block]);
        GC.Collect(0);
    }

    private static void Touch(Span<byte> block)
    {
        for (var at = 0; at < block.Length; at += Page)
            block[at] = 1;
    }
}
