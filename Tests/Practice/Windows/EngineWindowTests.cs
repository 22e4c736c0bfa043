/*
 * Drives the practice window, loaded as an engine template, through a real window and real input,
 * and checks what its widgets then hold. The constructor starts the loop, saves the layouts as a
 * catalog in a temporary folder and spawns the template under a canvas; Dispose takes this down
 * again. Get finds a widget by name, Point turns a share of its area into window coordinates, and
 * Click and Drag build on Point. Input sent through the TestScreen arrives some frames later, so
 * these helpers step the loop until the engine reports the effect, before they send the next
 * command.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Velquor.Tests.Engine.Platforms;

namespace Velquor.Tests.Practice;

/// <summary>The practice realm's window as the engine shows it, in a real window of 1024 x 768.</summary>
public sealed class EngineWindowTests : IClassFixture<TestScreen>, IDisposable
{
    /// <summary>
    /// Point searches for the window by this title, so Loop.Init must get the same one.
    /// </summary>
    private const string Title = "Engine window";
    private const int Height = 768;

    private readonly TempFolder _folder = new();
    private readonly TestScreen _screen;
    private readonly Entity _window;

    public EngineWindowTests(TestScreen screen)
    {
        _screen = screen;
        Loop.Init(new LoopOptions { Width = 1024, Height = Height, Title = Title });
        // The catalog has to be added before the template is loaded from it below.
        Assets.AddCatalog(WindowPackages.Save(new LayoutBuilder(ContentSources.Folder), _folder.Path), "played");

        new Entity("events").Add<GuiEvents>().ClickTime = 1000; // a busy machine clicks slowly
        var canvas = new Entity("canvas", rect: true);
        canvas.Add<GuiCanvas>();
        canvas.Add<GuiHits>();
        _window = Assets.Load<Template>("ui/pc/practice").Wait()!.Spawn(canvas);
        // Keys go to the window that has the focus, so no test may begin before that is this one.
        StepUntil(() => AppWindow.Focused);
    }

    public void Dispose()
    {
        // The loop gets one more step after Quit, and only then are the catalog and the folder
        // behind it removed.
        Loop.Quit();
        Loop.Step();
        Assets.RemoveCatalog("played");
        _folder.Dispose();
    }

    [Fact]
    public void Every_widget_works_with_a_real_mouse_and_keyboard()
    {
        var name = Get<GuiInput>("edit_name");
        Click(name);
        // The caret goes to the beginning, so the typed words land before the "Eels, mostly" that
        // the field already holds.
        _screen.Do("key", "Home");
        _screen.Do("type", "--delay", "5", "Şişko ığüöç ");
        StepUntil(() => name.Text == "Şişko ığüöç Eels, mostly");
        // Two clicks in the same place within the click time mark the word under the mouse, which
        // is why "Şişko" is copied without the space behind it.
        Click(name, 0.1f);
        Click(name, 0.1f);
        _screen.Do("key", "ctrl+c");
        StepUntil(() => AppWindow.Clipboard == "Şişko");
        Keep("engine-1-marked");
        var secret = Get<GuiInput>("edit_secret");
        Click(secret);
        _screen.Do("key", "ctrl+v");
        // The field keeps the pasted word as it is, while its text part shows one dot for each of
        // the five letters.
        StepUntil(() => secret.Text == "Şişko");
        Assert.Equal("•••••", secret.TextPart!.Text);

        var lamp = Get<GuiSlider>("track_lamp");
        // The drag ends a fifth of the width beyond the right edge, and the value stops at 1.
        Drag(lamp, new(0.4f, 0.5f), new(1.2f, 0.5f));
        Assert.Equal(1, lamp.Value);
        var wind = Get<GuiScrollBar>("scroll_wind");
        var before = wind.Value;
        // So close to the end of the bar a click moves the value by one step of 0.05.
        Click(wind, 0.98f);
        StepUntil(() => Num.Near(wind.Value, before + 0.05f));

        var list = Get<GuiScrollView>("list_places");
        for (var i = 0; i < 12; i++)
        {
            var row = new Entity("row", list.Content!.Entity, rect: true).Add<GuiText>();
            (row.Text, row.Size) = ($"Iskele {i}", 13);
        }
        // The new rows need frames to be laid out before the list can be scrolled over them.
        Step(2);
        Point(list, new(0.5f));
        // Button 5 is a notch of the wheel downwards. The list's place is 1 at the top and 0 at
        // the end, and its bar counts the other way, hence 1 - Y.
        _screen.Do("click", "5");
        StepUntil(() => list.Place.Y < 1);
        Assert.Equal(1 - list.Place.Y, list.Bar!.Value, 0.001f);
        // Shares count from the lower edge, so 3 lies far above the list: the rows are pulled up
        // until the last one shows, and the place stops at 0.
        Drag(list, new(0.5f, 0.5f), new(0.5f, 3));
        Assert.Equal(0, list.Place.Y, 0.001f);

        var clicks = 0;
        var bell = Get<GuiButton>("btn_ok");
        bell.Clicked.Add(() => clicks++);
        Click(bell);
        StepUntil(() => clicks == 1);
        Keep("engine-2-used");
    }

    private T Get<T>(string name) where T : Component
    {
        var found = new List<T>();
        // Inactive widgets are found too. If no component of type T has the name, First throws and
        // the test fails.
        _window.All(found, inactive: true);
        return found.First(component => component.Name == name);
    }

    private void Click(Component control, float x = 0.5f)
    {
        Point(control, new(x, 0.5f));
        _screen.Do("mousedown", "1");
        // The press must have been seen before the release is sent, or both could fall into one
        // frame.
        StepUntil(() => Mouse.Current!.Left.Down);
        _screen.Do("mouseup", "1");
        StepUntil(() => !Mouse.Current!.Left.Down);
    }

    private void Drag(Component control, Vector2 from, Vector2 to)
    {
        Point(control, from);
        _screen.Do("mousedown", "1");
        StepUntil(() => Mouse.Current!.Left.Down);
        // Point returns only when the engine has the mouse at the end of the way, so the button is
        // released there and not underway.
        Point(control, to);
        _screen.Do("mouseup", "1");
        StepUntil(() => !Mouse.Current!.Left.Down);
    }

    // A share of the control's size, from its lower left corner.
    private void Point(Component control, Vector2 share)
    {
        var area = control.Entity.Rect!.Rect;
        var at = Vector3.Transform(new Vector3(area.Min + share * area.Size, 0), control.Entity.ToWorld);
        // The engine counts y from the bottom and the window from the top: 100 from below becomes
        // 768 - 1 - 100 = 667. The engine then reports the middle of that pixel, 768 - 667 - 0.5 =
        // 100.5.
        int x = (int)at.X, y = Height - 1 - (int)at.Y;
        _screen.Do("search", "--name", Title, "mousemove", "--window", "%1", $"{x}", $"{y}");
        StepUntil(() => Mouse.Current!.Position == new Vector2(x + 0.5f, Height - y - 0.5f));
    }

    private static void Keep(string name)
    {
        Step(1);
        // Anything but null from Save fails the test.
        Assert.Null(Capture.Save(Path.Combine(ContentSources.Repository, "artifacts", "pictures", "windows", name + ".png")));
        Step(1);
    }

    private static void Step(int frames)
    {
        for (var i = 0; i < frames; i++)
            Loop.Step();
    }

    private static void StepUntil(Func<bool> done, [CallerArgumentExpression(nameof(done))] string what = "")
    {
        // One frame passes even if the condition already holds. The condition's own source text
        // goes along as what is being waited for.
        Step(1);
        Patience.Until(done, static () => Step(1), what: what);
    }
}
