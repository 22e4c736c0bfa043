namespace Velquor.View;

/// <summary>Which class a window of the engine has.</summary>
public static class UiWindowTypes
{
    private static readonly Dictionary<string, Type> s_types = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Gives the window of an id its class.</summary>
    public static void Register<T>(string windowId) where T : UiWindow, new() => s_types[windowId] = typeof(T);

    /// <summary>The class of a window, <see cref="PlainWindow"/> for one that has none of its own.</summary>
    public static Type For(string? windowId) => s_types.GetValueOrDefault(windowId ?? "", typeof(PlainWindow));
}
