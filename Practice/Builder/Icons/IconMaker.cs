using SkiaSharp;
using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>Makes the icons of items and skills, as the lines of icons.txt ask.</summary>
internal sealed class IconMaker : IMaker
{
    private const int TextureSize = 128, FaceSize = 64;

    // Windows show this much of an item's texture, from its upper left corner; of a skill's they show all.
    private const int ItemSize = 90;

    private static readonly string[] s_code = ["Practice/Builder/Kit", "Practice/Builder/Icons", "Code/Core/Game/Items/GameBase.ItemFiles.cs"];

    private readonly List<KitLine> _lines;
    private readonly Dictionary<string, IconGround> _grounds = [];
    private readonly ModelKit _kit;

    public IconMaker(string folder)
    {
        _lines = [.. KitLine.ReadFolder(folder)];
        _kit = new ModelKit(Path.Combine(folder, "..", "models"));
        foreach (var line in _lines.Where(line => line.Kind == "ground"))
            _grounds[line.Name] = IconGround.Read(line);
    }

    public IEnumerable<Recipe> Recipes() => _lines.Where(line => line.Kind != "ground").Select((line, number) =>
        new Recipe($"icons/{number} {line.Kind}", () => Make(line))
        {
            Code = s_code, Values = $"{line}\n{Ground(line)}\n{_kit.SourceOf(line.Groups.Prepend(line.Head).SelectMany(words => words))}",
        });

    private IconGround Ground(KitLine line) => _grounds.GetValueOrDefault(line.Name) ?? throw line.Fault($"there is no ground \"{line.Name}\"");

    private IEnumerable<DataFile> Make(KitLine line) => line.Kind switch
    {
        "items" => line.Groups.SelectMany(words => Item(line, words)),
        "sign" => line.Head.Skip(2).Select(skill => Skill(skill, Ground(line), canvas => SkillSign.Draw(canvas, line, Ground(line)))),
        "face" => Face(line),
        _ => throw line.Fault($"icons know no \"{line.Kind}\""),
    };

    private IEnumerable<DataFile> Item(KitLine line, string[] words)
    {
        line.Allow(["turn", "tilt", "from", "side"]);
        if (words is not [var icon, var model, .. var skills] || !_kit.Has(model))
            throw line.Fault($"\"{string.Join(' ', words)}\" is not an icon and a model");
        var (ground, photo) = (Ground(line), ItemPhoto.Of(_kit.Get(model, onGround: false), _kit.Palette, line));
        var name = uint.TryParse(icon, out var number) ? CGameBase.ItemIconFN(number) : $@"UI\ItemIcon_{icon}.dxt";
        return [File(name, InCorner(ground.Framed(ItemSize, photo))), .. skills.Select(skill => Skill(skill, ground, photo))];
    }

    // The picture of one of the townsfolk, for each of the names by which the game may ask for it.
    private IEnumerable<DataFile> Face(KitLine line)
    {
        var model = line.Head.ElementAtOrDefault(2) ?? "";
        if (!_kit.Has(model))
            throw line.Fault($"there is no model \"{model}\"");
        var swaps = _kit.Palette.Swaps(line);
        var person = new KitMesh();
        person.Corners.AddRange(_kit.Get(model, onGround: false).Corners.Chunk(3)
            .Where(triangle => triangle[0].Binding.Joint?.StartsWith("grip", StringComparison.Ordinal) != true) // what the hand holds rises above the head
            .SelectMany(triangle => triangle)
            .Select(corner => corner with { Paint = swaps.GetValueOrDefault(corner.Paint, corner.Paint) }));
        var picture = Ground(line).Framed(FaceSize, ItemPhoto.Of(person, _kit.Palette, line)).ToTexture(model, D3DFormat.A8R8G8B8, mips: false);
        return line.Groups.SelectMany(names => names).Select(name => new DataFile($@"npcimg\{name}.dxt", picture));
    }

    private static DataFile Skill(string skill, IconGround ground, Action<SKCanvas> draw) =>
        File(uint.TryParse(skill, out var number) ? CGameBase.SkillIconFN25(null, number) : $@"UI\skillicon_{skill}.dxt",
            ground.Framed(TextureSize, draw));

    private static DataFile File(string name, Pixmap picture) => new(name, picture.ToTexture(name, D3DFormat.A8R8G8B8, mips: false));

    // The last row and column go on, so that a smoothed edge has nothing foreign to mix in.
    private static Pixmap InCorner(Pixmap icon) => Pixmap.Paint(TextureSize, TextureSize, (u, v) =>
        icon[Math.Min((int)(u * TextureSize), ItemSize - 1), Math.Min((int)(v * TextureSize), ItemSize - 1)]);
}
