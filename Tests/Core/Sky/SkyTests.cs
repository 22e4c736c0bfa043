/*
 * Drives a CQ7SkyMng through a day that the tests write themselves: the constructor fills _file
 * with clouds and timed changes, Load stores it as z.sky and reads it into _sky, and Run ticks the
 * sky. The real clock stands still at 1000, so a test lets time pass by moving m_dwCheckTick back
 * before the next tick. The expected values follow from ten game seconds to one real second. The
 * tests of lamps and birds put their own files into the same SampleZone, and failures to load are
 * read from its Complaints.
 */
using static Velquor.Core.Q7CloudDef;
using static Velquor.Core.Q7SkyMngDef;

namespace Velquor.Tests.Core;

public sealed class SkyTests : IDisposable
{
    private const uint Night = 0xFF000020, Day = 0xFF6080C0;

    private readonly SampleZone _zone = new();
    private readonly CQ7SkyMng _sky = new();
    private readonly SkyFile _file = new() { Sun = "s.dxt", SunGlow = "g.dxt", SunFlare = "f.dxt", Moon = "m.dxt" };

    public SkyTests()
    {
        Utilities.HostRealTime = () => 1000;
        Array.Fill(_file.Clouds, "c.dxt");
        // The third value is the start in game seconds and the last one the duration in real
        // seconds. "late" starts at 23:59 and needs 60 real or 600 game seconds, so it ends only
        // after midnight.
        _file.Changes.AddRange(
        [
            new("dusk", SDC_SKYCOLOR, 18 * SecondsPerHour, Night, 0, 60), new("dawn", SDC_SKYCOLOR, 6 * SecondsPerHour, Day, 0, 60),
            new("light", SDC_LIGHT0COLOR, 6 * SecondsPerHour, Day, Night, 0), new("stars", SDC_STARCOUNT, 19 * SecondsPerHour, 900, 0, 5),
            new("late", SDC_FOGCOLOR, SecondsPerDay - 60, Night, 0, 60),
        ]);
    }

    /// <summary>
    /// At 6:05 the dawn has run 300 of its 600 game seconds, so each channel is half way from Night
    /// to Day: 00 to 60 gives 30, 00 to 80 gives 40, 20 to C0 gives 70. At 3:00 and 12:00 the stars
    /// and the fog come from changes that start later in the day, so the sky has to carry them over
    /// from the day before.
    /// </summary>
    [Theory]
    [InlineData(3, 0, Night)]
    [InlineData(6, 5, 0xFF304070)]
    [InlineData(12, 0, Day)]
    [InlineData(20, 0, Night)]
    public void The_sky_shows_what_the_day_has_made_of_it(int hour, int minute, uint color)
    {
        Load().SetGameTime(1, 1, 1, hour, minute);
        Run(4);
        Assert.Equal((color, CQ7Star.MaxStars, Night), (_sky.GetSkyColor(), _sky.m_pStar!.GetNumStar(), _sky.GetFogColor()));
        // The sun turns 15 degrees an hour and is not folded back at 360: 6:05 gives 270 + 90 +
        // 1.25 = 361.25.
        Assert.Equal(270 + 15 * hour + minute / 4f, _sky.m_pSun!.GetCurAngle(), .1f);
    }

    [Fact]
    public void Midnight_begins_the_next_day_and_takes_waiting_weather_along()
    {
        Load().SetGameTime(7, 12, 30, 23, 59);
        // 5.9 s are 59 game seconds, so the rain is asked for one game second before midnight,
        // with no tick in between. The 12 s that follow carry the clock over.
        _sky.m_dwCheckTick -= 5_900;
        _sky.SetWeather(CQ7SkyMng.SW_RAINY, 100);
        _sky.m_dwCheckTick -= 12_000;
        Run(1);
        _sky.GetGameTime(out var year, out var month, out var day, out var hour, out _);
        // Day 30 of month 12 ends the year, and the new date counts month and day from 0.
        Assert.Equal((8, 0, 0, 0), (year, month, day, hour));
        Assert.Equal(0xFF000010, _sky.GetSkyColor());
    }

