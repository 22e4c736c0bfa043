/*
 * Offers a prefetch, an apply and a release that do nothing when called.
 */
namespace Velquor.View;

public static partial class ZoneMobileTextures
{
    public static void Prefetch(string scene)
    {
    }

    public static void Apply(Scene scene, string name)
    {
    }

    public static void Release(string scene)
    {
    }
}
