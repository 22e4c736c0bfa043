using System.Diagnostics.CodeAnalysis;

namespace Velquor.Core;

/// <summary>The bridge to the host's <see cref="IFxView"/>: turns each draw call into one primitive, and counts what became of it.</summary>
public static partial class CQ7FXView
{
    private const int FirstBufferLength = 1024;

    public static IFxView? s_View;

    /// <summary>Whether the host hides the shadow spot at an x and z, because a real shadow falls there.</summary>
    public static Func<float, float, bool>? HostShadowSuppress25;

    /// <summary>The host draws with bloom: parts take their second textures, shapes and mappings.</summary>
    public static bool HostPostFxOn;

    // Primitives and shadows that the view drew, and those that it refused
    public static long s_nRouted, s_nFallback, s_nShadow, s_nShadowFallback;

    // Dropped before they reached the view
    public static long s_nNoView, s_nBadIndex, s_nShadowSuppressed25;

    // Drawn inside a window, and during a background layer
    public static long s_nUiCharacter, s_nBackground;

    private static readonly FxPrimState s_State = new();
    private static D3DVertex[] s_Verts = new D3DVertex[FirstBufferLength];
    private static int s_iOrder, s_nBadIndexLogged;
    private static bool s_bNoViewWarned, s_bFallbackWarned, s_bBackgroundWarned, s_bVertexTypeWarned;

    public static long Undrawn => s_nFallback + s_nShadowFallback + s_nNoView;

    public static void BeginFrame() => s_iOrder = 0;

    /// <summary>Starts the host's own effect for a bundle. The handle is negative when there is none.</summary>
    public static int Play(CQ7FXBundle? b, string key, int target)
    {
        if (b == null || s_View is not { } view)
            return -1;
        var handle = view.Play(key, b.m_vPos, b.m_vDir, b.m_fTargetScale, target);
        if (handle >= 0)
            view.Trigger(handle);
        return handle;
    }

    public static void SetPosition(int handle, CQ7FXBundle? b)
    {
        if (handle >= 0 && b != null)
            s_View?.SetPosition(handle, b.m_vPos, b.m_vDir);
    }

    public static void Stop(int handle, bool immediately)
    {
        if (handle >= 0)
            s_View?.Stop(handle, immediately);
    }

    private static bool FirstTime(ref bool warned) => !warned && (warned = true);

    // False when the call has nowhere to go.
    private static bool Route([NotNullWhen(true)] IDirect3DDevice9? dev)
    {
        if (dev == null || s_View == null)
        {
            s_nNoView++;
            if (FirstTime(ref s_bNoViewWarned))
            {
                Log.warn("[fx] efekt görüntüsü (IFxView) kurulu değil: efekt ilkelleri çizilmiyor (başsız sınama / araç); "
                    + "sayaç CQ7FXView.s_nNoView");
            }
            return false;
        }
        if (dev.HostLayer != 0)
            CountBackground(dev.HostLayer);
        if (UiDraw.Depth > 0)
            UiDraw.CountUiPhaseFx(dev);

        dev.GetViewport(out var viewport);
        var screen = CQ7Base.s_CameraData.vp;
        s_State.UiCharacter = viewport.Width != 0 && viewport.Height != 0 && (viewport.Width < screen.Width || viewport.Height < screen.Height);
        if (s_State.UiCharacter)
            s_nUiCharacter++;
        return true;
    }

    private static void CountBackground(int layer)
    {
        s_nBackground++;
        if (FirstTime(ref s_bBackgroundWarned))
            Log.warn("[fx] arka plan katmanında efekt ilkeli (HostLayer {}): dünya ilkeli olarak çiziliyor; sayaç CQ7FXView.s_nBackground", layer);
    }

    private static Span<D3DVertex> Buffer(int count)
    {
        if (s_Verts.Length < count)
            s_Verts = new D3DVertex[Math.Max(count, 2 * s_Verts.Length)];
        return s_Verts.AsSpan(0, count);
    }

    private static void Submit(IDirect3DDevice9 dev, int primType, int count, bool shadow)
    {
        Capture(dev, primType);
        s_State.Shadow = shadow;
        ApplyTexCoordIndex(dev, count);
        if (s_View!.DrawPrimitive(s_State, s_Verts, count))
        {
            (shadow ? ref s_nShadow : ref s_nRouted)++;
            return;
        }
        (shadow ? ref s_nShadowFallback : ref s_nFallback)++;
        if (FirstTime(ref s_bFallbackWarned))
        {
            Log.warn("[fx] View efekt ilkelini çizemedi (tür {}, köşe {}, ekran uzayı {}): ilkel çizilmedi; "
                + "sayaç CQ7FXView.s_nFallback (FxPlayer.Describe)", primType, count, s_Verts[0].transformed ? 1 : 0);
        }
    }

    private static void Capture(IDirect3DDevice9 dev, int primType)
    {
        s_State.ReadFrom(dev);
        (s_State.PrimitiveType, s_State.Order) = (primType, s_iOrder++);
    }

    // The view always samples the first texture pair.
    private static void ApplyTexCoordIndex(IDirect3DDevice9 dev, int count)
    {
        dev.GetTextureStageState(0, D3D9.D3DTSS_TEXCOORDINDEX, out var pair);
        if ((ushort)pair != 1)
            return;
        foreach (ref var vertex in s_Verts.AsSpan(0, count))
        {
            (vertex.u, vertex.u2) = (vertex.u2, vertex.u);
            (vertex.v, vertex.v2) = (vertex.v2, vertex.v);
        }
    }

    [Reset(Lifetime.Host)]
    private static void Reset()
    {
        s_View = null;
        HostShadowSuppress25 = null;
        HostPostFxOn = false;
        s_State.Tex = null;
        s_nRouted = s_nFallback = s_nShadow = s_nShadowFallback = s_nNoView = s_nBadIndex = 0;
        s_nShadowSuppressed25 = s_nUiCharacter = s_nBackground = s_iOrder = s_nBadIndexLogged = 0;
        s_bNoViewWarned = s_bFallbackWarned = s_bBackgroundWarned = s_bVertexTypeWarned = false;
    }
}