    [Fact]
    public void Rain_holds_the_colours_of_the_sky_but_not_those_of_the_lights()
    {
        Load().SetGameTime(1, 1, 1, 5, 0);
        _sky.SetWeather(CQ7SkyMng.SW_RAINY, 100);
        // The first 20 s let the rain set in and lead to 5:03:20. Another 500 s are 5000 game
        // seconds and lead to 6:26:40, past the whole dawn. Light 0 has taken its dawn colour by
        // then, while the sky stays at half of Night.
        foreach (var seconds in new uint[] { 20, 500 })
        {
            _sky.m_dwCheckTick -= seconds * 1000;
            Run(1);
        }
        Assert.Equal((0xFF000010, Day), (_sky.GetSkyColor(), _sky.GetLightDiffuseColor(0)));
    }

    [Fact]
    public void Rain_dims_the_sky_of_whatever_hour_the_server_tells()
    {
        Load().SetGameTime(1, 1, 1, 5, 0);
        _sky.SetWeather(CQ7SkyMng.SW_RAINY, 100);
        _sky.m_dwCheckTick -= 20_000;
        Run(1);
        // A told hour works the dimmed colour out anew, forwards and backwards: half of 6080C0 is
        // 304060, and half of 000020 is 000010.
        foreach (var (hour, color) in new[] { (12, 0xFF304060), (5, 0xFF000010) })
        {
            _sky.SetGameTime(1, 1, 1, hour, 0);
            Run(4);
            Assert.Equal(color, _sky.GetSkyColor());
        }
    }

    /// <summary>
    /// Snow has to hold the dusk as it stood at 18:05, half way at 304070, and halve it to 182038.
    /// After the 20 s the clock is at 18:08:20, so a colour taken too late would come out darker.
    /// The cases are a sky that has ticked before, one that has not, and one that is told the hour
    /// again after the snow.
    /// </summary>
    [Theory]
    [InlineData(4, false)]
    [InlineData(0, false)]
    [InlineData(0, true)]
    public void Snow_in_the_evening_is_as_dark_for_who_comes_as_for_who_is_there(int framesBefore, bool isToldAgain)
    {
        Load().SetGameTime(1, 1, 1, 18, 5);
        Run(framesBefore);
        _sky.SetWeather(CQ7SkyMng.SW_SNOW, 100);
        if (isToldAgain)
            _sky.SetGameTime(1, 1, 1, 18, 5);
        _sky.m_dwCheckTick -= 20_000;
        Run(1);
        Assert.Equal(0xFF182038, _sky.GetSkyColor());
    }

    [Fact]
    public void Rain_turns_into_snow_under_the_same_sky()
    {
        Load().SetGameTime(1, 1, 1, 5, 0);
        _sky.SetWeather(CQ7SkyMng.SW_RAINY, 100);
        _sky.m_dwCheckTick -= 20_000;
        Run(1);
        var grey = _sky.GetSkyColor();
        _sky.SetWeather(CQ7SkyMng.SW_SNOW, 100);
        Assert.True(_sky.m_pGESnow!.IsActive());
        _sky.m_dwCheckTick -= 20_000;
        // The snow is active at once, but the rain object goes only when the change is over.
        // Dimming a second time would turn the blue of 10 into 08, so an equal colour proves that
        // it is dimmed once.
        Run(30 * 4);
        Assert.Equal((null, grey), (_sky.m_pGERain, _sky.GetSkyColor()));
    }

