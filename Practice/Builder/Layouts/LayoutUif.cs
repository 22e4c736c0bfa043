namespace Velquor.Practice.Builder;

/// <summary>Turns the desktop design of a window into the file that the game reads.</summary>
internal static class LayoutUif
{
    /// <exception cref="InvalidDataException">The file cannot hold something; the message names the control.</exception>
    public static byte[] Write(LayoutDesign design)
    {
        var root = design.Root;
        return UifWriter.Write(Node(root, root.Box with { X = 0, Y = 0 }) with { Region = Rectangle(root.Box) });
    }

    private static UifNode Node(LayoutNode node, RectI box) => new()
    {
        Type = node.Type!.Value, Id = node.Id, ToolTip = node.ToolTip, ToolTipColor = node.ToolTipColor, Region = Rectangle(box),
        Movable = node.Strip > 0 ? Rectangle(box with { Height = node.Strip }) : default, Style = node.Style, Reserved = node.Reserved, Visible = !node.Hidden,
        OpenSound = node.Type == UiNodeType.Base ? node.Sounds.First : "", CloseSound = node.Type == UiNodeType.Base ? node.Sounds.Second : "",
        Payload = Payload(node),
        // The source is in painting order, the file begins with the front.
        Children = [.. Enumerable.Reverse(node.Kids).Select(kid => Node(kid, kid.Box))],
    };

    private static UifPayload? Payload(LayoutNode node) => node.Type switch
    {
        UiNodeType.String => new UifText(node.Text!.English, node.Text.Font),
        UiNodeType.List => node.Text!.Font,
        UiNodeType.Image or UiNodeType.Icon => new UifImage(node.Picture?.Texture ?? "", node.Picture?.Uv ?? new __FLOAT_RECT(0, 0, 1, 1), node.Tint, node.FramesPerSecond),
        UiNodeType.Button => new UifButton(node.Sounds.First, node.Sounds.Second),
        UiNodeType.Edit => new UifEdit(node.MostCharacters),
        UiNodeType.Area => new UifArea(node.AreaType),
        _ => node.Range,
    };

    private static _RECT Rectangle(RectI box) => new(box.X, box.Y, box.X + box.Width, box.Y + box.Height);
}
