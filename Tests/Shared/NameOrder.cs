using System.Globalization;
using Xunit.Sdk;
using Xunit.v3;

[assembly: TestCollectionOrderer<Velquor.Tests.NameOrder>]
[assembly: TestMethodOrderer<Velquor.Tests.NameOrder>]
[assembly: TestCaseOrderer<UnorderedTestCaseOrderer>]

namespace Velquor.Tests;

/// <summary>
/// Runs classes and their tests by their names, which is the same order everywhere. The framework's own follows from the path of the build, so that in
/// another folder each test would come after others than ever before. Where <see cref="SharedClasses"/> has a list, that counts first.
/// </summary>
/// <remarks>"ORDER=7 ./test Core" takes another order, to find what a test leaves behind for the next one.</remarks>
public sealed class NameOrder : ITestCollectionOrderer, ITestMethodOrderer
{
    private static readonly Random? s_dice =
        Environment.GetEnvironmentVariable("ORDER") is { } seed ? new Random(int.Parse(seed, CultureInfo.InvariantCulture)) : null;

    public IReadOnlyCollection<T> OrderTestCollections<T>(IReadOnlyCollection<T> testCollections) where T : ITestCollection
    {
        var ordered = Ordered(testCollections, ClassOf);
        return s_dice == null ? [.. ordered.OrderBy(static collection => SharedClasses.PlaceOf(ClassOf(collection)))] : ordered;
    }

    public IReadOnlyCollection<T?> OrderTestMethods<T>(IReadOnlyCollection<T?> testMethods) where T : ITestMethod =>
        Ordered(testMethods, static method => method?.MethodName);

    // "Test collection for", its only class, and a number.
    private static string ClassOf<T>(T collection) where T : ITestCollection => collection.TestCollectionDisplayName.Split(' ')[3];

    private static T[] Ordered<T>(IEnumerable<T> all, Func<T, string?> name)
    {
        var ordered = all.OrderBy(name, StringComparer.Ordinal).ToArray();
        s_dice?.Shuffle(ordered);
        return ordered;
    }
}
