/*
 * Hands out slices of one decoded array without copying.
 */
namespace Ombra;

/// <summary>Samples that are all there.</summary>
internal sealed class StoredSamples(short[] samples, int channels) : Samples(channels)
{
    private int at;

    internal override bool Over => at == samples.Length && !Loop || samples.Length == 0;

    internal override ReadOnlySpan<short> Next(int frames)
    {
        if (at == samples.Length && Loop)
            at = 0;
        // Counts samples, not frames: with 100 left, 512 stereo frames yield 100, and a loop
        // starts over on the next call.
        var next = samples.AsSpan(at, Math.Min(frames * Channels, samples.Length - at));
        at += next.Length;
        return next;
    }
}
