namespace Ombra;

public static partial class Input
{
    /// <summary>Counts the devices that came and went.</summary>
    internal static int DevicesVersion { get; private set; }

    /// <summary>What a path such as "&lt;Keyboard&gt;/w" means on these devices, or on all.</summary>
    internal static IEnumerable<InputControl> Resolve(string path, IReadOnlyList<InputDevice>? devices)
    {
        var end = path.IndexOf(">/", StringComparison.Ordinal);
        if (end < 1 || path[0] != '<')
            yield break;
        var control = path[(end + 2)..];
        foreach (var device in devices ?? All)
            if (device.Is(path.AsSpan(1, end - 1)) && device[control] is { } found)
                yield return found;
    }
}
