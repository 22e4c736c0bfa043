/*
 * Plays short and long sounds from WAV, MP3 and Ogg bytes through the loader and the voice, and
 * checks the samples that the base class gathers in Left and Right. Time is counted in stepped
 * frames, so lengths and seams fall at known sample positions. Two tests go below the voice: one
 * hands spoilt bytes straight to the reader, the other pulls samples from a closed stream on a
 * thread of its own.
 */
namespace Velquor.Tests.Engine.Sound;

public class SoundFileTests : SoundTest
{
    /// <summary>
    /// The MP3 lasts 0.576 s because its format holds whole blocks: 16 of 576 samples at 16000 Hz.
    /// Sounds of nine seconds must come out as streamed, those of about half a second must not.
    /// </summary>
    public static TheoryData<string, byte[], float, int, int, bool> Files => new()
    {
        { "a.wav", ToneFile.Make(0.5f, 8000, 1, 8), 0.5f, 8000, 1, false },
        { "a.wav", ToneFile.Make(0.5f, 22050, 2, 16), 0.5f, 22050, 2, false },
        { "a.wav", ToneFile.Make(0.5f, 96000, 4, 24), 0.5f, 96000, 4, false },
        { "a.wav", ToneFile.Make(0.5f, 48000, 1, 32), 0.5f, 48000, 1, false },
        { "a.wav", ToneFile.Make(9, 32000, 2, 16), 9, 32000, 2, true },
        { "a.mp3", Sample("half-second.mp3"), 0.576f, 16000, 2, false },
        { "a.ogg", Sample("nine-seconds.ogg"), 9, 16000, 1, true },
    };

    [Theory]
    [MemberData(nameof(Files))]
    public void Sounds_of_all_formats_are_heard_at_their_pitch_and_length(string name, byte[] file, float length, int rate, int channels, bool streamed)
    {
        var clip = Clip(name, file);
        Assert.Equal((length, rate, channels, streamed), (MathF.Round(clip.Length, 3), clip.Rate, clip.Channels, clip.Streamed));
        var voice = Voice(clip);
        voice.Play();
        var frames = 0;
        for (; voice.Playing; frames++)
            Ombra.Loop.Step();
        Assert.InRange(frames, length * 60 - 1, length * 60 + 1);
        Assert.InRange(Pitch(Left), 438, 442);
        Assert.InRange(Loudest(Left), 0.45f, 0.6f);
        // Both sides have Left as their first half and the comparer looks at the second alone, so
        // this holds Right against Left.
        Assert.Equal(Left.Zip(Right), Left.Zip(Left), static (a, b) => MathF.Abs(a.Second - b.Second) < 0.001f);
    }

    [Fact]
    public void A_long_sound_goes_round_without_a_gap_and_ends_at_its_end()
    {
        foreach (var file in new[] { Sample("nine-seconds.ogg"), ToneFile.Make(8.5f, 44100, 1, 16), ToneFile.Make(0.5f, 44100, 1, 16) })
        {
            Left.Clear();
            // The name must fit the format, and only the Ogg sample is under 20,000 bytes; even
            // the half-second WAV has 44,100 bytes of samples.
            var voice = Voice(Clip(file.Length < 20_000 ? "b.ogg" : $"b{file.Length}.wav", file));
            var frames = (int)MathF.Round(voice.Clip!.Length * 60);
            voice.Loop = true;
            voice.Play();
            Ombra.Loop.Step(frames + 10);
            Assert.True(voice.Playing);
            // The round that has begun is still played out. With 30 frames to a round, the voice
            // plays at frame 58 and has ended by 61.
            voice.Loop = false;
            Ombra.Loop.Step(frames - 12);
            Assert.True(voice.Playing);
            Ombra.Loop.Step(3);
            Assert.False(voice.Playing);
            // Whole waves fit into the file, so at the seam they go on as if there were none.
            int seam = frames * 800, elevenWaves = Rate / 40;
            // 1200 samples are exactly eleven waves of 440 Hz. Reaching back that far from at most
            // 999 past the seam, the comparison value is always from before it.
            for (var i = seam - 1000; i < seam + 1000; i++)
                Assert.Equal(Left[i - elevenWaves], Left[i], 0.1f);
        }
    }

    [Fact]
    public void Damaged_files_fail_with_a_reason_or_break_off()
    {
        foreach (var file in new[] { ToneFile.Make(0.05f, 8000, 2, 16), Sample("half-second.mp3"), Sample("nine-seconds.ogg") })
            Fuzz.Run<InvalidDataException>(file, static bytes => new SoundReader().Decode(new AssetBlob("a", bytes)), 400);
    }

    [Fact]
    public void A_long_sound_whose_package_goes_ends()
    {
        var writer = new PackageWriter(Ombra.Assets.PlatformFolder);
        writer.Add("music", AssetKind.Sound, ToneFile.Make(30, 48000, 2, 16));
        Publish(writer);
        var handle = Ombra.Assets.Load<SoundClip>("music");
        var voice = Voice(handle.Wait()!);
        voice.Play();
        Ombra.Loop.Step(10);
        handle.Release();
        Ombra.Assets.RemoveCatalog("built");
        // After 70 of 1800 frames the sound is far from its own end, so its silence comes from the
        // lost package.
        Ombra.Loop.Step(60);
        Assert.False(voice.Playing);
        Assert.DoesNotContain(Log, static line => line.StartsWith("Error", StringComparison.Ordinal));
    }

    [Fact]
    public void Nobody_waits_for_a_long_sound_that_was_closed()
    {
        var samples = Tone(10).Open();
        samples.Close(); // the reader stops where it is, short of the end
        // Were Next to wait for samples that no longer come, this thread would hang; as a
        // background thread it cannot keep the process alive.
        var mixer = new Thread(() =>
        {
            while (!samples.Next(int.MaxValue).IsEmpty)
            {
            }
        }) { IsBackground = true };
        mixer.Start();
        Patience.Until(() => !mixer.IsAlive);
    }
}
