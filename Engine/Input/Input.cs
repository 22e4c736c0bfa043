namespace Ombra;

/// <summary>All input devices, and the states that wait for the next frame.</summary>
public static partial class Input
{
    private static readonly List<InputDevice> All = [];
    private static readonly List<QueuedState> Queued = new(16);

    public static IReadOnlyList<InputDevice> Devices => All;

    public static InputSettings Settings { get; set; } = new();

    /// <summary>A device came, went, or was switched on or off.</summary>
    public static Signal<InputDevice> DeviceChanged { get; } = new();

    /// <summary>The bindings of an action asset resolve to other controls.</summary>
    public static Signal<ActionAsset> ControlsChanged { get; } = new();

    /// <summary>Makes a device without hardware. The first of its kind becomes the current one.</summary>
    public static T Add<T>(string name) where T : InputDevice, new()
    {
        MainThread.Check();
        var device = new T { Name = name };
        if (!All.Exists(static d => d is T))
            device.MakeCurrent();
        All.Add(device);
        DevicesVersion++;
        DeviceChanged.Raise(device);
        return device;
    }

    public static void Remove(InputDevice device)
    {
        if (!All.Remove(device))
            return;
        DevicesVersion++;
        device.GiveWay(All.FindLast(d => d.GetType() == device.GetType()));
        DeviceChanged.Raise(device);
    }

    /// <summary>Hands a device its whole next state. Several are applied in order in the next frame.</summary>
    public static void Queue(Keyboard device, in KeyboardState state) => Queued.Add(new QueuedState(device) { Keys = state });

    /// <inheritdoc cref="Queue(Keyboard, in KeyboardState)"/>
    public static void Queue(Mouse device, in MouseState state) => Queued.Add(new QueuedState(device) { Mouse = state });

    /// <summary>Hands a touch screen what one finger does next; the start is known from before.</summary>
    public static void Queue(TouchScreen device, in Touch finger) => Queued.Add(new QueuedState(device) { Touch = finger });
}
