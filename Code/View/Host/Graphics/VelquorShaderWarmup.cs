using System.Globalization;

namespace Velquor.View;

/// <summary>
/// Compiles shaders ahead, a few in each frame, so that none is compiled when something is first drawn: at the start what effects and
/// characters will need, and with each zone what its materials do. The player can switch it off.
/// </summary>
public static class VelquorShaderWarmup
{
    public const int VariantsPerFrame = 8;

    // Some drivers take this long for a single one. Whoever watches the intro or types his name gets no more than that in a frame;
    // while the client loads nobody waits for the next frame.
    private const double MsPerFrame = 8;

    private static int s_compiled;

    /// <summary>Whether it is left out.</summary>
    internal static bool IsOff { get; set; }

    /// <summary>Whether nothing is left to compile, or nothing is to be.</summary>
    public static bool Done { get; private set; }

    /// <summary>Compiles the next few; called once a frame, after all updates.</summary>
    public static void Tick()
    {
        if (IsOff || VelquorGraphics.G is { shaderWarmup: false })
        {
            Done = true;
            return;
        }
        var before = Shader.Compiled;
        Done = Shader.WarmUp(VariantsPerFrame, VelquorLoadPhase.Active ? double.PositiveInfinity : MsPerFrame);
        s_compiled += Shader.Compiled - before;
        if (!Done || s_compiled == 0)
            return;
        EngineLog.Info(string.Create(CultureInfo.InvariantCulture, $"[Velquor] gölgelendirici ön ısıtma bitti: {s_compiled} varyant, {Clock.Real:0.0} sn"));
        s_compiled = 0;
    }

    [Reset(Lifetime.Host)]
    private static void Reset()
    {
        Done = IsOff = false;
        s_compiled = 0;
    }
}
