/*
 * Takes templates from JSON source or from TemplateWriter through their stored bytes to spawned
 * entities, and checks the values, references and messages that come out. Stored turns source into
 * bytes, Read turns bytes into a Template, and Spawn makes the copies that are compared. The
 * component Everything has fields of many kinds and counts its creations in a static field. The
 * later tests feed in bad source, unknown names and damaged bytes.
 */
using System.Text;

namespace Velquor.Tests.Engine.Assets;

public class TemplateTests : EngineTest
{
    public enum Mood { Calm, Angry }

    [Stored]
    public sealed class Row
    {
        public string Text = "";
        public Entity? Node;
        public List<Row> Below = [];
    }

    public sealed class Everything : Component
    {
        public static int Created;

        public uint Style = 7;
        public byte Small;
        public double Wide;
        public Mood Mood;
        public TextAlign Align;
        public Color Color;
        public Color32 Bytes;
        public RectI Region;
        public Matrix4x4 Matrix;
        public float? Maybe = 1;
        public string[] Names = [];
        public int[] Numbers = [];
        public List<Vector2> Points = [];
        public Row[] Rows = [];
        public GuiGraphic? Graphic;
        public RectNode? Rect;
        public Entity? Node;
        /// <summary>
        /// Value is cut to the max of that moment, so the order of the two setters matters. The
        /// source names value 50 before max 60, yet 50 is expected: Max has to be set first, or the
        /// starting max of 10 would cut it to 10.
        /// </summary>
        private int max = 10, value;
        [Stored] public int Max { get => max; set => max = value; }
        [Stored] public int Value { get => value; set => this.value = Math.Min(value, max); }

        /// <summary>
        /// Counts runs of OnCreate, which shows that decoding runs none and that an inactive copy
        /// does not run it either.
        /// </summary>
        protected override void OnCreate() => Created++;
    }

    /// <summary>
    /// The class must be registered before a template names "Everything"; a static constructor runs
    /// ahead of the first test.
    /// </summary>
    static TemplateTests() => ComponentTypes.Register(typeof(Everything).Assembly);

    /// <summary>
    /// The comment and the comma after the last component are deliberate input that the parser has
    /// to accept. Two kids are named "row", so the second carries the ref "second": "&amp;row"
    /// means the first kid and "&amp;second" the other.
    /// </summary>
    private const string Source = """
        { "name": "window", "layer": 5, "tag": "Front", "rect": { "pos": [100, -50], "size": [400, 300] }, // a comment
          "components": [
            { "type": "Everything", "style": 4294967295, "small": 255, "wide": 0.1, "mood": "angry", "align": "Center, Middle", "color": "#80FF0000",
              "bytes": "#102030", "region": [1, 2, 3, 4], "maybe": null, "names": ["İ", "ş"], "numbers": [1, 2, 3], "points": [[1, 2], [3, 4.5]],
              "rows": [ { "text": "first", "node": "&row", "below": [ { "text": "inner" } ] } ],
              "graphic": "&second", "rect": "&row", "value": 50, "max": 60 },
          ],
          "kids": [
            { "name": "row", "active": false, "rect": {} },
            { "name": "row", "ref": "second", "rect": { "anchorMin": [0, 0], "anchorMax": [1, 1], "size": [0, 0] },
              "components": [ { "type": "GuiText", "text": "one" }, { "type": "GuiImage", "hits": false } ] },
            { "name": "model", "place": { "position": [1, 2, 3], "rotation": [0, 90, 0], "scale": [2, 2, 2] } } ] }
        """;

    /// <summary>
    /// Decode and Finish go through the same reader, one after the other, and only Finish returns
    /// the template.
    /// </summary>
    private static Template Read(byte[] stored)
    {
        var reader = new TemplateReader();
        return reader.Finish(reader.Decode(new AssetBlob("window", stored)));
    }

    /// <summary>
    /// The name given to Parse is what stands before the line number in the messages of refused
    /// sources.
    /// </summary>
    private static byte[] Stored(string json) => TemplateSource.Read(SourceValue.Parse("window.json", Encoding.UTF8.GetBytes(json))).Save();

