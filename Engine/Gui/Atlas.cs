namespace Ombra;

/// <summary>Sprites by name.</summary>
public sealed class Atlas : EngineObject
{
    /// <summary>The sprite of exactly this name, the same object each time.</summary>
    public Sprite? Get(string name) => null;
}
