/*
 * Tests that cloning an entity copies the stored data of its whole tree and turns references
 * within the tree towards the copies. Menu and Row offer a member of each kind that must or must
 * not travel; the test fills them, clones once and compares copy and original.
 */
namespace Velquor.Tests.Engine.Objects;

public class CloneTests : EngineTest
{
    [Stored]
    public sealed class Row
    {
        public string Text = "";
        public Entity? Node;
    }

    /// <summary>
    /// Public fields travel, also through lists and arrays of stored rows. The field marked
    /// NotStored, the delegate, the signal and the unmarked property Own do not.
    /// </summary>
    public sealed class Menu : Component
    {
        public Entity? Inside, Outside;
        public RectNode? Rect;
        public List<Menu> Others = [];
        public Row[] Rows = [];
        [NotStored] public int Forgotten = 1;
        public Action? Command;
        public readonly Signal Clicked = new();
        private int hidden = 1;

        /// <summary>
        /// The private field has no mark, so its value reaches the copy through this property.
        /// </summary>
        [Stored] public int Shown { get => hidden; set => hidden = value; }
        public int Own { get; set; } = 1;
    }

    [Fact]
    public void A_clone_has_all_stored_data_and_points_into_itself()
    {
        var commands = 0;
        var outside = new Entity("outside");
        var menu = new Entity("menu", null, rect: true, layer: 5) { Tag = "t", LocalScale = new(2, 2, 1) };
        menu.Rect!.Pos = new(3, 4);
        var row = new Entity("row", menu, rect: true) { Active = false };
        // Left out of the copy, which is why ChildCount is 1 and not 2.
        _ = new Entity("overlay", menu) { NoClone = true };
        var original = menu.Add<Menu>();
        var second = row.Add<Menu>();
        original.Inside = row;
        original.Outside = outside;
        original.Rect = row.Rect;
        original.Others.Add(second);
        original.Rows = [new Row { Text = "first", Node = row }];
        original.Forgotten = 2;
        original.Shown = 2;
        original.Own = 2;
        original.Command = () => commands++;
        original.Clicked.Add(() => commands++);
        original.Enabled = false;

        var copy = menu.Clone(outside, "copy");
        var cloned = copy.Get<Menu>()!;
        var clonedRow = copy.Child("row")!;

        Assert.Equal(("copy", 5, "t", 1, new Vector2(3, 4), new Vector3(2, 2, 1)),
            (copy.Name, copy.Layer, copy.Tag, copy.ChildCount, copy.Rect!.Pos, copy.LocalScale));
        Assert.False(clonedRow.Active);
        Assert.False(cloned.Enabled);
        Assert.Same(clonedRow, cloned.Inside);
        Assert.Same(clonedRow.Rect, cloned.Rect);
        // This entity is not part of the cloned tree, so the copy refers to the very same one,
        // although it is also the copy's parent.
        Assert.Same(outside, cloned.Outside);
        Assert.Same(clonedRow.Get<Menu>(), Assert.Single(cloned.Others));
        Assert.Equal("first", cloned.Rows[0].Text);
        Assert.Same(clonedRow, cloned.Rows[0].Node);
        Assert.NotSame(original.Rows[0], cloned.Rows[0]);
        // Forgotten and Own were set to 2 but are back at their initial 1; only Shown carries its
        // 2 over.
        Assert.Equal((1, 2, 1), (cloned.Forgotten, cloned.Shown, cloned.Own));
        cloned.Clicked.Raise();
        cloned.Command?.Invoke();
        // Both handlers would have counted up, so zero means that neither came along.
        Assert.Equal(0, commands);
        Assert.Same(row, original.Inside);
    }
}
