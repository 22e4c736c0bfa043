/*
 * Checks what the controls report through the static UiNative25 to an installed sink, and how a
 * window takes its controls from that sink instead of from a layout. The constructor installs a
 * RecordingSink, the tests act on controls, and the order of the lines in Told is compared.
 * Disposing the stage installs null again, so the static hook does not keep a finished test's
 * sink.
 */
namespace Velquor.Tests.Core;

public sealed class NativeTests : IDisposable
{
    private readonly UiStage _stage = new();
    private readonly RecordingSink _sink = new();

    public NativeTests() => UiNative25.Install(_sink);

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_window_is_built_from_the_engines_copy_when_there_is_one()
    {
        _sink.Prepared = true;
        _sink.Build = window =>
        {
            var child = new CQ7UIImage();
            child.Init(window);
            child.InitFromNative25("pic", null, new _RECT(1, 2, 3, 4), 5, 6, false);
            return true;
        };
        var window = _stage.Add(new CQ7UIBase());
        // No layout has this path, so the load can succeed only through Build.
        Assert.True(window.LoadFromFile("ui\\any.uif"));
        var picture = Assert.Single(window.m_Children);
        Assert.Equal(("pic", "", 5u, 6, false), (picture.m_szID, picture.m_szToolTip, picture.m_dwStyle, picture.m_dwReserved, picture.m_bVisible));
    }

    [Fact]
    public void A_copy_that_cannot_be_built_leaves_nothing_beside_the_files_controls()
    {
        // Answers for any path until the next UiStage puts its own source in place.
        FileIO.FileSource = _ => UifWriter.Write(new UifNode { Children = [new UifNode { Id = "file" }] });
        _sink.Prepared = true;
        var window = _stage.Add(new CQ7UIBase());
        _sink.Build = built =>
        {
            // Leaves a child behind before reporting failure; the load must drop it before it
            // reads the file.
            new CQ7UIBase { m_szID = "half" }.Init(built);
            return false;
        };
        Assert.True(window.LoadFromFile("any.uif"));
        Assert.Equal("file", Assert.Single(window.m_Children).m_szID);

        // An exception counts like a false result, and loading the same window a second time must
        // not double its controls.
        _sink.Build = _ => throw new InvalidOperationException();
        Assert.True(window.LoadFromFile("any.uif"));
        Assert.Equal("file", Assert.Single(window.m_Children).m_szID);
    }

    [Fact]
    public void A_control_that_moves_to_another_parent_is_not_removed()
    {
        var from = new CQ7UIBase { m_szID = "from" };
        var to = new CQ7UIBase { m_szID = "to" };
        var child = new CQ7UIBase { m_szID = "child" };
        from.AddChild(child);
        to.AddChildBack25(new CQ7UIBase { m_szID = "other" });
        _sink.Told.Clear();
        child.SetParent(to);
        to.m_Children.Move(0, 1);
        // Moving tells one addition and no removal from the old parent; reordering the children
        // tells nothing.
        Assert.Equal(["added to/child"], _sink.Told);
        Assert.Equal(["other", "child"], to.m_Children.Select(control => control.m_szID));

        _sink.Told.Clear();
        child.Release();
        Assert.Equal(["released child", "removed to/child"], _sink.Told);
    }

    [Fact]
    public void Only_a_change_of_visibility_is_told_and_a_deferral_tells_it_once()
    {
        var (a, b) = (new CQ7UIBase { m_szID = "a" }, new CQ7UIBase { m_szID = "b" });
        a.SetVisible(true);
        a.SetVisible(false);
        Assert.Equal(["visible a False"], _sink.Told);

        _sink.Told.Clear();
        UiNative25.ErteleBasla87();
        UiNative25.ErteleBasla87();
        a.SetVisible(true);
        b.SetVisible(false);
        b.SetVisible(true);
        // Deferrals nest, so the first end still holds everything back. At the second, a differs
        // from its state at the start and is told, while b went to hidden and back and is not.
        UiNative25.ErteleBitir87();
        Assert.Empty(_sink.Told);
        UiNative25.ErteleBitir87();
        Assert.Equal(["visible a True"], _sink.Told);
    }

    [Fact]
    public void A_control_without_a_parent_reports_that_it_draws_and_may_stop_there()
    {
        var window = _stage.Add(new TestWindow(0, 0, 100, 100));
        var child = UiStage.Picture(0);
        window.AddChild(child);
        _sink.Told.Clear();
        Assert.Single(_stage.Draw());
        // Drawing stops but the report still comes, hence two lines for two draws. The flag is
        // static and has to be set back.
        UiNative25.RenderLogic = false;
        Assert.Empty(_stage.Draw());
        UiNative25.RenderLogic = true;
        Assert.Equal(["rendered ", "rendered "], _sink.Told);
    }

    [Fact]
    public void A_progress_bar_tells_how_full_it_is()
    {
        var bar = new CQ7UIProgress();
        bar.SetRange(10, 20);
        bar.SetCurValue(15);
        bar.SetCurValue(15);
        // 15 in 10 to 20 gives (15 - 10) / (20 - 10) = 0.5. Neither the repeated value nor this
        // empty range adds a line.
        bar.SetRange(5, 5);
        Assert.Equal(["progress 0", "progress 0.5"], _sink.Told);
    }
}
