/*
 * Holds shadow settings and a shadow query that always answers false.
 */
namespace Velquor.View;

public sealed partial class CharacterView
{
    public static int ShadowMode = 1, ShadowMaxCasters = 10;

    public static bool RealShadowAt25(float x, float z) => false;
}
