/*
 * Checks what voices, listeners, curves and mixer groups do to the sound that reaches each ear.
 * Most tests step the loop without a device, where a frame yields exactly 800 samples an ear, and
 * then measure Left and Right. Replay gives tests that change a setting a clean recording for each
 * measurement. Ombra.Sound is shared by all of them, so the tests that open a device put the
 * headless state back in a finally block.
 */
using SDL;

namespace Velquor.Tests.Engine.Sound;

public class SoundVoiceTests : SoundTest
{
    [Fact]
    public void A_sound_plays_at_once_for_its_length_and_a_pause_moves_its_end()
    {
        var voice = Voice(Tone(0.5f));
        Assert.False(voice.Playing);
        voice.Play();
        Assert.True(voice.Playing);
        Ombra.Loop.Step(15);
        Ombra.Sound.Paused = true;
        Ombra.Loop.Step(120);
        // Paused frames still deliver samples, but exact zeros. That is why the count at the end
        // includes them: 150 frames of 800 samples, though the tone lasts only 30 frames.
        Assert.Equal(0, Loudest(Left.Skip(15 * 800)));
        Ombra.Sound.Paused = false;
        Ombra.Loop.Step(14);
        Assert.True(voice.Playing);
        Ombra.Loop.Step();
        Assert.False(voice.Playing);
        Assert.Equal((15 + 120 + 15) * 800, Left.Count);
    }

    [Fact]
    public void A_sound_takes_its_time_on_a_device()
    {
        var clip = Tone(0.3f);
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        try
        {
            // SDL reads the driver hint when audio starts up, so the sound must be closed and
            // opened again after the hint is set.
            Ombra.Sound.Close();
            Ombra.Sound.Open(new LoopOptions());
            var voice = Voice(clip);
            var start = Clock.Real;
            voice.Play();
            Patience.Until(() => !voice.Playing, static () => Ombra.Loop.Step());
            // The dummy driver takes samples at about the speed of real hardware. The bound lies
            // below the 0.3 s of the tone to leave room for buffering and coarse timing.
            Assert.True(Clock.Real - start > 0.2);
        }
        finally
        {
            Ombra.Sound.Close();
            SDL3.SDL_ResetHint(SDL3.SDL_HINT_AUDIO_DRIVER);
            Ombra.Sound.Open(new LoopOptions { Headless = true });
        }
    }

    [Fact]
    public void Headphones_that_are_plugged_in_later_are_heard()
    {
        // SDL has no audio driver of this name, so opening finds no device and the loop has to mix
        // by itself.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "none"u8);
        try
        {
            Ombra.Sound.Close();
            Ombra.Sound.Open(new LoopOptions());
            // Managed thread numbers start at 1, so the 0 in device matches no thread. The
            // equality below thus also proves that Heard was called during the step.
            var (main, device) = (Environment.CurrentManagedThreadId, 0);
            Ombra.Sound.Heard = _ => device = Environment.CurrentManagedThreadId;
            Ombra.Loop.Step();
            Assert.Equal(main, device);
            SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy"u8);
            // Once a device is found, samples are asked for on another thread than the one that
            // steps, and the changed number shows it.
            Patience.Until(() => device != main, static () => Ombra.Loop.Step());
        }
        finally
        {
            Ombra.Sound.Close();
            SDL3.SDL_ResetHint(SDL3.SDL_HINT_AUDIO_DRIVER);
            Ombra.Sound.Open(new LoopOptions { Headless = true });
        }
    }

    [Fact]
    public void Many_sounds_at_once_stay_within_full_scale()
    {
        // The six tones start together and so in step, each with a peak of 0.5; simply added they
        // would reach 3. The lower bound makes sure that they are not turned down more than
        // needed.
        for (var i = 0; i < 6; i++)
            Voice(Tone(0.5f)).Play();
        Ombra.Loop.Step(5);
        Assert.InRange(Loudest(Left), 0.95f, 1);
    }

