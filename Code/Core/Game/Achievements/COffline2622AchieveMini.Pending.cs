/*
 * Gives Follow an empty body, so calling it changes nothing.
 */
namespace Velquor.Core;

public static partial class COffline2622AchieveMini
{
    public static void Follow(CUITitle25 titles)
    {
    }
}
