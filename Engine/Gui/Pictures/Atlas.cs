namespace Ombra;

/// <summary>Sprites by name.</summary>
public sealed class Atlas : EngineObject
{
    private readonly Dictionary<string, Sprite> sprites = new(StringComparer.Ordinal);

    internal Atlas(IEnumerable<Sprite> sprites)
    {
        foreach (var sprite in sprites)
            this.sprites.TryAdd(sprite.Name, sprite);
    }

    /// <summary>The sprite of exactly this name, the same object each time.</summary>
    public Sprite? Get(string name) => sprites.GetValueOrDefault(name);

    private protected override void Free()
    {
        foreach (var sprite in sprites.Values)
            sprite.Destroy();
    }
}
