/*
 * Checks the arithmetic that places windows on the stage, without a client or a server. The
 * constructor starts a headless loop of 2400 by 1080 pixels, then each test builds a stage of some
 * width with Set, hangs a bare window into it with Window and compares the numbers after placing.
 */
using System.Numerics;
using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

/// <summary>Where windows that were drawn for the phone stand on screens of other sizes.</summary>
public sealed class PlacementTests
{
    /// <summary>
    /// Height of the stage in units. The screen has 1080 pixels, so a pixel counts 1164 / 1080,
    /// about 1.078 units, and 2400 pixels are 2587 units.
    /// </summary>
    private const float Height = 1164;

    public PlacementTests() => Loop.Init(new LoopOptions { Headless = true, Width = 2400, Height = 1080 });

    /// <summary>
    /// 132 pixels are 142.3 units and give 142. 400 would be 431 but stop at 12 % of 2587, which is
    /// 310. 1300 is more than half of 2400 and counts as nothing.
    /// </summary>
    [Theory]
    [InlineData(132, 0, 142, 0)]
    [InlineData(400, 0, 310, 0)] // at most 12 % of the screen
    [InlineData(1300, 0, 0, 0)] // nobody plays on less than half of it
    [InlineData(0, 60, 0, 65)]
    public void What_the_device_covers_counts_in_units_of_the_stage(int left, int right, int expectedLeft, int expectedRight)
    {
        AppWindow.Insets = new Vector4(left, 0, right, 0);
        Assert.Equal(new Vector4(expectedLeft, 0, expectedRight, 0), MobilRefYerlesim.Inset(Set(2587)));
    }

    /// <summary>
    /// The window keeps 12 units from the right edge and is centred in height: 2587 - 600 - 12 =
    /// 1975 and (1164 - 400) / 2 = 382. One of 2328 units is twice too high and is halved.
    /// </summary>
    [Theory]
    [InlineData(2587, "", 600, 400, 1, 1975, 382)]
    [InlineData(1800, "", 600, 400, 1, 1188, 382)]
    [InlineData(1800, "Hud", 600, 400, 0.892f, 1254, 404)] // its distance shrinks too
    [InlineData(2587, "", 600, 2328, 0.5f, 2275, 0)]
    public void A_window_keeps_to_its_edge_and_fits_the_screen(float screen, string family, int width, int height, float scale, int x, int y)
    {
        var window = Window(Set(screen), family, width, height);
        window.Entity.Get<MobilRefAnchor>()!.yatay = MobilRefYatay.Sag;
        window.Entity.Get<MobilRefAnchor>()!.uzaklik = new Vector2(12, 0);
        Assert.True(MobilRefYerlesim.Place(window, false));
        Assert.Equal((scale, new Vector2(x, -y)), (MathF.Round(window.Entity.LocalScale.X, 3), window.Rect.Pos));
    }

    /// <summary>
    /// Left parts keep to the left edge, right ones to the right, middle ones to the centre. On
    /// 2200 units the window of 2522 is 322 too wide, so 2300 becomes 1978 and 1200 moves by half,
    /// to 1039.
    /// </summary>
    [Theory]
    [InlineData(2200, 1, 100, 1039, 1978)]
    [InlineData(1600, 0.793f, 79, 752, 1424)]
    public void What_stands_on_the_stage_follows_the_edges_of_a_narrower_screen(float screen, float scale, params int[] places)
    {
        var window = Window(Set(screen), "Hud", 2522, (int)Height);
        var parts = new[] { 100, 1200, 2300 }.Select(x => Part(window.Entity, x)).ToArray();
        // Placing a second time must change nothing, so the result may not build on places already
        // moved.
        for (var again = 0; again < 2; again++)
        {
            Assert.True(MobilRefYerlesim.Place(window, false));
            Assert.Equal(places, parts.Select(part => (int)(part.Pos.X + window.Rect.Pos.X)));
            Assert.All(parts, part => Assert.Equal(scale, MathF.Round(part.Entity.LocalScale.X, 3)));
        }
    }

    [Fact]
    public void A_box_of_an_object_counts_from_the_window_wherever_the_object_hangs()
    {
        var window = Window(Set(2587), "", 600, 400).Entity;
        window.LocalScale = new Vector3(1.94f, 1.94f, 1);
        var group = Part(window, 100);
        group.Pivot = new Vector2(0.5f);
        var node = new Entity("node", group.Entity, rect: true);
        node.Rect!.AnchorMin = default;
        node.Rect.AnchorMax = Vector2.One;
        var ground = new Entity("ground", node, rect: true);
        MobilPencereDuzen.KutuCocuklu(ground, window, 10, 10, 50, 50);
        MobilPencereDuzen.Kutu(node, window, 10, 10, 50, 50);
        MobilPencereDuzen.Kutu(ground, window, 11, 9, 50, 50);

        // The ground lies one unit off the node and has to end in the same box with it. Halves
        // round to the even number: 10.5 gives 10, 11.5 gives 12.
        MobilPencereDuzen.KutuCocuklu(node, window, 10.5f, 11.5f, 120, 60);
        foreach (var shown in new[] { node, ground })
        {
            var box = MobilPencereDuzen.Yer(shown, window);
            Assert.Equal((10, 12, 120, 60), ((int)MathF.Round(box.X), (int)MathF.Round(box.Y), (int)MathF.Round(box.Width), (int)MathF.Round(box.Height)));
        }
    }

    private static UiSetRoot Set(float width) => UiSetRoot.Create(UiSet.PC, designW: width, designH: Height);

    private static PlainWindow Window(UiSetRoot set, string family, int width, int height)
    {
        var entity = new Entity("window", null, rect: true);
        entity.Rect!.Size = new Vector2(width, height);
        var root = entity.Add<UiWindowRoot>();
        root.windowId = "window";
        root.family = family;
        root.designSize = new Vector2(width, height);
        root.generatorVersion = UiWindowRoot.ReferenceDesign;
        entity.Add<MobilRefAnchor>();
        return (PlainWindow)set.Adopt("window", entity);
    }

    /// <summary>
    /// Anchors and pivot are at the upper left, so x counts from the parent's left edge.
    /// </summary>
    private static RectNode Part(Entity parent, int x)
    {
        var rect = new Entity("part", parent, rect: true).Rect!;
        rect.AnchorMin = Vector2.UnitY;
        rect.AnchorMax = Vector2.UnitY;
        rect.Pivot = Vector2.UnitY;
        rect.Size = new Vector2(100);
        rect.Pos = new Vector2(x, -20);
        return rect;
    }
}
