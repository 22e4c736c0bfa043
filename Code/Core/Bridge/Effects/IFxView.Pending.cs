/*
 * Sets the terms on which effect code hands its drawing to a view. IFxView takes effects by
 * integer handle, or a vertex array whose render states are gathered in FxPrimState. CQ7FXView
 * shares the current view and the counters among its users; the two draw calls here return 0 and
 * touch neither the device nor the counters.
 */
namespace Velquor.Core;

public interface IFxView
{
    int Play(string key, __Vector3 pos, __Vector3 dir, float scale, int target);
    void SetPosition(int handle, __Vector3 pos, __Vector3 dir);
    void Trigger(int handle);
    void Stop(int handle, bool immediately);
    void SetHdr(bool on);
    bool DrawPrimitive(in FxPrimState state, D3DVertex[] vertices, int count);
}

public struct FxPrimState
{
    public int PrimitiveType, SrcBlend, DestBlend, Cull, AlphaRef, ColorOp, ColorArg1, ColorArg2, AlphaOp, AlphaArg1, AlphaArg2;
    public int AddressU, AddressV, MagFilter;
    public IDirect3DTexture9? Tex;
    public bool AlphaBlend, AlphaTest, ZEnable, ZWrite, Shadow, UiCharacter;
    public __Matrix44 World;
}

public static partial class CQ7FXView
{
    /// <summary>
    /// May be null, so a user has to check it before a call.
    /// </summary>
    public static IFxView? s_View;
    public static long s_nRouted, s_nFallback, Undrawn, s_nNoView, s_nBadIndex, s_nBackground, s_nUiCharacter, s_nShadowFallback;

    public static void BeginFrame()
    {
    }

    public static int DrawPrimitiveUP(IDirect3DDevice9 dev, int primType, int primCount, Array? vertices, int startVertex) => 0;

    public static int DrawIndexedPrimitiveUP(
        IDirect3DDevice9 dev, int primType, int minIndex, int numVertices, int primCount, ushort[]? indices, int indexFormat, Array? vertices) => 0;
}
