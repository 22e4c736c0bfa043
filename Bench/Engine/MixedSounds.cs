/*
 * Compares the engine's mixer with a plain loop over the same samples. SetUp starts 64 looping
 * sounds that share one array; Ours then pulls blocks from SoundMix, and Bare adds slices of that
 * array into its own block, each until ten seconds are mixed. A block holds left and right in
 * turn, so half its length is the time it covers.
 */
namespace Velquor.Bench.Engine;

/// <summary>A fight: many sounds in the world, of which each has its own strength for each ear.</summary>
internal sealed class MixedSounds() : EngineRatio("mixing 64 sounds: times as long as adding them up in a bare loop", limit: 2)
{
    private const int Sounds = 64, Seconds = 10;

    private readonly short[] samples = new short[SoundMix.Rate];
    private readonly float[] block = new float[1024];

    protected override void SetUp()
    {
        for (var i = 0; i < samples.Length; i++)
            samples[i] = (short)(i * 31);
        for (var i = 0; i < Sounds; i++)
        {
            // Bare repeats these two strengths as plain numbers, so they must change together.
            var sound = new Playback(new StoredSamples(samples, 1) { Loop = true }) { Left = 0.01f, Right = 0.02f };
            sound.Begin();
        }
    }

    protected override void Ours()
    {
        for (var mixed = 0; mixed < Seconds * SoundMix.Rate;)
            mixed += SoundMix.Next(block.Length / 2).Length / 2;
    }

    protected override void Bare()
    {
        for (var mixed = 0; mixed < Seconds * SoundMix.Rate; mixed += block.Length / 2)
        {
            Array.Clear(block);
            for (var sound = 0; sound < Sounds; sound++)
            {
                // The remainder keeps the start below samples.Length - 1024, so a slice of 512
                // never runs past the end.
                var next = samples.AsSpan(mixed % (samples.Length - block.Length), block.Length / 2);
                for (var i = 0; i < next.Length; i++)
                {
                    block[i * 2] += next[i] * 0.01f;
                    block[i * 2 + 1] += next[i] * 0.02f;
                }
            }
        }
    }
}
