using System.Diagnostics;
using System.Reflection;

namespace Ombra;

public sealed partial class Shader
{
    private const string Folder = "Shaders/", Ending = ".glsl", ShadowMapName = "SunShadowMap";

    // Compiled variants by pass and keywords. One that the driver refused stays here without a handle, so that it is reported once.
    private readonly Dictionary<(int Pass, uint Keywords, ShaderVariant Variant), GpuHandle?> programs = [];

    // Replaced as a whole when shaders join, for other threads look names up.
    private static volatile Dictionary<string, Shader> all = With([], typeof(Shader).Assembly);

    /// <summary>How many programs were compiled since the engine first started.</summary>
    public static int Compiled { get; private set; }

    /// <summary>
    /// Compiles some of the variants that the present settings need: no more than a number, and none after a time. True when none is left.
    /// </summary>
    public static bool WarmUp(int count, double milliseconds = double.PositiveInfinity)
    {
        MainThread.Check();
        var start = Stopwatch.GetTimestamp();
        foreach (var shader in all.Values)
        {
            for (uint keywords = 0; keywords < 1u << shader.Source.Keywords.Count; keywords++)
            {
                foreach (var (pass, variant) in shader.UsualVariants(keywords))
                {
                    if (shader.programs.TryGetValue((pass, keywords, variant), out var known) && known is null or { Current: true })
                        continue;
                    if (count-- <= 0)
                        return false;
                    shader.Program(pass, keywords, variant);
                    if (Stopwatch.GetElapsedTime(start).TotalMilliseconds >= milliseconds)
                        return false;
                }
            }
        }
        return true;
    }

    /// <summary>Makes the shaders known that an assembly holds as resources: <see cref="ComponentTypes.Register"/> does it.</summary>
    internal static void AddFrom(Assembly assembly) => all = With(all, assembly);

    /// <summary>The mask of those keywords that this shader has.</summary>
    internal uint Mask(List<string> keywords)
    {
        uint mask = 0;
        foreach (var keyword in keywords)
        {
            var at = Source.Keywords.IndexOf(keyword);
            if (at >= 0)
                mask |= 1u << at;
        }
        return mask;
    }

    /// <summary>The program of a pass with these keywords; none when the shader has no such pass or the driver refuses it.</summary>
    internal GpuHandle? Program(int pass, uint keywords, ShaderVariant variant = ShaderVariant.Plain)
    {
        if (programs.TryGetValue((pass, keywords, variant), out var known) && known is null or { Current: true })
            return known;
        return programs[(pass, keywords, variant)] = pass < Source.Passes.Count ? Compile(pass, keywords, variant) : null;
    }

    /// <summary>What is left of a variant with these keywords under the present settings.</summary>
    internal ShaderVariant Needed(uint keywords, ShaderVariant variant) =>
        !Source.Lit ? variant & ~ShaderVariant.LitOnly
        : Source.Shines(keywords) ? variant & ~ShaderVariant.Lights
        : Graphics.AddLights == 0 && !Source.Glows(keywords) ? variant & ~ShaderVariant.CornerLamps
        : variant;

    // What draws of this shader may ask for under the present settings.
    private IEnumerable<(int Pass, ShaderVariant Variant)> UsualVariants(uint keywords)
    {
        for (var form = ShaderVariant.Plain; form <= (Source.Skinned ? ShaderVariant.Skinned : ShaderVariant.Plain); form++)
        {
            foreach (var light in UsualLights(keywords))
            {
                yield return (0, form | light);
                if (Source.Lit)
                    yield return (0, form | light | ShaderVariant.OwnValues); // the first cape, coloured hair or flash of a hit
            }
        }
        for (var pass = 1; pass < Source.Passes.Count; pass++)
            yield return (pass, ShaderVariant.Plain);
    }

    private IEnumerable<ShaderVariant> UsualLights(uint keywords)
    {
        yield return ShaderVariant.Plain;
        if (!Source.Lit)
            yield break;
        var (shadows, lamps) = (SunShadow.Wanted ? SunShadow.Receiver : ShaderVariant.Plain, Needed(keywords, SceneLights.Lamps));
        if (SunShadow.Wanted)
            yield return ShaderVariant.Caster;
        if (Source.Shines(keywords))
            yield break;
        if (shadows != ShaderVariant.Plain)
            yield return shadows;
        if (lamps == ShaderVariant.Plain)
            yield break;
        yield return lamps;
        if (shadows != ShaderVariant.Plain)
            yield return shadows | lamps;
    }

    private GpuHandle? Compile(int pass, uint keywords, ShaderVariant variant)
    {
        var (vertex, fragment) = Source.Passes[pass];
        try
        {
            var program = Graphics.Gpu.CreateProgram(Source.Stage(vertex, true, keywords, variant), Source.Stage(fragment, false, keywords, variant),
                [.. Source.Textures.Select(static t => t.Name), ShadowMapName]);
            Compiled++;
            return new GpuHandle(Graphics.Gpu, GpuKind.Program, program);
        }
        catch (GpuException e)
        {
            EngineLog.Error($"The graphics driver refuses shader \"{Name}\", and what it draws stays away: {e.Message.Trim()}");
            return null;
        }
    }

    private static Dictionary<string, Shader> With(Dictionary<string, Shader> known, Assembly assembly)
    {
        var shaders = new Dictionary<string, Shader>(known, StringComparer.Ordinal);
        foreach (var resource in assembly.GetManifestResourceNames())
        {
            var name = resource.Replace('\\', '/');
            if (!name.StartsWith(Folder, StringComparison.Ordinal) || name is ShaderCommon.File or ShaderCommon.LightFile)
                continue;
            name = name[Folder.Length..^Ending.Length];
            var text = ShaderCommon.Read(assembly, resource);
            var source = new ShaderSource(text);
            shaders[name] = new Shader(name, source);
            if (source.Also is { } also)
                shaders[also.Name] = new Shader(also.Name, new ShaderSource(text, also.Word));
        }
        return shaders;
    }
}
