/*
 * Tests the audio system from its catalog to the samples that come out. The constructor writes
 * sound files to a temporary folder, adds that to Assets and puts the clip list there too; a test
 * that needs a system then calls Install. Sounds start through CreateSource and Play, load while
 * UntilLoaded steps the loop, and are measured by Heard, which reads what the Sound.Heard hook has
 * collected. The binding, its hooks and the assets are static, so Dispose clears them for the next
 * test.
 */
namespace Velquor.Tests.View;

public sealed class AudioSystemTests : SettingsTest
{
    private readonly TempFolder _content = new();
    /// <summary>
    /// Sounds are found by address, not by the listed path: hit and bell share hit.wav on different
    /// buses, and river.ogg plays river.wav. Nothing is written for gone.
    /// </summary>
    private readonly AudioCatalog _catalog = new()
    {
        clips =
        [
            new() { file = "snd/hit.wav", address = "hit" },
            new() { file = "snd/bell.wav", address = "hit", bus = AudioBus.Ambient },
            new() { file = "snd/river.ogg", address = "river", bus = AudioBus.Bgm, streamed = true },
            new() { file = "snd/broken.wav", address = "broken" },
            new() { file = "snd/gone.wav", address = "gone" },
        ],
        bgm = [new() { key = "song", address = "hit" }],
    };

    private float _loudest;

    public AudioSystemTests()
    {
        File.WriteAllBytes(_content["hit.wav"], ToneFile.Make(1));
        File.WriteAllBytes(_content["river.wav"], ToneFile.Make(9));
        File.WriteAllBytes(_content["broken.wav"], new byte[200]);
        Assets.AddFolder(_content.Path, "loose");
        Assets.Put(AudioCatalog.Key, _catalog);
        Sound.Heard = samples =>
        {
            foreach (var sample in samples)
                _loudest = Math.Max(_loudest, Math.Abs(sample));
        };
    }

    public override void Dispose()
    {
        Q7AudioBinding.Bind(null);
        // Takes the public fields of Q7Audio by reflection, so a hook that is added later is
        // cleared too.
        foreach (var hook in typeof(Q7Audio).GetFields())
            hook.SetValue(null, null);
        Assets.RemoveCatalog("loose");
        base.Dispose();
        _content.Dispose();
    }

    private static AudioSystem Install(SoundMixer? mixer = null)
    {
        Assets.Load<AudioCatalog>(AudioCatalog.Key).Result!.mixer = mixer;
        Assert.True(AudioSystem.Install());
        return AudioSystem.Instance!;
    }

    private static object Started(AudioSystem audio, string file, bool streamed = false)
    {
        var voice = audio.CreateSource(audio.LoadClip(file, streamed))!;
        audio.Play(voice);
        Assert.True(audio.IsPlaying(voice));
        return voice;
    }

    // How loud it is, as a share of the file
    private float Heard(int frames = 3)
    {
        // ToneFile peaks at 0.5, so doubling gives 1 for an unchanged file; at a gain of 0.15 the
        // peak is 0.075.
        _loudest = 0;
        Loop.Step(frames);
        return MathF.Round(_loudest * 2, 2);
    }

    private static void UntilLoaded()
    {
        Patience.Until(static () => AudioSystem.Describe().Contains("yukleniyor=0", StringComparison.Ordinal), static () => Loop.Step());
    }

    [Fact]
    public void Sounds_fade_with_their_distance()
    {
        // The values fit 2 / (1 + distance), held at 1 up to distance 1: 2 / 4 = 0.5 at 3, and 2 /
        // 251 = 1 / 125.5 at 250.
        Assert.Equal((1f, 1f, 1 / 125.5f), (Gain(0), Gain(1), Gain(250)));
        Assert.Equal(0.5f, Gain(3), 1e-6f);
        Assert.InRange(Gain(5), Gain(6), Gain(4));
        Assert.Equal((-80f, 0f), (AudioSystem.ToDb(0), AudioSystem.ToDb(1)));

        static float Gain(float distance) => AudioSystem.m_Rolloff.At(distance / 250);
    }

    [Fact]
    public void A_voice_plays_when_its_clip_is_loaded_and_falls_silent_when_it_cannot_be()
    {
        var audio = Install();
        var hit = Started(audio, @"Snd\HIT.wav");
        UntilLoaded();
        Assert.Equal(1, Heard());
        Assert.True(audio.IsPlaying(hit));
        audio.Stop(hit);
        Assert.False(audio.IsPlaying(hit));

        var broken = Started(audio, "snd/broken.wav");
        UntilLoaded();
        Assert.False(audio.IsPlaying(broken));
        Assert.Contains(Log, line => line.StartsWith("Velquor ses: klip yüklenemedi (Pack) snd/broken.wav", StringComparison.Ordinal));

        Assert.Null(audio.LoadClip("snd/gone.wav", false));
        Assert.Null(audio.LoadClip("nothing.ogg", true));
        Assert.Null(audio.LoadClip("NOTHING.ogg", true));
        // No clip has this file, but the bgm key "song" leads to the address "hit".
        Assert.NotNull(audio.LoadClip(@"Snd\Song.MP3", true));
        // Three loads failed, but names that differ only by case count once, in this list and in
        // the log. The list is sorted, not in the order of the misses.
        Assert.Equal("nothing.ogg|snd/gone.wav", AudioSystem.MissedNames());
        Assert.Equal(2, Log.Count(line => line.Contains("katalogda yok", StringComparison.Ordinal)));
    }

