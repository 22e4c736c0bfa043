namespace Velquor.Practice.Builder;

/// <summary>How one thing is made, and all that it depends on: it is made again only when some of that has changed.</summary>
/// <param name="Name">Tells it from all others, such as "figures/heron".</param>
/// <param name="Make">Runs side by side with other recipes, and gives the same bytes every time.</param>
internal sealed record Recipe(string Name, Func<IEnumerable<DataFile>> Make)
{
    /// <summary>The files and whole folders that it reads. One that is missing counts as empty.</summary>
    public IReadOnlyList<string> Sources { get; init; } = [];

    /// <summary>
    /// The folders and files of the code that makes it, from the root of the repository, such as "Practice/Builder/Kit".
    /// The writers of the file formats always count.
    /// </summary>
    public required IReadOnlyList<string> Code { get; init; }

    /// <summary>Whatever else it depends on, such as its row of a table.</summary>
    public string Values { get; init; } = "";
}
