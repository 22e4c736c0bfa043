using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Ombra;

/// <summary>
/// Base of everything that can be destroyed. <c>if (x)</c> and <c>x != null</c> are false for none and for destroyed ones alike;
/// a destroyed object still answers with its last values and ignores writes.
/// </summary>
public abstract class EngineObject
{
    private static int lastId;

    private string name = "";

    protected EngineObject() : this(true) { }

    // Entities and components are found through their scene; everything else is an asset, which may be forgotten without being destroyed.
    private protected EngineObject(bool asset)
    {
        Id = Interlocked.Increment(ref lastId);
        if (asset)
            LooseObjects.Add(this);
    }

    /// <summary>A number that no other engine object of this run has or had.</summary>
    public int Id { get; }

    /// <summary>Any text, compared exactly. Components and rectangles answer with their entity's.</summary>
    public virtual string Name
    {
        get => name;
        set
        {
            if (!Alive || string.Equals(name, value, StringComparison.Ordinal))
                return;
            name = value ?? "";
            NameChanged();
        }
    }

    public bool Alive { get; private set; } = true;

    /// <summary>Bytes that this object holds, those on the graphics card included.</summary>
    public virtual long MemoryBytes => 0;

    /// <summary>Ends the object at once; a second call does nothing.</summary>
    public void Destroy()
    {
        if (Alive)
            DestroyNow();
    }

    public static implicit operator bool([NotNullWhen(true)] EngineObject? o) => o is { Alive: true };

    public static bool operator ==(EngineObject? a, EngineObject? b) =>
        ReferenceEquals(a, b) || (a is null ? !b!.Alive : b is null && !a.Alive);

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    /// <summary>By reference, so that destroyed objects still work as keys.</summary>
    public sealed override bool Equals(object? obj) => ReferenceEquals(this, obj);

    public sealed override int GetHashCode() => RuntimeHelpers.GetHashCode(this);

    public override string ToString() => $"{GetType().Name} \"{Name}\"";

    /// <summary>
    /// What every setter does first: true when the object lives and the value is another one, which is then stored.
    /// So an equal write costs a comparison and nothing else.
    /// </summary>
    protected bool Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value) || !Alive)
            return false;
        MainThread.Check();
        field = value;
        Profiler.Count(Counter.SetterWrites);
        return true;
    }

    /// <summary>Gives back what the object holds outside managed memory. Called once, on the main thread.</summary>
    private protected virtual void Free() { }

    private protected virtual void NameChanged() { }

    // Assets free their memory here; entities and components run their hooks first.
    private protected virtual void DestroyNow()
    {
        Alive = false;
        Free();
    }

    private protected void MarkDead() => Alive = false;
}
