using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>A sound from the call of Play to its last sample. The main thread says how loud it is, the mixer adds it to what is heard.</summary>
internal sealed class Playback(Samples samples)
{
    private const float FullSample = 32768;

    private volatile bool stopped, ended;
    private bool handed, begun;

    // How loud it was for each ear at the end of the last block.
    private Vector2 last;

    internal Samples Samples => samples;

    /// <summary>How loud it is for each ear.</summary>
    internal float Left { get; set; }
    internal float Right { get; set; }

    /// <summary>The last sample was mixed.</summary>
    internal bool Ended => ended;

    /// <summary>Hands it to the mixer, unless that was done.</summary>
    internal void Begin()
    {
        if (!handed)
            SoundMix.Begin(this);
        handed = true;
    }

    /// <summary>Ends it with the next block, in which it fades out: a cut would click.</summary>
    internal void Stop()
    {
        stopped = true;
        if (!handed)
            samples.Close();
    }

    /// <summary>Adds the next samples to a block of frames for two ears; false when there are no more.</summary>
    internal bool Mix(Span<float> block)
    {
        var frames = MemoryMarshal.Cast<float, Vector2>(block);
        var volume = stopped ? default : new Vector2(Left, Right) / FullSample;
        if (!begun)
            (begun, last) = (true, volume);
        var step = (volume - last) / frames.Length;
        int channels = samples.Channels, other = channels - 1, mixed = 0;
        while (mixed < frames.Length)
        {
            var next = samples.Next(frames.Length - mixed);
            if (next.IsEmpty)
                break;
            for (var i = 0; i < next.Length; i += channels, mixed++)
                frames[mixed] += new Vector2(next[i], next[i + other]) * (last + step * mixed);
        }
        last = volume;
        if (!stopped && !samples.Over)
            return true;
        samples.Close();
        ended = true;
        return false;
    }
}
