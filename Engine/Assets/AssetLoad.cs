namespace Ombra;

/// <summary>
/// One load of one asset, shared by all its handles: a worker reads and decodes it, the main thread finishes it once everything that it needs
/// is there. All but <see cref="Decode"/> belongs to the main thread.
/// </summary>
internal sealed class AssetLoad
{
    private const int Waiting = 0, Decoding = 1, Decoded = 2;

    private readonly AssetEntry? entry; // none of an object that was put here
    private readonly List<AssetLoad> needs = [], neededBy = [];
    private List<Action>? calls = [];
    private int holds;
    private int missing = 1; // the bytes, and what else it needs
    private bool finishing;

    // What the worker hands over with the stage.
    private readonly object gate = new();
    private int stage;
    private volatile bool dropped;
    private object? decoded;
    private string? fault;
    private IDisposable? bytes;

    internal AssetLoad(AssetEntry entry)
    {
        this.entry = entry;
        Key = entry.Key;
        Kind = entry.Kind;
    }

    /// <summary>An object that lives by itself, whoever holds it.</summary>
    internal AssetLoad(string key, EngineObject asset, AssetKind kind)
    {
        Key = key;
        Kind = kind;
        Result = asset;
        Done = true;
        Starting = false;
        calls = null;
        stage = Decoded;
    }

    internal string Key { get; }
    internal AssetKind Kind { get; }
    internal bool Done { get; private set; }
    internal object? Result { get; private set; }
    internal string? Error { get; private set; }
    internal float Progress => Done ? 1 : Volatile.Read(ref stage) == Decoded ? 0.5f : 0;

    /// <summary>Its place in the queue: the most urgent first, then the first that was asked for.</summary>
    internal (int, long) Turn { get; set; }

    /// <summary>What it needs is still being looked for.</summary>
    internal bool Starting { get; set; } = true;

    /// <summary>Whether somebody destroyed the asset.</summary>
    internal bool Gone => Result is EngineObject { Alive: false };

    internal void Hold() => holds++;

    /// <summary>Destroys the asset when nobody is left who holds it.</summary>
    internal void Release()
    {
        if (--holds == 0 && entry is not null)
            Drop();
    }

    /// <summary>The asset is finished after the other one, which lives at least as long.</summary>
    internal void Need(AssetLoad other)
    {
        other.Hold();
        needs.Add(other);
        if (other.Done)
        {
            Miss(other);
            return;
        }
        missing++;
        other.neededBy.Add(this);
    }

    /// <summary>One of the things that it waited for has come.</summary>
    internal void Arrived()
    {
        if (dropped)
            GiveBytes();
        else if (--missing == 0 && !Done)
            AssetQueue.Ready.Enqueue(this);
    }

    internal void WhenDone(Action action)
    {
        if (calls is null)
            action();
        else
            calls.Add(action);
    }

    /// <summary>Does whatever is left, now.</summary>
    internal void Wait()
    {
        if (Done || dropped)
            return;
        foreach (var need in needs)
            need.Wait();
        Decode();
        lock (gate)
            while (stage != Decoded)
                Monitor.Wait(gate);
        Finish();
        Tell();
    }

    /// <summary>Reads and decodes the bytes, unless another thread does.</summary>
    internal void Decode()
    {
        if (Interlocked.CompareExchange(ref stage, Decoding, Waiting) != Waiting)
            return;
        try
        {
            (var stored, bytes) = entry!.Open();
            decoded = AssetReaders.For(Kind).Decode(new AssetBlob(Key, stored) { Entry = entry });
        }
        catch (Exception e)
        {
            fault = Reason(e);
        }
        lock (gate)
        {
            stage = Decoded;
            Monitor.PulseAll(gate);
        }
        AssetQueue.Decoded.Enqueue(this);
    }

    /// <summary>Makes the asset out of what was decoded.</summary>
    internal void Finish()
    {
        if (Done || dropped || finishing)
            return;
        finishing = true;
        try
        {
            if (fault is null)
                Result = AssetReaders.For(Kind).Finish(decoded!);
            if (Result is EngineObject { Name: "" } asset)
                asset.Name = Assets.NameIn(Key);
        }
        catch (Exception e)
        {
            fault = Reason(e);
        }
        decoded = null;
        Error = fault;
        Done = true;
        if (Result is not (DataAsset or SoundClip { Streamed: true }))
            GiveBytes(); // those two are views of them
        foreach (var other in neededBy)
        {
            other.Miss(this);
            other.Arrived();
        }
        neededBy.Clear();
    }

    /// <summary>Calls those who wait, in the order in which they came.</summary>
    internal void Tell()
    {
        if (!Done || calls is not { } waiting)
            return;
        // One that is added meanwhile is called in its turn.
        for (var i = 0; i < waiting.Count; i++)
        {
            try
            {
                waiting[i]();
            }
            catch (Exception e)
            {
                Faults.Report(e, waiting[i], "The end of a load");
            }
        }
        calls = null;
    }

    /// <summary>Ends the load, whoever holds it.</summary>
    internal void Drop()
    {
        if (dropped)
            return;
        dropped = true;
        calls = null;
        Assets.Forget(this);
        if (entry is not null)
            (Result as EngineObject)?.Destroy();
        if (Result is LoadedScene { Scene: var scene })
            World.CloseScene(scene);
        Result = null;
        foreach (var need in needs)
            need.Release();
        // A worker that has the bytes gives them back itself.
        if (Interlocked.CompareExchange(ref stage, Decoded, Waiting) != Decoding)
            GiveBytes();
    }

    private void Miss(AssetLoad other)
    {
        if (other.Error is { } why)
            EngineLog.Warn($"{this} goes without {other}: {why}");
    }

    private void GiveBytes() => Interlocked.Exchange(ref bytes, null)?.Dispose();

    // Damage is told by the handle; anything else is a fault of the program, whose place the log should know.
    private string Reason(Exception e)
    {
        if (e is not (InvalidDataException or IOException or UnauthorizedAccessException or SourceFault))
            Faults.Report(e, this, "A load");
        return e.Message;
    }

    public override string ToString() => $"{Kind} \"{Key}\"";
}
