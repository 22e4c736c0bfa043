namespace Ombra;

// Once the graphics card has a mesh out of a package, hardly anybody looks at its vertices again: they are read anew for those who do.
public sealed partial class Mesh
{
    private bool rests;

    /// <summary>Reads the mesh once more from its package; none when nobody else has what is in it.</summary>
    internal Func<Mesh>? Again { private get; set; }

    private void Rest()
    {
        if (Again is null || Dynamic)
            return;
        rests = true;
        foreach (ref var stream in streams.AsSpan())
            stream.Drop();
    }

    // What its package holds is no longer what it is.
    private void Change()
    {
        Wake();
        Again = null;
    }

    private void Wake()
    {
        if (!rests)
            return;
        rests = false;
        var mesh = Again!();
        for (var i = 0; i < BoneNumbers; i++)
            streams[i].Take(mesh.streams[i]);
        weightsFresh = Weights.Counts.Length > 0;
    }

    private Span<T> Read<T>(int stream) where T : unmanaged
    {
        Wake();
        return streams[stream].As<T>();
    }

    private void Fill<T>(int stream, ReadOnlySpan<T> values) where T : unmanaged
    {
        Change();
        streams[stream].Fill(values);
    }
}
