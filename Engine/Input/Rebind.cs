namespace Ombra;

/// <summary>Waits for the player to press the control that a binding shall have.</summary>
public sealed class Rebind(InputAction action, int binding) : IDisposable
{
    public InputAction Action { get; } = action;
    public int Binding { get; } = binding;

    /// <summary>Only controls under these paths count; empty = all.</summary>
    public List<string> Allow { get; } = [];

    public List<string> Exclude { get; } = [];

    /// <summary>The control that gives up.</summary>
    public string? CancelPath { get; set; }

    /// <summary>Seconds to wait for a better match after the first.</summary>
    public float WaitBetter { get; set; } = 0.05f;

    public Signal<Rebind> Done { get; } = new();
    public Signal<Rebind> Canceled { get; } = new();

    public void Start() { }

    public void Dispose() { }
}
