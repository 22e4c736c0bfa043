namespace Velquor.Practice.Builder;

/// <summary>Packages that hold nothing but what is made of one set of sources: while those stay the same, a build leaves the files alone.</summary>
internal static class KeptPackages
{
    /// <summary>Keeps them all from the last build in a folder, or has each filled anew.</summary>
    /// <remarks>The label of each, if it has one, says when a client fetches it.</remarks>
    public static void Add(PackageWriter packages, string folder, string fingerprint, params (string Name, string? Label, Action Fill)[] wanted)
    {
        // An empty asset tells by its key what its package was made of.
        string Mark(string package) => $"built/{package}/{fingerprint}";
        if (packages.Keep(folder, [.. wanted.Select(package => Mark(package.Name))]))
            return;
        var before = packages.Package;
        foreach (var (name, label, fill) in wanted)
        {
            packages.Package = name;
            packages.Add(Mark(name), AssetKind.Bytes, Array.Empty<byte>(), label == null ? [] : [label]);
            fill();
        }
        packages.Package = before;
    }

    /// <summary>The same for a package that is made of files.</summary>
    public static void Add(PackageWriter packages, string folder, IEnumerable<DataFile> files, string name, string? label, Action fill)
    {
        using var fingerprint = new Fingerprint();
        fingerprint.Add(CompiledCode.All);
        fingerprint.Add(files.Select(file => file.Hash));
        Add(packages, folder, fingerprint.ToString(), (name, label, fill));
    }
}
