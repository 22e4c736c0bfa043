namespace Velquor.View;

/// <summary>A window of the engine without a behaviour of its own.</summary>
public sealed class PlainWindow : UiWindow;