    [Fact]
    public void Of_many_starts_of_one_sound_at_a_time_four_are_heard()
    {
        var audio = Install();
        var clip = audio.LoadClip("snd/hit.wav", false);
        UntilLoaded();
        var voices = Enumerable.Range(0, 6).Select(_ => audio.CreateSource(clip)!).ToArray();
        foreach (var voice in voices)
            audio.Play(voice);
        Assert.Equal([true, true, true, true, false, false], voices.Select(audio.IsPlaying));
        Assert.Equal(2, Heard()); // full scale, above which nothing goes
        Loop.Step(4);
        audio.Play(voices[4]);
        Assert.True(audio.IsPlaying(voices[4]));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Each_bus_has_its_volume(bool mixed)
    {
        var audio = Install(!mixed ? null : new SoundMixer
        {
            Name = "mix",
            Buses = [.. AudioCatalog.GroupNames.Select((name, i) => new SoundBus { Path = i == 0 ? name : "Master/" + name, Parameter = AudioCatalog.VolumeParams[i] })],
        });
        Assert.Contains(mixed ? "katalog=5 klip/0 kimlik mixer=mix gruplar=+++++ param=+++++" : "mixer=yok gruplar=----- param=-----", AudioSystem.Describe());
        Settings.masterVolume = 0.5f;
        Settings.musicVolume = 0.8f;
        Settings.sfxVolume = 0.6f;
        Settings.uiVolume = 0.4f;
        Settings.ambientVolume = 0;
        audio.SetMasterVolumes(1.5f, 0.5f);
        // SetMasterVolumes counts 1.5 as 1, so music stays at 0.8; its 0.5 turns 0.6 into 0.3 and
        // 0.4 into 0.2. The master's own 0.5 is not in the values of the other buses and comes on
        // top when they are heard.
        Assert.Equal((0.5f, 0.8f, 0.3f, 0.2f, 0f),
            (AudioSystem.BusGain(AudioBus.Master), AudioSystem.BusGain(AudioBus.Bgm), AudioSystem.BusGain(AudioBus.Sfx), AudioSystem.BusGain(AudioBus.Ui), AudioSystem.BusGain(AudioBus.Ambient)));
        Assert.Equal(AudioSystem.ToDb(0.3f), AudioSystem.AppliedDb(AudioBus.Sfx), 0.011f);
        Assert.Equal(-80, AudioSystem.AppliedDb(AudioBus.Ambient));

        // River is heard at 0.8 * 0.5 = 0.4 and hit at 0.3 * 0.5 = 0.15. The catalog's bus counts
        // first; song has no clip entry, so being flat puts it on the Ui bus: 0.2 * 0.5 = 0.1.
        Assert.Equal(0.4f, Alone("snd/river.ogg", flat: true));
        Assert.Equal(0.15f, Alone("snd/hit.wav", flat: false));
        Assert.Equal(0.15f, Alone("snd/hit.wav", flat: true)); // where its catalog wants it
        Assert.Equal(0.1f, Alone("unlisted/song.mp3", flat: true));
        Assert.Equal(0, Alone("snd/bell.wav", flat: true));

        float Alone(string file, bool flat)
        {
            var voice = audio.CreateSource(audio.LoadClip(file, false))!;
            audio.SetSpatial(voice, flat, default, 0);
            audio.Play(voice);
            UntilLoaded();
            var heard = Heard();
            // The voice has to be gone before the next one is measured, since Heard takes the
            // loudest sample of the whole mix.
            audio.DestroySource(voice);
            Loop.Step();
            return heard;
        }
    }

    [Fact]
    public void The_game_moves_the_only_ears()
    {
        var camera = new Entity("camera").Add<SoundListener>();
        var audio = Install();
        Assert.False(camera.Enabled);
        var clip = audio.LoadClip("snd/hit.wav", false);
        UntilLoaded();
        var voice = audio.CreateSource(clip)!;
        // The voice is 3 away from the ears, where the rolloff gives 0.5.
        audio.SetSpatial(voice, false, new __Vector3(0, 0, 103), 0.5f);
        audio.SetListenerPos(new __Vector3(0, 0, 100));
        audio.SetListenerOrientation(default, default);
        audio.Play(voice);
        Assert.Equal(0.5f, Heard());
        audio.SetListenerOrientation(new __Vector3(1, 0, 0), default);
        Loop.Step(2);
        // At the side, one channel gets the root of 2 times its share from the middle: 0.5 * 1.414
        // = 0.71.
        Assert.Equal(0.71f, Heard()); // all of it on the left
    }

    [Fact]
    public void Voices_of_an_earlier_system_may_come_back_to_the_next_one()
    {
        var old = Install();
        var voice = Started(old, "snd/river.ogg", streamed: true);
        var audio = Install();
        var mine = audio.CreateSource(null);
        audio.DestroySource(voice);
        // The new system leaves the old one's voice out of its counts: only its own is active, and
        // active and pooled add up to 32. Destroying one voice twice must not count twice either.
        Assert.Equal((1, 31), (AudioSystem.ActiveCount, AudioSystem.PoolCount));
        audio.DestroySource(mine!);
        audio.DestroySource(mine!);
        Assert.Equal((0, 32), (AudioSystem.ActiveCount, AudioSystem.PoolCount));
        Assert.Null(old.CreateSource(null));
    }
}
