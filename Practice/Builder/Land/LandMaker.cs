using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>Makes the game's files of all zones, and of the things and pictures that they share.</summary>
internal sealed class LandMaker : IMaker
{
    /// <summary>What shapes the land.</summary>
    public static readonly string[] Code = ["Practice/Builder/Kit", "Practice/Builder/Land"];

    /// <summary>Of the models only these are read, so that work on figures builds no land.</summary>
    private static readonly string[] s_models = ["paints.txt", "shared.txt", "things.txt", "village.txt", "wilds.txt", "strongholds.txt", "stalls.txt"];

    private readonly string _folder, _thingSource, _skySource;
    private readonly string[] _modelSources;
    private readonly Lazy<ThingCatalog> _catalog;
    private readonly Lazy<ThingFiles> _things;

    /// <param name="folder">Of the zones' sources; that of the models lies beside it.</param>
    public LandMaker(string folder)
    {
        _folder = folder;
        _thingSource = Path.Combine(folder, "common", "things.txt");
        _skySource = Path.Combine(folder, "common", "skies.txt");
        _modelSources = Array.ConvertAll(s_models, file => Path.GetFullPath(Path.Combine(folder, "..", "models", file)));
        _catalog = new(() => new ThingCatalog(LinesOf(_thingSource), new ModelKit(_modelSources.SelectMany(LinesOf))));
        _things = new(() => new ThingFiles(_catalog.Value));
    }

    public IEnumerable<Recipe> Recipes() =>
    [
        .. Directory.GetFiles(_folder, "*.txt").Order(StringComparer.Ordinal).Select(file =>
            new Recipe("land/" + Path.GetFileNameWithoutExtension(file), () => Zone(file))
                { Sources = [file, _thingSource, _skySource, .. _modelSources], Code = Code }),
        new("land/things", () => _things.Value.Make()) { Sources = [_thingSource, .. _modelSources], Code = Code },
        new("land/counters", () => [.. StallCounters.Files(_catalog.Value, _things.Value)])
            { Sources = [_thingSource, .. _modelSources], Code = Code },
        new("land/ranks", () => [.. RankMarks.Files(), PlainCrest.File()]) { Code = Code },
        new("land/common", () => [.. GroundPictures.Files(), .. SkyPictures.Files(), .. StageFiles.Flights(), .. TargetSymbols.Files()]) { Code = Code },
    ];

    /// <summary>The maps of all zones, drawn from their files.</summary>
    /// <param name="folder">Of the zones' sources.</param>
    /// <param name="land">What this maker made.</param>
    public static IEnumerable<Recipe> Maps(string folder, DataFile[] land)
    {
        using var files = new Fingerprint();
        files.Add(land.Select(file => file.Hash));
        return [.. from source in Directory.GetFiles(folder, "*.txt")
            let zone = Path.GetFileNameWithoutExtension(source)
            let keys = LinesOf(source).Find(line => line.Kind == "zone")?.Text("maps")
            where keys != null
            select new Recipe("land/maps/" + zone,
                () => Maps(new ZoneMap(new LandFiles(land), zone).Picture, zone, keys.Split(',', StringSplitOptions.RemoveEmptyEntries)))
            {
                Sources = [source], Code = Code, Values = files.ToString(),
            }];
    }

    private static List<KitLine> LinesOf(string file) => KitLine.Parse(file, File.ReadAllText(file));

    private DataFile[] Zone(string source)
    {
        var plan = new ZonePlan(source, File.ReadAllText(source), _catalog.Value);
        return
        [
            .. RecipeCache.Shared.Get(Ground(source, plan)),
            new(LandFiles.OfZone(plan.Name, "sky"), SkyPlan.Read(LinesOf(_skySource), plan.Head).ToArray()),
            .. BirdFiles.Of(plan, _things.Value),
            .. plan.Head.Text("stage") is { } nation ? StageFiles.Lights(nation).Append(StageFiles.Chairs(nation, _catalog.Value, _things.Value)) : [],
        ];
    }

    // Sowing and painting take longest, and know little of the models: a changed house sows and paints nothing anew.
    private Recipe Ground(string source, ZonePlan plan) => new("land/ground/" + plan.Name, () => Ground(plan))
    {
        Sources = [source, _thingSource], Code = Code, Values = _things.Value.WhatZonesKnow(),
    };

    private DataFile[] Ground(ZonePlan plan)
    {
        var ground = new ZoneGround(plan);
        var objects = new ZoneObjects(plan, ground, _catalog.Value.Kit, _things.Value);
        return
        [
            new(LandFiles.OfZone(plan.Name, "gtd"), ground.File.ToArray()),
            new(LandFiles.OfZone(plan.Name, "tct"), new GroundPainter(plan, ground).Paint().ToArray()),
            .. objects.Files(),
        ];
    }

    // The window of the quests asks for its maps by keys of its own.
    private static IEnumerable<DataFile> Maps(Pixmap picture, string zone, string[] keys)
    {
        var small = picture.Shrunk(2).ToTexture(zone, D3DFormat.DXT1, mips: false);
        return [new($@"Minimap\{zone}.dxt", picture.ToTexture(zone, D3DFormat.DXT1, mips: true)),
            .. keys.Select(key => new DataFile($@"ui\quest_mini_map_{key}.dxt", small))];
    }
}
