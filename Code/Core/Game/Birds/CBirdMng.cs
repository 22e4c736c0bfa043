namespace Velquor.Core;

/// <summary>The birds of a zone.</summary>
public sealed class CBirdMng : CQ7Base
{
    // A list may count more birds than it names, so its length is no bound.
    private const int MostBirds = 1000;

    private readonly List<CBird> _birds = [];

    public IReadOnlyList<CBird> Birds() => _birds;

    /// <summary>Loads a list of bird files, of which the last serves all further birds. A zone may have no list; a damaged one throws.</summary>
    public void LoadFromFile(string? fileName)
    {
        Release();
        if (string.IsNullOrEmpty(fileName) || __CrtTextFile.fopen(fileName) is not { } file)
            return;
        var values = new List<string>();
        if (file.fscanf("count = %d\n", values) != 1)
            throw new Q7RuntimeError("the number of birds is missing");
        var count = __CrtTextFile.ToInt(values[0]);
        if (count > MostBirds)
            throw new Q7RuntimeError($"{count} birds are too many");

        var (name, failed) = ("", "");
        for (var i = 0; i < count; i++)
        {
            if (file.fscanf("%s\n", values) == 1)
                name = values[0];
            var bird = new CBird();
            _birds.Add(bird);
            if (name == failed || bird.LoadBird(name))
                continue;
            Log.warn("{} - Failed to read file (no bird, or one that has no circle to fly)", name);
            failed = name;
        }
    }

    public void Tick()
    {
        foreach (var bird in _birds)
            bird.Tick();
    }

    public void Render()
    {
        foreach (var bird in _birds)
            bird.Render();
    }

    public override void Release()
    {
        foreach (var bird in _birds)
            bird.Dispose();
        _birds.Clear();
    }

    public override void Dispose()
    {
        Release();
        base.Dispose();
    }
}
