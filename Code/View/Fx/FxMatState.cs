namespace Velquor.View;

/// <summary>The settings of a material that draws as one state of the old device does; the numbers are those that the shader reads.</summary>
/// <param name="Src">The factor of what is drawn.</param>
/// <param name="Dst">The factor of what was there.</param>
/// <param name="ColorOp">How picture and colour are joined.</param>
/// <param name="AlphaOp">How their alphas are.</param>
/// <param name="ZTest">4 nearer or as near, 8 always.</param>
/// <param name="ZWrite">0 or 1.</param>
/// <param name="AlphaRef">The alpha that a pixel must reach, 0 to 255; -1 without a test.</param>
/// <param name="Cull">0 off, 1 front faces, 2 back faces.</param>
/// <param name="UseTex">Whether there is a picture.</param>
public readonly record struct FxMatState(int Src, int Dst, int ColorOp, int AlphaOp, int ZTest, int ZWrite, int AlphaRef, int Cull, bool UseTex);
