namespace Ombra;

/// <summary>The ears. One of them is heard.</summary>
public sealed class SoundListener : Component;
