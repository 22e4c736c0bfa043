using System.Collections.Concurrent;

namespace Ombra;

/// <summary>Adds up all playing sounds, on the device's thread or, without a device, at the end of each frame.</summary>
internal static class SoundMix
{
    /// <summary>Frames a second, each with a sample for the left and one for the right ear.</summary>
    internal const int Rate = 48_000;

    private const int BlockFrames = 512;

    // Louder than this, a sum of many sounds only comes closer and closer to full scale, where a device would cut it off with a crackle.
    private const float Knee = 0.8f;

    private static readonly ConcurrentQueue<Playback> Begun = new();
    private static readonly List<Playback> Sounding = new(128);
    private static readonly float[] Buffer = new float[BlockFrames * 2];

    /// <summary>Nothing goes on, and nothing is heard.</summary>
    internal static volatile bool Paused;

    /// <summary>The mixer may wait for samples, since nobody hears the wait.</summary>
    internal static volatile bool Patient;

    internal static void Begin(Playback playback) => Begun.Enqueue(playback);

    /// <summary>Mixes the next block, at most this many frames of it. It holds until the next call.</summary>
    internal static ReadOnlySpan<float> Next(int frames)
    {
        var block = Buffer.AsSpan(0, Math.Min(frames, BlockFrames) * 2);
        block.Clear();
        if (!Paused)
        {
            while (Begun.TryDequeue(out var playback))
                Sounding.Add(playback);
            for (var i = Sounding.Count - 1; i >= 0; i--)
            {
                if (Sounding[i].Mix(block))
                    continue;
                Sounding[i] = Sounding[^1];
                Sounding.RemoveAt(Sounding.Count - 1);
            }
            Limit(block);
        }
        Sound.Heard?.Invoke(block);
        return block;
    }

    private static void Limit(Span<float> block)
    {
        foreach (ref var sample in block)
        {
            var above = MathF.Abs(sample) - Knee;
            if (above > 0)
                sample = MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh(above / (1 - Knee)), sample);
        }
    }

    /// <summary>Forgets all sounds. Nobody mixes meanwhile.</summary>
    internal static void Clear()
    {
        Begun.Clear();
        Sounding.Clear();
        Paused = false;
    }
}
