namespace Velquor.Practice.Builder;

/// <summary>The sources in the folder "figures": what is made, in which builds, and how it moves. Many threads may ask at once.</summary>
internal sealed class FigureSources
{
    /// <summary>The model with the joints of all people, and a thin body that shades what they wear.</summary>
    private const string Body = "mannequin";

    private readonly Dictionary<string, BodyBuild> _builds = [];
    private readonly Dictionary<string, MotionSource> _motions = [];

    /// <exception cref="SourceFault">A source has something that it cannot have.</exception>
    public FigureSources(string folder)
    {
        MotionSource? motion = null;
        var modelFiles = new List<string>();
        foreach (var line in KitLine.ReadFolder(folder))
        {
            if (line.Kind == "models")
                modelFiles.AddRange(line.Head.Skip(1).Select(name => Path.GetFullPath(Path.Combine(folder, "..", "models", name + ".txt"))));
            else if (line.Kind == "build")
                _builds[line.Name] = new BodyBuild(line.Name, line.Number("wide", 1), line.Number("head", 1));
            else if (line.Kind == "motion")
                _motions[line.Name] = motion = new MotionSource(line, line.Head.Length > 2 ? Motion(line.Head[2], line) : null);
            else if (line.Kind is "pose" or "clip" or "entries")
                (motion ?? throw line.Fault($"\"{line.Kind}\" stands before the first motion")).Add(line);
            else
                Orders.Add(line);
        }
        Kit = new ModelKit(modelFiles.SelectMany(file => KitLine.Parse(file, File.ReadAllText(file))));
    }

    /// <summary>The lines that each ask for some files.</summary>
    public List<KitLine> Orders { get; } = [];

    public ModelKit Kit { get; }

    public IEnumerable<BodyBuild> Builds => _builds.Values;

    /// <summary>The races by their number in the looks table.</summary>
    public IEnumerable<(int Number, BodyBuild Build)> Races =>
        Orders.Where(line => line.Kind == "race").Select(line => ((int)line.Number("number"), Build(line)));

    public KitMesh Mannequin => Kit.Make(Body, Detail.Full);

    /// <summary>The source of the body and of every model that a line names.</summary>
    public string ModelsOf(KitLine line) =>
        Kit.SourceOf([Body, .. line.Groups.Prepend(line.Head).SelectMany(words => words).Select(word => word.Split('=')[^1])]);

    /// <summary>The build that a line names.</summary>
    public BodyBuild Build(KitLine line) => line.Text("build") is not { } name ? BodyBuild.None
        : _builds.GetValueOrDefault(name) ?? throw line.Fault($"there is no build \"{name}\"");

    public MotionSource Motion(string name, KitLine asking) =>
        _motions.GetValueOrDefault(name) ?? throw asking.Fault($"there is no motion \"{name}\"");

    /// <summary>A model that a line names, with the paints that the line swaps.</summary>
    public KitMesh Model(string name, KitLine line, Detail detail)
    {
        var swaps = Kit.Palette.Swaps(line);
        return Kit.Has(name)
            ? Kit.Make(name, detail).With(corner => corner with { Paint = swaps.GetValueOrDefault(corner.Paint, corner.Paint) })
            : throw line.Fault($"there is no model \"{name}\"");
    }
}
