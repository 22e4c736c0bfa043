namespace Velquor.Core;

/// <summary>Whole numbers of floats that may come from a file or a server.</summary>
public static class FloatToInt
{
    private const float Limit = 2147483648f;

    /// <summary>
    /// Cuts toward zero. NaN, infinity and what no int holds give <see cref="int.MinValue"/>, which every range check refuses;
    /// a plain cast would make 0 of NaN, a place inside every grid.
    /// </summary>
    public static int Truncate(float value) => MathF.Abs(value) < Limit ? float.ConvertToIntegerNative<int>(value) : int.MinValue;

    /// <summary>As <see cref="Truncate"/>, but rounds down.</summary>
    public static int Floor(float value) => Truncate(MathF.Floor(value));
}
