using System.Globalization;

namespace Velquor.Tests.Practice;

/// <summary>
/// A field that the client reads and no server ever fills is a row of a window that always shows 0, or one that nobody needs. The file unfilled.txt has
/// the exceptions, each below its reason.
/// </summary>
public sealed class FilledFieldTests
{
    /// <summary>"./test" runs it last of all, when the lists of the other tests are there.</summary>
    [Fact]
    public void Over_all_tests_every_field_that_the_client_reads_is_filled()
    {
        Assert.SkipUnless(StartedInPlay.IsComplete, "It asks what all other tests have read.");
        var (filled, excepted) = (StartedInPlay.InAllTests(), Excepted().ToHashSet());
        string[] missing =
        [
            .. from field in MessageField.All()
               where !filled.Contains(field.Place) && !excepted.Contains(field.Name) && !excepted.Contains(field.Place)
               select field.Name == field.Place ? field.Name : $"{field.Name} ({field.Place})",
        ];
        Assert.True(missing.Length == 0, "No server fills\n" + string.Join('\n', missing));
    }

    [Fact]
    public void Every_exception_is_a_field_that_the_client_reads() =>
        Assert.Empty(Excepted().Except(MessageField.All().SelectMany(static field => (string[])[field.Name, field.Place])));

    private static IEnumerable<string> Excepted() =>
        from line in File.ReadLines(Path.Combine(ContentSources.Repository, "Tests", "Practice", "Messages", "unfilled.txt"))
        where line.StartsWith(' ')
        from entry in line.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
        from name in NamesIn(entry.Split(' '))
        select name;

    // "MyInfo.Rank" is a field, "Tarif.From 2 5-7" the second read of a method and three more.
    private static IEnumerable<string> NamesIn(string[] entry) => entry.Length == 1 ? entry :
        from numbers in entry[1..]
        let ends = numbers.Split('-').Select(static end => int.Parse(end, CultureInfo.InvariantCulture)).ToArray()
        from number in Enumerable.Range(ends[0], ends[^1] - ends[0] + 1)
        select $"{entry[0]} {number}";
}
