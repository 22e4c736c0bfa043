/*
 * Offers one recipe for each order line of the sources, and one for the textures that figures
 * share. A recipe calls Make, which picks the method by the line's kind. These methods take
 * models, joints and builds from the one FigureSources and give back skins, parts, joints and
 * motions as files. Costume extends Figure, and Figure and Skeletons both get their motion files
 * from Moves. Much of this is lazy, so a faulty line may throw only when the files are enumerated.
 */
using System.Numerics;
using Velquor.Content.Formats;
using static Velquor.Practice.Builder.FigureFiles;

namespace Velquor.Practice.Builder;

/// <summary>Makes people, what they wear and hold, and creatures, as the lines of figures.txt ask.</summary>
internal sealed class FigureMaker(string folder) : IMaker
{
    private static readonly string[] s_code = ["Practice/Builder/Kit", "Practice/Builder/Figures"];

    private readonly FigureSources _sources = new(folder);

    /// <summary>
    /// The index keeps names of the same kind apart, as in "figures/3 race", so a line put in
    /// earlier renames the recipes after it.
    /// </summary>
    public IEnumerable<Recipe> Recipes() => _sources.Orders
        .Select((line, number) => new Recipe($"figures/{number} {line.Kind}", () => Make(line))
        {
            Sources = [folder], Code = s_code, Values = _sources.ModelsOf(line),
        })
        .Append(new Recipe("figures/textures", Textures) { Code = s_code, Values = _sources.Kit.SourceOf([]) });

    private IEnumerable<DataFile> Make(KitLine line) => line.Kind switch
    {
        "skeleton" => Skeletons(line),
        "race" => Race(line),
        "wear" => line.Groups.SelectMany(words => Clothes(line, words)),
        "figure" => Figure(line),
        "costume" => Costume(line),
        "plug" => new PlugModel(_sources, line).Files(),
        "cape" => new ClanWear(_sources).Cape(line),
        "armband" => new ClanWear(_sources).Armband(line),
        "cloths" => new ClanWear(_sources).Cloths(line),
        _ => throw line.Fault($"figures know no \"{line.Kind}\""),
    };

    private IEnumerable<DataFile> Textures() =>
        [new(PaletteTexture, _sources.Kit.Palette.TextureFile(Palette.SharedTexture)), Dust("Dust_Soft", .16f), Dust("Dust_Hard", .34f)];

    // Wear lies over the palette's coordinates, so it can only be even.
    private static DataFile Dust(string name, float cover) =>
        new($@"Misc\{name}.dxt",
            Pixmap.Paint(8, 8, (_, _) => new Vector4(KitMath.Rgb(0x5C4C38), cover)).ToTexture(name, D3DFormat.A8R8G8B8, mips: false));

    private IEnumerable<DataFile> Skeletons(KitLine line)
    {
        line.Allow(["build"]);
        // The line's name chooses the motion, and each word in its groups is a path that gets a
        // copy.
        return Moves(line, _sources.Mannequin.Joints, line.Name, line.Groups.SelectMany(words => words));
    }

    private IEnumerable<DataFile> Moves(KitLine line, List<RestJoint> joints, string motion, IEnumerable<string> paths)
    {
        // Takes joints before the build is applied. Callers must not stretch them first, or the
        // width would count twice.
        var timeline = new Timeline(_sources.Motion(motion, line), _sources.Build(line).Apply(joints));
        var (jointFile, animFile) = (timeline.ToJointFile(), timeline.ToAnimFile());
        return paths.SelectMany(path => new DataFile[] { new(path + ".q7joint", jointFile), new(path + ".q7anim", animFile) });
    }

    // A group is a part and its model. With several models the game numbers them, and falls back on the name without a number.
    private IEnumerable<DataFile> Race(KitLine line)
    {
        line.Allow(["number", "build", "tint"]);
        foreach (var words in line.Groups)
        {
            var path = $@"Chr\{line.Name}_{words[0]}";
            // HairTint divides the wanted colour by silver, channel by channel: .4 over a silver
            // of .8 gives .5. Without a "tint" the quotient is 1 and the hair stays silver.
            var material = Material(words[0] == "hair" ? HairTint(line) : Vector3.One);
            foreach (var (number, model) in words.Skip(1).Index())
            {
                // "hair a b" gives hair00 and hair01, while "hair a" has two words and gives plain
                // hair.
                var skins = words.Length > 2 ? FormattableString.Invariant($"{path}{number:00}") : path;
                yield return new SkinnedModel(_sources, model, line).ToFile(skins, _sources.Build(line));
                yield return Part(skins, skins, material);
                // Only numbered models need this extra part, which shows the first model's skins.
                // With a single model it would repeat the path just written.
                if (number == 0 && skins != path)
                    yield return Part(path, skins, material);
            }
        }
    }

    // Hair is silver, and gets its colour from the material until a player chooses one.
    private Vector3 HairTint(KitLine line) =>
        _sources.Kit.Palette.Find(line.Text("tint") ?? "silver", line).Color / _sources.Kit.Palette.Find("silver", line).Color;

    private IEnumerable<DataFile> Clothes(KitLine line, string[] words)
    {
        if (words is not [var number, var name] || !uint.TryParse(number, out var resource))
            throw line.Fault($"\"{string.Join(' ', words)}\" is not a resource number and a model");
        var model = new SkinnedModel(_sources, name, line);
        // Skins are made once for each build and parts once for each race, so races of one build
        // point to the same skins. The race is added to the second field of the path: 12345670 for
        // race 2 becomes Item\1_2347_67_0.
        return _sources.Builds.Select(build => model.ToFile(Skins(build), build))
            .Concat(_sources.Races.Select(race => Part(ItemPath(resource, race.Number), Skins(race.Build), Material(Vector3.One))));

        string Skins(BodyBuild build) => $@"Item\{name}_{build.Name}";
    }

    // A creature or one of the townsfolk: all in one part, which is one draw.
    private IEnumerable<DataFile> Figure(KitLine line)
    {
        line.Allow(["model", "build", "motion", "unlit"]);
        // "model" lets several figures share one model under their own names and builds.
        var model = new SkinnedModel(_sources, line.Text("model") ?? line.Name, line);
        var body = $@"Chr\{line.Name}_body";
        DataFile[] files =
            [model.ToFile(body, _sources.Build(line)), Part(body, body, Material(Vector3.One, line.Has("unlit") ? Q7Material.NotUseLight : 0))];
        // Joint and motion files are made only if the line has a "motion".
        return line.Text("motion") is { } motion ? files.Concat(Moves(line, model.Joints, motion, [$@"Chr\{line.Name}"])) : files;
    }

    // A figure with a file that names all its others.
    private IEnumerable<DataFile> Costume(KitLine line)
    {
        var path = $@"Chr\{line.Name}";
        // The joint and motion files named here come from Figure, so a costume relies on its line
        // having a "motion".
        var character =
            new Q7ChrFile { Name = line.Name, JointFile = path + ".q7joint", AnimFile = path + ".q7anim", PartFiles = { path + "_body.q7cpart" } };
        return Figure(line).Append(new DataFile(path + ".q7chr", character.ToArray()));
    }
}
