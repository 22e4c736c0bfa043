namespace Velquor.View;

/// <summary>Chooses the source of the game's data: the installed packs, unless the start options name another kind.</summary>
public static class ContentSourceSelect
{
    /// <summary>Loose files. Only tools for making content have such a source.</summary>
    public const string Source = "source";

    /// <summary>The installed packs.</summary>
    public const string Pack = PackContentSource.SourceName;

    /// <summary>The switch before a kind.</summary>
    public const string Arg = "-content-source";

    /// <summary>The environment variable that names a kind when the switch is not given.</summary>
    public const string EnvVar = "VELQUOR_CONTENT_SOURCE";

    /// <summary>The kind that the start options name; null when they name none.</summary>
    public static string? Requested => Clean(CommandLine.After(Arg) ?? Environment.GetEnvironmentVariable(EnvVar));

    /// <summary>The kind in use.</summary>
    public static string Selected => Resolve(Requested);

    /// <summary>A kind as it is compared; null for blanks.</summary>
    public static string? Clean(string? text) => string.IsNullOrWhiteSpace(text) ? null : text.Trim().ToLowerInvariant();

    /// <summary>What a requested kind stands for.</summary>
    public static string Resolve(string? requested) => Clean(requested) ?? Pack;

    /// <summary>Opens the source of the game's data; null, with the reason, when that fails.</summary>
    public static IContentSource? Create(out string error)
    {
        PackContentSource? source = null;
        switch (Selected)
        {
            case Pack:
                source = PackContentSource.Create(out error);
                break;
            case Source:
                error = "'source' içerik kaynağı yalnız editörde var (oyuncu: pack)";
                break;
            default:
                error = $"bilinmeyen içerik kaynağı '{Selected}' (-content-source source|pack)";
                break;
        }
        if (source == null)
            error = $"İçerik kaynağı kurulamadı ({Selected}): {error}";
        else
            EngineLog.Info($"Velquor içerik kaynağı: {source.Name} {(Requested == null ? "(varsayılan)" : $"({Arg})")} {source.Describe()}");
        return source;
    }
}
