namespace Ombra;

/// <summary>A load under way or done, counted: the asset stays until each handle was released. The default value is no load.</summary>
public readonly record struct AssetHandle<T> where T : class
{
    private readonly AssetHold? hold;

    internal AssetHandle(AssetHold hold) => this.hold = hold;

    private AssetLoad? Load => hold?.Load;

    /// <summary>There is a load, and it was not released.</summary>
    public bool Valid => Load is not null;

    /// <summary>The load has ended, well or badly.</summary>
    public bool Done => Load is { Done: true };

    public bool Ok => Load is { Done: true, Error: null };

    /// <summary>The asset, once the load is done; none when it failed.</summary>
    public T? Result => Load?.Result as T;

    /// <summary>Why the load failed, or empty.</summary>
    public string Error => Load?.Error ?? "";

    /// <summary>0 to 1.</summary>
    public float Progress => Load?.Progress ?? 0;

    /// <summary>Calls the action on the main thread when the load is done; at once when it already is. After a release nothing is called.</summary>
    public void Completed(Action<AssetHandle<T>> action)
    {
        var handle = this;
        Load?.WhenDone(() =>
        {
            if (handle.Valid)
                action(handle);
        });
    }

    /// <summary>Finishes the load now, on this thread.</summary>
    public T? Wait()
    {
        MainThread.Check();
        Load?.Wait();
        return Result;
    }

    /// <summary>Gives the asset back; a second time does nothing.</summary>
    public void Release() => hold?.Release();
}
