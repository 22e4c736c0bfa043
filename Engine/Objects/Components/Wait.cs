namespace Ombra;

/// <summary>What a routine yields to be resumed later than in the next frame.</summary>
public sealed class Wait
{
    internal enum Kind { Frames, Seconds, Real, EndOfFrame, Until }

    // Waits never change, so a routine that polls with the same one allocates it once.
    private static readonly Wait?[] Recent = new Wait?[64];

    internal readonly Kind What;
    internal readonly double Amount;
    internal readonly Func<bool>? Done;

    private Wait(Kind kind, double amount = 0, Func<bool>? done = null)
    {
        What = kind;
        Amount = amount;
        Done = done;
    }

    /// <summary>After the draw of this frame, before it ends.</summary>
    public static Wait EndOfFrame { get; } = new(Kind.EndOfFrame);

    public static Wait Frames(int count) => Get(Kind.Frames, count);

    /// <summary>Game time, which <see cref="Clock.Scale"/> stretches.</summary>
    public static Wait Seconds(float seconds) => Get(Kind.Seconds, seconds);

    /// <summary>Time that nothing stretches.</summary>
    public static Wait Real(float seconds) => Get(Kind.Real, seconds);

    /// <summary>Until a load is done, well or badly.</summary>
    public static Wait For<T>(AssetHandle<T> handle) where T : class => new(Kind.Until, 0, () => handle.Done);

    public static Wait For(SceneHandle handle) => new(Kind.Until, 0, () => handle.Done);

    public static Wait For(Download download) => new(Kind.Until, 0, () => download.Finished);

    private static Wait Get(Kind kind, double amount)
    {
        ref var recent = ref Recent[(amount.GetHashCode() * 31 + (int)kind) & 63];
        if (recent is { } w && w.What == kind && w.Amount.Equals(amount))
            return w;
        return recent = new Wait(kind, amount);
    }
}
