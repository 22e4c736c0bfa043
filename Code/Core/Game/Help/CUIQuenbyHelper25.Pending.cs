namespace Velquor.Core;

public static partial class CUIQuenbyHelper25
{
    public static Action? HostLowestPreset25;

    public static void LoadHelpTables25(string tail)
    {
    }
}
