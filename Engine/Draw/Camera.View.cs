namespace Ombra;

public sealed partial class Camera
{
    /// <summary>Holds instead of the entity's place.</summary>
    public Matrix4x4? ViewOverride { get; set; }

    /// <summary>Holds instead of the camera's own numbers; depth runs from 0 to w.</summary>
    public Matrix4x4? ProjectionOverride { get; set; }

    public Matrix4x4 ViewMatrix => ViewOverride ?? Entity.ToLocal;

    public Matrix4x4 Projection => ProjectionOverride ?? Matrix4x4.Identity;

    public Frustum Frustum => new(ViewMatrix * Projection);

    /// <summary>Where a point of the world is seen: x and y from 0 to 1, z its depth, which is 0 or less behind the camera.</summary>
    public Vector3 ToViewport(Vector3 world) => default;

    /// <summary>Like <see cref="ToViewport"/>, with x and y in window pixels.</summary>
    public Vector3 ToScreen(Vector3 world) => default;
}
