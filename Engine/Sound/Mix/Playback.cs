namespace Ombra;

/// <summary>A sound from the call of Play to its last sample. The main thread says how loud it is, the mixer adds it to what is heard.</summary>
internal sealed class Playback(Samples samples)
{
    private const float FullSample = 32768;

    private volatile bool stopped, ended;
    private bool handed, begun;
    private float lastLeft, lastRight;

    internal Samples Samples => samples;

    /// <summary>How loud it is for each ear.</summary>
    internal float Left { get; set; }
    internal float Right { get; set; }

    /// <summary>The last sample was mixed.</summary>
    internal bool Ended => ended;

    /// <summary>Hands it to the mixer, unless that was done.</summary>
    internal void Begin()
    {
        if (!handed) SoundMix.Begin(this);
        handed = true;
    }

    /// <summary>Ends it with the next block, in which it fades out: a cut would click.</summary>
    internal void Stop()
    {
        stopped = true;
        if (!handed) samples.Close();
    }

    /// <summary>Adds the next samples to a block of frames for two ears; false when there are no more.</summary>
    internal bool Mix(Span<float> block)
    {
        var (left, right) = stopped ? (0, 0) : (Left / FullSample, Right / FullSample);
        if (!begun) (begun, lastLeft, lastRight) = (true, left, right);
        float leftStep = (left - lastLeft) * 2 / block.Length, rightStep = (right - lastRight) * 2 / block.Length;
        int step = samples.Channels, other = step - 1;
        var rest = block;
        while (!rest.IsEmpty)
        {
            var next = samples.Next(rest.Length / 2);
            if (next.IsEmpty) break;
            int at = 0;
            for (int i = 0; i < next.Length; i += step, at += 2)
            {
                rest[at] += next[i] * lastLeft;
                rest[at + 1] += next[i + other] * lastRight;
                lastLeft += leftStep;
                lastRight += rightStep;
            }
            rest = rest[at..];
        }
        (lastLeft, lastRight) = (left, right);
        if (!stopped && !samples.Over) return true;
        samples.Close();
        ended = true;
        return false;
    }
}
