/*
 * Runs the sound manager and the audio system on a headless loop, without a client or a server,
 * and measures the samples that come out. The constructor sets up static state that the whole
 * process shares, and Dispose takes it down again. The tests that listen create their sounds, wait
 * in UntilLoaded and then let frames pass through Strength, which gathers the samples of just
 * those frames. One test switches the gathering off and counts allocated bytes instead.
 */
namespace Velquor.Tests.Practice;

/// <summary>The game's core plays the realm's sounds, and the test listens.</summary>
public sealed class HeardRealmTests : IDisposable
{
    /// <summary>
    /// 48,000 samples a second over 60 frames are 800 for one ear, so a frame brings 1,600.
    /// </summary>
    private const int FrameSamples = 48_000 / 60 * 2; // for both ears

    private readonly List<float> _heard = [];

    public HeardRealmTests()
    {
        Loop.Init(new LoopOptions { Headless = true });
        ComponentTypes.Register(typeof(AudioCatalog).Assembly);
        Assets.AddCatalog(Path.Combine(BuiltContent.Folder, Assets.PlatformFolder, PackageWriter.CatalogName), "realm");
        ContentFolders.BuiltIn = BuiltContent.Folder;
        CGameBase.StaticMemberInit();
        CQ7Base.HostClock = static () => Clock.Unscaled;
        CQ7Base.s_Options = new __Options { bSndEnable = true, bSndBgmEnable = true, bSndEffectEnable = true };
        AudioSystem.Install();
        CQ7Base.s_SndMgr.Init();
        Sound.Heard = samples => _heard.AddRange(samples);
    }

    public void Dispose()
    {
        CQ7Base.s_SndMgr.Release();
        CGameBase.StaticMemberRelease();
        Assets.RemoveCatalog("realm");
        Loop.Init(new LoopOptions { Headless = true });
    }

    // The strength of what is heard during some frames
    private float Strength(int frames)
    {
        // What was heard earlier is thrown away, so the result, a root mean square, covers these
        // frames only. A call whose result is ignored just lets time pass.
        _heard.Clear();
        for (var i = 0; i < frames; i++)
        {
            CQ7Base.s_SndMgr.Tick();
            Loop.Step();
        }
        // A silent frame has to deliver its samples too: 60 frames make 96,000. With fewer, the
        // mean would cover another length of time than the caller asked for.
        Assert.Equal(frames * FrameSamples, _heard.Count);
        return MathF.Sqrt(_heard.Sum(sample => sample * sample) / _heard.Count);
    }

    /// <summary>
    /// Strength(1) is the step between two looks: it runs one frame so that loading can go on, and
    /// the next call discards what that frame played.
    /// </summary>
    private void UntilLoaded() =>
        Patience.Until(static () => AudioSystem.Describe().Contains("yukleniyor=0", StringComparison.Ordinal), () => Strength(1));

    [Fact]
    public void A_button_clicks()
    {
        var button = new CQ7UIButton();
        var layout = new UifNode { Type = UiNodeType.Button, Region = new _RECT(0, 0, 40, 20), Payload = new UifButton(@"Snd\over.wav", @"Snd\click.wav") };
        using var reader = new FileReader();
        Assert.True(reader.OpenMemory(UifWriter.Write(layout), "button.uif"));
        Assert.True(button.Load(reader));

        var point = new _POINT(5, 5);
        button.MouseProc(0, point, point);
        // Asks for the click early, so that UntilLoaded waits for it too and the six frames after
        // the press are not spent on loading.
        CQ7Base.s_SndMgr.CreateObj(@"Snd\click.wav", CQ7SndObj.SNDTYPE_2D);
        UntilLoaded();
        Strength(20); // the pointer came over it
        // The sound of the pointer has to be over, or it could pass for the click.
        Assert.Equal(0, Strength(5));
        button.MouseProc(Q7UIDef.UI_MOUSE_LBCLICK, point, point);
        button.MouseProc(Q7UIDef.UI_MOUSE_LBCLICKED, point, point);
        Assert.InRange(Strength(6), 0.03f, 0.4f);
        Strength(6);
        Assert.Equal(0, Strength(5));
    }

