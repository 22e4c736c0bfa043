using System.Numerics;

namespace Velquor.Practice.Builder;

/// <summary>A number for each place of a zone, kept on a grid and read softly between its points.</summary>
internal sealed class GroundField
{
    private readonly float[] _values;
    private readonly int _side, _perMetre;

    public GroundField(float size, int perMetre, float everywhere)
    {
        (_side, _perMetre) = ((int)size * perMetre + 1, perMetre);
        _values = new float[_side * _side];
        Array.Fill(_values, everywhere);
    }

    public float this[Vector2 at]
    {
        get
        {
            at = Vector2.Clamp(at * _perMetre, Vector2.Zero, new Vector2(_side - 1.01f));
            var (x, z) = ((int)at.X, (int)at.Y);
            var first = z * _side + x;
            return float.Lerp(float.Lerp(_values[first], _values[first + 1], at.X - x),
                float.Lerp(_values[first + _side], _values[first + _side + 1], at.X - x), at.Y - z);
        }
    }

    /// <summary>Changes the points of a square; the function gets the place and the value so far.</summary>
    public void Change(Vector2 middle, float reach, Func<Vector2, float, float> change)
    {
        var low = Vector2.Max((middle - new Vector2(reach)) * _perMetre, Vector2.Zero);
        var high = Vector2.Min((middle + new Vector2(reach)) * _perMetre, new Vector2(_side - 1));
        for (var z = (int)low.Y; z <= high.Y; z++)
        {
            for (var x = (int)low.X; x <= high.X; x++)
                _values[z * _side + x] = change(new Vector2(x, z) / _perMetre, _values[z * _side + x]);
        }
    }
}
