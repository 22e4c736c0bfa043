/*
 * Tests the life of entities and components: when hooks run, what is left of a destroyed object,
 * and what happens when hooks destroy things or throw. The order is read from the shared Diary
 * list, which the constructor clears, and errors from the Log.
 */
namespace Velquor.Tests.Engine.Objects;

public class LifeTests : EngineTest
{
    public LifeTests() => Diary.Lines.Clear();

    [Fact]
    public void A_component_has_been_created_and_enabled_when_Add_returns_but_only_on_an_active_entity()
    {
        var a = new Entity("a");
        a.Add<Diary>();
        Assert.Equal("a.create a.enable", Diary.Take());

        var b = new Entity("b") { Active = false };
        b.Add<Diary>();
        // On an inactive entity even the create hook waits, until the entity is first switched on.
        Assert.Equal("", Diary.Take());
        b.Active = true;
        Assert.Equal("b.create b.enable", Diary.Take());
    }

    [Fact]
    public void A_tree_is_created_whole_then_enabled_from_the_top_and_switched_off_from_the_deepest_node()
    {
        var a = new Entity("a") { Active = false };
        var b = new Entity("b", a);
        a.Add<Diary>();
        b.Add<Diary>();
        a.Active = true;
        Assert.Equal("a.create b.create a.enable b.enable", Diary.Take());
        a.Active = false;
        Assert.Equal("b.disable a.disable", Diary.Take());
        a.Active = true;
        // Create ran the first time and is not repeated.
        Assert.Equal("a.enable b.enable", Diary.Take());
        a.Destroy();
        // The whole tree is disabled before anything in it is destroyed, and both passes go from
        // the deepest node up.
        Assert.Equal("b.disable a.disable b.destroy a.destroy", Diary.Take());
    }

    [Fact]
    public void A_destroyed_entity_counts_as_none_keeps_its_values_and_ignores_writes()
    {
        var parent = new Entity("parent") { LocalPosition = new(1, 0, 0) };
        var child = new Entity("child", parent, rect: true) { LocalPosition = new(0, 2, 0) };
        var marker = child.Add<Diary>();
        var map = new Dictionary<Entity, int> { [child] = 7 };
        parent.Destroy();

        // The lookup still works, so destroying must leave an entity's hash and its equality with
        // itself as they were, though it now compares equal to null.
        Assert.Equal(7, map[child]);
        Assert.True(IsNone(child) && IsNone(marker));
        Assert.False(child == parent);

        child.LocalPosition = Vector3.Zero;
        child.Name = "other";
        child.Rect!.Size = new(5, 5);
        // An entity made under a destroyed parent must not join it: ChildCount stays 0.
        new Entity("late", child).Add<Diary>();
        _ = new Entity("takes the slot") { LocalPosition = new(9, 9, 9) };
        // The place is kept from before the end, (1, 0, 0) of the parent plus (0, 2, 0). Neither
        // the later write nor the entity that takes over the slot may show through.
        Assert.Equal(new Vector3(1, 2, 0), child.Position);
        Assert.Equal("child", child.Name);
        Assert.Equal(new Vector2(100, 100), child.Rect.Size);
        Assert.Equal(0, child.ChildCount);

        // The parameter's type matters: the operators of EngineObject are tried here, not plain
        // reference comparison.
        static bool IsNone(EngineObject? o) => !o && o == null && !(o != null);
    }

    private sealed class ClosesItself : Component
    {
        public static int Calls;

        protected override void OnDisable()
        {
            Calls++;
            // Destroys the window above while the list below it is still being disabled, then its
            // own entity, which has gone with the window.
            Entity.Parent!.Destroy();
            Entity.Destroy();
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_hook_may_destroy_its_own_entity_and_those_above(bool destroy)
    {
        // Static and shared by both cases, so it has to start from zero.
        ClosesItself.Calls = 0;
        var window = new Entity("window");
        var list = new Entity("list", window);
        var row = new Entity("row", list);
        list.Add<ClosesItself>();
        row.Add<Diary>();
        if (destroy)
            list.Destroy();
        else
            list.Active = false;
        Assert.Equal(1, ClosesItself.Calls);
        Assert.False(window);
        // Whichever way it began, the row gets disable and destroy once each, although three calls
        // to destroy or switch off overlap here.
        Assert.Equal("row.create row.enable row.disable row.destroy", Diary.Take());
        Assert.Empty(World.Main.Roots);
        Assert.Empty(Log);
    }

    private sealed class Fails : Component
    {
        protected override void OnUpdate() => throw new InvalidOperationException("broken");
    }

    [Fact]
    public void An_exception_in_each_frame_is_written_five_times_and_at_the_300th_and_others_still_run()
    {
        new Entity("fails").Add<Fails>();
        new Entity("works").Add<Diary>();
        Ombra.Loop.Step(299);
        // Frames 1 to 5 are logged and 6 to 299 are silent; the next step is the 300th and adds
        // the sixth entry.
        Assert.Equal(5, Log.Count(l => l.Contains("broken")));
        Ombra.Loop.Step();
        Assert.Equal(6, Log.Count(l => l.Contains("broken")));
        // The failing component updates first, so its exception must not cost the other a single
        // frame.
        Assert.Equal(300, Diary.Lines.Count(l => l == "works.update"));
    }
}
