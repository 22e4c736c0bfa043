using System.Globalization;

namespace Velquor.Tests.Practice;

/// <summary>The effects and sounds that the clients of all tests have started. "./test" names a folder, where each process leaves its list, and so does each <see cref="Fellow"/> in it.</summary>
internal static class StartedInPlay
{
    private static readonly string? s_folder = Environment.GetEnvironmentVariable("TEST_STARTED");

    // A fellow has statics of his own.
    private static readonly string s_list = $"{Guid.NewGuid():N}.txt";

    // They begin or say everything, whether or not a player ever gets to see it.
    private static readonly string[] s_notPlayed = [nameof(TourTests), nameof(HostileMessageTests), nameof(WorldMessageTests), nameof(ForgottenCharacterTests)];

    private static readonly HashSet<int> s_effects = [];
    private static readonly HashSet<string> s_files = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Whether the present test counts.</summary>
    public static bool IsNoted => s_folder != null && !s_notPlayed.Contains(TestContext.Current.TestClass?.TestClassSimpleName);

    /// <summary>All other tests have run.</summary>
    public static bool IsComplete => s_folder != null && Environment.GetEnvironmentVariable("TEST_LAST") == "1";

    /// <summary>What runs in this frame. It allocates nothing while there is nothing new.</summary>
    public static void Note()
    {
        if (CGameProcedure.s_pFX is { } effects)
        {
            foreach (var bundle in effects.m_ListBundle)
                s_effects.Add(bundle.m_iID);
        }
        for (var i = 0; i < Sound.Voices.Count; i++)
        {
            if (Sound.Voices[i].Clip is { } clip)
                s_files.Add(clip.Name);
        }
        for (var hand = 0; hand < CGameBase.s_pPlayer?.m_Chr.PlugCount(); hand++)
        {
            if (CGameBase.s_pPlayer.Plug(hand) is not { m_strFXMainName.Length: > 0 } weapon)
                continue;
            s_files.Add(weapon.m_strFXMainName);
            s_files.Add(weapon.m_strFXTailName);
        }
    }

    public static void Save()
    {
        if (s_folder != null)
            File.WriteAllLines(Path.Combine(s_folder, s_list), [.. s_effects.Select(effect => effect.ToString(CultureInfo.InvariantCulture)), .. s_files, .. FilledInPlay.Fields]);
    }

    /// <summary>The numbers of effects, the names of sounds without folder and ending, the files of glows, and what <see cref="FilledInPlay"/> has.</summary>
    public static HashSet<string> InAllTests() =>
        Directory.GetFiles(s_folder!).SelectMany(File.ReadLines).ToHashSet(StringComparer.OrdinalIgnoreCase);
}
