/*
 * Checks what the bridge puts on the engine's objects when the game sets texts, textures and
 * drawing order, and where pictures without an object of their own are hung. Tests load a
 * template, call the game's methods on its controls and read GuiText, GuiInput or GuiImage through
 * Go. Sprites load over several frames, so tests with textures wait with StepUntil before they
 * compare. Loose pictures live from one Render to the next, and the private Drawing window
 * supplies them.
 */
using System.Numerics;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Tests.View;

/// <summary>Texts and pictures of the game's controls on the engine's objects.</summary>
public sealed class BridgedContentTests : BridgeTest
{
    /// <summary>
    /// Centred, unwrapped and cut with an ellipsis, so that tests can see which of these settings
    /// the bridge keeps and which it replaces.
    /// </summary>
    private const string Text = """{ "type": "GuiText", "text": "Ferry", "size": 10, "align": "Middle, Center", "wrap": false, "overflow": "Ellipsis" }""";

    [Fact]
    public void A_text_of_the_game_takes_the_place_of_the_templates()
    {
        Template("ferry", kids: string.Join(',',
            Node(UiNodeType.String, "title", 0, 0, 80, 12, Text + """, { "type": "GuiLocalized", "table": "UI", "key": "Ferry" }"""),
            Node(UiNodeType.Edit, "name", 0, 20, 80, 12, """{ "type": "GuiInput", "textPart": "&line" }""",
                Node(UiNodeType.String, "line", 0, 0, 80, 12, Text))));
        var window = Load(new CQ7UIBase());
        var title = COfflineUI.Find<CQ7UIString>(window, "title")!;
        var shown = Go(title).Get<GuiText>()!;
        Locale.Fallback = key => key + " (tr)";
        Locale.Current = "tr";
        Assert.Equal("Ferry (tr)", shown.Text);
        // ToGame turns the text into the game's encoding, and the bridge has to turn it back for
        // the engine to show the same letters.
        title.SetString(Q7Lang.ToGame("Şükrü 1,234"));
        title.SetColor(0x80FF0000);
        // Changing the language again must not bring the localized text back once the game has set
        // its own. Clearing Fallback also undoes the static state set above.
        Locale.Current = "en";
        Locale.Fallback = null;
        Assert.Equal(("Şükrü 1,234", 1f), (shown.Text, shown.Color.R));
        Assert.Equal(TextAlign.Middle | TextAlign.Center, shown.Align);

        var name = COfflineUI.Find<CQ7UIEdit>(window, "name")!;
        name.SetString("eels");
        Assert.Equal("eels", Go(name).Get<GuiInput>()!.Text);
        // A control without an engine object cannot be measured and gives -1.
        Assert.Equal((-1, true), (UiNative25.MeasureText!(new CQ7UIString(), "x"), UiNative25.MeasureText(title, "Ferry office") > UiNative25.MeasureText(title, "Ferry")));
    }

    [Fact]
    public void Newer_designs_keep_their_places_and_captions_and_write_numbers_their_way()
    {
        Template("ferry", more: """, "generatorVersion": 200 """, kids: string.Join(',',
            Node(UiNodeType.String, "price", 0, 0, 80, 12, Text),
            Node(UiNodeType.Button, "ok", 0, 20, 80, 12, """{ "type": "GuiImage" }, { "type": "GuiButton" }""", Node(UiNodeType.String, "caption", 0, 0, 80, 12, Text))));
        var window = Load(new CQ7UIBase());
        var price = COfflineUI.Find<CQ7UIString>(window, "price")!;
        var shown = Go(price).Get<GuiText>()!;
        // Newer designs set spaces around the slash of a pair of numbers.
        price.SetString("12.5/100.0");
        Assert.Equal("12.5 / 100.0", shown.Text);
        // The game's move is ignored: the label stays where the newer design put it.
        price.SetPos(300, 300);
        Assert.Equal(Vector2.Zero, shown.Entity.Rect!.Pos);
        // 79 characters cannot fit on one line of a box 80 wide. The label then changes from
        // middle to top, wraps and may overflow; it stays centred across.
        price.SetString(string.Join(' ', Enumerable.Repeat("Pim", 20)));
        Assert.Equal((TextAlign.Top | TextAlign.Center, true, TextOverflow.Overflow), (shown.Align, shown.Wrap, shown.Overflow));

        var caption = COfflineUI.Find<CQ7UIString>(window, "caption")!;
        // An empty text from the game leaves the template's caption in place.
        caption.SetString("");
        Assert.Equal("Ferry", Go(caption).Get<GuiText>()!.Text);
    }

    /// <summary>
    /// A comma before three digits is a thousands mark and becomes a point, while "12,34" is left
    /// alone. The pair "12.5/100.0" gets its spaces, but "123.45/678.9" comes back unchanged.
    /// </summary>
    [Theory]
    [InlineData("-1,234", "-1.234")]
    [InlineData("12,34", "12,34")]
    [InlineData("12.5/100.0", "12.5 / 100.0")]
    [InlineData("123.45/678.9", "123.45/678.9")]
    public void In_Turkish_numbers_are_grouped_by_points(string text, string written)
    {
        // The language has to be set first, as MobilSayiBicimi takes only the text and reads the
        // language from shared state.
        Q7Lang.SetLanguage(1);
        Assert.Equal(written, PortBridge.MobilSayiBicimi(text));
    }

