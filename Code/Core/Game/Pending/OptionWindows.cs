namespace Velquor.Core;

// The help window: signatures only.

public static class CUIQuenbyHelper25
{
    public static Action? HostLowestPreset25;

    public static void LoadHelpTables25(string tail)
    {
    }
}
