using System.Diagnostics;
using System.Reflection;

namespace Ombra;

public sealed partial class Shader
{
    private const string Folder = "Shaders/", Ending = ".glsl", ShadowMapName = "SunShadowMap";

    // Compiled variants by pass and keywords. One that the driver refused stays here without a handle, so that it is reported once.
    private readonly Dictionary<(int Pass, uint Keywords, ShaderVariant Variant), GpuHandle?> programs = [];

    // The keywords of the materials that it is compiled for ahead.
    private readonly List<uint> expected;

    // Replaced as a whole when shaders join, for other threads look names up.
    private static volatile Dictionary<string, Shader> all = With([], typeof(Shader).Assembly);

    // What was known at the end of the last warm-up; as long as it is the same, nothing is left to compile.
    private static (IGpu? Gpu, bool Casters, ShaderVariant Receiver, int Lamps, int Expectations) warm;
    private static int expectations;

    /// <summary>All that can be found by their names.</summary>
    internal static IEnumerable<Shader> All => all.Values;

    /// <summary>How many programs were compiled since the engine first started.</summary>
    public static int Compiled { get; private set; }

    /// <summary>
    /// Compiles some of what materials need under the present settings: no more than a number, and none after a time. True when nothing is left.
    /// </summary>
    public static bool WarmUp(int count, double milliseconds = double.PositiveInfinity)
    {
        MainThread.Check();
        var wanted = (Graphics.Gpu, SunShadow.Wanted, SunShadow.Receiver, Graphics.AddLights, expectations);
        if (warm == wanted)
            return true;
        var start = Stopwatch.GetTimestamp();
        foreach (var shader in all.Values)
        {
            foreach (var keywords in shader.expected)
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
        warm = wanted;
        return true;
    }

    /// <summary>Makes the shaders known that an assembly holds as resources: <see cref="ComponentTypes.Register"/> does it.</summary>
    internal static void AddFrom(Assembly assembly) => all = With(all, assembly);

    /// <summary>There is a material with these keywords: the next warm-up compiles what it needs.</summary>
    internal void Expect(uint keywords)
    {
        if (expected.Contains(keywords))
            return;
        expected.Add(keywords);
        expectations++;
    }

    /// <summary>The program of a pass with these keywords; none when the shader has no such pass or the driver refuses it.</summary>
    internal GpuHandle? Program(int pass, uint keywords, ShaderVariant variant = ShaderVariant.Plain)
    {
        if (programs.TryGetValue((pass, keywords, variant), out var known) && known is null or { Current: true })
            return known;
        return programs[(pass, keywords, variant)] = pass < Source.Passes.Count ? Compile(pass, keywords, variant) : null;
    }

    /// <summary>What is left of a variant with these keywords under the present settings.</summary>
    internal ShaderVariant Needed(uint keywords, ShaderVariant variant)
    {
        variant &= ~Source.Ignored;
        return Source.Shines(keywords) ? variant & ~ShaderVariant.Lights
            : Graphics.AddLights == 0 && !Source.Glows(keywords) ? variant & ~ShaderVariant.CornerLamps
            : variant;
    }

    // What draws of this shader may ask for under the present settings.
    private IEnumerable<(int Pass, ShaderVariant Variant)> UsualVariants(uint keywords)
    {
        for (var form = ShaderVariant.Plain; form <= (Source.Skinned ? ShaderVariant.Skinned : ShaderVariant.Plain); form++)
        {
            foreach (var light in UsualLights(keywords))
            {
                yield return (0, form | light);
                if ((Source.Ignored & ShaderVariant.OwnValues) == 0)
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
        expectations++;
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
