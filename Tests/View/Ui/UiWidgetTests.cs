/*
 * Tests scroll buttons, sprite animations, tabs, anchors and texture addresses apart from the
 * window host. The constructor starts a headless loop, and each test builds the few entities it
 * needs by hand. The last two tests only compute values and are driven by tables of input and
 * expected result.
 */
using System.Numerics;

namespace Velquor.Tests.View;

/// <summary>The small components that window templates carry.</summary>
public sealed class UiWidgetTests
{
    public UiWidgetTests() => Loop.Init(new LoopOptions { Headless = true });

    [Fact]
    public void Scroll_buttons_move_their_bar_by_steps_and_stop_at_its_ends()
    {
        var bar = new Entity("bar", null, rect: true).Add<GuiScrollBar>();
        var up = new Entity("up", null, rect: true).Add<GuiButton>();
        var down = new Entity("down", null, rect: true).Add<GuiButton>();
        // The entity stays inactive until the three fields are set, so that the component finds
        // its bar and buttons when it wakes.
        var entity = new Entity("buttons") { Active = false };
        var buttons = entity.Add<UiScrollButtons>();
        buttons.scrollbar = bar;
        buttons.up = up;
        buttons.down = down;
        entity.Active = true;
        up.Press();
        // The bar is at its start already, so pressing up leaves it at 0. Each press down adds
        // 0.1.
        Assert.Equal(0, bar.Value);
        for (var i = 0; i < 3; i++)
            down.Press();
        Assert.Equal(0.3f, bar.Value, 1e-6f);
    }

    [Fact]
    public void An_animation_goes_round_or_stops_at_its_last_frame()
    {
        var sprites = Enumerable.Range(0, 3).Select(_ => new Sprite(Texture.White, new RectF(0, 0, 1, 1), default)).ToArray();
        var animation = new Entity("fire", null, rect: true).Add<UiSpriteAnimation>();
        animation.target = animation.Entity.Add<GuiImage>();
        animation.frames = sprites;
        animation.fps = 60;
        animation.Play();
        Assert.Same(sprites[0], animation.target.Sprite);
        Loop.Step(4);
        Assert.True(animation.IsPlaying);
        // While looping, the animation still plays after four steps; without the loop it stops on
        // frame 2, the last of three.
        animation.loop = false;
        Loop.Step(4);
        Assert.Equal((false, 2), (animation.IsPlaying, animation.Frame));
        // A frame below zero counts as the first.
        animation.SetFrame(-1);
        Assert.Same(sprites[0], animation.target.Sprite);
    }

    [Fact]
    public void A_tab_shows_its_selected_look_and_none_where_it_has_no_other()
    {
        var tab = new Entity("tab", null, rect: true);
        var (image, action) = (tab.Add<GuiImage>(), tab.Add<MobilRefAction>());
        tab.Add<GuiButton>().Target = image;
        (action.act, action.seciliSprite) = ("ctab:notice:all", new Sprite(Texture.White, default, default));
        // The text is split at its first colon only, so the argument keeps the second one.
        Assert.Equal(("ctab", "notice:all", false), (action.Prefix, action.Arg, action.HasToggle));
        action.SekmeGorunum(false);
        // Without a sprite for the unselected state the image is switched off, so selecting the
        // tab has to switch it on again.
        Assert.False(image.Enabled);
        action.SekmeGorunum(true);
        Assert.True(image.Enabled);
        Assert.Same(action.seciliSprite, image.Sprite);
    }

    /// <summary>
    /// The distance 5, 10 is doubled by the scale of 2. At the upper left the insets are added: 132
    /// + 10 = 142 and 5 + 20 = 25. In the middle they play no part: (2000 - 100) / 2 + 10 = 960 and
    /// (1080 - 110) / 2 + 20 = 505. At the lower right all is taken off: 2000 - 100 - 132 - 10 =
    /// 1758 and 1080 - 110 - 0 - 20 = 950. The last row leaves the insets out.
    /// </summary>
    [Theory]
    [InlineData(MobilRefYatay.Voz, MobilRefDikey.Ust, true, 142, 25)]
    [InlineData(MobilRefYatay.Orta, MobilRefDikey.Orta, true, 960, 505)]
    [InlineData(MobilRefYatay.Sag, MobilRefDikey.Alt, true, 1758, 950)]
    [InlineData(MobilRefYatay.Voz, MobilRefDikey.Ust, false, 10, 20)]
    public void A_window_stands_off_the_edges_that_it_is_anchored_to(MobilRefYatay across, MobilRefDikey down, bool safe, float x, float y)
    {
        var anchor = new MobilRefAnchor { yatay = across, dikey = down, uzaklik = new Vector2(5, 10), guvenliAlan = safe };
        Assert.Equal(new Vector2(x, y), anchor.Yerlestir(2000, 1080, 100, 110, new Vector4(132, 5, 132, 0), 2));
    }

    /// <summary>
    /// The address is in lower case and without the extension. Item and skill icons are told by
    /// their file names and have a substitute picture; portraits are told by their folder. Any
    /// other name here goes under kod, and neither of these two has a substitute.
    /// </summary>
    [Theory]
    [InlineData(@"UI\ItemIcon_1_0012_00_0.dxt", "ui/simge/esya/itemicon_1_0012_00_0", "ui/simge/esya/itemicon_noimage")]
    [InlineData(@"data\icon\SkillIcon_02_1001.dxt", "ui/simge/beceri/skillicon_02_1001", "ui/simge/beceri/skillicon_noimage")]
    [InlineData(@"ui\NpcImg\Harl.dxt", "ui/doku/npcportre/harl", null)]
    [InlineData(@"ui\plate.dxt", "ui/doku/kod/plate", null)]
    public void A_texture_has_its_sprite_at_a_fixed_address(string texture, string address, string? fallback) =>
        Assert.Equal((address, fallback), UiTextureAddress.Of(texture));
}
