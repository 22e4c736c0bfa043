namespace Ombra;

public sealed partial class Shader
{
    private const string Folder = "Shaders/", Ending = ".glsl", ShadowMapName = "SunShadowMap";

    // Compiled variants by pass and keywords. One that the driver refused stays here without a handle, so that it is reported once.
    private readonly Dictionary<(int Pass, uint Keywords, ShaderVariant Variant), GpuHandle?> programs = [];

    private static readonly Dictionary<string, Shader> All = ReadAll();

    /// <summary>Compiles this many of the variants that the present settings need; true when none is left.</summary>
    public static bool WarmUp(int count)
    {
        MainThread.Check();
        foreach (var shader in All.Values)
        {
            for (uint keywords = 0; keywords < 1u << shader.Source.Keywords.Count; keywords++)
            {
                foreach (var variant in shader.UsualVariants())
                {
                    if (shader.programs.TryGetValue((0, keywords, variant), out var known) && known is null or { Current: true }) continue;
                    if (count-- <= 0) return false;
                    shader.Program(0, keywords, variant);
                }
            }
        }
        return true;
    }

    /// <summary>The mask of those keywords that this shader has.</summary>
    internal uint Mask(List<string> keywords)
    {
        uint mask = 0;
        foreach (string keyword in keywords)
        {
            int at = Source.Keywords.IndexOf(keyword);
            if (at >= 0) mask |= 1u << at;
        }
        return mask;
    }

    /// <summary>The program of a pass with these keywords; none when the shader has no such pass or the driver refuses it.</summary>
    internal GpuHandle? Program(int pass, uint keywords, ShaderVariant variant = ShaderVariant.Plain)
    {
        if (programs.TryGetValue((pass, keywords, variant), out var known) && known is null or { Current: true }) return known;
        return programs[(pass, keywords, variant)] = pass < Source.Passes.Count ? Compile(pass, keywords, variant) : null;
    }

    private IEnumerable<ShaderVariant> UsualVariants()
    {
        for (var form = ShaderVariant.Plain; form <= (Source.Skinned ? ShaderVariant.Skinned : ShaderVariant.Plain); form++)
        {
            yield return form;
            if (!Source.Lit) continue;
            yield return form | ShaderVariant.OwnValues; // the first cape, coloured hair or flash of a hit
            if (!SunShadow.Wanted) continue;
            yield return form | SunShadow.Receiver;
            yield return form | SunShadow.Receiver | ShaderVariant.OwnValues;
            yield return form | ShaderVariant.Caster;
        }
    }

    private GpuHandle? Compile(int pass, uint keywords, ShaderVariant variant)
    {
        var (vertex, fragment) = Source.Passes[pass];
        try
        {
            int program = Graphics.Gpu.CreateProgram(Source.Stage(vertex, true, keywords, variant), Source.Stage(fragment, false, keywords, variant),
                [.. Source.Textures.Select(static t => t.Name), ShadowMapName]);
            return new GpuHandle(Graphics.Gpu, GpuKind.Program, program);
        }
        catch (GpuException e)
        {
            EngineLog.Error($"The graphics driver refuses shader \"{Name}\", and what it draws stays away: {e.Message.Trim()}");
            return null;
        }
    }

    private static Dictionary<string, Shader> ReadAll()
    {
        var all = new Dictionary<string, Shader>(StringComparer.Ordinal);
        foreach (string resource in typeof(Shader).Assembly.GetManifestResourceNames())
        {
            string name = resource.Replace('\\', '/');
            if (!name.StartsWith(Folder, StringComparison.Ordinal) || name is ShaderCommon.File or ShaderCommon.LightFile) continue;
            name = name[Folder.Length..^Ending.Length];
            string text = ShaderCommon.Read(resource);
            var source = new ShaderSource(text);
            all[name] = new Shader(name, source);
            if (source.Also is { } also) all[also.Name] = new Shader(also.Name, new ShaderSource(text, also.Word));
        }
        return all;
    }
}
