namespace Velquor.Core;

/// <summary>One change in a sky's day.</summary>
public sealed class __SKY_DAYCHANGE
{
    public string szName = "";

    /// <summary>One of the SDC_ kinds of <see cref="Q7SkyMngDef"/>, which says what the parameters mean.</summary>
    public int eSkyDayChange = Q7SkyMngDef.SDC_UNKNOWN;

    /// <summary>The game second of the day at which it starts.</summary>
    public uint dwWhen;

    public uint dwParam1, dwParam2;

    /// <summary>The length of its fade in real seconds.</summary>
    public float fHowLong;

    public void Init() => Init("", Q7SkyMngDef.SDC_UNKNOWN, 0, 0, 0, 0);

    public void Init(string name, int kind, uint when, uint param1, uint param2, float howLong)
    {
        szName = name;
        eSkyDayChange = kind;
        dwWhen = when;
        dwParam1 = param1;
        dwParam2 = param2;
        fHowLong = howLong;
    }

    public __SKY_DAYCHANGE Clone() => (__SKY_DAYCHANGE)MemberwiseClone();

    /// <summary>The real seconds that are left of the fade at a game time. None before it starts: then it is yesterday's.</summary>
    public float SecondsLeft(uint gameTime) => Math.Max(0, fHowLong - unchecked(gameTime - dwWhen) * Q7SkyMngDef.TIME_GAME_PER_REAL);
}
