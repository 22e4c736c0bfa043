using System.Collections;

namespace Ombra;

/// <summary>
/// Behaviour and data of an entity. A subclass has a constructor without arguments, which runs for added, spawned and cloned ones alike,
/// and overrides the hooks that it needs; only those are ever called.
/// </summary>
public abstract partial class Component : EngineObject
{
    internal ComponentType Type = null!;
    internal ComponentMarks Marks;
    internal RoutineList Routines;

    // Where the component stands in the lists of its type and of the frame.
    internal int LivingAt = -1, UpdateAt = -1, LateAt = -1;
    internal int UpdatedFrame = -1;
    internal long EnabledStamp;

    // The size of the entity's rectangle when the component was enabled or last told of another one.
    internal Vector2 KnownSize;

    private bool enabled = true;

    protected Component() : base(false) { }

    /// <summary>The entity that carries this component; known from <see cref="OnCreate"/> on.</summary>
    public Entity Entity { get; internal set; } = null!;

    public sealed override string Name
    {
        get => Entity?.Name ?? "";
        set => Entity.Name = value;
    }

    /// <summary>The component's own switch.</summary>
    [Stored]
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value || !Alive)
                return;
            enabled = value;
            if (Entity is null)
                return;
            if (value)
                Life.Enable(this);
            else
                Life.Disable(this);
            Switched();
        }
    }

    /// <summary>Enabled, on an entity that is active in the tree.</summary>
    public bool Running => enabled && Alive && Entity is { ActiveInTree: true };

    /// <summary>
    /// Starts a routine; its part before the first wait runs inside this call.
    /// It ends with its last step, by an exception, and when the entity is switched off or destroyed.
    /// </summary>
    public Routine Run(IEnumerator steps) => Routine.Start(this, steps);

    /// <summary>Once, before everything else, when the entity is active for the first time.</summary>
    protected virtual void OnCreate() { }

    /// <summary>Each time the component begins to run.</summary>
    protected virtual void OnEnable() { }

    /// <summary>Once, just before the first update.</summary>
    protected virtual void OnStart() { }

    protected virtual void OnUpdate() { }

    protected virtual void OnLateUpdate() { }

    /// <summary>Each time the component ceases to run.</summary>
    protected virtual void OnDisable() { }

    protected virtual void OnDestroy() { }

    /// <summary>The entity's rectangle has another size than at the last layout, or than when the component began to run.</summary>
    protected virtual void OnRectChanged() { }

    /// <summary>The window gained or lost the focus.</summary>
    protected virtual void OnFocus(bool focused) { }

    /// <summary>The system suspended or resumed the program.</summary>
    protected virtual void OnPause(bool paused) { }

    /// <summary>The program ends; everything still stands.</summary>
    protected virtual void OnQuit() { }

    private protected override void DestroyNow()
    {
        if (Entity is null)
            base.DestroyNow();
        else
            Life.End(this);
    }

    /// <summary>The component came, went, or was switched on or off, and not because its entity was. Also while the entity is off.</summary>
    internal virtual void Switched() { }

    /// <summary>For values that count as much as the component itself.</summary>
    private protected void Alter<T>(ref T field, T value)
    {
        if (Change(ref field, value))
            Switched();
    }

    internal void Kill() => MarkDead();
}
