namespace Ombra;

/// <summary>A device, real or made by code, with its controls.</summary>
public abstract class InputDevice
{
    public string Name { get; internal set; } = "";

    /// <summary><see cref="Clock.Real"/> of the last change.</summary>
    public double LastUpdate { get; internal set; }

    public bool Enabled { get; set; } = true;

    /// <summary>A control by its path below the device, such as "scroll/y".</summary>
    public virtual InputControl? this[string path] => null;

    /// <summary>Makes this the current device of its kind.</summary>
    public abstract void MakeCurrent();
}