    [Fact]
    public void The_hours_in_which_a_computer_without_a_device_slept_are_not_mixed()
    {
        Ombra.Loop.Init(new LoopOptions { Headless = true, FixedStep = 3600 });
        var heard = 0;
        Ombra.Sound.Heard = samples => heard += samples.Length / 2;
        Ombra.Loop.Step();
        // One step stands for 3600 s, or 172,800,000 samples an ear, yet just one second of it is
        // mixed.
        Assert.Equal(Rate, heard);
    }

    [Fact]
    public void A_voice_that_is_stopped_switched_off_or_destroyed_falls_silent_without_a_click()
    {
        foreach (var end in new Action<SoundVoice>[] { static v => v.Stop(), static v => v.Entity.Active = false, static v => v.Entity.Destroy() })
        {
            Left.Clear();
            var voice = Voice(Tone(1));
            voice.Play();
            Ombra.Loop.Step(2);
            end(voice);
            // Playing turns false at once, while the sound itself fades out in the samples of the
            // next step.
            Assert.False(voice.Playing);
            Ombra.Loop.Step(2);
            // A 440 Hz wave with a peak of 0.5 moves by at most 0.029 from one sample to the next,
            // so 0.06 lets the tone and its fade pass but not a cut near a peak.
            for (var i = 1; i < Left.Count; i++)
                Assert.InRange(Left[i] - Left[i - 1], -0.06f, 0.06f);
            Assert.Equal(0, Loudest(Left.TakeLast(800)));
        }
    }

