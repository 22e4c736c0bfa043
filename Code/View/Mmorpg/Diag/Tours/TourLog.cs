namespace Velquor.View;

/// <summary>Writes the log of a tour line by line, so that it also tells how far one got that broke off.</summary>
/// <remarks>What cannot be written is left out: a full disk must not stop a tour.</remarks>
internal static class TourLog
{
    /// <summary>Makes the file anew, with a first text.</summary>
    public static void Start(string path, string text = "") => Try(() =>
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    });

    /// <summary>Appends a line.</summary>
    public static void Line(string path, string text) => Try(() => File.AppendAllText(path, text + "\n"));

    private static void Try(Action write)
    {
        try
        {
            write();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The engine's log gets the result.
        }
    }
}
