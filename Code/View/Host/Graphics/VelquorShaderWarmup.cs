using System.Globalization;

namespace Velquor.View;

/// <summary>
/// Compiles shaders in the first frames, a few in each, so that none is compiled when something is first drawn. The player can
/// switch it off.
/// </summary>
public static class VelquorShaderWarmup
{
    public const int VariantsPerFrame = 8;

    // Some drivers take this long for a single one. Whoever watches the intro or types his name gets no more than that in a frame;
    // while the client loads nobody waits for the next frame.
    private const double MsPerFrame = 8;

    private static bool s_Started;
    private static double s_T0;
    private static int s_Before;

    /// <summary>Whether nothing is left to compile, or nothing is to be.</summary>
    public static bool Done { get; internal set; }

    /// <summary>Compiles the next few; called once a frame, after all updates.</summary>
    public static void Tick()
    {
        if (Done)
            return;
        if (!s_Started)
        {
            s_Started = true;
            s_T0 = Clock.Real;
            s_Before = Shader.Compiled;
            if (VelquorGraphics.G is { shaderWarmup: false })
            {
                Done = true;
                return;
            }
        }
        if (!Shader.WarmUp(VariantsPerFrame, VelquorLoadPhase.Active ? double.PositiveInfinity : MsPerFrame))
            return;
        Done = true;
        EngineLog.Info(string.Create(CultureInfo.InvariantCulture,
            $"[Velquor] gölgelendirici ön ısıtma bitti: {Shader.Compiled - s_Before} varyant, {Clock.Real - s_T0:0.0} sn"));
    }

    [Reset(Lifetime.Host)]
    private static void Reset() => (Done, s_Started) = (false, false);
}