    [Fact]
    public void A_sound_in_the_world_fades_with_its_distance_and_comes_from_its_side()
    {
        var ears = new Entity("ears").Add<SoundListener>().Entity;
        (ears.Position, ears.Rotation) = (new(10, 0, 0), Num.Euler(0, 90, 0)); // looks along x, so -z is to the right
        var voice = Voice(Tone(1));
        voice.Spatial = 1;
        voice.MaxDistance = 100;
        // The curve runs over the distance as a share of MaxDistance: 5 and 10 units give 0.05 and
        // 0.1, both at full loudness, while 490 lies past the last key and gives 0.
        voice.Rolloff = new Curve(new(0, 1), new(0.1f, 1), new(1, 0));
        Assert.Equal((1, 1), Heard(new(15, 0, 0)));
        // A sound wholly to one side reaches that ear with 1.41, the root of 2, which carries the
        // same power as 1 in both ears.
        Assert.Equal((0, 1.41f), Heard(new(10, 0, -10)));
        Assert.Equal((1.41f, 0), Heard(new(10, 0, 10)));
        Assert.Equal((0, 0), Heard(new(500, 0, 0)));
        // Without an enabled listener there is no place to measure from, so even a distant voice
        // plays in full to both ears.
        ears.Get<SoundListener>()!.Enabled = false;
        Assert.Equal((1, 1), Heard(new(500, 0, 0)));

        (float, float) Heard(Vector3 place)
        {
            voice.Entity.Position = place;
            Replay(voice);
            return (MathF.Round(Loudest(Left) * 2, 2), MathF.Round(Loudest(Right) * 2, 2));
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Each_ear_hears_its_own_half_of_a_sound(int silent)
    {
        const int head = 44, frame = 4, sample = 2;
        var file = ToneFile.Make(1, channels: 2);
        // Samples of the two channels alternate after the 44-byte header. For silent = 1 the
        // cleared ones begin at bytes 46, 50, 54 and so on.
        for (var i = head + silent * sample; i < file.Length; i += frame)
            file.AsSpan(i, sample).Clear();
        Replay(Voice(Clip("half.wav", file)));
        Assert.Equal((silent == 0 ? 0 : 0.5f, silent == 1 ? 0 : 0.5f), (MathF.Round(Loudest(Left), 2), MathF.Round(Loudest(Right), 2)));
    }

    [Fact]
    public void A_smooth_line_goes_through_its_keys_and_never_beyond_them()
    {
        Vector2[] keys = [new(0, 1), new(0.1f, 1), new(0.3f, 0.5f), new(1, 0.25f)];
        var curve = new Curve(keys);
        foreach (var key in keys)
            Assert.Equal(key.Y, curve.At(key.X), 1e-6f);
        // Outside its keys the curve keeps the value of the nearest one, and without keys it gives
        // 0.
        Assert.Equal((1, 0.25f, 0), (curve.At(-1), curve.At(2), new Curve().At(1)));
        for (float x = 0, last = 1; x <= 1; x += 0.01f)
        {
            // The keys only fall or stay level, so each value must not exceed the one before; a
            // spline that swings past its keys would fail here.
            Assert.InRange(curve.At(x), 0.25f, last);
            last = curve.At(x);
        }
    }

    [Fact]
    public void Groups_obey_those_around_them()
    {
        Source("loose/mixer.json", """
            { "type": "SoundMixer", "buses": [
                { "path": "Master", "parameter": "MasterVolume" }, { "path": "Master/Music", "parameter": "MusicVolume", "decibels": -6 }, { "path": "Master/Music/Bells" }] }
            """);
        var mixer = Ombra.Assets.Load<SoundMixer>("mixer").Wait()!;
        Assert.Equal(["Master", "Music", "Bells"], mixer.FindGroups("Master").Select(static g => g.Name));
        Assert.Equal(["Music", "Bells"], mixer.FindGroups("Master/Music").Select(static g => g.Name));
        // A search matches whole names within a path, not the beginnings of names.
        Assert.Empty(mixer.FindGroups("Mus"));
        Assert.Equal((true, -6f), (mixer.Get("MusicVolume", out var decibels), decibels));
        // Bells declares no parameter, so nothing can be set or read for it. As || goes on only
        // after a false, passing means that all three calls were made and refused.
        Assert.False(mixer.Set("BellsVolume", 0) || mixer.Get("BellsVolume", out _) || mixer.Set("", 0));

        var voice = Voice(Tone(1));
        voice.Group = mixer.FindGroups("Bells")[0];
        // Decibels add up along the path: -6 gives a factor of 0.5, and with -20 on Master the sum
        // of -26 gives 0.05.
        Assert.Equal(0.5f, Heard(), 0.01f);
        Assert.True(mixer.Set("MasterVolume", -20));
        Assert.Equal(0.05f, Heard(), 0.01f);
        Assert.True(mixer.Set("MasterVolume", -80));
        // By the formula a trace would remain at -86 decibels, but a group at -80 counts as
        // silent, so the result is exactly 0.
        Assert.Equal(0, Heard());

        float Heard()
        {
            Replay(voice);
            return Loudest(Left) * 2;
        }
    }

    [Fact]
    public void Playing_allocates_nothing()
    {
        // The lists that Heard fills would grow and so allocate on their own.
        Ombra.Sound.Heard = null;
        new Entity("ears").Add<SoundListener>();
        for (var i = 0; i < 20; i++)
        {
            var voice = Voice(Tone(i % 2 == 0 ? 1 : 10, 44100));
            voice.Loop = true;
            voice.Spatial = 1;
            voice.Rolloff = new Curve(new(0, 1), new(1, 0));
            voice.Play();
        }
        // Lets one-time work such as compiling happen before the count starts, and brings the
        // one-second loops to their first seam. The count covers this thread alone.
        Ombra.Loop.Step(60);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Ombra.Loop.Step(60);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    // Keeps what the voice alone plays from its beginning.
    private void Replay(SoundVoice voice)
    {
        // A stopped voice still fades out, so one frame is let pass before the lists are cleared;
        // otherwise the old tail would count in the next measurement.
        voice.Stop();
        Ombra.Loop.Step();
        Left.Clear();
        Right.Clear();
        voice.Play();
        Ombra.Loop.Step(3);
    }
}
