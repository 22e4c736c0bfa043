using static Velquor.Core.Q7SkyMngDef;

namespace Velquor.Core;

// The game's calendar and time of day, which move sun and moon.
public sealed partial class CQ7SkyMng
{
    private const uint MillisecondsPerGameSecond = 100;
    private const int LastDay = 30, LastMonth = 12;

    /// <summary>The real clock in milliseconds when the game's was last set, and the game's time of day then.</summary>
    public uint m_dwCheckTick = Utilities.timeGetTime(), m_dwCheckGameTime;

    public int m_iYear, m_iMonth, m_iDay;

    /// <summary>From 1 on, sun and moon stand as at this hour.</summary>
    public int m_iHourFix;

    /// <summary>The game's time of day; it runs past midnight until a tick begins the new day.</summary>
    private uint Now => m_dwCheckGameTime + (uint)Math.Max(0, (int)(Utilities.timeGetTime() - m_dwCheckTick)) / MillisecondsPerGameSecond;

    public void SunAndMoonDirectionFixByHour(int hour) => m_iHourFix = hour;

    public void SetGameTime(int year, int month, int day, int hour, int min)
    {
        m_iYear = year;
        m_iMonth = month;
        m_iDay = day;
        SetMoonByCalendar();
        SetCheckGameTime(CONVERT_SEC(hour, min, 0));
    }

    public void GetGameTime(out int year, out int month, out int day, out int hour, out int min)
    {
        year = m_iYear;
        month = m_iMonth;
        day = m_iDay;
        (hour, min) = HourAndMinute(Now);
    }

    /// <summary>Sets the clock, and shows the sky as the day and the weather have made it by then.</summary>
    public void SetCheckGameTime(uint gameTime)
    {
        gameTime %= SecondsPerDay;
        MoveWeatherChanges((long)gameTime - Now);
        (m_dwCheckTick, m_dwCheckGameTime) = (Utilities.timeGetTime(), gameTime);
        PlaceSunAndMoon(gameTime);
        if (m_DayChanges.Count > 0)
            CatchUp(gameTime);
    }

    private static (int Hour, int Minute) HourAndMinute(uint gameTime) =>
        ((int)(gameTime / SecondsPerHour), (int)(gameTime % SecondsPerHour / SecondsPerMinute));

    private void SetMoonByCalendar() => m_pMoon?.SetMoonPhase(m_iMonth * LastDay + m_iDay);

    // At midnight the sun is straight below, and the moon straight above.
    private void PlaceSunAndMoon(uint gameTime)
    {
        var degrees = 360f * gameTime / SecondsPerDay;
        m_pSun?.SetCurAngle(degrees + 270);
        m_pMoon?.SetCurAngle(degrees + 90);
    }

    private void BeginNextDay()
    {
        m_dwCheckTick += (SecondsPerDay - m_dwCheckGameTime) * MillisecondsPerGameSecond;
        (m_dwCheckGameTime, m_iDayChangeCurPos) = (0, 0);
        MoveWeatherChanges(-SecondsPerDay);
        m_iDay++;
        SetMoonByCalendar();
        if (m_iDay > LastDay)
            (m_iDay, m_iMonth) = (0, m_iMonth + 1);
        if (m_iMonth > LastMonth)
            (m_iMonth, m_iYear) = (0, m_iYear + 1);
    }
}
