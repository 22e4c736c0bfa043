using System.Globalization;
using System.Text;

namespace Ombra;

/// <summary>
/// The text of a shader, taken apart. Besides GLSL it holds lines that begin with '#':
/// <c>property NAME float|vector|texture|array DEFAULT</c>, <c>keyword NAME</c>, <c>queue NUMBER</c>, and
/// <c>stage vertex|fragment</c>, after which the lines of that stage follow. Lines before the first stage belong to both.
/// Another <c>stage vertex</c> begins the next pass; the fixed steps given there hold for that pass, whatever the material says.
/// <c>stage picture</c> begins a pass over a whole picture, without depth: its fragment stage follows, and has <c>corner</c>, from 0 to 1,
/// and <c>uv</c>, the same within "_Part" of "_BaseMap".
/// <c>also NAME WORD</c> makes a second shader of the same text, in which the word is defined, and always OWN_VALUES too.
/// <c>lit</c> brings the functions of Light.glsl. A keyword with <c>shines</c> behind it does without the world's light and shadow;
/// with <c>glows</c> lamps light its corners even while the settings want none. <c>skinned</c> says that bones usually move what it draws, so a warm-up compiles that too.
/// <c>expect KEYWORD...</c> names the keywords of a material that is made only when it is drawn, for the warm-up: those of loaded ones it finds itself.
/// </summary>
internal sealed class ShaderSource
{
    private const string PictureVertex = """
        out vec2 corner, uv;
        void main() { gl_Position = ToClip(Position); corner = Uv.xy; uv = _Part.xy + Uv.xy * _Part.zw; }
        """;

    // By the bits of ShaderVariant.
    private static readonly string[] VariantWords = ["SKINNED", "CASTER", "SHADOWS", "SOFT_SHADOWS", "CORNER_LAMPS", "PIXEL_LAMPS", "OWN_VALUES"];

    private readonly List<string> shared = [];
    private readonly uint shining, glowing;
    private readonly bool heedsBlocks;

    /// <exception cref="InvalidDataException">A line of ours is wrong.</exception>
    internal ShaderSource(string text, string? word = null)
    {
        if (word is not null)
            shared.Add($"#define {word} 1\n#define {VariantWords[^1]} 1\n#line 1");
        heedsBlocks = word is null && text.Contains(VariantWords[^1], StringComparison.Ordinal);
        var defaults = new List<(int Id, Vector4 Value)>();
        var stages = new List<List<string>>();
        var current = shared;
        foreach (var (number, line) in text.ReplaceLineEndings("\n").Split('\n').Index())
        {
            // Empty lines in place of ours keep the numbers of the driver's messages right.
            var rest = "";
            switch (line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                case ["#property", var name, var type, .. var numbers]: AddProperty(name, type, [.. numbers.Select(Number)], (stages.Count - 1) / 2, defaults); break;
                case ["#keyword", var name]: Keywords.Add(name); break;
                case ["#keyword", var name, "shines"]:
                    shining |= 1u << Keywords.Count;
                    Keywords.Add(name);
                    break;
                case ["#keyword", var name, "glows"]:
                    glowing |= 1u << Keywords.Count;
                    Keywords.Add(name);
                    break;
                case ["#expect", .. var keywords]: Expected.Add(Mask([.. keywords])); break;
                case ["#lit"]: Lit = true; break;
                case ["#skinned"]: Skinned = true; break;
                case ["#queue", var queue]: Queue = (int)Number(queue); break;
                case ["#also", var name, var itsWord]: Also = (name, itsWord); break;
                case ["#stage", var stage] when stage == (stages.Count % 2 == 0 ? "vertex" : "fragment"):
                    stages.Add(current = [.. Enumerable.Repeat("", number)]);
                    break;
                case ["#stage", "picture"] when stages.Count % 2 == 0:
                    if (stages.Count == 0)
                        BeginPictures(defaults);
                    stages.AddRange([[PictureVertex], current = [.. Enumerable.Repeat("", number)]]);
                    rest = "in vec2 corner, uv;";
                    break;
                case ["#stage", ..]: throw new InvalidDataException("A vertex stage and a fragment stage take turns.");
                default: rest = line; break;
            }
            current.Add(rest);
        }
        Defaults = new byte[Values.Size];
        foreach (var (id, value) in defaults)
            Values.Write(Defaults, id, value);
        for (var i = 0; i + 1 < stages.Count; i += 2)
            Passes.Add((string.Join('\n', stages[i]), string.Join('\n', stages[i + 1])));
    }

