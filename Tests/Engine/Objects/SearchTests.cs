namespace Velquor.Tests.Engine.Objects;

public class SearchTests : EngineTest
{
    private interface IMark;
    private class Base : Component, IMark;
    private sealed class Derived : Base;

    [Fact]
    public void Searches_follow_the_tree_find_derived_types_and_leave_out_what_is_off_when_asked_to()
    {
        var root = new Entity("root");
        var first = new Entity("btn_ok", root) { Active = false };
        var second = new Entity("btn_ok", root);
        var deep = new Entity("deep", first);
        var onSecond = second.Add<Derived>();
        var onDeep = deep.Add<Base>();
        var onRoot = root.Add<Base>();

        var nodes = new List<Entity>();
        root.Tree(nodes);
        Assert.Equal([root, first, deep, second], nodes);

        var found = new List<IMark>();
        root.All(found, inactive: true);
        Assert.Equal([onRoot, onDeep, onSecond], found);
        root.All(found);
        Assert.Equal([onRoot, onSecond], found);

        Assert.Same(onSecond, root.Down<Derived>());
        Assert.Same(onRoot, second.Up<Base>()!.Entity.Parent!.Up<Base>());
        Assert.Null(first.Down<Base>());
        Assert.Same(first, root.Child("btn_ok"));
        Assert.Null(root.Child("Btn_ok"));
    }

    [Fact]
    public void The_world_finds_components_of_all_scenes_oldest_first_and_none_of_hidden_entities()
    {
        var scene = World.OpenScene("zone");
        var a = new Entity("a").Add<Derived>();
        var b = Entity.RootOf(scene, "b").Add<Base>();
        var c = new Entity("c") { Active = false }.Add<Derived>();
        new Entity("d") { Hidden = true }.Add<Base>();
        var kept = Entity.RootOf(scene, "kept");
        var e = kept.Add<Base>();
        kept.KeepAcrossScenes = true;

        var found = new List<Base>();
        World.Find(found);
        Assert.Equal([a, b, c, e], found);
        World.CloseScene(scene);
        World.Find(found, inactive: false);
        Assert.Equal([a, e], found);
        Assert.Same(a, World.First<IMark>());
    }

    [Fact]
    public void A_component_is_added_found_and_called_by_its_name()
    {
        ComponentTypes.Register(typeof(SearchTests).Assembly);
        var node = new Entity("node");
        Assert.IsType<Called>(node.Add("Some.Other.Place.Called"));
        Assert.True(node.Call("Called", "Press"));
        Assert.Equal(1, ((Called)node.Get("Called")!).Presses);
        Assert.False(node.Call("Called", "Release"));
        Assert.Null(node.Add("Nobody"));
        Assert.Contains("Nobody", Assert.Single(Log));
    }

    public sealed class Called : Component
    {
        public int Presses;
        private void Press() => Presses++;
    }
}
