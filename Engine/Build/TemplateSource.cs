namespace Ombra;

/// <summary>
/// Reads trees of nodes from JSON. A node has "name", "ref" (a label for "&amp;name"), "layer", "tag", "active", "components" and "kids";
/// a "rect" with the fields of the rectangle, or a "place" with "position", "rotation" (degrees about x, y and z) and "scale". Without either
/// it has the place of its parent. A component is an object with its "type" and its fields. Several roots stand in a list.
/// </summary>
internal static class TemplateSource
{
    /// <exception cref="SourceFault">The source has something that no node has.</exception>
    internal static TemplateWriter Read(SourceValue source)
    {
        var writer = new TemplateWriter();
        foreach (var root in source.Items ?? [source])
            Read(writer, root, -1);
        return writer;
    }

    private static void Read(TemplateWriter writer, SourceValue source, int parent)
    {
        var name = source["name"]?.Text ?? throw source.Fault("a node has to have a name");
        var active = source["active"]?.Flag ?? true;
        var layer = (int)(source["layer"]?.Number ?? -1);
        var node = source["rect"] is null
            ? writer.Node(name, parent, source["place"] is { } place ? Place(place) : NodePlace.Start, active, layer)
            : writer.Node(name, parent, NodeRect.Start, active, layer);
        foreach (var (key, value) in source.Members!)
        {
            switch (key)
            {
                case "name" or "active" or "layer" or "place":
                    break;
                case "ref":
                    writer.Label(node, value.Text ?? throw value.Fault($"{value} is no label"));
                    break;
                case "tag":
                    writer.Tag(node, value.Text ?? throw value.Fault($"{value} is no tag"));
                    break;
                case "rect":
                    writer.Component(node, NodeRef.Rect, Fields(value));
                    break;
                case "components":
                    foreach (var component in value.Items ?? throw value.Fault("components stand in a list"))
                        Component(writer, node, component);
                    break;
                case "kids":
                    foreach (var kid in value.Items ?? throw value.Fault("kids stand in a list"))
                        Read(writer, kid, node);
                    break;
                default:
                    throw value.Fault($"a node has no \"{key}\"");
            }
        }
    }

    private static void Component(TemplateWriter writer, int node, SourceValue source)
    {
        var type = source["type"]?.Text ?? throw source.Fault("a component has to have a type");
        try
        {
            writer.Component(node, type, Fields(source));
        }
        catch (InvalidDataException e)
        {
            throw source.Fault(e.Message.TrimEnd('.'));
        }
    }

    private static (string, object?)[] Fields(SourceValue source) =>
        [.. (source.Members ?? throw source.Fault($"{source} is no object")).Where(static m => m.Key != "type").Select(static m => (m.Key, (object?)m.Value))];

    private static NodePlace Place(SourceValue source)
    {
        var place = NodePlace.Start;
        foreach (var (key, value) in source.Members ?? throw source.Fault("a place is an object"))
        {
            var numbers = (Vector3)StoredValue.To(typeof(Vector3), PlainValue.For(typeof(Vector3), value, null))!;
            place = key switch
            {
                "position" => place with { Position = numbers },
                "rotation" => place with { Rotation = Num.Euler(numbers.X, numbers.Y, numbers.Z) },
                "scale" => place with { Scale = numbers },
                _ => throw value.Fault($"a place has no \"{key}\""),
            };
        }
        return place;
    }
}
