namespace Velquor.Core;

/// <summary>Names from the text table; empty for what it lacks.</summary>
public static class COffline2622Appearance
{
    public static string RaceName(int race) => CGameBase.GetTextByRace((sbyte)race, out var name) ? name : "";

    public static string ClassName(int job) => CGameBase.GetTextByClass((byte)job, out var name) ? name : "";
}
