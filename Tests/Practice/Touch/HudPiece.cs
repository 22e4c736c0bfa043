using Velquor.UI.Mobil;

namespace Velquor.Tests.Practice;

/// <summary>Something of the touch HUD that is read or pressed, and where on the screen it stands.</summary>
internal sealed record HudPiece(string Name, RectF Box)
{
    // What plates have of clear edges and shadows.
    private const float Edge = 14;

    // The ring of skills moves aside for the windows at the right, and these two lie over the world only now and then.
    private static readonly string[] s_yielding = ["re_hotkey", "re_droppeditem", "mobil_ms"];

    /// <summary>All that shows while somebody plays, on the screen that a client has.</summary>
    public static HudPiece[] All(WholeClient client)
    {
        Gallery.Clear(client);
        var set = UiHost.Instance!.NativeSet!;
        foreach (var part in MobilRefHud.HudParcalari.Except(s_yielding).Where(part => UiSetRoot.HasAddress(UiSets.AddressFor(part, UiSet.Mobil))))
            Exhibit.Plain($@"ui\{part}.uif");
        client.Wait(0.2f);
        MobilRefHud.Instance!.HudGorunur(true);
        client.Step(2);
        var nodes = set.OpenWindows.Where(static window => MobilRefHud.HudParcalari.Contains(window.Id.Value) && MobilRefYerlesim.IsRef(window)).Select(static window => window.Entity).ToList();
        foreach (var own in set.Find(MobilRefHud.HudId)!.Entity)
            nodes.Add(own);
        HudPiece[] all = [.. nodes.Where(static node => node.Active).Select(node => Of(node, set)).OfType<HudPiece>()];
        MobilRefHud.Instance.HudGorunur(false);
        Gallery.Clear(client);
        return all;
    }

    /// <summary>
    /// Whether a window keeps to the left or right edge, and so may leave the HUD whole. What stands in the middle lies over whatever is
    /// there, as questions and the desktop's enlarged windows do, and narrow screens have no room beside anything.
    /// </summary>
    public static bool MustSpare(UiWindow window) =>
        MobilRefYerlesim.IsRef(window) && !MobilRefHud.Instance!.IsHudPart(window) && MobilRefYerlesim.DarOlcek(window.Set!.DesignW) is 1
        && window.Entity.Get<MobilRefAnchor>() is not { yatay: MobilRefYatay.Orta };

    public bool IsHalfCoveredBy(RectF window)
    {
        var misses = window.X > Box.Max.X - Edge || window.Max.X < Box.X + Edge || window.Y > Box.Max.Y - Edge || window.Max.Y < Box.Y + Edge;
        var hides = window.X < Box.X + Edge && window.Max.X > Box.Max.X - Edge && window.Y < Box.Y + Edge && window.Max.Y > Box.Max.Y - Edge;
        return !misses && !hides;
    }

    // Around all of it that shows.
    private static HudPiece? Of(Entity node, UiSetRoot set)
    {
        var graphics = new List<GuiGraphic>();
        node.All(graphics);
        var boxes = graphics.Where(static graphic => graphic.Running && graphic.Color.A > 0).Select(graphic => TouchFaults.Place(graphic.Entity, set)).ToArray();
        if (boxes.Length == 0)
            return null;
        float left = boxes.Min(box => box.X), top = boxes.Min(box => box.Y);
        return new HudPiece(node.Name, new RectF(left, top, boxes.Max(box => box.Max.X) - left, boxes.Max(box => box.Max.Y) - top));
    }
}
