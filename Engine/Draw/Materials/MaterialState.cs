/*
 * Translates between five float properties and the fields of a GpuState, for materials and for
 * shader texts. Callers ask Is first, because Read and With take an id they don't recognise for
 * "_ZWrite".
 */
namespace Ombra;

/// <summary>The fixed steps of a draw as a material's floats say them. Every shader has these five properties.</summary>
internal static class MaterialState
{
    private static readonly int Source = Shader.Id("_SrcBlend"), Destination = Shader.Id("_DstBlend"),
        DepthTest = Shader.Id("_ZTest"), DepthWrite = Shader.Id("_ZWrite"), Cull = Shader.Id("_Cull");

    internal static bool Is(int id) => id == Source || id == Destination || id == DepthTest || id == DepthWrite || id == Cull;

    internal static float Read(GpuState state, int id) =>
        id == Source ? state.Source : id == Destination ? state.Destination : id == DepthTest ? state.DepthTest : id == Cull ? state.Cull : state.WritesDepth ? 1 : 0;

    internal static GpuState With(GpuState state, int id, float value)
    {
        // The cast drops fractions after clamping: 2.7 becomes 2, -1 becomes 0, and 0.5 for
        // "_ZWrite" leaves depth writing off.
        var code = (byte)Math.Clamp(value, 0, 255);
        return id == Source ? state with { Source = code }
            : id == Destination ? state with { Destination = code }
            : id == DepthTest ? state with { DepthTest = code }
            : id == Cull ? state with { Cull = code }
            : state with { WritesDepth = code != 0 };
    }
}