    [Fact]
    public void A_text_fits_its_box_or_takes_the_largest_size_that_does()
    {
        Template("ferry", kids: Node(UiNodeType.String, "story", 0, 0, 100, 40, Text));
        var story = COfflineUI.Find<CQ7UIString>(Load(new CQ7UIBase()), "story")!;
        var shown = Go(story).Get<GuiText>()!;
        story.SetString("Pim");
        // The last two arguments are the smallest and largest size. A short text fits at any of
        // them and gets the largest, 20.
        UiNative25.FitText!(story, 5, 20);
        Assert.Equal(20, shown.Size);
        story.SetString("The ferry leaves when it is full, or when Pim is bored.");
        UiNative25.FitText(story, 5, 20);
        // A range, since the exact size depends on the font's measures. The next check holds the
        // real rule: at width 100 the text is at most 40 high.
        Assert.InRange(shown.Size, 8, 15);
        Assert.True(shown.Preferred(shown.Text, 100, 0).Y <= 40);
        UiNative25.VisibleChars!(story, 4);
        Assert.Equal(4, shown.MaxChars);
    }

    [Fact]
    public void A_picture_shows_the_part_that_the_game_wants_of_the_sprite_that_it_names()
    {
        Picture("ui/doku/kod/reed", 8, 4);
        Template("ferry", kids: Node(UiNodeType.Image, "a", 0, 0, 9, 9, """{ "type": "GuiImage" }""") + "," + Node(UiNodeType.Image, "b", 0, 0, 9, 9, """{ "type": "GuiImage" }"""));
        var window = Load(new CQ7UIBase());
        CQ7UIImage a = COfflineUI.Find<CQ7UIImage>(window, "a")!, b = COfflineUI.Find<CQ7UIImage>(window, "b")!;
        GuiImage shownA = Go(a).Get<GuiImage>()!, shownB = Go(b).Get<GuiImage>()!;
        // The bridge drops the folder and extension and ignores case, so this name leads to
        // "ui/doku/kod/reed".
        a.SetTex(@"ui\Reed.dxt");
        StepUntil(() => shownA.Sprite);
        Assert.Equal((8, 4), (shownA.Sprite!.Pixels.Width, shownA.Sprite.Pixels.Height));
        var whole = shownA.Sprite;

        a.SetUVRect(0.5f, 0, 1, 0.5f); // the upper right quarter
        // The game's v runs down from the top and sprite pixels count up from the bottom. Of 8 by
        // 4 pixels, u 0.5 to 1 gives x + 4, width 4, and v 0 to 0.5 gives y + 2, height 2.
        Assert.Equal(new RectF(whole.Pixels.X + 4, whole.Pixels.Y + 2, 4, 2), shownA.Sprite.Pixels);
        b.SetTex(@"ui\Reed.dxt");
        b.SetUVRect(0.5f, 0, 1, 0.5f);
        // Both controls ask for the same part of the same picture and have to share one sprite.
        Assert.Same(shownA.Sprite, shownB.Sprite);

        // The part changes on each of eight calls; the last one starts at 7/16 and is 0.5 wide. By
        // then the whole sprite is back and Crop does the cutting.
        for (var i = 0; i < 8; i++)
            a.SetUVRect(i / 16f, 0, 0.5f + i / 16f, 1);
        Assert.Equal((whole, new RectF(7 / 16f, 0, 0.5f, 1)), (shownA.Sprite, shownA.Crop)); // one that moves needs no sprite for each part
        // An empty name does not take away the sprite that is already shown.
        b.SetTex("");
        Assert.True(shownB.Sprite);
    }

    [Fact]
    public void A_picture_that_was_replaced_while_it_loaded_does_not_come_back()
    {
        Picture("ui/doku/kod/slow", 2, 2);
        Picture("ui/doku/kartlar/fast", 3, 3);
        Template("ferry", kids: Node(UiNodeType.Image, "a", 0, 0, 9, 9, """{ "type": "GuiImage" }"""));
        var a = COfflineUI.Find<CQ7UIImage>(Load(new CQ7UIBase()), "a")!;
        a.SetTex(@"ui\slow.dxt");
        a.SetTex(@"ui\fast.dxt"); // of another family than its folder says
        // Both pictures have to be ready before the check, or a late "slow" could still replace
        // "fast" unnoticed. Their widths, 2 and 3, tell which one is shown.
        StepUntil(() => UiIcons.TryGetReady("ui/doku/kod/slow", null, out _) && UiIcons.TryGetReady("ui/doku/kartlar/fast", null, out _));
        Assert.Equal(3, Go(a).Get<GuiImage>()!.Sprite!.Pixels.Width);
    }

