/*
 * Compares spawning a window from a template with allocating plain objects of a similar number and
 * size. SetUp builds the prototype and wraps it in a Template; Ours spawns it 20 times, and Tidy
 * destroys those copies, so that they do not pile up over the turns. Bare walks the same prototype
 * with Allocate, so both sides follow one shape.
 */
namespace Velquor.Bench.Engine;

/// <summary>Windows are made when the player opens them, and he waits for that.</summary>
internal sealed class SpawnWindow() : EngineRatio("spawning a window of 300 nodes: times as long as allocating the same objects", limit: 3)
{
    private const int Rows = 60, Cells = 4, Times = 20;

    private Template window = null!;
    private readonly List<Entity> spawned = [];
    private readonly List<object> kept = [];

    protected override void SetUp()
    {
        var root = Entity.Prototype("window", rect: true);
        // Makes 59 rows of five entities, a row and its four cells, which with the root is 296.
        for (var i = 1; i < Rows; i++)
        {
            var row = new Entity("row", root, rect: true);
            row.Add<GuiImage>();
            row.Add<GuiButton>().Target = row.Get<GuiImage>();
            for (var k = 0; k < Cells; k++)
                new Entity("cell", row, rect: true).Add<GuiText>();
        }
        window = new Template(root);
    }

    protected override void Ours()
    {
        for (var i = 0; i < Times; i++)
            spawned.Add(window.Spawn());
    }

    protected override void Tidy()
    {
        foreach (var one in spawned)
            one.Destroy();
        spawned.Clear();
    }

    protected override void Bare()
    {
        // The list holds the objects of a turn until the next one, so they stay reachable while
        // they are made, as the spawned windows do.
        kept.Clear();
        for (var i = 0; i < Times; i++)
            Allocate(window.Prototype);
    }

    private void Allocate(Entity like)
    {
        // The arrays have the right lengths but are never filled: only the allocation is compared,
        // not the linking.
        kept.Add(new PlainNode(like.Name, new PlainNode[like.ChildCount], new object[like.Components.Length], default));
        kept.Add(new PlainRect(default));
        foreach (var component in like.Components)
            kept.Add(component switch
            {
                GuiText => new GuiText(),
                GuiButton => new GuiButton(),
                _ => new GuiImage(),
            });
        foreach (var child in like)
            Allocate(child);
    }

    // As large as an entity and its rectangle, with their places.
    private sealed record PlainNode(string Name, PlainNode[] Children, object[] Components, PlainNumbers Numbers);

    private sealed record PlainRect(PlainRectNumbers Numbers);

    /// <summary>
    /// 44 floats of 4 bytes are 176 bytes inside the object, without an array of their own; the 20
    /// below are 80.
    /// </summary>
    [System.Runtime.CompilerServices.InlineArray(44)]
    private struct PlainNumbers { private float first; }

    [System.Runtime.CompilerServices.InlineArray(20)]
    private struct PlainRectNumbers { private float first; }
}
