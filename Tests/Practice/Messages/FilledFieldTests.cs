namespace Velquor.Tests.Practice;

/// <summary>"./test" runs it last of all, when the lists of the other tests are there.</summary>
public sealed class FilledFieldTests
{
    /// <summary>
    /// A field that the client reads and no server ever fills is a row of a window that always shows 0, or one that nobody needs.
    /// The file unfilled.txt has the exceptions, each below its reason: a field, or a method with all that it reads.
    /// </summary>
    [Fact]
    public void Over_all_tests_every_field_that_the_client_reads_is_filled()
    {
        Assert.SkipUnless(StartedInPlay.IsComplete, "It asks what all other tests have read.");
        var filled = StartedInPlay.InAllTests();
        var excepted = File.ReadLines(Path.Combine(ContentSources.Repository, "Tests", "Practice", "Messages", "unfilled.txt"))
            .Where(static line => line.StartsWith(' ')).SelectMany(static line => line.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)).ToHashSet();
        string[] missing =
        [
            .. from field in MessageField.All()
               where !filled.Contains(field.Place) && !excepted.Contains(field.Name) && !excepted.Contains(field.Place[..field.Place.AsSpan().IndexOfAny(' ', '=')])
               select field.Name == field.Place ? field.Name : $"{field.Name} ({field.Place})",
        ];
        Assert.True(missing.Length == 0, "No server fills\n" + string.Join('\n', missing));
    }
}
