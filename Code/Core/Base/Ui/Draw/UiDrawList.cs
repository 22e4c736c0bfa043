namespace Velquor.Core;

/// <summary>Keeps two frames of draw operations: one is recorded while the other is read.</summary>
public sealed class UiDrawList : IUiDrawSink
{
    private UiOp[] _ops;
    private float[] _xy;
    private uint[] _colors;
    private int _opCount;
    private int _pointCount;

    // How far each of the two operation arrays was ever filled and not cleared since.
    private int _filled;
    private int _frontFilled;

    /// <summary>The operations of the last finished frame; the first <see cref="FrontCount"/> count.</summary>
    public UiOp[] Front { get; private set; }

    public int FrontCount { get; private set; }

    /// <summary>The points of the last finished frame, x and y in turn.</summary>
    public float[] FrontXY { get; private set; }

    /// <summary>The colour of each point of the last finished frame.</summary>
    public uint[] FrontColor { get; private set; }

    public int PointCount => _pointCount;

    /// <summary>Makes room for that many operations and points; both grow when it runs out.</summary>
    public UiDrawList(int opCapacity, int pointCapacity)
    {
        opCapacity = Math.Max(1, opCapacity);
        pointCapacity = Math.Max(1, pointCapacity);
        (_ops, Front) = (new UiOp[opCapacity], new UiOp[opCapacity]);
        (_xy, FrontXY) = (new float[2 * pointCapacity], new float[2 * pointCapacity]);
        (_colors, FrontColor) = (new uint[pointCapacity], new uint[pointCapacity]);
    }

    public ref UiOp Add()
    {
        if (_opCount == _ops.Length)
            Array.Resize(ref _ops, 2 * _opCount);
        ref var op = ref _ops[_opCount++];
        op = default;
        return ref op;
    }

    public void AddPoint(float x, float y, uint color)
    {
        if (_pointCount == _colors.Length)
        {
            Array.Resize(ref _colors, 2 * _pointCount);
            Array.Resize(ref _xy, 4 * _pointCount);
        }
        _xy[2 * _pointCount] = x;
        _xy[2 * _pointCount + 1] = y;
        _colors[_pointCount++] = color;
    }

    public void Swap()
    {
        // Operations hold controls and textures: what a shorter frame leaves behind must not keep them alive.
        if (_filled > _opCount)
            Array.Clear(_ops, _opCount, _filled - _opCount);
        (_filled, _frontFilled) = (_frontFilled, _opCount);
        (Front, _ops) = (_ops, Front);
        (FrontXY, _xy) = (_xy, FrontXY);
        (FrontColor, _colors) = (_colors, FrontColor);
        FrontCount = _opCount;
        _opCount = 0;
        _pointCount = 0;
    }
}
