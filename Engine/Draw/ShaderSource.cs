using System.Globalization;
using System.Text;

namespace Ombra;

/// <summary>
/// The text of a shader, taken apart. Besides GLSL it holds lines that begin with '#':
/// <c>property NAME float|vector|texture|array DEFAULT</c>, <c>keyword NAME</c>, <c>queue NUMBER</c>, and
/// <c>stage vertex|fragment</c>, after which the lines of that stage follow. Lines before the first stage belong to both.
/// Another <c>stage vertex</c> begins the next pass.
/// </summary>
internal sealed class ShaderSource
{
    private readonly List<string> shared = [];

    internal ValueLayout Values { get; } = new();

    /// <summary>What the values are until somebody sets them.</summary>
    internal byte[] Defaults { get; private set; } = [];

    internal List<ShaderTexture> Textures { get; } = [];

    internal List<string> Keywords { get; } = [];

    internal List<(string Vertex, string Fragment)> Passes { get; } = [];

    internal GpuState State { get; private set; } = new(1, 0, 4, true, 2);

    internal int Queue { get; private set; } = 2000;

    internal static ShaderSource Parse(string text)
    {
        var source = new ShaderSource();
        var defaults = new List<(int Id, Vector4 Value)>();
        var stages = new List<List<string>>();
        var lines = text.ReplaceLineEndings("\n").Split('\n');
        var current = source.shared;
        for (int number = 0; number < lines.Length; number++)
        {
            var words = lines[number].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            // Empty lines in place of ours keep the numbers of the driver's messages right.
            string rest = "";
            switch (words)
            {
                case ["#property", ..]: source.AddProperty(words, defaults); break;
                case ["#keyword", var name]: source.Keywords.Add(name); break;
                case ["#queue", var queue]: source.Queue = int.Parse(queue, CultureInfo.InvariantCulture); break;
                case ["#stage", var stage]:
                    if (stage != (stages.Count % 2 == 0 ? "vertex" : "fragment"))
                        throw new InvalidDataException($"Line {number + 1}: a vertex stage and a fragment stage take turns.");
                    stages.Add(current = [.. Enumerable.Repeat("", number)]);
                    break;
                default: rest = lines[number]; break;
            }
            current.Add(rest);
        }
        source.Defaults = new byte[source.Values.Size];
        foreach (var (id, value) in defaults) source.Values.Write(source.Defaults, id, value);
        for (int i = 0; i + 1 < stages.Count; i += 2) source.Passes.Add((string.Join('\n', stages[i]), string.Join('\n', stages[i + 1])));
        return source;
    }

    /// <summary>A stage as the driver gets it, with the keywords of the mask defined.</summary>
    internal string Stage(string stage, bool vertex, uint keywords)
    {
        var text = new StringBuilder("#version 330 core\n").Append(vertex ? "#define VERTEX\n" : "#define FRAGMENT\n");
        for (int i = 0; i < Keywords.Count; i++)
            if ((keywords >> i & 1) != 0) text.Append("#define ").Append(Keywords[i]).Append(" 1\n");
        text.Append(ShaderCommon.Globals.Declare("Globals")).Append(Values.Declare("Material"));
        foreach (var texture in Textures) text.Append(texture.Array ? "uniform sampler2DArray " : "uniform sampler2D ").Append(texture.Name).Append(";\n");
        text.Append(ShaderCommon.Text).Append("\n#line 1\n").AppendJoin('\n', shared).Append("\n#line 1\n").Append(stage);
        return text.ToString();
    }

    private void AddProperty(string[] words, List<(int, Vector4)> defaults)
    {
        string name = words[1];
        var numbers = words.Skip(3).Select(static w => float.Parse(w, CultureInfo.InvariantCulture)).ToArray();
        var value = new Vector4(numbers.ElementAtOrDefault(0), numbers.ElementAtOrDefault(1), numbers.ElementAtOrDefault(2), numbers.ElementAtOrDefault(3));
        int id = Shader.Id(name);
        switch (words[2])
        {
            case "texture" or "array":
                Textures.Add(new ShaderTexture(id, name, words[2] == "array"));
                break;
            case "float" when MaterialState.Is(id):
                State = MaterialState.With(State, id, value.X);
                break;
            case "float" or "vector":
                Values.Add(name, words[2] == "vector");
                defaults.Add((id, value));
                break;
            default:
                throw new InvalidDataException($"{name}: there is no property type \"{words[2]}\".");
        }
    }
}

internal readonly record struct ShaderTexture(int Id, string Name, bool Array);
