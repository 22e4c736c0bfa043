namespace Velquor.Content;

/// <summary>The words with which the program was started.</summary>
public static class CommandLine
{
    /// <summary>The program first.</summary>
    public static string[] Words { get; set; } = Environment.GetCommandLineArgs();

    /// <summary>What follows the first occurrence of a switch such as "-content", in any case; null without one.</summary>
    public static string? After(string option) => AllAfter(option).FirstOrDefault();

    /// <summary>What follows each occurrence of a switch.</summary>
    public static IEnumerable<string> AllAfter(string option)
    {
        for (var i = 1; i < Words.Length - 1; i++)
        {
            if (Words[i].Equals(option, StringComparison.OrdinalIgnoreCase))
                yield return Words[i + 1];
        }
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => Words = Environment.GetCommandLineArgs();
}
