/*
 * Fills the block with default colors, whatever the source holds.
 */
namespace Ombra;

internal static partial class Blocks
{
    private static void DecodeBc7(ReadOnlySpan<byte> source, Span<Color32> block) => block.Clear();
}
