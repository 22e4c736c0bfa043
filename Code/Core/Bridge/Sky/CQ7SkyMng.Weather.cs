using static Velquor.Core.Q7CloudDef;
using static Velquor.Core.Q7SkyMngDef;

namespace Velquor.Core;

// Rain and snow darken the sky by changes of their own, and hold back those of the day.
public sealed partial class CQ7SkyMng
{
    public const byte SW_CLEAR = 1, SW_RAINY = 2, SW_SNOW = 3;

    private const float WeatherFadeSeconds = 10, SoundFadeIn = 2, SoundFadeOut = 5, LoudestWeather = 0.7f;
    private const uint DarkeningDelay = 10;
    private const int SnowSound = 200, RainSound = 201;

    private static readonly (string Name, int Kind)[] s_restoredByClearing =
    [
        ("Sun", SDC_SUNCOLOR), ("Flare", SDC_FLARECOLOR), ("Glow", SDC_GLOWCOLOR), ("Sky", SDC_SKYCOLOR), ("Fog", SDC_FOGCOLOR),
        ("Cloud1", SDC_CLOUD1COLOR), ("Cloud2", SDC_CLOUD2COLOR), ("CloudTex", SDC_CLOUDTEX),
        ("Light0", SDC_LIGHT0COLOR), ("Light1", SDC_LIGHT1COLOR), ("Light2", SDC_LIGHT2COLOR),
    ];

    /// <summary>Played once, in the order of their times.</summary>
    public readonly List<__SKY_DAYCHANGE> m_WeatherChanges = [];

    public int m_iWeatherChangeCurPos;
    public byte m_eWeather = SW_CLEAR;
    public int m_iWeatherPercentHost;
    public CQ7SndObj? m_pSnd_Weather_Rain, m_pSnd_Weather_Snow;

    // The sound of what falls, 0 for none, and how loud it gets.
    private int _weatherSound;
    private float _weatherVolume;

    private readonly CQ7GlobalEffectMng _falling = new() { FullDensity = 0.03f };

    public CQ7GERain? m_pGERain => _falling.m_pGERain;

    public CQ7GESnow? m_pGESnow => _falling.m_pGESnow;

    /// <summary>Takes the weather and its strength. The sky changes only when bad weather begins or ends.</summary>
    public void SetWeather(int eWeather, int iPercentage)
    {
        var before = m_eWeather;
        (m_eWeather, m_iWeatherPercentHost) = ((byte)eWeather, iPercentage);
        if (m_eWeather == SW_CLEAR && before != SW_CLEAR)
        {
            QueueClearing();
            _falling.WeatherSetClean();
            Hear(0, 0);
        }
        else if (m_eWeather is SW_RAINY or SW_SNOW && before == SW_CLEAR)
        {
            QueueDarkening(iPercentage);
            StartFalling(iPercentage);
        }
        else if (m_eWeather is SW_RAINY or SW_SNOW && before != m_eWeather)
        {
            StartFalling(iPercentage); // rain turns into snow, or snow into rain
        }
    }

    /// <summary>Ends the sound of the weather at once. To release it is not enough, since the manager keeps it for whoever asks next.</summary>
    public void ReleaseSound()
    {
        _weatherSound = 0;
        m_pSnd_Weather_Rain?.Stop();
        m_pSnd_Weather_Snow?.Stop();
        s_SndMgr.ReleaseObj(ref m_pSnd_Weather_Rain);
        s_SndMgr.ReleaseObj(ref m_pSnd_Weather_Snow);
    }

    // Begins what should be heard and is not: the player may switch the sounds on while it rains.
    private static void Loop(ref CQ7SndObj? sound, int id, float volume)
    {
        if (sound is { } playing && playing.IsStarted())
            return;
        sound = s_SndMgr.CreateObj(id, CQ7SndObj.SNDTYPE_3D);
        sound?.SetMaxVolume(volume);
        sound?.Looping(true);
        sound?.Play(null, 0, SoundFadeIn);
    }

    // The server tells time and weather at once: what the hour has made of a colour shows only with the next step.
    private static uint Dimmed(CQ7ColorChange? color, float factor) =>
        (new __ColorValue(color?.Reached ?? 0) * factor).ToD3DCOLOR() | CQ7ColorChange.AlphaMask;

    private static (uint First, uint Second) CloudsOf(int percent) => percent switch
    {
        > 80 => (CLOUD_OVERCAST, CLOUD_DENSE),
        > 60 => (CLOUD_DENSE, CLOUD_STREAKS),
        > 40 => (CLOUD_STREAKS, CLOUD_TATTERS),
        _ => (CLOUD_TATTERS, CLOUD_PUFFS),
    };

    private bool WeatherHolds(int kind) => m_eWeather != SW_CLEAR && kind is SDC_SKYCOLOR or SDC_FOGCOLOR or (>= SDC_SUNCOLOR and <= SDC_CLOUDTEX);

    private void StartFalling(int percent)
    {
        if (m_eWeather == SW_SNOW)
        {
            _falling.WeatherSetSnow(percent);
            Hear(SnowSound, percent);
        }
        else
        {
            _falling.WeatherSetRainy(percent);
            Hear(RainSound, percent);
        }
    }

