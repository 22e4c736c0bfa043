namespace Velquor.Core;

/// <summary>Colour helpers of the recorded device.</summary>
public static class D3D9Util
{
    /// <inheritdoc cref="D3D9.D3DCOLOR_ARGB"/>
    public static uint D3DCOLOR_ARGB(int a, int r, int g, int b) => D3D9.D3DCOLOR_ARGB(a, r, g, b);
}
