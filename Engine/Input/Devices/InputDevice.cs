namespace Ombra;

/// <summary>A device, real or made by code, with its controls.</summary>
public abstract class InputDevice
{
    private readonly Dictionary<string, InputControl> byPath = new(StringComparer.OrdinalIgnoreCase);
    private readonly List<InputControl> controls = [];
    private readonly List<ButtonControl> changed = new(16);
    private readonly string kind;
    private bool enabled = true;

    /// <param name="kind">Stands before the controls' paths, as in "&lt;Keyboard&gt;/w".</param>
    private protected InputDevice(string kind) => this.kind = kind;

    public string Name { get; internal set; } = "";

    /// <summary><see cref="Clock.Real"/> of the last change.</summary>
    public double LastUpdate { get; private set; }

    /// <summary>Whether a button or key of it went down or up in this frame.</summary>
    internal bool HasEdges => changed.Count > 0;

    /// <summary>A device that is off lets go of everything and hears nothing, from the next frame on.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
                return;
            enabled = value;
            Input.DeviceChanged.Raise(this);
        }
    }

    /// <summary>A control by its path below the device, such as "scroll/y", whatever the case.</summary>
    public InputControl? this[string path] => byPath.GetValueOrDefault(path);

    internal IReadOnlyList<InputControl> Controls => controls;

    /// <summary>Whether the player's own hardware feeds this device, not code.</summary>
    internal bool Real { get; set; }

    /// <summary>Makes this the current device of its kind.</summary>
    public abstract void MakeCurrent();

    /// <summary>Whether paths that begin with "&lt;name&gt;" mean this device.</summary>
    internal virtual bool Is(ReadOnlySpan<char> name) => name.Equals(kind, StringComparison.OrdinalIgnoreCase);

    /// <summary>The device leaves; another one of its kind becomes the current one.</summary>
    internal abstract void GiveWay(InputDevice? next);

    /// <summary>Takes one queued state.</summary>
    internal virtual void Take(in QueuedState state) { }

    /// <summary>Lets go of all that is held.</summary>
    internal virtual void Release()
    {
        foreach (var control in controls)
            if (control is ButtonControl button)
                button.Set(false);
    }

    /// <summary>Forgets what counts for one frame only.</summary>
    internal virtual void BeginFrame()
    {
        foreach (var button in changed)
            button.ForgetEdges();
        changed.Clear();
        if (!enabled)
            Release();
    }

    internal void Touched() => LastUpdate = Clock.Real;

    private protected ButtonControl Button(string path)
    {
        var button = new ButtonControl($"<{kind}>/{path}", changed);
        Register(path, button);
        return button;
    }

    private protected VectorControl Vector(string path)
    {
        var vector = new VectorControl($"<{kind}>/{path}");
        Register(path, vector);
        Register($"{path}/x", vector.X);
        Register($"{path}/y", vector.Y);
        return vector;
    }

    /// <summary>A second path for a control.</summary>
    private protected void Alias(string path, InputControl control) => byPath.Add(path, control);

    private void Register(string path, InputControl control)
    {
        controls.Add(control);
        byPath.Add(path, control);
    }
}
