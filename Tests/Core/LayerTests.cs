using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Velquor.Tests.Core;

/// <summary>The core is one assembly with one namespace, so the compiler does not keep its folders apart.</summary>
public partial class LayerTests
{
    // From the bottom; all other folders lie above them.
    private static readonly string[] s_layers = ["Shared", "Base", "Bridge"];

    [Fact]
    public void No_file_of_a_lower_layer_names_a_type_of_a_higher_one()
    {
        var files = Sources().ToArray();
        // A partial class belongs to its lowest layer; higher ones may add to it.
        var layerOf = files.SelectMany(file => Declaration().Matches(file.Code).Select(type => (Name: type.Groups[1].Value, file.Layer)))
            .GroupBy(type => type.Name, type => type.Layer).ToDictionary(type => type.Key, type => type.Min());
        Assert.Equal((0, 1, 2, 3), (layerOf[nameof(FileReader)], layerOf[nameof(CQ7Base)], layerOf[nameof(CQ7Terrain)], layerOf[nameof(CGameProcedure)]));

        var breaches = files.SelectMany(file => Name().Matches(file.Code).Select(name => name.Value).Distinct()
            .Where(name => layerOf.GetValueOrDefault(name) > file.Layer).Select(name => $"{file.Path} names {name}")).ToArray();
        Assert.True(breaches.Length == 0, string.Join('\n', breaches));
    }

    private static IEnumerable<(string Path, int Layer, string Code)> Sources([CallerFilePath] string here = "")
    {
        var core = Path.Combine(Path.GetDirectoryName(here)!, "..", "..", "Code", "Core");
        foreach (var file in Directory.GetFiles(core, "*.cs", SearchOption.AllDirectories))
        {
            var path = Path.GetRelativePath(core, file);
            var folder = path.Split(Path.DirectorySeparatorChar)[0];
            var layer = s_layers.Contains(folder) ? Array.IndexOf(s_layers, folder) : s_layers.Length;
            if (folder is not ("obj" or "bin"))
                yield return (path, layer, CommentOrText().Replace(File.ReadAllText(file), ""));
        }
    }

    [GeneratedRegex(@"^(?:[a-z]+ )*(?:class|struct|enum|interface|record) (\w+)", RegexOptions.Multiline)]
    private static partial Regex Declaration();

    // Behind a dot it is a member's.
    [GeneratedRegex(@"(?<![\w.])\w+")]
    private static partial Regex Name();

    [GeneratedRegex("""//.*|(?<!\$)"[^"\n]*" """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex CommentOrText();
}
