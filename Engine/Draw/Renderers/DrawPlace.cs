namespace Ombra;

/// <summary>Where a renderer puts its parts: the queue of a camera or of its shadows, how far away it counts there, and in which light.</summary>
internal readonly record struct DrawPlace(CameraDrawing Drawing, DrawQueue Queue, float Distance, ShaderVariant Variant);
