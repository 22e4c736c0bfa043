/*
 * Turns a tree of UifNode records into the bytes that UifReader accepts. Node writes a control's
 * common fields, then its payload with the size in front, then its children by calling itself.
 * Check guards the limits that the reader also enforces, so a bad tree fails here and not when it
 * is loaded. Any change to the order or width of a field must be made in both classes, and in the
 * version numbers if old files differ.
 */
namespace Velquor.Core;

/// <summary>Writes layout files as <see cref="UifReader"/> reads them.</summary>
public static class UifWriter
{
    /// <exception cref="InvalidDataException">The tree holds something that the file cannot; the message names the control.</exception>
    public static byte[] Write(UifNode root)
    {
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        // Written as a span, the magic goes out as bare bytes without a length, which is what the
        // reader's StartsWith expects.
        writer.Write(UifFormat.Magic);
        writer.Write(UifFormat.Version);
        writer.Write(UifFormat.NodeVersion);
        Node(writer, root, depth: 1);
        return file.ToArray();
    }

    private static void Node(BinaryWriter file, UifNode node, int depth)
    {
        // The root has depth 1, as in the reader, so both stop at the same level.
        Check(node, depth <= UifFormat.MaxDepth, "lies too deep in other controls");
        Check(node, node.Children.Count <= UifFormat.MaxChildren, "has too many children");
        file.Write((byte)node.Type);
        Text(file, node, node.Id);
        Text(file, node, node.ToolTip);
        file.Write(node.ToolTipColor);
        Rectangle(file, node, node.Region);
        Rectangle(file, node, node.Movable);
        file.Write(node.Style);
        file.Write(node.Reserved);
        file.Write(node.Visible);
        Text(file, node, node.OpenSound);
        Text(file, node, node.CloseSound);

        // The payload is built apart because its size stands before it and is known only once its
        // texts are encoded.
        using var payload = new MemoryStream();
        using (var writer = new BinaryWriter(payload))
            Payload(writer, node);
        // ToArray still works although disposing the writer has closed the stream.
        var bytes = payload.ToArray();
        // The size field is a u16. Without this test 65540 bytes would be recorded as 4, and the
        // reader would take the rest for the child count and children.
        Check(node, bytes.Length <= ushort.MaxValue, "has more text than fits");
        file.Write((ushort)bytes.Length);
        file.Write(bytes);

        // The cast cannot cut the number, as the count was checked against 4096 above.
        file.Write((ushort)node.Children.Count);
        foreach (var child in node.Children)
            Node(file, child, depth + 1);
    }

    private static void Payload(BinaryWriter file, UifNode node)
    {
        // Kind and payload must match as a pair; a font on a button, for instance, ends in the
        // default case and throws. The fields of each case follow the order of the reader's
        // Payload.
        switch (node.Type, node.Payload)
        {
            // Nothing is written, so the size becomes 0, which the reader turns back into null.
            // Standing first, this case also leaves the default one a payload that is not null.
            case (_, null):
                break;
            case (UiNodeType.String, UifText text):
                Text(file, node, text.Text);
                Font(file, node, text.Font);
                break;
            case (UiNodeType.Image or UiNodeType.Icon, UifImage image):
                var uv = image.Uv;
                // The same sum test as in the reader, so what passes here passes there.
                Check(node, float.IsFinite(uv.left + uv.top + uv.right + uv.bottom), "shows a part of its texture that is not a number");
                Check(node, image.FramesPerSecond is >= 0 and <= UifFormat.MaxFramesPerSecond, "cannot show that many frames a second");
                Text(file, node, image.Texture);
                file.Write(uv.left);
                file.Write(uv.top);
                file.Write(uv.right);
                file.Write(uv.bottom);
                file.Write(image.Color);
                file.Write(image.FramesPerSecond);
                break;
            case (UiNodeType.Button, UifButton button):
                Text(file, node, button.OverSound);
                Text(file, node, button.ClickSound);
                break;
            case (UiNodeType.Edit, UifEdit edit):
                file.Write(edit.Maximum);
                break;
            case (UiNodeType.Area, UifArea area):
                file.Write(area.AreaType);
                break;
            case (UiNodeType.List, UifFont font):
                Font(file, node, font);
                break;
            case (UiNodeType.Progress or UiNodeType.TrackBar or UiNodeType.ScrollBar, UifRange range):
                file.Write(range.Minimum);
                file.Write(range.Maximum);
                file.Write(range.Position);
                file.Write(range.Line);
                file.Write(range.Page);
                break;
            default:
                Check(node, false, $"cannot have a {node.Payload.GetType().Name}");
                break;
        }
    }

    private static void Font(BinaryWriter file, UifNode node, UifFont font)
    {
        Check(node, font.Height is >= 1 and <= UifFormat.MaxFontHeight, $"cannot have a font {font.Height} points high");
        Text(file, node, font.Face);
        file.Write(font.Height);
        file.Write(font.Flags);
        file.Write(font.Color);
    }

    private static void Rectangle(BinaryWriter file, UifNode node, _RECT rectangle)
    {
        // Left, top, right, bottom is the order in which the reader takes them; each may lie from
        // -65535 to 65535.
        foreach (var value in (ReadOnlySpan<int>)[rectangle.left, rectangle.top, rectangle.right, rectangle.bottom])
        {
            Check(node, value is >= -UifFormat.MaxCoordinate and <= UifFormat.MaxCoordinate, $"reaches to {value}, off every screen");
            file.Write(value);
        }
    }

    private static void Text(BinaryWriter file, UifNode node, string text)
    {
        var bytes = ClientCodePage.GetBytes(text);
        // Decodes the bytes just as the reader will and compares. A character that the code page
        // replaces or drops would otherwise change the text silently.
        Check(node, ClientCodePage.ToUnicodeString(Utilities.Enc.GetString(bytes)) == text,
            $"has a character that the client code page lacks: \"{text}\"");
        // A byte count as i32, not the string overload of BinaryWriter, whose length prefix has
        // another form that the reader does not know.
        file.Write(bytes.Length);
        file.Write(bytes);
    }

    /// <summary>
    /// Throws out of the whole Write, so the caller gets no half-written bytes. The fault completes
    /// a sentence that starts with the control's kind and id.
    /// </summary>
    private static void Check(UifNode node, bool holds, string fault)
    {
        if (!holds)
            throw new InvalidDataException($"The {node.Type} \"{node.Id}\" {fault}.");
    }
}
