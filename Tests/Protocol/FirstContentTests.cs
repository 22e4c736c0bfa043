/*
 * Checks that FirstContent remembers the fields of an object when it is made and puts them back at
 * each Restore. Settings holds one field of each supported shape, and Waiting holds a queue, which
 * the constructor refuses. The type given as second argument is where remembering stops.
 */
namespace Velquor.Tests.Protocol;

public sealed class FirstContentTests
{
    private class Named
    {
        public string Name = "";
    }

    private sealed class Settings : Named
    {
        public readonly byte[] Wanted = [1, 1, 1];
        public readonly int[,] Grid = { { 1, 2 }, { 3, 4 } };
        public readonly HashSet<int> Asked = [];
        public List<string> Words = ["all"];
        public (int Id, string? Target) Chosen = (-1, null);
        public object? Window;

        public int Count { get; set; } = 5;
    }

    private sealed class Waiting
    {
        public readonly Queue<int> Numbers = new([1]);
    }

    [Fact]
    public void An_object_gets_back_what_it_held_with_the_content_of_arrays_and_lists()
    {
        var settings = new Settings();
        var first = new FirstContent(settings, typeof(Named));
        // The second round shows that Restore does not hand out its own remembered copies, which
        // the first round's changes would otherwise spoil.
        for (var round = 0; round < 2; round++)
        {
            settings.Wanted[1] = 0;
            settings.Grid[1, 0] = 9;
            settings.Asked.Add(7);
            // The old list is changed before it is replaced, so both the reference and its content
            // must come back.
            settings.Words.Add("none");
            settings.Words = [];
            settings.Chosen = (3, "Bob");
            settings.Window = settings;
            settings.Count = 0;
            // Name is declared in Named, the type where remembering stops, so it keeps the new
            // value.
            settings.Name = "kept";

            first.Restore();
            Assert.Equal([1, 1, 1], settings.Wanted);
            Assert.Equal([1, 2, 3, 4], settings.Grid.Cast<int>());
            Assert.Empty(settings.Asked);
            Assert.Equal(["all"], settings.Words);
            Assert.Equal(((-1, null), null, 5, "kept"), (settings.Chosen, settings.Window, settings.Count, settings.Name));
        }
    }

    [Fact]
    public void Content_that_could_not_be_put_back_is_refused_at_once() =>
        Assert.Contains("Waiting.Numbers", Assert.Throws<NotSupportedException>(() => new FirstContent(new Waiting(), typeof(object))).Message);
}
