namespace Velquor.Core;

// The options and help windows: signatures only.

public static class CUIOption
{
    public static Func<string>? HostIniPath;
    public static Action<bool, int, int, bool>? HostApplyScreen;
    public static Action<int>? HostSetUIScale;
    public static Action? HostOpenGameSettings25;
    public static Action<int, int, int>? HostAfterSave25;

    public static void Open()
    {
    }

    public static void ApplySound25(bool musicOn, bool effectsOn)
    {
    }
}

public static class CUIQuenbyHelper25
{
    public static Action? HostLowestPreset25;

    public static void LoadHelpTables25(string tail)
    {
    }
}
