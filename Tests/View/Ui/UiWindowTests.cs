/*
 * Checks how a window finds and changes its nodes by id, how style bits choose its kind, and in
 * which order it hears of binding, opening, closing and watched changes. Layouts come from
 * Template and Opened, and windows are made by Set. Watching writes what it hears into one list,
 * so a single comparison proves both order and number.
 */
namespace Velquor.Tests.View;

public sealed class UiWindowTests : UiTest
{
    private const string Kids = """
        { "name": "a", "rect": {}, "components": [ { "type": "UiNodeMeta", "id": "text" }, { "type": "GuiText", "text": "one" } ] },
        { "name": "b", "rect": {}, "active": false, "components": [ { "type": "UiNodeMeta", "id": "text" } ] },
        { "name": "c", "rect": {}, "active": false, "components": [ { "type": "UiNodeMeta", "id": "ok" }, { "type": "GuiImage" }, { "type": "GuiButton" } ] }
        """;

    [Fact]
    public void A_window_finds_its_nodes_by_id_and_writing_to_a_missing_one_does_nothing()
    {
        Template("letter", kids: Kids);
        var window = Set.Adopt("letter", Set.LoadSync("letter")!);
        window.Open();
        // The nodes a and b both carry the id "text"; the first of them wins.
        Assert.Equal("a", window.Node("text")!.Name);
        Assert.Equal((true, false), (window.Has("ok"), window.Has("letter")));

        var clicks = 0;
        window.OnClick("ok", () => clicks++);
        // The node c begins inactive, so it is shown before its button is pressed.
        window.Show("ok", true);
        window.Btn("ok")!.Press();
        Assert.Equal(1, clicks);
        window.SetText("text", "two");
        window.Show("ok", false);
        window.SetSprite("ok", new Sprite(Texture.White, default, default));
        window.SetSprite("ok", null);
        Assert.Equal(("two", false, false), (window.Txt("text")!.Text, window.Node("ok")!.Active, window.Img("ok")!.Enabled));

        window.SetText("none", "x");
        // The node "ok" exists but has no GuiText, so this write has no more effect than one to an
        // unknown id.
        window.SetText("ok", "x");
        window.Show(null, true);
        Assert.Null(window.Rt("none"));
    }

    /// <summary>
    /// Modal wins even with both other bits set. A Hud needs both of those; the focus bit alone
    /// leaves a Popup.
    /// </summary>
    [Theory]
    [InlineData(0, WindowKind.Popup)]
    [InlineData(Q7UIDef.UISTYLE_FOCUS_UNABLE, WindowKind.Popup)]
    [InlineData(Q7UIDef.UISTYLE_FOCUS_UNABLE | Q7UIDef.UISTYLE_HIDE_UNABLE, WindowKind.Hud)]
    [InlineData(Q7UIDef.UISTYLE_FOCUS_UNABLE | Q7UIDef.UISTYLE_HIDE_UNABLE | Q7UIDef.UISTYLE_MODAL, WindowKind.Modal)]
    public void The_style_of_a_layout_says_how_a_window_stacks(uint style, WindowKind kind) => Assert.Equal(kind, UiWindow.KindOf(style));

    [Fact]
    public void A_window_hears_of_being_opened_and_closed_and_what_it_watches_ends_with_it()
    {
        // The class must be registered before the window is made, or the cast below would fail.
        UiWindowTypes.Register<Watching>("watching");
        var window = (Watching)Opened("watching");
        window.Open();
        window.Context.Notify("purse");
        window.Close();
        window.Close();
        // "opened" stands twice because Open tells a window that is open already; a second Close
        // tells nothing.
        Assert.Equal(["bind", "opened", "opened", "purse", "closed"], window.Told);
        // Destroying the entity must end the watch too, or a later notice would call into a dead
        // window.
        window.Entity.Destroy();
        Assert.Equal(0, CharacterContext.Current.WatcherCount("purse"));
        Assert.False(Set.IsLoaded("watching"));
    }

    private sealed class Watching : UiWindow
    {
        public List<string> Told { get; } = [];

        protected override void OnBind()
        {
            Told.Add("bind");
            Watch("purse", () => Told.Add("purse"));
        }

        protected override void OnOpened() => Told.Add("opened");

        protected override void OnClosed() => Told.Add("closed");
    }
}
