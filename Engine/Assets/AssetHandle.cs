namespace Ombra;

/// <summary>A load under way or done, counted: the asset stays until each handle was released. The default value is no load.</summary>
public readonly record struct AssetHandle<T> where T : class
{
    private readonly AssetLoad? load;

    internal AssetHandle(AssetLoad load) => this.load = load;

    public bool Valid => load is not null;

    /// <summary>The load has ended, well or badly.</summary>
    public bool Done => load is { Done: true };

    public bool Ok => load is { Done: true, Error: null };

    /// <summary>The asset, once the load is done; none when it failed.</summary>
    public T? Result => load?.Result as T;

    /// <summary>Why the load failed, or empty.</summary>
    public string Error => load?.Error ?? "";

    /// <summary>0 to 1.</summary>
    public float Progress => load?.Progress ?? 0;

    /// <summary>Calls the action on the main thread when the load is done; at once when it already is.</summary>
    public void Completed(Action<AssetHandle<T>> action)
    {
        var handle = this;
        load?.WhenDone(() => action(handle));
    }

    /// <summary>Finishes the load now, on this thread.</summary>
    public T? Wait()
    {
        load?.Finish();
        return Result;
    }

    /// <summary>Gives the asset back; each handle once.</summary>
    public void Release() => load?.Release();
}
