/*
 * Wraps a graphics card and forwards each call to it. While Record runs a frame, the calls that
 * draw, set values, bind, or switch, clear, resolve and present targets are also stored as
 * closures, which Replay makes again in the same order. Creating, filling and freeing resources is
 * forwarded but not stored, so a replay depends on the textures, buffers and programs of the
 * recorded frame still being there.
 */
using TextureFormat = Ombra.TextureFormat;

namespace Velquor.Bench.Characters;

/// <summary>Passes everything on to the graphics card, and keeps the calls that draw, so that they can be made again without an engine.</summary>
internal sealed class RecordingGpu(IGpu card) : IGpu
{
    /// <summary>
    /// The order matters: each draw relies on the targets, values and bindings set by the calls
    /// before it.
    /// </summary>
    private readonly List<Action> _calls = [];
    private bool _records;

    /// <summary>
    /// Counts the draws of the latest recording; Replay leaves it unchanged.
    /// </summary>
    public int Draws { get; private set; }

    public GpuFacts Facts => card.Facts;

    public double Milliseconds => card.Milliseconds;

    public void Record(Action frame)
    {
        // Only one frame is kept, so each recording replaces the one before.
        _calls.Clear();
        (_records, Draws) = (true, 0);
        frame();
        _records = false;
    }

    public void Replay()
    {
        // The closures call the card itself and not this wrapper, so a replay records nothing and
        // runs none of the engine's code.
        foreach (var call in _calls)
            call();
    }

    public void Draw(in GpuDraw draw)
    {
        // A lambda cannot capture an in parameter, so a recorded draw goes through Keep, which
        // takes it by value.
        if (_records)
            Keep(draw);
        else
            card.Draw(draw);
    }

    public void UploadValues(ReadOnlySpan<byte> all, int from)
    {
        // A span cannot be captured either, and its memory may hold other values by the time of
        // the replay, so the bytes are copied. Without a recording the span goes straight on, with
        // no copy.
        var kept = _records ? all.ToArray() : null;
        if (kept != null)
            Keep(() => card.UploadValues(kept, from));
        else
            card.UploadValues(all, from);
    }

    public void SetTarget(int target, RectI part, bool writesAlpha) => Keep(() => card.SetTarget(target, part, writesAlpha));

    public void Clear(Color? color, bool depth) => Keep(() => card.Clear(color, depth));

    public void Resolve(int target) => Keep(() => card.Resolve(target));

    public void Bind(GpuBlock block, int offset, int size) => Keep(() => card.Bind(block, offset, size));

    public void Present(int target, int width, int height) => Keep(() => card.Present(target, width, height));

    public bool Supports(TextureFormat format) => card.Supports(format);

    public int CreateTexture(int width, int height, TextureFormat format, int mips, int layers) =>
        card.CreateTexture(width, height, format, mips, layers);

    public void Upload(int texture, int level, int layer, RectI part, ReadOnlySpan<byte> data) => card.Upload(texture, level, layer, part, data);

    public void ReadTexture(int texture, int level, Span<byte> into) => card.ReadTexture(texture, level, into);

    public void SkipLevels(int texture, int levels) => card.SkipLevels(texture, levels);

    public int CreateTarget(int width, int height, TextureFormat format, bool depth, int samples, out int colorTexture, out int depthTexture) =>
        card.CreateTarget(width, height, format, depth, samples, out colorTexture, out depthTexture);

    public int CreateDepthTarget(int width, int height, out int depthTexture) => card.CreateDepthTarget(width, height, out depthTexture);

    public int CreateProgram(string vertex, string fragment, ReadOnlySpan<string> textures) => card.CreateProgram(vertex, fragment, textures);

    public int CreateGeometry() => card.CreateGeometry();

    public void SizeVertices(int geometry, int bytes, bool dynamic) => card.SizeVertices(geometry, bytes, dynamic);

    /// <summary>
    /// Not stored, so a replay draws with what the geometry holds at that time.
    /// </summary>
    public void UploadVertices(int geometry, int offset, ReadOnlySpan<byte> data) => card.UploadVertices(geometry, offset, data);

    public void Arrange(int geometry, ReadOnlySpan<GpuAttribute> attributes) => card.Arrange(geometry, attributes);

    public void UploadIndices(int geometry, ReadOnlySpan<byte> data, bool wide, bool dynamic) => card.UploadIndices(geometry, data, wide, dynamic);

    public void Read(int target, RectI part, Span<byte> into) => card.Read(target, part, into);

    public void Time(bool begin) => card.Time(begin);

    public void Free(GpuKind kind, int name) => card.Free(kind, name);

    public void Dispose() => card.Dispose();

    private void Keep(GpuDraw draw)
    {
        Draws++;
        // The lambda selects the overload for actions, which stores the call and makes it.
        Keep(() => card.Draw(draw));
    }

    private void Keep(Action call)
    {
        if (_records)
            _calls.Add(call);
        // The call is made in either case, so a frame being recorded still reaches the card.
        call();
    }
}
