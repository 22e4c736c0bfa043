namespace Ombra;

/// <summary>A bus of the mixer.</summary>
public sealed class SoundGroup : EngineObject
{
    internal SoundGroup(string name) => Name = name;
}
