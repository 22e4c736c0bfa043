using System.Globalization;

namespace Velquor.Tests.Practice;

/// <summary>"./test" runs it last of all, when the lists of the other tests are there.</summary>
public sealed class StartedInPlayTests
{
    /// <summary>Files that no test begins, and why not.</summary>
    private static readonly Dictionary<string, string> s_reasons = new(StringComparer.OrdinalIgnoreCase)
    {
        [@"fx\marker_dorvask.fxb"] = "All who aim at a place in the tests are Vantiel.",
    };

    /// <summary>An effect or a sound that stands in the tables and never begins is one that players miss, or one that nobody needs.</summary>
    [Fact]
    public void Over_all_tests_every_effect_and_sound_of_the_tables_begins()
    {
        Assert.SkipUnless(StartedInPlay.IsComplete, "It asks what all other tests have begun.");
        var (begun, tables) = (StartedInPlay.InAllTests(), new TableBuilder(Path.Combine(ContentSources.Folder, "tables")));
        string[] missing =
        [
            .. from effect in tables.Effects()
               where !begun.Contains(effect.dwID.ToString(CultureInfo.InvariantCulture)) && !begun.Contains(effect.szFN)
               select effect.szFN,
            .. from sound in tables.Sounds()
               where !begun.Contains(Path.GetFileNameWithoutExtension(sound.szFN.Replace('\\', '/')))
               select sound.szFN,
        ];
        Assert.Empty(missing.Except(s_reasons.Keys, StringComparer.OrdinalIgnoreCase));
    }
}
