using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>Values that all shaders see. They are read for each camera.</summary>
public static class Globals
{
    private static readonly byte[] Block = new byte[ShaderCommon.Globals.Size];
    private static readonly List<string> Keywords = [];
    private static int turn, place;

    /// <summary>Counts up when a keyword is switched.</summary>
    internal static int KeywordTurn { get; private set; }

    public static void Set(int id, float value) => Set(id, new Vector4(value, 0, 0, 0));

    public static void Set(int id, Vector4 value) => Set(id, new ReadOnlySpan<Vector4>(in value));

    /// <summary>An array of up to eight.</summary>
    public static void Set(int id, ReadOnlySpan<Vector4> values)
    {
        MainThread.Check();
        var into = ShaderCommon.Globals.In(Block, id);
        var from = MemoryMarshal.AsBytes(values);
        from = from[..Math.Min(from.Length, into.Length)];
        if (from.SequenceEqual(into[..from.Length]))
            return;
        from.CopyTo(into);
        turn = 0;
    }

    public static void Keyword(string name, bool on)
    {
        MainThread.Check();
        if (Keywords.Contains(name) == on)
            return;
        if (on)
            Keywords.Add(name);
        else
            Keywords.Remove(name);
        KeywordTurn++;
    }

    internal static uint Mask(Shader shader) => shader.Source.Mask(Keywords);

    /// <summary>Has shaders read the values as they are now; gives their place among those of the frame.</summary>
    internal static int Bind()
    {
        if (turn != FrameValues.Turn)
        {
            turn = FrameValues.Turn;
            Block.CopyTo(FrameValues.Add(Block.Length, out place));
        }
        Bind(place);
        return place;
    }

    /// <summary>Goes back to values that were bound earlier in the frame.</summary>
    internal static void Bind(int place) => Graphics.Gpu.Bind(GpuBlock.Globals, place, Block.Length);
}
