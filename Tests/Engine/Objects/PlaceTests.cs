namespace Velquor.Tests.Engine.Objects;

public class PlaceTests : EngineTest
{
    [Fact]
    public void World_values_follow_every_ancestor_and_survive_a_new_parent()
    {
        var arm = new Entity("arm") { LocalPosition = new(1, 2, 3), LocalRotation = Num.Euler(0, 90, 0), LocalScale = new(2) };
        var hand = new Entity("hand", arm) { LocalPosition = new(0, 0, 1) };
        Near(new(3, 2, 3), hand.Position);
        Near(Vector3.UnitX, hand.Forward);
        Near(new(2), hand.WorldScale);

        arm.LocalPosition = Vector3.Zero;
        Near(new(2, 0, 0), hand.Position);
        hand.Position = new(4, 0, 0);
        Near(new(0, 0, 2), hand.LocalPosition);

        var other = new Entity("other") { LocalPosition = new(0, 10, 0), LocalScale = new(-1, 1, 4) };
        hand.SetParent(other, keepWorld: true);
        Near(new(4, 0, 0), hand.Position);
        Near(new(2), hand.WorldScale);
        hand.SetParent(null);
        Near(new(-4, -10, 0), hand.Position);
    }

    [Fact]
    public void Siblings_go_to_the_index_that_is_set()
    {
        var parent = new Entity("parent");
        var children = "abcd".Select(c => new Entity(c.ToString(), parent)).ToArray();
        children[0].SiblingIndex = 2;
        Assert.Equal("bcad", Names());
        children[3].SiblingIndex = 0;
        Assert.Equal("dbca", Names());
        children[2].SetParent(null);
        children[2].SetParent(parent);
        Assert.Equal("dbac", Names());
        parent.SetParent(children[0]);
        Assert.Null(parent.Parent);
        Assert.Single(Log);

        string Names()
        {
            var names = "";
            foreach (var child in parent)
                names += child.Name;
            return names;
        }
    }

    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-4f, $"expected {expected}, was {actual}");
}