    [Fact]
    public void Two_new_kinds_of_cloud_fade_in_one_after_the_other()
    {
        var clouds = Load().m_pCloud!;
        // The 10 s are shared by two fades, counted here at 30 frames a second. After 6 s the
        // first new kind is in and the second is on its way in the third slot; after 11 s both are
        // in and that slot is empty.
        clouds.SetCloud(CLOUD_DENSE, CLOUD_OVERCAST, 10);
        Run(30 * 6);
        Assert.Equal((CLOUD_DENSE, CLOUD_WISPS, CLOUD_OVERCAST), (clouds.m_eCloud1, clouds.m_eCloud2, clouds.m_eCloud3));
        Run(30 * 5);
        Assert.Equal((CLOUD_DENSE, CLOUD_OVERCAST, CLOUD_NONE), (clouds.m_eCloud1, clouds.m_eCloud2, clouds.m_eCloud3));
    }

    [Fact]
    public void A_change_to_an_unknown_cloud_is_left_out()
    {
        _file.Changes.Add(new("", SDC_CLOUDTEX, 0, 6, 1, 0));
        // Only the bad change is dropped; the file still loads with the others, and the one
        // complaint names it.
        Assert.Equal(_file.Changes.Count - 1, Load().m_DayChanges.Count);
        Assert.Contains("z.sky", Assert.Single(_zone.Complaints));
    }

    [Fact]
    public void A_zone_without_its_sky_has_daylight_and_takes_time_and_weather()
    {
        // The table names z.sky, but no such file is put into the zone, so the world has to do
        // without it.
        CGameBase.s_pTbl_Zones.Find(1)!.szSkySetting = "z.sky";
        var world = _zone.Load().World;
        world.SetGameTimeWithSky(1, 1, 1, 0, 0);
        world.SetWeatherWithSky(CQ7SkyMng.SW_SNOW, 50);
        world.Tick();
        Assert.Contains("z.sky", Assert.Single(_zone.Complaints));
        // The cast keeps the lowest byte of the colour, its blue. Even at midnight it has to be of
        // medium brightness.
        Assert.InRange((byte)world.GetLightAmbientColorWithSky(0), 64, 192);
        // A manager that has loaded nothing has to accept a time without throwing.
        _sky.SetGameTime(1, 1, 1, 0, 0);
    }

    [Fact]
    public void A_damaged_sky_file_loads_or_is_named()
    {
        CQ7SkyMng.HostApply = _ => { };
        foreach (var copy in Fuzz.Copies(_file.ToArray(), 500))
        {
            _zone.Files["z.sky"] = copy;
            _zone.Log.Clear();
            // Single also fails when a refused file brings no complaint or several. The same _sky
            // goes on to the next copy, so it has to stay usable after a refusal too.
            Assert.True(_sky.LoadFromFile("z.sky") || _zone.Complaints.Single().Contains("z.sky"));
            _sky.SetGameTime(1, 1, 1, 18, 1);
            _sky.SetWeather(CQ7SkyMng.SW_RAINY, 70);
            Run(5);
            _sky.SetWeather(CQ7SkyMng.SW_CLEAR, 0);
        }
    }

    [Fact]
    public void Lamps_near_the_eye_take_the_free_slots_and_give_them_back()
    {
        var lights = new CLightMgr();
        _zone.Files["z.glo"] = Lamps();
        lights.Release();
        lights.LoadZoneLight("z.glo");
        // The lamps stand at x = 0 to 5, one more than the slots that get filled. From 101 lamp 0
        // is too far away while lamp 1, at 100, still shines, so lamp 5 takes over slot 0 and the
        // others keep theirs.
        Assert.Equal([0, 1, 2, 3, 4], Lit(eye: 0));
        Assert.Equal([5, 1, 2, 3, 4], Lit(eye: 101));
        Assert.Empty(Lit(eye: 300));

        float[] Lit(float eye)
        {
            CQ7Base.s_CameraData.vEye = new __Vector3(eye, 0, 0);
            lights.Tick();
            // OfType skips the empty slots and keeps the slot order, which the expected lists rely
            // on.
            return [.. lights.m_pActiveLight.Skip(LightMgrDef.LGT_ADDITIONAL0).OfType<CQ7Light>().Select(lamp => lamp.m_vPos.x)];
        }
    }

