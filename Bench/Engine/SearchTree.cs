/*
 * Compares the engine's search of a tree by component type with a walk over a flat list of the
 * same nodes. SetUp builds the tree and flattens it once into nodes; Ours searches from the root,
 * and Bare tests the components of each listed node. Both collect into the same list, found.
 */
namespace Velquor.Bench.Engine;

/// <summary>Searching a large window for one kind of component.</summary>
internal sealed class SearchTree() : EngineRatio("All<T> over 5,000 nodes: times as long as walking an array of them", limit: 4)
{
    private const int Rows = 500, Cells = 9, Times = 100;

    private Entity root = null!;
    private readonly List<Entity> nodes = [];
    private readonly List<GuiText> found = [];

    protected override void SetUp()
    {
        root = new Entity("root", null, rect: true);
        // Makes 500 * (1 + 9) = 5,000 nodes below the root. Cells 0, 3 and 6 of a row have a text,
        // so a search has 1,500 to find.
        for (var i = 0; i < Rows; i++)
        {
            var row = new Entity("row", root, rect: true);
            row.Add<GuiImage>();
            for (var k = 0; k < Cells; k++)
            {
                var cell = new Entity("cell", row, rect: true);
                if (k % 3 == 0)
                    cell.Add<GuiText>();
                else
                    cell.Add<GuiImage>();
            }
        }
        // Must follow the building: Bare sees only the nodes listed here.
        root.Tree(nodes);
    }

    protected override void Ours()
    {
        for (var i = 0; i < Times; i++)
            root.All(found);
    }

    protected override void Bare()
    {
        for (var i = 0; i < Times; i++)
        {
            found.Clear();
            foreach (var node in nodes)
                foreach (var component in node.Components)
                    if (component is GuiText text)
                        found.Add(text);
        }
    }
}
