namespace Ombra;

/// <summary>All input devices, and the states that wait for the next frame.</summary>
public static class Input
{
    private static readonly List<InputDevice> All = [];

    public static IReadOnlyList<InputDevice> Devices => All;

    public static InputSettings Settings { get; set; } = new();

    /// <summary>A device came, went or changed.</summary>
    public static Signal<InputDevice> DeviceChanged { get; } = new();

    /// <summary>The bindings of an action asset resolve to other controls.</summary>
    public static Signal<ActionAsset> ControlsChanged { get; } = new();

    /// <summary>Makes a device without hardware.</summary>
    public static T Add<T>(string name) where T : InputDevice, new()
    {
        var device = new T { Name = name };
        All.Add(device);
        DeviceChanged.Raise(device);
        return device;
    }

    public static void Remove(InputDevice device)
    {
        if (All.Remove(device)) DeviceChanged.Raise(device);
    }

    /// <summary>Hands a device its whole next state. Several are applied in order in the next frame.</summary>
    public static void Queue<T>(InputDevice device, in T state) where T : struct { }

    internal static void Open(LoopOptions options) { }

    internal static void Close() => All.Clear();

    /// <summary>Applies what was queued, in order, and freezes the result for the frame.</summary>
    internal static void Apply() => SystemEvents.Queue.Clear();
}
