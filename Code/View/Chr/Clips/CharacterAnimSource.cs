namespace Velquor.View;

/// <summary>Gives the game the timing of a set of clips as its list of animations, so that its rules and the clips agree.</summary>
public static class CharacterAnimSource
{
    public const string PreferArg = "-animset-core";
    public const string PreferEnv = "VELQUOR_ANIMSET_CORE";

    /// <summary>A set comes before the file also when it was made from that file.</summary>
    public static bool PreferAnimSet;

    /// <summary>How many lists were handed out.</summary>
    public static int Served;

    private static CharacterCatalog? s_MapCatalog;
    private static Dictionary<string, AnimSet>? s_Map;

    public static void Install()
    {
        CQ7AnimControl.HostAnimData = Provide;
        PreferAnimSet = CommandLine.Words.Contains(PreferArg) || Environment.GetEnvironmentVariable(PreferEnv) == "1";
    }

    /// <summary>The animations of a file, or null. The game asks before it reads the file, and again when that failed.</summary>
    public static IReadOnlyList<__AnimData>? Provide(string file, bool before)
    {
        if (Find(file) is not { Count: > 0 } set || (before && !PreferAnimSet && !string.IsNullOrEmpty(set.sourceAnim)))
            return null;
        Served++;
        return ToAnimData(set);
    }

    /// <summary>The set that stands for a file of animations.</summary>
    public static AnimSet? Find(string? file)
    {
        if (string.IsNullOrEmpty(file) || VisualCatalogs.Character is not { } catalog)
            return null;
        if (s_Map == null || catalog != s_MapCatalog)
            Build(catalog);
        return s_Map!.GetValueOrDefault(OmbraChrVisual.KeyOf(file));
    }

    /// <summary>Notes the sets of a catalog by their files; of two for one file the first counts.</summary>
    public static void Build(CharacterCatalog catalog)
    {
        (s_MapCatalog, s_Map) = (catalog, []);
        foreach (var model in catalog.models)
        {
            if (model is not { animPath: (int)CharacterAnimPath.Ombra, animSet: { } set })
                continue;
            if ((string.IsNullOrEmpty(model.animFile) ? set.sourceAnim : model.animFile) is { Length: > 0 } file)
                s_Map.TryAdd(OmbraChrVisual.KeyOf(file), set);
        }
    }

    public static List<__AnimData> ToAnimData(AnimSet set)
    {
        var animations = new List<__AnimData>(set.Count);
        for (var i = 0; i < set.Count; i++)
        {
            animations.Add(new __AnimData());
            if (set.states[i] != null)
                set.ToAnimData(i, animations[i]);
        }
        return animations;
    }

    [Reset(Lifetime.Host)]
    public static void Reset() => (s_MapCatalog, s_Map) = (null, null);
}
