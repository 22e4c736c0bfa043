using static Velquor.Core.Q7SkyMngDef;

namespace Velquor.Core;

// The changes of the day, played as the clock reaches them.
public sealed partial class CQ7SkyMng
{
    private const float SizeUnit = 1000;

    /// <summary>In the order of their times.</summary>
    public readonly List<__SKY_DAYCHANGE> m_DayChanges = [];

    /// <summary>The next one to be played.</summary>
    public int m_iDayChangeCurPos;

    /// <summary>The last change of a kind before a position, else yesterday's last; -1 for none.</summary>
    public int GetLatestChange(int kind, int position)
    {
        var count = m_DayChanges.Count;
        var start = position > 0 && position <= count ? position : count;
        for (var back = 1; back <= count; back++)
        {
            var index = (start - back + count) % count;
            if (m_DayChanges[index].eSkyDayChange == kind)
                return index;
        }
        return -1;
    }

    /// <summary>The position that the day will have reached so many real seconds after a game time.</summary>
    public int GetDayChangePos_AfterNSec(uint gameTime, float seconds)
    {
        var target = gameTime + (uint)(seconds * TIME_REAL_PER_GAME);
        return target > SecondsPerDay ? FirstNotBefore(target % SecondsPerDay, 0) : FirstNotBefore(target, m_iDayChangeCurPos);
    }

    /// <summary>Starts a change so far into its fade that it has some seconds left.</summary>
    public void ChangeSky(__SKY_DAYCHANGE? change, float takeTime)
    {
        if (change == null)
            return;
        var done = change.fHowLong > 0 ? 1 - takeTime / change.fHowLong : 1;
        var kind = change.eSkyDayChange;
        switch (kind)
        {
            case SDC_SKYCOLOR: Fade(m_pSky?.m_SkyColor, change.dwParam1); break;
            case SDC_FOGCOLOR: Fade(m_pSky?.m_FogColor, change.dwParam1); break;
            case SDC_CLOUD1COLOR: Fade(m_pCloud?.m_Color1, change.dwParam1); break;
            case SDC_CLOUD2COLOR: Fade(m_pCloud?.m_Color2, change.dwParam1); break;
            case SDC_CLOUDTEX: m_pCloud?.SetCloud(change.dwParam1, change.dwParam2, takeTime); break;
            case SDC_STARCOUNT: m_pStar?.SetStar((int)change.dwParam1, takeTime); break;
            case SDC_MOONPHASE: m_pMoon?.SetMoonPhase(m_pMoon.GetMoonPhaseIndex() + 1); break;
            case >= SDC_SUNCOLOR and <= SDC_FLARECOLOR when m_pSun?.m_Parts[kind - SDC_SUNCOLOR] is { } part:
                Fade(part.Color, change.dwParam1);
                part.Delta.ChangeDelta(change.dwParam2 / SizeUnit, change.fHowLong);
                part.Delta.SetPercentage(done);
                break;
            case >= SDC_LIGHT0COLOR and <= SDC_LIGHT2COLOR:
                Fade(m_pLightColorDiffuses[kind - SDC_LIGHT0COLOR], change.dwParam1);
                Fade(m_pLightColorAmbients[kind - SDC_LIGHT0COLOR], change.dwParam2);
                break;
        }

        void Fade(CQ7ColorChange? color, uint to)
        {
            color?.ChangeColor(to, change.fHowLong);
            color?.SetPercentage(done);
        }
    }

    private int FirstNotBefore(uint gameTime, int position)
    {
        while (position < m_DayChanges.Count && m_DayChanges[position].dwWhen < gameTime)
            position++;
        return Math.Min(position, m_DayChanges.Count - 1);
    }

    private __SKY_DAYCHANGE? LatestChange(int kind, int position) => GetLatestChange(kind, position) is >= 0 and var at ? m_DayChanges[at] : null;

    // A fade that is still running has to start from the change before it. Bad weather dims the colour that it has come to.
    private void CatchUp(uint gameTime)
    {
        m_iDayChangeCurPos = FirstNotBefore(gameTime, 0);
        for (var kind = 0; kind < NUM_SKYDAYCHANGE; kind++)
        {
            if (kind == SDC_MOONPHASE || GetLatestChange(kind, m_iDayChangeCurPos) is not (>= 0 and var latest))
                continue;
            var left = m_DayChanges[latest].SecondsLeft(gameTime);
            if (left > 0)
                ChangeSky(LatestChange(kind, latest), 0);
            ChangeSky(m_DayChanges[latest], left);
        }
        if (m_eWeather is SW_RAINY or SW_SNOW)
            DarkenAtOnce();
    }

    /// <summary>Plays what has become due, and gives the game's time of day.</summary>
    private uint TickSchedule()
    {
        var gameTime = Now;
        if (m_DayChanges.Count == 0)
            return gameTime;
        if (gameTime > SecondsPerDay)
        {
            BeginNextDay();
            gameTime -= SecondsPerDay;
        }
        PlaceSunAndMoon(m_iHourFix >= 1 ? CONVERT_SEC(m_iHourFix, 0, 0) : gameTime);
        while (m_iDayChangeCurPos < m_DayChanges.Count && m_DayChanges[m_iDayChangeCurPos] is var change && change.dwWhen < gameTime)
        {
            if (!WeatherHolds(change.eSkyDayChange))
                ChangeSky(change, change.SecondsLeft(gameTime));
            m_iDayChangeCurPos++;
        }
        PlayWeatherChanges(gameTime);
        return gameTime;
    }
}
