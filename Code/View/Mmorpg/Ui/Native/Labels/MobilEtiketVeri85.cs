namespace Velquor.View;

/// <summary>The Turkish labels of the windows for small screens, with their English wording. In English: "mobile label data".</summary>
/// <remarks>They stand in the file beside this one: a line for each, with a tab between the two and "\n" for a line feed.</remarks>
public static class MobilEtiketVeri85
{
    private const string File = "MobilEtiketVeri85.tsv";

    /// <summary>Each Turkish label, followed by its English one. In English: "pair".</summary>
    public static readonly string[] Cift = Read();

    private static string[] Read()
    {
        using var stream = typeof(MobilEtiketVeri85).Assembly.GetManifestResourceStream(File)!;
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd().TrimEnd().Replace("\\n", "\0").Split('\t', '\n').Select(static label => label.Replace('\0', '\n')).ToArray();
    }
}
