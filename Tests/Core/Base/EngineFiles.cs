namespace Velquor.Tests.Core;

/// <summary>Gives one file to everybody who reads a data file, and collects the log, while it lives.</summary>
internal sealed class EngineFiles : IDisposable
{
    private readonly Func<string, byte[]?>? _source = FileIO.FileSource;

    public EngineFiles() => FileIO.FileSource = _ => Content;

    public byte[]? Content { get; set; }

    public LogLines Log { get; } = new();

    /// <summary>The file that an object is written as.</summary>
    public static byte[] Of(CQ7BaseFileAccess source)
    {
        var bytes = new MemoryStream();
        source.WriteTo(new BinaryWriter(bytes));
        return bytes.ToArray();
    }

    /// <summary>Reads an object back from its own file.</summary>
    public T Reload<T>(T source) where T : CQ7BaseFileAccess, new()
    {
        Content = Of(source);
        var loaded = new T();
        Assert.True(loaded.LoadFromFile("Some\\File.Bin"), string.Join('\n', Log));
        return loaded;
    }

    /// <summary>Loads damaged copies of an object's file: each either loads or fails with one line in the log.</summary>
    public void Damage<T>(T source) where T : CQ7BaseFileAccess, new() => Fuzz.Run<Q7RuntimeError>(Of(source), copy =>
    {
        Content = copy;
        Log.Clear();
        var loaded = new T().LoadFromFile("some\\file.bin");
        Log.RemoveAll(line => line.Contains("Light number out of range"));
        if (Log.Count != (loaded ? 0 : 1))
            throw new InvalidOperationException($"loaded: {loaded}, log: {string.Join('\n', Log)}");
    });

    public void Dispose() => Log.Dispose();
}
