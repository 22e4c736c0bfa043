/*
 * Pins down the order in which component hooks run, within a frame and at the end of the loop.
 * Diary and its two ordered subclasses write each hook into one static list, which the constructor
 * empties because it outlives a test. Opens runs an action once from its update or late update,
 * which lets a test create or switch things in the middle of a frame.
 */
using Velquor.Tests.Engine.Objects;

namespace Velquor.Tests.Engine.Loop;

public class FrameOrderTests : EngineTest
{
    public FrameOrderTests() => Diary.Lines.Clear();

    /// <summary>
    /// The first number sorts updates and the second late updates, lower first. A plain Diary falls
    /// between the negative and the positive ones, so Early updates first and is late last.
    /// </summary>
    [Order(-100, 70)] private sealed class Early : Diary;
    [Order(5, -90)] private sealed class Later : Diary;

    private sealed class Opens : Component
    {
        public Action? InUpdate, InLate;

        protected override void OnUpdate() => Once(ref InUpdate);
        protected override void OnLateUpdate() => Once(ref InLate);

        private static void Once(ref Action? action)
        {
            var run = action;
            // Emptied before the call, so the action runs once even if it throws.
            action = null;
            run?.Invoke();
        }
    }

    [Fact]
    public void Order_numbers_come_before_the_order_of_enabling()
    {
        new Entity("later").Add<Later>();
        new Entity("a").Add<Diary>();
        new Entity("early").Add<Early>();
        new Entity("b").Add<Diary>();
        Ombra.Loop.Step();
        Diary.Lines.Clear();
        Ombra.Loop.Step();
        Assert.Equal("early.update a.update b.update later.update later.late a.late b.late early.late", Diary.Take());
    }

    [Fact]
    public void What_opens_during_the_updates_is_complete_in_this_frame_and_what_opens_later_in_the_next()
    {
        var opens = new Entity("opens").Add<Opens>();
        opens.InUpdate = () => new Entity("window").Add<Early>();
        opens.InLate = () => new Entity("tip").Add<Later>();
        Ombra.Loop.Step();
        // The window opens while updates are running and still gets its start, update and late
        // update. The tip opens during the late updates, so it is only created and enabled until
        // the next frame.
        Assert.Equal("window.create window.enable window.start window.update tip.create tip.enable window.late", Diary.Take());
        Ombra.Loop.Step();
        Assert.Equal("window.update tip.start tip.update tip.late window.late", Diary.Take());
    }

    [Fact]
    public void A_component_switched_off_and_on_runs_once_a_frame_and_starts_once_in_its_life()
    {
        var a = new Entity("a").Add<Diary>();
        Ombra.Loop.Step();
        var opens = new Entity("opens").Add<Opens>();
        // The tuple assigns from left to right: off, then on. By then a has had its update and
        // must not get a second one.
        opens.InUpdate = () => (a.Enabled, a.Enabled) = (false, true);
        Diary.Lines.Clear();
        Ombra.Loop.Step();
        Assert.Equal("a.update a.disable a.enable a.late", Diary.Take());

        a.Destroy();
        Assert.Null(a.Entity.Get<Diary>());
        // A new component on the same entity begins its own life, with create and start again.
        a.Entity.Add<Diary>();
        Ombra.Loop.Step();
        Assert.Equal("a.disable a.destroy a.create a.enable a.start a.update a.late", Diary.Take());
    }

    [Fact]
    public void The_end_reaches_everybody_while_all_still_stands()
    {
        new Entity("a").Add<Diary>();
        new Entity("b").Add<Diary>();
        Ombra.Loop.Quit(3);
        Diary.Lines.Clear();
        Assert.Equal(3, Ombra.Loop.Run());
        // Everybody hears quit before the first disable; then the entities go, the last one made
        // first.
        Assert.EndsWith("a.quit b.quit b.disable b.destroy a.disable a.destroy", Diary.Take());
        Assert.Equal(1, Clock.Frame);
    }
}