    internal ValueLayout Values { get; } = new();

    /// <summary>What the values are until somebody sets them.</summary>
    internal byte[] Defaults { get; }

    internal List<ShaderTexture> Textures { get; } = [];

    internal List<string> Keywords { get; } = [];

    /// <summary>The keywords of materials that are made only when they are drawn.</summary>
    internal List<uint> Expected { get; } = [];

    internal List<(string Vertex, string Fragment)> Passes { get; } = [];

    /// <summary>The fixed steps that the first pass begins with, and for later passes those that hold for them.</summary>
    internal List<GpuState> States { get; } = [GpuState.Solid];

    internal int Queue { get; } = 2000;

    internal bool Lit { get; }

    internal bool Skinned { get; }

    /// <summary>What the engine would add without any effect, so that it need not be compiled twice.</summary>
    internal ShaderVariant Ignored => !Lit ? ShaderVariant.LitOnly : heedsBlocks ? ShaderVariant.Plain : ShaderVariant.OwnValues;

    /// <summary>The second shader of this text, and the word that is defined in it.</summary>
    internal (string Name, string Word)? Also { get; }

    /// <summary>Whether one of these keywords makes the world's light and shadow useless.</summary>
    internal bool Shines(uint keywords) => (keywords & shining) != 0;

    /// <summary>The mask of those keywords that the shader has.</summary>
    internal uint Mask(List<string> keywords)
    {
        uint mask = 0;
        foreach (var keyword in keywords)
        {
            var at = Keywords.IndexOf(keyword);
            if (at >= 0)
                mask |= 1u << at;
        }
        return mask;
    }

    /// <summary>Whether one of these keywords keeps the glow around fires and lamps.</summary>
    internal bool Glows(uint keywords) => (keywords & glowing) != 0;

    /// <summary>A stage as the driver gets it, with the keywords of the mask defined.</summary>
    internal string Stage(string stage, bool vertex, uint keywords, ShaderVariant variant)
    {
        var text = new StringBuilder("#version 330 core\n").Append(vertex ? "#define VERTEX\n" : "#define FRAGMENT\n");
        for (var i = 0; i < Keywords.Count; i++)
            if ((keywords >> i & 1) != 0)
                text.Append("#define ").Append(Keywords[i]).Append(" 1\n");
        for (var i = 0; i < VariantWords.Length; i++)
            if (((int)variant >> i & 1) != 0)
                text.Append("#define ").Append(VariantWords[i]).Append(" 1\n");
        text.Append(ShaderCommon.Globals.Declare("Globals")).Append(Values.Declare("Material"));
        foreach (var texture in Textures)
            text.Append(texture.Array ? "uniform sampler2DArray " : "uniform sampler2D ").Append(texture.Name).Append(";\n");
        text.Append(ShaderCommon.Text).Append(Lit ? ShaderCommon.Light : "");
        text.Append("\n#line 1\n").AppendJoin('\n', shared).Append("\n#line 1\n").Append(stage);
        return text.ToString();
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    private void BeginPictures(List<(int, Vector4)> defaults)
    {
        AddProperty("_BaseMap", "texture", [], 0, defaults);
        AddProperty("_Part", "vector", [0, 0, 1, 1], 0, defaults);
        States[0] = GpuState.Flat with { Source = 1, Destination = 0 };
    }

    private void AddProperty(string name, string type, float[] numbers, int pass, List<(int, Vector4)> defaults)
    {
        var id = Shader.Id(name);
        if (type is "texture" or "array")
        {
            Textures.Add(new ShaderTexture(id, name, type == "array"));
            return;
        }
        if (type is not ("float" or "vector"))
            throw new InvalidDataException($"{name}: there is no property type \"{type}\".");
        if (MaterialState.Is(id))
        {
            while (States.Count <= pass)
                States.Add(States[0]);
            States[pass] = MaterialState.With(States[pass], id, numbers[0]);
            if (pass > 0)
                return;
        }
        Values.Add(name, type == "vector");
        defaults.Add((id, new Vector4(numbers.ElementAtOrDefault(0), numbers.ElementAtOrDefault(1), numbers.ElementAtOrDefault(2), numbers.ElementAtOrDefault(3))));
    }
}

internal readonly record struct ShaderTexture(int Id, string Name, bool Array);