    [Fact]
    public void What_a_source_says_is_in_every_copy()
    {
        // The counter is static and keeps what earlier copies added, so it starts again from zero
        // here.
        Everything.Created = 0;
        var template = Read(Stored(Source));
        Assert.Equal(0, Everything.Created);
        var window = template.Spawn();
        Assert.Equal(1, Everything.Created);

        Assert.Equal(("window", 5, "Front", new Vector2(100, -50), new Vector2(400, 300), 3), (window.Name, window.Layer, window.Tag, window.Rect!.Pos, window.Rect.Size, window.ChildCount));
        var row = window.ChildAt(0);
        var second = window.ChildAt(1);
        var model = window.ChildAt(2);
        // The row names no layer and has the 5 of its parent; its empty rect still gives a size of
        // 100 x 100.
        Assert.Equal((false, 5, new Vector2(100)), (row.Active, row.Layer, row.Rect!.Size));
        // Anchors from 0 to 1 with a size of 0 fill the parent, hence its 400 x 300.
        Assert.Equal(new Vector2(400, 300), second.Rect!.Rect.Size);
        Assert.Null(model.Rect);
        Assert.Equal((new Vector3(1, 2, 3), Num.Euler(0, 90, 0), new Vector3(2)), (model.LocalPosition, model.LocalRotation, model.LocalScale));

        var all = window.Get<Everything>()!;
        Assert.Equal((uint.MaxValue, byte.MaxValue, 0.1, Mood.Angry, TextAlign.Center | TextAlign.Middle), (all.Style, all.Small, all.Wide, all.Mood, all.Align));
        // Eight digits put alpha first: 80 is 128 of 255, FF is full red. Six digits leave alpha
        // out.
        Assert.Equal((new Color(1, 0, 0, 128 / 255f), new Color32(0x10, 0x20, 0x30), new RectI(1, 2, 3, 4)), (all.Color, all.Bytes, all.Region));
        // The field starts as 1, so null here proves that a stored null is written and not
        // skipped.
        Assert.Null(all.Maybe);
        Assert.Equal(["İ", "ş"], all.Names);
        Assert.Equal([1, 2, 3], all.Numbers);
        Assert.Equal([new Vector2(1, 2), new Vector2(3, 4.5f)], all.Points);
        Assert.Same(row, all.Rows[0].Node);
        Assert.Equal("inner", all.Rows[0].Below[0].Text);
        // The node "second" has a GuiText and a GuiImage; the reference must give the text, which
        // is listed first.
        Assert.Same(second.Get<GuiText>(), all.Graphic);
        Assert.Same(row.Rect, all.Rect);
        Assert.Equal(50, all.Value);
        Assert.False(second.Get<GuiImage>()!.Hits);
        Assert.Empty(Log);

        // A change to one copy must not reach the template, so the next copy has the stored style
        // again.
        all.Style = 0;
        Assert.Equal(uint.MaxValue, template.Spawn(active: false).Get<Everything>()!.Style);
        Assert.Equal(1, Everything.Created);
    }

    [Fact]
    public void Code_writes_templates_too_and_the_last_value_of_a_field_wins()
    {
        var writer = new TemplateWriter("window", layer: 5);
        var row = writer.Node("row", 0, NodeRect.Start);
        writer.Component(0, "RectNode", ("Size", new Vector2(10, 20)));
        // The graphic points to a GuiImage that is added to node 0 only later, so a reference may
        // come before its target.
        writer.Component(row, "Everything", ("mood", Mood.Angry), ("style", 1u), ("graphic", new NodeRef(0, "GuiImage")), ("points", new List<Vector2> { new(1, 2) }));
        // The full class name and the capital in "Style" must lead to the same component and field
        // as above: style ends as 2, while mood and points stay from the first call.
        writer.Component(row, "Velquor.Tests.Engine.Assets.Everything", ("Style", 2u), ("matrix", Matrix4x4.Identity));
        writer.Component(0, "GuiImage");

        var window = Read(writer.Save()).Spawn();
        var all = window.ChildAt(0).Get<Everything>()!;
        Assert.Equal(new Vector2(10, 20), window.Rect!.Size);
        Assert.Equal((Mood.Angry, 2u, Matrix4x4.Identity, new Vector2(1, 2)), (all.Mood, all.Style, all.Matrix, all.Points[0]));
        Assert.Same(window.Get<GuiImage>(), all.Graphic);
    }