    [Fact]
    public void Loose_pictures_show_below_the_window_that_draws_them_as_long_as_it_does()
    {
        Picture("ui/doku/kod/crest", 2, 2);
        Template("ferry");
        var window = Load(new Drawing());
        window.Loose.SetTex(@"ui\crest.dxt");
        window.Loose.SetRegion(new _RECT(110, 70, 126, 86));
        // Render calls OnRender of the window, which draws Loose; that gives the picture its
        // object below the window.
        CGameProcedure.s_pUIMgr!.Render();
        var shown = Go(window.Loose);
        // The name is made from the texture's path without its extension. The place is the region
        // less the window's corner: 110 - 100 = 10 and 70 - 50 = 20 downwards.
        Assert.Equal(("adhoc:ui_crest", Go(window), new Vector2(10, -20)), (shown.Name, shown.Parent, shown.Rect!.Pos));
        StepUntil(() => shown.Get<GuiImage>()!.Sprite);
        // Steps without a Render mean that nobody drew the picture, so its object goes inactive
        // but is kept for the next Render.
        Loop.Step(2);
        Assert.False(shown.Active);
        CGameProcedure.s_pUIMgr.Render();
        Assert.True(shown.Active);
    }

    [Fact]
    public void What_a_window_draws_itself_goes_below_its_object_unless_the_engine_shows_it()
    {
        Template("ferry", kids: Node(UiNodeType.Image, "a", 10, 20, 9, 9, """{ "type": "GuiImage" }"""));
        var window = Load(new CQ7UIBase());
        var image = COfflineUI.Find(window, "a")!;
        // The image has an engine object that already shows it, so it gets no host; drawing it
        // again would double it.
        Assert.False(Bridge.OverlayHost(new UiOp { Kind = UiOpKind.Image, Src = image, Owner = window }, out _, out _));
        Assert.True(Bridge.OverlayHost(new UiOp { Kind = UiOpKind.Fill, Owner = image }, out var host, out var origin));
        // The image's corner is at (100 + 10, 50 + 20) from the top left; counted from the bottom
        // of a screen 768 high, y is 768 - 70.
        Assert.Equal((Go(image).Rect, new Vector2(110, 768 - 70)), (host, origin));
        // An owner without an object falls back to the overlay layer, whose origin is the middle
        // of the 1024 by 768 screen.
        Assert.True(Bridge.OverlayHost(new UiOp { Kind = UiOpKind.Fill, Owner = new CQ7UIBase() }, out host, out origin));
        Assert.Equal((Set.Layers[(int)UiLayer.Overlay], new Vector2(512, 384)), (host, origin));
        CQ7UIBase? ground = null;
        // Pictures that hang on these two grounds belong to the world and go to the HudStatic
        // layer, not to the overlay.
        foreach (var world in new[] { COffline2622QuestMarks.Get(), CUIClickThrough.Ground(ref ground) })
        {
            var sign = new CQ7UIImage();
            sign.Init(world);
            Assert.True(Bridge.OverlayHost(new UiOp { Kind = UiOpKind.Image, Src = sign, Owner = sign }, out host, out _));
            Assert.Equal(Set.Layers[(int)UiLayer.HudStatic], host);
        }
        // Below a hidden window nothing may be drawn, not even a fill.
        Set.Find("ferry")!.Entity.Active = false;
        Assert.False(Bridge.OverlayHost(new UiOp { Kind = UiOpKind.Fill, Owner = image }, out _, out _));
    }

    [Fact]
    public void A_question_lies_in_front_of_icons_that_came_later()
    {
        // "question" starts hidden and is shown between the two icons, so the second icon and the
        // re-added "count" both come later than it does.
        Template("ferry", kids: string.Join(',',
            Node(UiNodeType.Area, "0", 0, 0, 40, 40),
            Node(UiNodeType.String, "count", 0, 30, 40, 10, Text),
            Node(UiNodeType.Base, "question", 0, 0, 80, 40, kids: Node(UiNodeType.String, "ask", 0, 0, 80, 12, Text), meta: """, "visibleInUif": false""")));
        var window = Load(new CQ7UIBase());
        new CQ7UIIcon().Init(window);
        window.GetChildByID("question")!.SetVisible(true);
        new CQ7UIIcon().Init(window);
        window.AddChild(window.GetChildByID("count")!);
        Assert.Equal("question", window.m_Children[0].m_szID);
        var shown = Go(window);
        // The game keeps the front control first in m_Children, while the engine draws its last
        // child in front; hence "question" ends the list here.
        Assert.Equal(["0", nameof(CQ7UIIcon), nameof(CQ7UIIcon), "count", "question"], Enumerable.Range(0, shown.ChildCount).Select(i => shown.ChildAt(i).Name));
    }

    private sealed class Drawing : CQ7UIBase
    {
        /// <summary>
        /// Never given to Init, so it is no child of the window and shows only because OnRender
        /// draws it.
        /// </summary>
        public CQ7UIImage Loose { get; } = new();

        public override void OnRender() => Loose.Render();
    }
}
