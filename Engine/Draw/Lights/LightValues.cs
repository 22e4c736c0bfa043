/*
 * Lays out one camera's light data for the card: SceneLights fills it and binds it by its size, so
 * field order and sizes must match the shader's.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>What shaders read of the lights; Light.glsl says what each member holds.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct LightValues
{
    internal const int MostLamps = 8, MostCascades = 4;

    internal Matrix4x4 ToSun;
    internal Vector4 SunDirection, SunColor, CascadeEnds, ShadowFade;
    internal ForCascades Cascades;
    /// <summary>
    /// SceneLights puts the lamp count into LampCones[0].W.
    /// </summary>
    internal ForLamps LampPlaces, LampColors, LampCones;

    [InlineArray(MostCascades)]
    internal struct ForCascades
    {
        private Vector4 first;
    }

    [InlineArray(MostLamps)]
    internal struct ForLamps
    {
        private Vector4 first;
    }
}
