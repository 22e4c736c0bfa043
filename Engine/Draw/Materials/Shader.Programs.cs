namespace Ombra;

public sealed partial class Shader
{
    private const string Folder = "Shaders/", Ending = ".glsl";

    // Compiled variants by pass and keywords. One that the driver refused stays here without a handle, so that it is reported once.
    private readonly Dictionary<(int Pass, uint Keywords), GpuHandle?> programs = [];

    private static readonly Dictionary<string, Shader> All = ReadAll();

    /// <summary>Compiles this many variants; true when none is left.</summary>
    public static bool WarmUp(int count)
    {
        MainThread.Check();
        foreach (var shader in All.Values)
        {
            for (uint keywords = 0; keywords < 1u << shader.Source.Keywords.Count; keywords++)
            {
                if (shader.programs.TryGetValue((0, keywords), out var known) && known is null or { Current: true }) continue;
                if (count-- <= 0) return false;
                shader.Program(0, keywords);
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
    internal GpuHandle? Program(int pass, uint keywords)
    {
        if (programs.TryGetValue((pass, keywords), out var known) && known is null or { Current: true }) return known;
        return programs[(pass, keywords)] = pass < Source.Passes.Count ? Compile(pass, keywords) : null;
    }

    private GpuHandle? Compile(int pass, uint keywords)
    {
        var (vertex, fragment) = Source.Passes[pass];
        try
        {
            int program = Graphics.Gpu.CreateProgram(Source.Stage(vertex, true, keywords), Source.Stage(fragment, false, keywords),
                [.. Source.Textures.Select(static t => t.Name)]);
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
            if (!name.StartsWith(Folder, StringComparison.Ordinal) || name == ShaderCommon.File) continue;
            name = name[Folder.Length..^Ending.Length];
            string text = ShaderCommon.Read(resource);
            var source = new ShaderSource(text);
            all[name] = new Shader(name, source);
            if (source.Also is { } also) all[also.Name] = new Shader(also.Name, new ShaderSource(text, also.Word));
        }
        return all;
    }
}
