/*
 * Holds an ApplySetting with an empty body, so the level is ignored.
 */
namespace Velquor.View;

public sealed partial class CloakCloth
{
    public static void ApplySetting(int level)
    {
    }
}
