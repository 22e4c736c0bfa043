using System.Buffers;

namespace Ombra;

/// <summary>Samples that another thread reads ahead of the mixer, into a ring.</summary>
internal sealed class StreamedSamples : Samples
{
    private const int Capacity = 1 << 15, Piece = 1 << 12; // frames

    private readonly SoundClip clip;
    private readonly short[] ring;
    private SoundDecoder? decoder; // the reading thread's

    // In frames from the start: what was read from the file, what the mixer no longer needs, and where the sound began anew (0 = nowhere).
    private long written, freed, seam;
    private int taken; // the mixer's, on top of what is free
    private volatile bool complete, closed;
    private bool broken;

    internal StreamedSamples(SoundClip clip, int channels) : base(channels)
    {
        this.clip = clip;
        ring = ArrayPool<short>.Shared.Rent(Capacity * channels);
        SoundStreams.Add(this);
    }

    internal override bool Over
    {
        get
        {
            var at = freed + taken;
            Await(at);
            return !Loop && at > 0 && at == Volatile.Read(ref seam) || complete && at == Volatile.Read(ref written);
        }
    }

    internal override ReadOnlySpan<short> Next(int frames)
    {
        var at = freed + taken;
        taken = 0;
        Volatile.Write(ref freed, at);
        Await(at);
        long end = Volatile.Read(ref written), began = Volatile.Read(ref seam);
        if (end - at < Capacity / 2)
            SoundStreams.Wake();
        if (!Loop && began > 0 && began >= at)
            end = Math.Min(end, began);
        var start = (int)(at % Capacity);
        taken = (int)Math.Min(Math.Min(frames, Capacity - start), end - at);
        return ring.AsSpan(start * Channels, taken * Channels);
    }

    internal override void Close()
    {
        closed = true;
        SoundStreams.Wake();
    }

    /// <summary>Reads as far ahead as there is room; false when nobody listens any more. The reading thread calls it.</summary>
    internal bool Fill()
    {
        while (!closed && !broken && (!complete || Loop) && written - Volatile.Read(ref freed) <= Capacity - Piece)
        {
            var start = (int)(written % Capacity);
            var count = Read(ring.AsSpan(start * Channels, Math.Min(Piece, Capacity - start) * Channels)) / Channels;
            if (decoder is { Seam: var began })
                Volatile.Write(ref seam, began);
            Volatile.Write(ref written, written + count);
            complete = count == 0;
            if (complete)
                break;
        }
        if (!closed)
            return true;
        decoder?.Dispose();
        ArrayPool<short>.Shared.Return(ring);
        return false;
    }

    private int Read(Span<short> into)
    {
        try
        {
            return clip.Read(ref decoder, into, Loop);
        }
        catch (Exception e)
        {
            EngineLog.Warn($"{clip} breaks off: {e.Message}");
            broken = true;
            return 0;
        }
    }

    // Frames without a device do not wait for the clock, so the mixer waits for the samples.
    private void Await(long at)
    {
        if (!SoundMix.Patient || complete || Volatile.Read(ref written) > at)
            return;
        SoundStreams.Wake();
        var wait = new SpinWait();
        while (!complete && !closed && Volatile.Read(ref written) == at)
            wait.SpinOnce();
    }
}
