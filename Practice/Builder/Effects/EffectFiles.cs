/*
 * Turns effect lines into game files in two passes. Make first gathers colours and named lists of
 * parts, then Bundle builds an .fxb for each effect. While bundling, Texture and Shape register
 * the pictures, shapes and meshes that the parts need through Once, so what several effects share
 * is made a single time. The result comes out in ordinal order of path.
 */
using System.Globalization;
using System.Numerics;
using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>The files that the lines of effect sources ask for. A line may use the colours and recipes above it.</summary>
internal sealed class EffectFiles(IEnumerable<KitLine> lines)
{
    private readonly Dictionary<string, Vector3> _colors = [];
    /// <summary>
    /// Recipes and effects share these names, so an effect can't be called like a recipe.
    /// </summary>
    private readonly Dictionary<string, List<KitLine>> _recipes = [];
    private readonly SortedDictionary<string, DataFile> _files = new(StringComparer.Ordinal);

    public IEnumerable<DataFile> Make()
    {
        List<KitLine> effects = [];
        List<KitLine>? parts = null;
        foreach (var line in lines)
        {
            if (line.Kind == "color")
                _colors[line.Name] = ColorOf(line);
            else if (line.Kind is not ("recipe" or "effect"))
                (parts ?? throw line.Fault("a part needs an effect above it")).AddRange(line.Kind == "use" ? Used(line) : [line]);
            else if (!_recipes.TryAdd(line.Name, parts = []))
                throw line.Fault($"there is a \"{line.Name}\" already");
            else if (line.Kind == "effect")
                effects.Add(line);
        }
        // Runs after all lines are read, so the last value given to a colour counts for every
        // effect.
        foreach (var effect in effects)
            Once($@"fx\{effect.Name}.fxb", file => new DataFile(file, Bundle(effect).ToArray()));
        Once(@"Misc\genie_circle_03.dxt", EffectPictures.RangeCircle);
        return _files.Values;
    }

    private static Vector3 ColorOf(KitLine line) =>
        line.Head is [_, _, var digits] && uint.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var color)
            ? KitMath.Rgb(color)
            : throw line.Fault("a colour is a name and six digits");

    private KitLine[] Used(KitLine line) => [.. _recipes.GetValueOrDefault(line.Name) ?? throw line.Fault($"there is no \"{line.Name}\" above")];

    private FxbFile Bundle(KitLine effect)
    {
        effect.Allow(["color", "speed", "life", "use", "shake"]);
        var bundle = new FxbFile
        {
            Life0 = effect.Number("life"), Velocity = effect.Number("speed"), ShakeRange = (int)effect.Number("shake"), ShakeOwnOnly = true,
        };
        // Shared parts come before the effect's own and so take the lower slots.
        var shared = effect.Text("use") is not { } name ? [] : _recipes.GetValueOrDefault(name) ?? throw effect.Fault($"there is no \"{name}\"");
        foreach (var line in shared.Concat(_recipes[effect.Name]))
        {
            // A part's own colour wins over the effect's, which lets one recipe serve effects of
            // different colours.
            var texture = Texture(line, line.Text("color") ?? effect.Text("color") ?? throw effect.Fault("an effect needs a colour"));
            var part = EffectParts.Read(line, texture, (mesh, size) => Shape(mesh, size, texture));
            part.Slot = bundle.Parts.Count < FxbFile.MaxParts ? bundle.Parts.Count : throw line.Fault("the effect has too many parts");
            bundle.Parts.Add(part);
        }
        return bundle;
    }

    // Gives the name without the number of the frame.
    private string Texture(KitLine line, string colorName)
    {
        if (!EffectPictures.Has(line.Name) || !_colors.TryGetValue(colorName, out var color))
            throw line.Fault($"there is no picture \"{line.Name}\" in the colour \"{colorName}\"");
        var name = $@"fx\{line.Name}_{colorName}";
        Once(FirstFrame(name), file => EffectPictures.Paint(file, line.Name, color));
        return name;
    }

    private static string FirstFrame(string texture) => texture + "0000.dxt";

    private string Shape(string mesh, Vector3 size, string texture)
    {
        var part = new Q7SPart { MeshFile = Once($@"fx\{mesh}.q7pmesh", file => EffectMeshes.Make(file, mesh)), Textures = [FirstFrame(texture)] };
        // The size is in the name because it is baked into the shape, while the mesh is shared by
        // all sizes. Invariant formatting keeps the path the same under every culture.
        var name = FormattableString.Invariant($"{texture}_{mesh}_{size.X}_{size.Y}_{size.Z}.q7shape");
        return Once(name, file => new DataFile(file, new Q7Shape { Name = mesh, Scale = size, Parts = [part] }.ToArray()));
    }

    private string Once(string file, Func<string, DataFile> make)
    {
        // The first maker of a path wins, so a name must hold everything that its content depends
        // on.
        if (!_files.ContainsKey(file))
            _files[file] = make(file);
        return file;
    }
}
