namespace Velquor.Core;

/// <summary>The sun.</summary>
public sealed class CQ7Sun : CQ7Base
{
    /// <summary>Where the light goes when the sun stands at an angle.</summary>
    public static __Vector3 LightDirection(float radians)
    {
        var direction = new __Vector3(-MathF.Cos(radians), -MathF.Sin(radians), 1);
        direction.Normalize();
        return direction;
    }
}
