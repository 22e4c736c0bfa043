using System.Globalization;
using System.Reflection;
using System.Text;

namespace Ombra;

/// <summary>
/// What all shaders begin with: the blocks of the camera and of the objects, some functions, and the values of <see cref="Globals"/>,
/// declared by lines <c>#global NAME float|vector LENGTH</c>.
/// </summary>
internal static class ShaderCommon
{
    internal const string File = "Shaders/Common.glsl", LightFile = "Shaders/Light.glsl";

    static ShaderCommon()
    {
        var text = new StringBuilder();
        foreach (var line in Read(Engine, File).ReplaceLineEndings("\n").Split('\n'))
        {
            if (line.Split(' ', StringSplitOptions.RemoveEmptyEntries) is ["#global", var name, var type, .. var length])
                Globals.Add(name, type == "vector", length is [var n] ? int.Parse(n, CultureInfo.InvariantCulture) : 1);
            else
                text.Append(line).Append('\n');
        }
        Text = text.ToString();
    }

    internal static ValueLayout Globals { get; } = new();

    internal static string Text { get; }

    /// <summary>What shaders with the line <c>#lit</c> get besides.</summary>
    internal static string Light { get; } = Read(Engine, LightFile);

    private static Assembly Engine => typeof(ShaderCommon).Assembly;

    internal static string Read(Assembly assembly, string resource)
    {
        using var stream = assembly.GetManifestResourceStream(resource)!;
        return new StreamReader(stream, Encoding.UTF8).ReadToEnd();
    }
}
