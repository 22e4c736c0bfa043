/*
 * Drives the sound manager with a hand-set clock and a recording back end, and reads the outcome
 * from the back end's clips and voices. The constructor sets clock, options and back end before
 * Init; a test then creates or plays sounds and calls After to pass time. Fades, delayed starts
 * and the freeing of voices happen in Tick, so nothing of that kind shows until After has run.
 * Dispose releases the manager and requires that no clip or voice is left, which makes each test a
 * check for leaks too.
 */
namespace Velquor.Tests.Core;

public sealed class SoundManagerTests : IDisposable
{
    private const int Effect = 1, Placed = 2, Music = 3;

    private readonly TestAudio _audio = new();
    private readonly CQ7SndMgr _sounds = new();
    /// <summary>
    /// One row for each way of playing: an effect without an iType, a placed effect and a streamed
    /// piece.
    /// </summary>
    private readonly GameTables _tables = new GameTables().Add("sound",
        new __TABLE_SOUND { dwID = Effect, szFN = "click.wav" },
        new __TABLE_SOUND { dwID = Placed, szFN = "heron.wav", iType = CQ7SndObj.SNDTYPE_3D },
        new __TABLE_SOUND { dwID = Music, szFN = "river.ogg", iType = CQ7SndObj.SNDTYPE_STREAM }).Start();

    private double _time = 100;

    public SoundManagerTests()
    {
        CQ7Base.HostClock = () => _time;
        CQ7Base.s_Options = new __Options { bSndEnable = true, bSndBgmEnable = true, bSndEffectEnable = true };
        Q7AudioBinding.Bind(_audio);
        _sounds.Init();
    }

    public void Dispose()
    {
        // Release has to come before the checks, and the back end must stay bound until both have
        // passed, since the unloading goes through it.
        _sounds.Release();
        Assert.Empty(_audio.Clips);
        Assert.Empty(_audio.Voices);
        TestAudio.Unbind();
        _tables.Dispose();
    }

    /// <summary>
    /// Plays one frame: the clock moves first, so that Tick sees the new time.
    /// </summary>
    private void After(double seconds)
    {
        _time += seconds;
        _sounds.Tick();
    }

    [Fact]
    public void Music_begins_after_its_delay_fades_in_and_out_and_frees_its_voice()
    {
        var music = _sounds.CreateStreamObj(Music)!;
        music.SetMaxVolume(0.8f);
        music.Looping(true);
        music.Play(delay: 3, fadeIn: 2);
        Assert.True(music.IsStarted() && music.IsPlayingNow());
        // The voice exists from the call of Play on, but is not started until the delay has
        // passed.
        var voice = _audio.Only;
        Assert.Equal((true, true, 0), (voice.Loop, voice.Relative, voice.Starts));
        After(2.9);
        Assert.Equal(0, voice.Starts);
        After(0.1);
        Assert.Equal((1, 0f), (voice.Starts, voice.Gain));
        After(0.5);
        // A quarter of the two seconds gives a quarter of the highest volume: 0.8 * 0.5 / 2 = 0.2.
        Assert.Equal(0.2f, voice.Gain, 1e-4f);
        // The clock stands still here, so this call must not move the fade on; the full 0.8 is
        // still due 1.5 seconds later.
        _sounds.Tick(); // a second time in the frame
        After(1.5);
        Assert.Equal(0.8f, voice.Gain);

        music.Stop(4);
        Assert.False(music.IsStarted());
        After(1);
        // One of four seconds takes away a quarter of 0.8.
        Assert.Equal(0.6f, voice.Gain, 1e-4f);
        After(3);
        Assert.Equal((false, 0f), (voice.Playing, voice.Gain));
        Assert.Empty(_audio.Voices);
        // The voice is gone but the clip stays loaded, because the music object still exists.
        Assert.Equal(["river.ogg"], _audio.Clips);
    }

    [Fact]
    public void Music_that_is_stopped_while_it_fades_in_gets_no_louder()
    {
        var music = _sounds.CreateStreamObj("river.ogg")!;
        music.Play(fadeIn: 10);
        After(0);
        After(2);
        music.Stop(2);
        After(1);
        // After 2 of 10 seconds the gain is 0.2. The fade-out starts from there and not from the
        // full volume, so half of its two seconds leaves 0.1.
        Assert.Equal(0.1f, _audio.Only.Gain, 1e-4f);
    }

    [Fact]
    public void A_sound_that_plays_only_moves_and_one_that_fades_out_begins_anew()
    {
        var heron = _sounds.CreateObj(Placed, CQ7SndObj.SNDTYPE_3D)!;
        heron.Play(new __Vector3(1, 2, 3));
        var voice = _audio.Only;
        Assert.Equal((false, 1f, 1, 1f), (voice.Relative, voice.Position.x, voice.Starts, voice.Gain));
        heron.Play(new __Vector3(4, 5, 6));
        // Still one start: playing a sound that is already playing only changes its position.
        Assert.Equal((4f, 1), (voice.Position.x, voice.Starts));
        heron.Stop(1);
        After(0.5);
        heron.Play();
        // Playing during the fade-out counts as a new start at full gain, and without an argument
        // the position goes back to zero.
        Assert.Equal((0f, 2, 1f), (voice.Position.x, voice.Starts, voice.Gain));
        After(0);
        voice.Playing = false;
        // The object learns that its voice has ended only in the next Tick, so it still reports
        // playing here.
        Assert.True(heron.IsPlayingNow());
        After(0.1);
        Assert.False(heron.IsPlayingNow() || heron.IsStarted());
        Assert.Empty(_audio.Voices);
    }

