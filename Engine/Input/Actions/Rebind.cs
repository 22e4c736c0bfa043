namespace Ombra;

/// <summary>Waits for the player to press the control that a binding shall have. What he presses for it reaches nobody else.</summary>
public sealed class Rebind(InputAction action, int binding) : IDisposable
{
    private static readonly List<Rebind> Waiting = [];

    private InputControl? taken;
    private double since;

    public InputAction Action { get; } = action;
    public int Binding { get; } = binding;

    /// <summary>Only controls under these paths count; empty = all.</summary>
    public List<string> Allow { get; } = [];

    public List<string> Exclude { get; } = [];

    /// <summary>The control that gives up.</summary>
    public string? CancelPath { get; set; }

    /// <summary>Seconds from the press to the end, so that whatever comes with the same press is taken with it.</summary>
    public float WaitBetter { get; set; } = 0.05f;

    public Signal<Rebind> Done { get; } = new();
    public Signal<Rebind> Canceled { get; } = new();

    public void Start()
    {
        taken = null;
        if (!Waiting.Contains(this))
            Waiting.Add(this);
    }

    /// <summary>Stops without a word.</summary>
    public void Dispose() => Waiting.Remove(this);

    /// <summary>Hands the frame's presses to those who wait for them.</summary>
    internal static void Listen()
    {
        if (Waiting.Count == 0)
            return;
        foreach (var one in Waiting.ToArray())
            one.Hear();
    }

    internal static void StopAll() => Waiting.Clear();

    private void Hear()
    {
        foreach (var device in Action.Map?.Asset?.Devices ?? Input.Devices)
            foreach (var control in device.Controls)
            {
                if (control is not ButtonControl { WentDown: true } button)
                    continue;
                if (CancelPath is not null && Under(CancelPath, device, button))
                {
                    button.Swallow();
                    Dispose();
                    Canceled.Raise(this);
                    return;
                }
                if (!Wanted(device, button))
                    continue;
                button.Swallow();
                if (taken is null)
                    (taken, since) = (button, Clock.Unscaled);
            }
        if (taken is null || Clock.Unscaled - since < WaitBetter)
            return;
        Dispose();
        Action.Bindings[Binding].Override = taken.Path;
        Done.Raise(this);
    }

    private bool Wanted(InputDevice device, InputControl control) =>
        (Allow.Count == 0 || Allow.Exists(p => Under(p, device, control))) && !Exclude.Exists(p => Under(p, device, control));

    // A path names one control, or a device with all that it has.
    private static bool Under(string path, InputDevice device, InputControl control)
    {
        var end = path.IndexOf('>');
        if (end < 1 || path[0] != '<' || !device.Is(path.AsSpan(1, end - 1)))
            return false;
        return end == path.Length - 1 || ReferenceEquals(device[path[(end + 2)..]], control);
    }
}
