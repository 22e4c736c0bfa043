namespace Ombra;

/// <summary>A component that lets touches through in parts of its graphic.</summary>
public interface IHitFilter
{
    /// <summary>Whether the entity takes a touch at this window pixel.</summary>
    bool Accepts(Vector2 pixel);
}
