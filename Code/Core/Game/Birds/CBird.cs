namespace Velquor.Core;

/// <summary>A shape that flies slowly changing loops around a point, and calls now and then.</summary>
public sealed class CBird : CQ7Base
{
    private const int CallSound = 1000, LeastSecondsBetweenCalls = 30, MoreSecondsBetweenCalls = 20;

    /// <summary>Hears after each tick where a bird is and how it is turned.</summary>
    public static Action<CBird, __Vector3, __Quaternion>? HostTick;

    public CQ7Shape? m_pShape;
    public __Vector3 m_vPivot;

    /// <summary>How far it gets from the pivot: sideways, and up and down.</summary>
    public float m_fRadius, m_fRadiusY;

    public float m_fSndInterval;

    /// <summary>Its call, looked up each time, because the player may switch the sounds on at any moment.</summary>
    public CQ7SndObj? m_pSnd => s_SndMgr.CreateObj(CallSound, CQ7SndObj.SNDTYPE_3D);

    // Its angle around the pivot, the two that stretch the circle along x and z, and the two of its height.
    private Phase _round, _stretchX, _stretchZ, _rise, _swell;

    public CQ7Shape? Shape() => m_pShape;

    /// <summary>False for a file that is missing, cut short or without a radius; the bird then has no shape.</summary>
    public bool LoadBird(string fileName)
    {
        ReleaseBird();
        if (__CrtTextFile.fopen(fileName) is not { } file)
            return false;
        var values = new List<string>();
        if (file.fscanf("ResourceName = %s\n", values) != 1)
            return false;
        var shapeFile = values[0];
        if (!Line("Pivot = %f %f %f\n"))
            return false;
        m_vPivot.Set(Number(0), Number(1), Number(2));
        if (!Line("Radius = %f\n"))
            return false;
        m_fRadius = Number(0);
        if (!Line("RadiusY = %f\n"))
            return false;
        m_fRadiusY = Number(0);
        _round.Speed = (Line("Speed = %f\n") ? Number(0) : 0) / m_fRadius;
        if (!float.IsFinite(_round.Speed + m_fRadius + m_fRadiusY + m_vPivot.Magnitude()))
            return false;
        Hatch(shapeFile);
        return true;

        bool Line(string format) => file.fscanf(format, values) != __CrtTextFile.EOF;
        float Number(int index) => index < values.Count ? __CrtTextFile.ToFloat(values[index]) : 0;
    }

    public void Tick()
    {
        if (m_pShape == null)
            return;
        var round = _round.Advance();
        var x = _stretchX.Advance();
        var z = _stretchZ.Advance();
        var height = (_rise.Advance().Sin + _swell.Advance().Cos) / 2;
        var position = m_vPivot + new __Vector3(m_fRadius * x.Sin * round.Cos, m_fRadiusY * height, m_fRadius * z.Sin * round.Sin);
        var heading = MathF.Atan2(
            _stretchZ.Speed * z.Cos * round.Sin + _round.Speed * z.Sin * round.Cos,
            _stretchX.Speed * x.Cos * round.Cos - _round.Speed * x.Sin * round.Sin);

        m_pShape.RotSet(new __Vector3(0, 1, 0), MathF.PI / 2 - heading);
        m_pShape.PosSet(position);
        m_pShape.Tick(-1);
        Call(position);
        HostTick?.Invoke(this, position, m_pShape.m_qRot);
    }

    public void Render() => m_pShape?.Render();

    public void ReleaseBird()
    {
        m_pShape?.Dispose();
        m_pShape = null;
        m_vPivot = default;
        m_fRadius = 0;
        m_fRadiusY = 0;
        m_fSndInterval = 0;
        _round = _stretchX = _stretchZ = _rise = _swell = default;
    }

    public override void Release() => ReleaseBird();

    public override void Dispose()
    {
        ReleaseBird();
        base.Dispose();
    }

    [Reset(Lifetime.Host)]
    private static void Reset() => HostTick = null;

    private void Hatch(string shapeFile)
    {
        m_pShape = new CQ7Shape();
        m_pShape.LoadFromFile(shapeFile);
        _stretchX.Speed = CGameBase.rand() % 2000 / 10000f + 0.1f;
        _stretchZ.Speed = CGameBase.rand() % 4000 / 100000f + 0.02f;
        _rise.Speed = CGameBase.rand() % 3000 / 10000f + 0.35f;
        _swell.Speed = CGameBase.rand() % 3500 / 10000f + 0.18f;
        s_SndMgr.Preload25(CallSound);
    }

    private void Call(__Vector3 position)
    {
        m_fSndInterval += s_fSecPerFrm;
        if (m_fSndInterval <= LeastSecondsBetweenCalls)
            return;
        m_fSndInterval = -(CGameBase.rand() % MoreSecondsBetweenCalls);
        m_pSnd?.Play(position);
    }

    private struct Phase
    {
        /// <summary>Radians a second.</summary>
        public float Speed;

        private float _angle;

        public (float Sin, float Cos) Advance() => MathF.SinCos(_angle = (_angle + Speed * s_fSecPerFrm) % MathF.Tau);
    }
}
