namespace Ombra;

/// <summary>One load of one key, shared by all its handles.</summary>
internal sealed class AssetLoad
{
    internal bool Done { get; private set; }
    internal object? Result { get; private set; }
    internal string? Error { get; private set; }
    internal float Progress => Done ? 1 : 0;

    internal void WhenDone(Action action) => action();

    internal void Finish() => Done = true;

    internal void Release() { }
}