    [Fact]
    public void A_damaged_light_file_adds_no_lamp_when_it_is_named()
    {
        foreach (var copy in Fuzz.Copies(Lamps(), 500))
        {
            var lights = new CLightMgr();
            _zone.Files["z.glo"] = copy;
            _zone.Log.Clear();
            lights.LoadZoneLight("z.glo");
            var named = _zone.Complaints.Any(line => line.Contains("z.glo"));
            // A named file must leave no lamp behind, not even those read before the damage. A
            // copy without a complaint has to be longer than half the file, so a deep cut cannot
            // pass unnoticed.
            Assert.True(named ? lights.m_Lights.Count == 0 : copy.Length > Lamps().Length / 2);
            lights.Tick();
        }
    }

    /// <summary>
    /// The count decides the number of birds: two fly from the one name in the first case. RadiusY
    /// is required and Radius must not be 0, but a missing Speed is accepted, as the fourth case
    /// shows. A count far beyond the names is blamed on the list itself.
    /// </summary>
    [Theory]
    [InlineData("count = 2\nb.brd\n", "Radius = 10\nRadiusY = 2\nSpeed = 3\n", 2, null)]
    [InlineData("count = 2\nb.brd\n", "Radius = 0\nRadiusY = 2\nSpeed = 3\n", 0, "b.brd")]
    [InlineData("count = 1\nb.brd\n", "Radius = 10\n", 0, "b.brd")]
    [InlineData("count = 2\nnone.brd\nb.brd\n", "Radius = 10\nRadiusY = 2\n", 1, "none.brd")]
    [InlineData("count = 2000000000\nb.brd\n", "", 0, "z_Bird.lst")]
    public void Birds_fly_around_their_pivot_and_a_bad_one_costs_only_itself(string list, string rest, int flying, string? named)
    {
        CGameBase.s_pTbl_Zones.Find(1)!.szSkySetting = "z.sky";
        _zone.Files["z.sky"] = _file.ToArray();
        _zone.Files[@"misc\bird\z_Bird.lst"] = System.Text.Encoding.ASCII.GetBytes(list);
        _zone.Files["b.brd"] = System.Text.Encoding.ASCII.GetBytes("ResourceName = b.q7shape\nPivot = 50 20 50\n" + rest);
        _zone.Files["b.q7shape"] = new Q7Shape().ToArray();
        var world = _zone.Load().World;
        for (var frame = 0; frame < 100; frame++)
            world.Tick();
        var shapes = world.m_pBirdMng!.Birds().Select(bird => bird.Shape()).OfType<CQ7Shape>().ToArray();
        Assert.Equal((flying, Day), (shapes.Length, world.GetSkyColorWithSky()));
        // With Radius 10 and RadiusY 2 a bird is at most about 10.2 from its pivot, the root of
        // 104. The lower bound shows that it has left the pivot.
        Assert.All(shapes, shape => Assert.InRange((shape.m_vPos - new __Vector3(50, 20, 50)).Magnitude(), .1f, 11));
        // One complaint at most is allowed, even for a bad bird that is wanted twice. Where none
        // is expected, a complaint fails the test as well, since Contains throws on null.
        Assert.Equal(named == null ? [] : [true], _zone.Complaints.Select(line => line.Contains(named!)));
    }

    public void Dispose()
    {
        _sky.Dispose();
        _zone.Dispose();
    }

    private static byte[] Lamps()
    {
        var file = new GloFile();
        file.Lights.AddRange(Enumerable.Range(0, 6).Select(x => new GloFile.Light { Position = new(x, 0, 0) }));
        return file.ToArray();
    }

    /// <summary>
    /// Writes _file anew at each call, so a test can change it first.
    /// </summary>
    private CQ7SkyMng Load()
    {
        _zone.Files["z.sky"] = _file.ToArray();
        Assert.True(_sky.LoadFromFile("z.sky"));
        return _sky;
    }

    private void Run(int frames)
    {
        for (var frame = 0; frame < frames; frame++)
            _sky.Tick();
    }
}
