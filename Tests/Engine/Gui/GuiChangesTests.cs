/*
 * Tests the layout with random changes to a tree of canvases, masks, groups and stacks. After each
 * handful of changes, Shown runs the loop and writes the result as text; then every canvas and
 * graphic is marked as changed, and a second Shown must give the same text. The nodes list holds
 * the living entities from which the changes choose, so it is brought up to date after each single
 * change. The fixed seed makes a failing round and step come back.
 */
using System.Text;

namespace Velquor.Tests.Engine.Gui;

/// <summary>The layout looks only at what changed. Whatever changes together, it must end with what a layout of everything gives.</summary>
public class GuiChangesTests : EngineTest
{
    private readonly Random random = new(5);
    private readonly List<Entity> nodes = [];

    /// <summary>
    /// A field initialiser can't use the instance, so each change is handed the test as t. Add
    /// stands here four times to be chosen more often and let the tree grow. The number in a
    /// failure message is the index in this list, and adding an entry alters the whole random
    /// course. The root never gets a parent, and a node is not moved below itself.
    /// </summary>
    private readonly Action<GuiChangesTests, Entity>[] changes =
    [
        static (t, e) => t.Add(e), static (t, e) => t.Add(e), static (t, e) => t.Add(e), static (t, e) => t.Add(e),
        static (t, e) => e.Rect!.Pos = Stacked(e) ? e.Rect.Pos : t.Any(10), // what somebody moves within a stack stays there for a while
        static (t, e) => e.Rect!.Size = t.Any(20) + new Vector2(100),
        static (t, e) => e.Rect!.AnchorMin = t.Any(0.05f) + new Vector2(0.5f),
        static (t, e) => e.Rect!.Pivot = t.Any(0.1f),
        static (t, e) => e.LocalScale = new Vector3(t.random.Next(1, 4) / 2f),
        static (t, e) => e.SiblingIndex = t.random.Next(4),
        static (t, e) => e.Active = !e.Active,
        static (t, e) => e.SetParent(e.Parent is null || t.Node() is var to && to.IsUnder(e) ? e.Parent : to),
        static (t, e) =>
        {
            // Copying whole subtrees would soon make the tree huge, so there is no copying from 40
            // nodes on. Tree puts the copies into cloned, from where the test adds them to nodes.
            if (t.nodes.Count < 40 && e.Parent is not null)
                e.Clone(t.Node()).Tree(t.cloned);
        },
        static (t, e) =>
        {
            // The root is spared, or nodes could become empty and Node would have nothing to
            // choose.
            if (e.Parent is not null)
                e.Destroy();
        },
        static (t, e) => (e.GetOrAdd<GuiCanvas>().OwnOrder, e.GetOrAdd<GuiCanvas>().Order) = (t.random.Next(3) == 0, t.random.Next(3)),
        static (t, e) => e.GetOrAdd<GuiCanvas>().Enabled ^= true,
        static (t, e) => e.GetOrAdd<GuiRectMask>().Enabled ^= true,
        static (t, e) => e.GetOrAdd<GuiGroup>().Alpha = t.random.Next(1, 4) / 4f,
        static (t, e) => (e.GetOrAdd<GuiStack>().ControlWidth, e.GetOrAdd<GuiStack>().Spacing) = (t.random.Next(2) == 0, t.random.Next(9)),
        static (t, e) => e.GetOrAdd<GuiStack>().Enabled ^= true,
        static (t, e) => e.Get<GuiStack>()?.Destroy(),
    ];

    private readonly List<Entity> cloned = [];

    [Fact]
    public void Whatever_changes_the_canvases_show_what_a_layout_of_everything_gives()
    {
        for (var round = 0; round < 150; round++)
        {
            World.Clear();
            nodes.Clear();
            nodes.Add(new Entity("root", rect: true));
            nodes[0].Add<GuiCanvas>();
            for (var step = 0; step < 40; step++)
            {
                var last = "";
                // One to three changes share one layout, so that those that affect each other meet
                // in it.
                for (var i = random.Next(1, 4); i > 0; i--)
                {
                    var change = random.Next(changes.Length);
                    var node = Node();
                    last += $" {change} of {node.Name}";
                    changes[change](this, node);
                    nodes.AddRange(cloned);
                    cloned.Clear();
                    // A destroyed entity counts as false. Destroying a node can take its children
                    // along, so the whole list is searched.
                    nodes.RemoveAll(static n => !n);
                }
                var shown = Shown();
                foreach (var node in nodes)
                {
                    // Gather and Dirty mark everything for the next layout, and shown must have
                    // been taken before that.
                    node.Get<GuiCanvas>()?.Content.Gather();
                    node.Get<GuiGraphic>()?.Dirty();
                }
                Assert.True(Shown() == shown, $"Round {round}, step {step}:{last}");
            }
        }
    }

    private static bool Stacked(Entity e) => e.Parent?.Get<GuiStack>() is not null;

    private Entity Node() => nodes[random.Next(nodes.Count)];

    /// <summary>
    /// Gives whole multiples from -4 to 4 of the step on each axis. Any(20) + 100 is thus 20 to
    /// 180, so a size set by the changes stays above zero.
    /// </summary>
    private Vector2 Any(float step) => new Vector2(random.Next(-4, 5), random.Next(-4, 5)) * step;

    private void Add(Entity parent)
    {
        // The number is the count at this moment, so a name can come back after others were
        // destroyed.
        var node = new Entity($"n{nodes.Count}", parent, rect: true);
        node.Add<GuiImage>().Color = new Color(1, 1, random.Next(3) / 2f);
        nodes.Add(node);
    }

    private static string Shown()
    {
        // The loop has to run first, because the canvases of the frame only then show the latest
        // changes.
        Ombra.Loop.Step(3);
        var text = new StringBuilder();
        foreach (var canvas in GuiFrame.Current.Canvases)
        {
            text.Append($"{canvas.Canvas.Entity.Name} {canvas.Alpha} {canvas.Clip} {canvas.Matrix}\n");
            // The items of a canvas share one vertex buffer, and each owns the stretch that starts
            // at First and is as long as its mesh. Positions are rounded to whole units, so tiny
            // differences in the arithmetic don't count as another picture.
            foreach (ref readonly var item in canvas.Canvas.Content.Items)
                foreach (ref readonly var vertex in canvas.Buffer.Vertices.AsSpan(item.First, item.Graphic.Mesh.Vertices.Length))
                    text.Append($"{item.Graphic.Entity.Name} {item.Paint.Clip} {Vector2.Round(vertex.Position)} {vertex.Color}\n");
        }
        return text.ToString();
    }
}
