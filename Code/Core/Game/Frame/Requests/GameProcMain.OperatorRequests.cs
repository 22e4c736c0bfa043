using static Velquor.Protocol.Packets;

namespace Velquor.Core;

// What only an operator's server will grant.
public partial class CGameProcMain
{
    private const int LongestOperatorTarget = 19;

    public void MsgSend_Weather(int iWeather, int iPercent)
    {
        if (iWeather is >= WEATHER_FINE and <= WEATHER_SNOW && iPercent is >= 0 and <= 100)
            Send(Request(WIZ_WEATHER).U8((byte)iWeather).I16((short)iPercent));
    }

    /// <summary>Sets the time of day; year, month and day are sent as 0.</summary>
    public void MsgSend_Time(int iHour, int iMin) => Send(Request(WIZ_TIME).I16(0).I16(0).I16(0).I16((short)iHour).I16((short)iMin));

    /// <summary>One of the OPERATOR_ commands, against the player of that name.</summary>
    public void MsgSend_Administrator(byte eSP, string? szID)
    {
        if (szID is { Length: > 0 and <= LongestOperatorTarget })
            Send(Request(WIZ_OPERATOR).U8(eSP).Text16(szID));
    }
}