    [Fact]
    public void Music_follows_the_options_also_when_it_was_off_at_the_start()
    {
        CHaldrethMain.s_bSndMgrInited = true;
        CQ7Base.s_Options!.bSndBgmEnable = false;
        // The second round switches the music on after it had been playing and was switched off,
        // the first after it was off from the start.
        foreach (var _ in (ReadOnlySpan<int>)[1, 2])
        {
            CUIOption.ApplySound25(music: true, effects: true);
            UntilLoaded();
            Assert.InRange(Strength(120), 0.01f, 0.4f);
            CUIOption.ApplySound25(music: false, effects: true);
            Strength(5);
            Assert.Equal(0, Strength(5));
        }
        CQ7Base.s_SndMgr.ReleaseStreamObj(ref CGameProcedure.s_pSnd_BGM);
        CHaldrethMain.s_bSndMgrInited = false;
    }

    [Fact]
    public void Music_fades_in_goes_round_and_fades_out()
    {
        var music = CQ7Base.s_SndMgr.CreateStreamObj(@"Snd\Intro_Old_Sound.ogg")!;
        UntilLoaded();
        music.Looping(true);
        music.Play(fadeIn: 4);
        // The fade of 4 seconds takes 240 frames. These are its first second, its second one, and
        // then its last two with one more at full strength.
        float begin = Strength(60), later = Strength(60), full = Strength(180);
        Assert.True(begin > 0 && begin < later / 2 && later < full, $"{begin} {later} {full}");
        Strength(70 * 60); // beyond its end
        // Music that had stopped at its end would give 0 here. The piece is not equally loud
        // throughout, hence a factor of three either way.
        Assert.InRange(Strength(120), full / 3, full * 3);
        music.Stop(2);
        float fading = Strength(60), faded = Strength(60);
        Assert.True(fading > faded && faded > 0, $"{fading} {faded}");
        // The 120 frames just measured are the whole fade of 2 seconds; two more let it come to
        // rest.
        Strength(2);
        Assert.Equal(0, Strength(10));
        Assert.Equal(0, AudioSystem.ActiveCount);
    }

    [Fact]
    public void Frames_in_which_music_and_a_sound_of_the_world_play_allocate_nothing()
    {
        var music = CQ7Base.s_SndMgr.CreateStreamObj(@"Snd\Portu_bgm.ogg")!;
        var heron = CQ7Base.s_SndMgr.CreateObj(@"Snd\heron.wav", CQ7SndObj.SNDTYPE_3D)!;
        UntilLoaded();
        music.Play(fadeIn: 1);
        heron.Looping(true);
        heron.Play(new __Vector3(3, 0, 0));
        // The list of heard samples would grow, and its memory would be counted as the game's.
        Sound.Heard = null;
        // Work done only once, such as compiling methods, falls into these frames and not into the
        // 60 that are counted.
        Frames(120);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Frames(60);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        static void Frames(int count)
        {
            for (var i = 0; i < count; i++)
            {
                // The listener moves in each frame, so distance and direction to the heron change
                // while the bytes are counted.
                CQ7SndObj.SetListenerPos(new __Vector3(i, 0, 0));
                CQ7SndObj.SetListenerOrientation(new __Vector3(i, 0, 1), new __Vector3(0, 1, 0));
                CQ7Base.s_SndMgr.Tick();
                Loop.Step();
            }
        }
    }

    [Fact]
    public void Every_sound_of_the_table_can_be_played()
    {
        var table = new CQ7TableBase<__TABLE_SOUND>();
        Assert.True(CQ7TableBaseImpl.LoadFromFile(table, @"Data\sound.tbl"));
        foreach (var (id, row) in table)
            Assert.True(CQ7Base.s_SndMgr.PlayOnceAndRelease((int)id), $"{id}: {row.szFN}");
        Assert.Equal("", AudioSystem.MissedNames());
    }
}