    [Fact]
    public void An_effect_file_has_one_sound_whoever_asks_for_it()
    {
        var click = _sounds.CreateObj("click.wav", CQ7SndObj.SNDTYPE_2D)!;
        // The file name is matched without regard to case, and the type of the first request
        // stays.
        Assert.Same(click, _sounds.CreateObj("CLICK.wav", CQ7SndObj.SNDTYPE_3D));
        Assert.Equal(CQ7SndObj.SNDTYPE_2D, click.GetSndType());
        Assert.True(_sounds.Preload25(Effect) && !_sounds.Preload25(Music));
        click.Play();
        var mine = click;
        _sounds.ReleaseObj(ref mine!);
        Assert.Null(mine);
        // Releasing clears the caller's reference only; the shared effect plays on.
        Assert.True(click.IsPlayingNow());
        click.SetVolume(0.3f);
        click.SetMaxVolume(0.5f);
        // The maximum is a ceiling and not a new volume: 0.3 stays below 0.5, while 0.8 is cut to
        // it.
        Assert.Equal(0.3f, _audio.Only.Gain);
        click.SetVolume(0.8f);
        click.SetMaxVolume(0.5f);
        Assert.Equal(0.5f, _audio.Only.Gain);

        var one = _sounds.CreateObj(Music, CQ7SndObj.SNDTYPE_STREAM);
        var other = _sounds.CreateObj(Music, CQ7SndObj.SNDTYPE_STREAM);
        Assert.NotSame(one, other);
        Assert.Equal(["click.wav", "river.ogg"], _audio.Clips);
        _sounds.ReleaseObj(ref one);
        // Streams are separate objects over one loaded clip, which goes with the last of them.
        Assert.Equal(["click.wav", "river.ogg"], _audio.Clips);
        _sounds.ReleaseObj(ref other);
        Assert.Equal(["click.wav"], _audio.Clips);
    }

    [Fact]
    public void Sounds_that_nobody_keeps_go_when_they_end()
    {
        Assert.True(_sounds.PlayOnceAndRelease(Music));
        Assert.True(_sounds.PlayOnceAndRelease(Placed, new __Vector3(7, 0, 0)));
        Assert.Equal(7, _audio.Voices[1].Position.x);
        _audio.Voices[0].Playing = false;
        After(0.1);
        Assert.Equal("heron.wav", _audio.Only.File);
        // The streamed clip is unloaded with its sound, while that of the effect stays loaded,
        // even after its voice has gone further down.
        Assert.Equal(["heron.wav"], _audio.Clips);

        Assert.True(_sounds.PlayOnceAndRelease(Music));
        _sounds.OfflineStopAllEffects();
        After(0.1);
        Assert.Empty(_audio.Voices);
        Assert.Equal(["heron.wav"], _audio.Clips);
    }

    [Fact]
    public void What_is_off_or_missing_does_not_play()
    {
        Assert.Null(_sounds.CreateObj(99, CQ7SndObj.SNDTYPE_2D));
        Assert.Null(_sounds.CreateObj("", CQ7SndObj.SNDTYPE_2D));
        Assert.Null(_sounds.CreateObj("no.wav", CQ7SndObj.SNDTYPE_2D));
        Assert.Null(_sounds.CreateStreamObj("no.ogg"));
        Assert.False(_sounds.PlayOnceAndRelease(99));

        var music = _sounds.CreateStreamObj(Music);
        CQ7Base.s_Options!.bSndBgmEnable = false;
        music!.Play();
        // The option is read again on Play, so an object made while music was on stays silent.
        Assert.False(music.IsStarted() || _sounds.PlayOnceAndRelease(Music));
        Assert.Null(_sounds.CreateStreamObj(Music));
        _sounds.ReleaseStreamObj(ref music);
        After(0.1);
        Assert.Empty(_audio.Clips);

        CQ7Base.s_Options.bSndEffectEnable = false;
        Assert.Null(_sounds.CreateObj(Effect, CQ7SndObj.SNDTYPE_2D));
        Assert.False(_sounds.PlayOnceAndRelease(Effect));
        CQ7Base.s_Options.bSndEffectEnable = true;
        Assert.NotNull(_sounds.CreateObj(Effect, CQ7SndObj.SNDTYPE_2D));
        _sounds.SetEnable(false);
        // SetEnable(false) wins over options that allow effects.
        Assert.Null(_sounds.CreateObj(Effect, CQ7SndObj.SNDTYPE_2D));
    }

    [Fact]
    public void Objects_outlive_their_manager_in_silence()
    {
        var click = _sounds.CreateObj(Effect, CQ7SndObj.SNDTYPE_2D);
        click!.Play();
        // A second Init drops the voices and clips of the first. Objects made before it must still
        // accept calls, but do nothing and have an empty file name.
        _sounds.Init();
        Assert.Empty(_audio.Voices);
        click.Play();
        click.Stop(1);
        Assert.Equal("", click.FileName());
        _sounds.ReleaseObj(ref click);
        Assert.Null(click);
        Assert.Empty(_audio.Clips);
    }
}
