/*
 * Gives a zone's callers static entry points with empty bodies: each returns at once, keeps no
 * state and throws nothing, so their order does not matter.
 */
namespace Velquor.View;

// What a zone shows besides its scene: signatures only.

public static class OmbraShapeVisual
{
    public static void Clear()
    {
    }
}

public static class OmbraChrVisual
{
    public static void ClearCaches25()
    {
    }
}

public static class ZoneBakeHost
{
    public static void Clear()
    {
    }
}

public static class ZoneMobileTextures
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
