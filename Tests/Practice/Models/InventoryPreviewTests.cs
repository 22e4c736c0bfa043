/*
 * Checks the character preview of the inventory by its pixels. Each test opens the bag through a
 * BagPlay, lets frames pass and has Figure read back the texture of the camera that belongs to a
 * rectangle. Covered turns that into a pixel count, which the tests compare between states. Figure
 * finds the camera by the rectangle alone, so the rectangle asked for must match the one that was
 * drawn into.
 */
namespace Velquor.Tests.Practice;

/// <summary>The character in the real inventory, beside another window with a model in it.</summary>
public sealed class InventoryPreviewTests
{
    [Fact]
    public void The_inventory_and_another_window_show_their_own_models_only_also_right_after_a_resize()
    {
        using var play = new BagPlay();
        var client = play.Client;
        using var crab = ModelStage.Crab();
        play.OpenBag();
        client.Until(() => !play.Inventory.m_bOpenningNow);
        client.Wait(1);
        var area = play.Inventory.m_pArea_User!.m_rcRegion;
        // As wide and high as the inventory's area, so the two previews differ in place and model
        // but not in size.
        var beside = new _RECT(250, 120, 250 + area.right - area.left, 120 + area.bottom - area.top);
        var alone = Preview(area);

        CGameProcedure.s_pUIMgr!.AddChild(new ModelWindow(crab, beside));
        client.Step();
        client.Picture("models/inventory-and-window");
        var (own, other) = (Preview(area), Preview(beside));
        Assert.Equal((true, true), (alone > 500, other > 500));
        Assert.InRange(own, alone * 0.95f, alone * 1.05f);

        play.Inventory.SetVisible(false);
        Assert.Equal(other, Preview(beside));
        play.OpenBag();
        client.Wait(1);

        AppWindow.Resize(1100, 768);
        for (var frame = 0; frame < 3; frame++)
        {
            client.Picture("models/inventory-and-window-resized");
            // The region is read anew after the resize, and Covered takes the texture as it
            // stands, without the extra Draw of Preview.
            Assert.InRange(Covered(play.Inventory.m_pArea_User.m_rcRegion), alone * 0.9f, alone * 1.1f);
            Assert.Equal(other, Covered(beside));
            Assert.All(ModelStage.Drawn(BagPlay.Me.m_Chr), renderer => Assert.Equal(Layers.World, renderer.Entity.Layer));
        }

        int Preview(_RECT place)
        {
            client.Draw();
            return Covered(place);
        }
    }

    [Fact]
    public void The_figure_in_the_inventory_wears_the_wings_unless_they_are_hidden()
    {
        using var play = new BagPlay();
        play.Give(BagPlay.Wings);
        play.OpenBag();
        play.RightClick(play.SlotOf(BagPlay.Wings));
        play.Client.Until(() => BagPlay.Me.m_dwOfflineCospre[0] != 0);
        play.Client.Wait(1);
        play.Client.Picture("models/inventory-wings");
        var winged = Covered(play.Inventory.m_pArea_User!.m_rcRegion);
        COption25.Set("UserOption/HideWings", 1);
        play.Client.Wait(0.2f);
        play.Client.Draw();
        // With 1000 pixels left after hiding, more than 1100 must have been there before.
        Assert.True(winged > 1.1f * Covered(play.Inventory.m_pArea_User.m_rcRegion));
    }

    /// <summary>The lamp stands before the figure, and hair, hands and knife also have sides that look up or away.</summary>
    [Fact]
    public void No_side_of_the_figure_in_the_inventory_is_black()
    {
        using var play = new BagPlay();
        play.OpenBag();
        play.Client.Wait(1);
        play.Client.Picture("models/inventory-figure");
        var figure = Figure(play.Inventory.m_pArea_User!.m_rcRegion);
        var black = figure.Count(static pixel => pixel[0] + pixel[1] + pixel[2] < 30);
        // Whole-number division: 5000 pixels allow 24 black ones, and a figure of fewer than 200
        // pixels fails even without any.
        Assert.True(black < figure.Length / 200, $"{black} of {figure.Length}");
    }

    private static int Covered(_RECT place) => Figure(place).Length;

    // The pixels of a preview's texture that a model covers.
    private static byte[][] Figure(_RECT place)
    {
        var camera = OmbraUIChrCameras.CameraOf(new RectI(place.left, place.top, place.right - place.left, place.bottom - place.top));
        // Without a camera for exactly this rectangle the target is null and the test fails here,
        // instead of counting 0 pixels.
        var target = Assert.IsType<RenderTarget>(camera?.Target);
        var pixels = new byte[4 * target.Width * target.Height];
        Graphics.Gpu.Read(target.Open(), new RectI(0, 0, target.Width, target.Height), pixels);
        return [.. pixels.Chunk(4).Where(static pixel => pixel[3] > 0)];
    }

    /// <summary>
    /// Only draws the model; disposing of it stays with the test.
    /// </summary>
    private sealed class ModelWindow(CQ7Chr model, _RECT place) : CQ7UIBase
    {
        public override void OnRender() => BagPlay.Me.RenderChrInRect(model, place);
    }
}