    /// <summary>
    /// In these raw strings \n is two characters, which the test replaces with real line breaks
    /// before parsing. The number in brackets is the line of the fault: two breaks before "size"
    /// make it 3. Only the start of a message is compared, so the first case fixes just the file
    /// and line.
    /// </summary>
    [Theory]
    [InlineData("""{ "name": "a",""", "window.json(1)")]
    [InlineData("""{ "name": "a",\n\n "size": 1 }""", "window.json(3): a node has no \"size\".")]
    [InlineData("""{ "name": "a", "components": [\n{ "type": "GuiPicure" } ] }""", "window.json(2): There is no component class \"GuiPicure\".")]
    [InlineData("""{ "name": "a", "components": [ { "type": "GuiImage",\n"colour": 1 } ] }""", "window.json(2): GuiImage has no field \"colour\".")]
    [InlineData("""{ "name": "a", "components": [ { "type": "GuiImage",\n"color": [1, 2] } ] }""", "window.json(2): A list of 2 is no Color.")]
    [InlineData("""{ "name": "a", "components": [ { "type": "GuiImage", "mode":\n"round" } ] }""", "window.json(2): \"round\" is no GuiDraw.")]
    [InlineData("""{ "name": "a", "components": [ { "type": "GuiButton", "target":\n"&b" } ] }""", "window.json(2): there is no GuiGraphic \"&b\".")]
    [InlineData("""{ "name": "a", "components": [ { "type": "Everything", "rows":\n[ {},\n{ "txt": 1 } ] } ] }""", "window.json(3): Row has no field \"txt\".")]
    [InlineData("""{ "name": "a", "components": [ { "type": "Everything", "small":\n256 } ] }""", "window.json(2): 256 is no Byte.")]
    public void A_bad_source_is_refused_with_its_line(string json, string message) =>
        Assert.StartsWith(message, Assert.Throws<SourceFault>(() => Stored(json.Replace("\\n", "\n"))).Message);

    [Fact]
    public void What_the_program_does_not_know_any_more_is_left_out_with_one_warning()
    {
        // Built by hand, because it holds what is to be unknown: a class "Gone", a field "gone"
        // and a mode of 99. Each costs one warning, three in all, while hits beside them is still
        // applied and mode keeps its default.
        var node = new RecordObject("", [("name", "a"), ("rect", new float[10]), ("components", new object?[]
        {
            new RecordObject("Gone", []),
            new RecordObject("GuiImage", [("gone", 1), ("mode", 99), ("hits", false)]),
        })]);
        var window = Read(RecordWriter.Write(new RecordObject("", [("nodes", new object?[] { node, new RecordObject("", [("parent", 0)]), })]))).Spawn();
        Assert.False(window.Get<GuiImage>()!.Hits);
        Assert.Equal(GuiDraw.Simple, window.Get<GuiImage>()!.Mode);
        Assert.Equal(1, window.ChildCount);
        Assert.Equal(3, Log.Count(static line => line.StartsWith("Warn")));
    }

    [Fact]
    public void A_damaged_template_gives_one_line_and_nothing_else()
    {
        var failed = 0;
        Fuzz.Run<InvalidDataException>(Stored(Source), copy =>
        {
            var load = new AssetLoad(new Damaged(copy));
            load.Hold();
            load.Wait();
            // Exactly one of the two may be null: a load ends with a result or with an error,
            // never both or neither.
            Assert.NotEqual(load.Result is null, load.Error is null);
            if (load.Error is { } line)
            {
                failed++;
                Assert.DoesNotContain('\n', line);
            }
            load.Release();
        });
        // The lower bound makes sure that the damage is really noticed; with no failed load the
        // checks on the message would never run.
        Assert.InRange(failed, 200, 2000);
        // Anything but a told damage would be a fault of the reader.
        Assert.DoesNotContain(Log, static line => line.StartsWith("Error"));
    }

    /// <summary>
    /// Hands the changed bytes straight to AssetLoad, so no package has to be written for each
    /// copy. The null means there is nothing to dispose of afterwards.
    /// </summary>
    private sealed class Damaged(byte[] stored) : AssetEntry("damaged", AssetKind.Template)
    {
        internal override (ReadOnlyMemory<byte> Bytes, IDisposable? Hold) Open() => (stored, null);
    }
}