    private void Hear(int sound, int percent)
    {
        (_weatherSound, _weatherVolume) = (sound, LoudestWeather * percent / 100);
        if (sound != RainSound)
            m_pSnd_Weather_Rain?.Stop(SoundFadeOut);
        if (sound != SnowSound)
            m_pSnd_Weather_Snow?.Stop(SoundFadeOut);
    }

    private void TickSound()
    {
        if (_weatherSound == RainSound)
            Loop(ref m_pSnd_Weather_Rain, RainSound, _weatherVolume);
        else if (_weatherSound == SnowSound)
            Loop(ref m_pSnd_Weather_Snow, SnowSound, _weatherVolume);
    }

    private void QueueClearing()
    {
        const uint usualSize = 100;
        var now = Now;
        var position = GetDayChangePos_AfterNSec(now, WeatherFadeSeconds);
        ClearWeatherChanges();
        foreach (var (name, kind) in s_restoredByClearing)
        {
            var (first, second) = kind == SDC_CLOUDTEX ? (CLOUD_WISPS, CLOUD_PUFFS) : (CQ7ColorChange.White, usualSize);
            var scheduled = LatestChange(kind, position);
            Queue(name, kind, now, scheduled?.dwParam1 ?? first, scheduled?.dwParam2 ?? second);
        }
    }

    // The brighter the day, the more the weather takes of its light.
    private void QueueDarkening(int percent)
    {
        const uint black = CQ7ColorChange.AlphaMask;
        var now = Now;
        var due = now + DarkeningDelay;
        var support = LatestChange(SDC_LIGHT1COLOR, GetDayChangePos_AfterNSec(now, WeatherFadeSeconds));
        var day = new __ColorValue(support?.dwParam1 ?? CQ7ColorChange.White);
        var sky = (100 - percent) * 0.3f / 100 + 0.5f;
        var light = 1 - percent / 100f * 0.8f * (day.r + day.g + day.b) / 3;
        var clouds = CloudsOf(percent);

        ClearWeatherChanges();
        Queue("CloudTex", SDC_CLOUDTEX, now, clouds.First, clouds.Second);
        Queue("Sun", SDC_SUNCOLOR, due, black, SunSize(CQ7Sun.Disc));
        Queue("Flare", SDC_FLARECOLOR, due, black, SunSize(CQ7Sun.Flare));
        Queue("Glow", SDC_GLOWCOLOR, due, black, SunSize(CQ7Sun.Glow));
        Queue("Sky", SDC_SKYCOLOR, due, Dimmed(m_pSky?.m_SkyColor, sky), 0);
        Queue("Fog", SDC_FOGCOLOR, due, Dimmed(m_pSky?.m_FogColor, light), 0);
        Queue("Cloud1Color", SDC_CLOUD1COLOR, due, Dimmed(m_pCloud?.m_Color1, 0.75f * sky), 0);
        Queue("Cloud2Color", SDC_CLOUD2COLOR, due, Dimmed(m_pCloud?.m_Color2, 0.5f * sky), 0);
        for (var i = 0; i < MAX_GAME_LIGHT; i++)
            Queue("Light" + i, SDC_LIGHT0COLOR + i, due, Dimmed(m_pLightColorDiffuses[i], light), Dimmed(m_pLightColorAmbients[i], light));
    }

    private uint SunSize(int part) => (uint)((m_pSun?.m_Parts[part].Delta.Reached ?? 0) * SizeUnit);

    private void DarkenAtOnce()
    {
        QueueDarkening(m_iWeatherPercentHost);
        foreach (var change in m_WeatherChanges)
            ChangeSky(change, 0);
        ClearWeatherChanges();
    }

    private void Queue(string name, int kind, uint when, uint param1, uint param2)
    {
        var change = new __SKY_DAYCHANGE();
        change.Init(name, kind, when, param1, param2, WeatherFadeSeconds);
        m_WeatherChanges.Add(change);
    }

    private void PlayWeatherChanges(uint gameTime)
    {
        while (m_iWeatherChangeCurPos < m_WeatherChanges.Count && m_WeatherChanges[m_iWeatherChangeCurPos] is var change && change.dwWhen < gameTime)
        {
            ChangeSky(change, change.SecondsLeft(gameTime));
            m_iWeatherChangeCurPos++;
        }
        if (m_iWeatherChangeCurPos == m_WeatherChanges.Count)
            ClearWeatherChanges();
    }

    /// <summary>Takes the waiting changes along when the clock jumps; they would be hours late otherwise.</summary>
    private void MoveWeatherChanges(long seconds)
    {
        foreach (var change in m_WeatherChanges)
            change.dwWhen = (uint)Math.Max(0, change.dwWhen + seconds);
    }

    private void ClearWeatherChanges()
    {
        m_WeatherChanges.Clear();
        m_iWeatherChangeCurPos = 0;
    }

    private void ReleaseWeather()
    {
        ClearWeatherChanges();
        m_eWeather = SW_CLEAR;
        _falling.Release();
        ReleaseSound();
    }
}
