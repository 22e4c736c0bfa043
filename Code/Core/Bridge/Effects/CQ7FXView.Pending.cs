/*
 * Holds an optional shadow test, which is null until set and again after ForgetShadowTest, and a
 * shadow call that draws nothing and returns 0.
 */
namespace Velquor.Core;

public static partial class CQ7FXView
{
    public static Func<float, float, bool>? HostShadowSuppress25;

    [Reset(Lifetime.Host)]
    private static void ForgetShadowTest() => HostShadowSuppress25 = null;

    public static int DrawShadowIndexedUP(
        IDirect3DDevice9 dev, int primType, int minIndex, int numVertices, int primCount, ushort[] indices, __VertexT1[] vertices) => 0;
}
