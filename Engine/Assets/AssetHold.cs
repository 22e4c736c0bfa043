namespace Ombra;

/// <summary>What one call of a load holds. All copies of its handle share it, so that it is given back once, however often they try.</summary>
internal sealed class AssetHold
{
    internal AssetHold(AssetLoad load)
    {
        Load = load;
        load.Hold();
    }

    /// <summary>None after the release.</summary>
    internal AssetLoad? Load { get; private set; }

    internal void Release()
    {
        MainThread.Check();
        var load = Load;
        Load = null;
        load?.Release();
    }
}
