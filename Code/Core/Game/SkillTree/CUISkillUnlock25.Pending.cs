/*
 * An Open25 whose body is empty: calling it opens nothing.
 */
namespace Velquor.Core;

public static partial class CUISkillUnlock25
{
    public static void Open25()
    {
    }
}
