namespace Ombra;

/// <summary>A level wind on all cloth, wherever it is. The first one that runs counts.</summary>
public sealed class ClothWind : Component
{
    [Stored] public float Strength { get; set; }
    [Stored] public float Turbulence { get; set; } = 1;

    /// <summary>Where it blows to, in degrees around y from +z.</summary>
    [Stored] public float Angle { get; set; }

    internal static ClothWind? Current
    {
        get
        {
            var living = ComponentType<ClothWind>.Info.Living;
            for (var i = 0; i < living.Count; i++)
                if (living.Items[i] is ClothWind { Running: true } wind)
                    return wind;
            return null;
        }
    }

    internal Vector3 Blow => Vector3.Transform(Vector3.UnitZ, Num.Euler(0, Angle, 0)) * Strength;
}
