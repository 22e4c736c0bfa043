using Xunit.Sdk;
using Xunit.v3;

[assembly: TestClassOrderer<Velquor.Tests.SharedClasses>]

namespace Velquor.Tests;

/// <summary>
/// Lets the processes that "./test" starts for a program share its classes: each takes the next one that no other has begun. So all are busy until the end,
/// and few have to start, which takes as long as several tests.
/// </summary>
public sealed class SharedClasses : ITestClassOrderer
{
    private const string Variable = "TEST_CLASSES";

    // A process that has grown beyond it begins no other class: it ends, which gives the memory back, and the script starts a new one.
    private const long MostMemory = 1_600_000_000;

    // It has a list, and gets a file for each class that was begun.
    private static readonly string? s_folder = Environment.GetEnvironmentVariable(Variable);

    private static readonly Dictionary<string, int> s_places = [];

    static SharedClasses()
    {
        if (s_folder == null)
            return;
        Environment.SetEnvironmentVariable(Variable, null); // what a test starts shares nothing
        foreach (var line in File.ReadLines(Path.Combine(s_folder, "classes")))
            s_places[line.Split(' ')[2]] = s_places.Count;
    }

    /// <summary>Where a class stands in the list, which has the slowest first: begun last, one would keep all others waiting.</summary>
    public static int PlaceOf(string type) => s_places.GetValueOrDefault(type);

    public IReadOnlyCollection<T?> OrderTestClasses<T>(IReadOnlyCollection<T?> testClasses) where T : ITestClass =>
        s_folder == null ? testClasses : [.. testClasses.Where(static type => Environment.WorkingSet < MostMemory && Begin(type!.TestClassName))];

    private static bool Begin(string type)
    {
        var mark = Path.Combine(s_folder!, "begun", type);
        try
        {
            if (File.Exists(mark))
                return false;
            new FileStream(mark, FileMode.CreateNew).Dispose();
            return true;
        }
        catch (IOException)
        {
            return false;
        }
    }
}
