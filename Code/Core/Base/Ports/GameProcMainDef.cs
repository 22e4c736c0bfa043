namespace Velquor.Core;

/// <summary>What the main game and its windows look up by fixed names.</summary>
public static partial class GameProcMainDef
{
    /// <summary>Lists the files of a data folder by a pattern; the bound content source replaces it.</summary>
    public static Func<string, string, string[]> s_pfnFindFiles = DefaultFindFiles;

    /// <summary>The listing of the bound content source, empty without one.</summary>
    public static string[] DefaultFindFiles(string dir, string wildcard) => ContentSource.Current?.List(dir, wildcard) ?? [];

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_pfnFindFiles = DefaultFindFiles;
}
