namespace Velquor.Core;

/// <summary>The sun. It goes round the z axis: at no angle it rises along x.</summary>
public sealed class CQ7Sun : CQ7Base
{
    public const int Disc = 0, Glow = 1, Flare = 2, PartCount = 3;

    public readonly __SunPart[] m_Parts = [new(), new(), new()];
    public float m_fCurRadian;

    private static ReadOnlySpan<float> UsualRatios => [0.1f, 0.25f, 0.13f];

    /// <summary>Where a body stands in the sky at an angle.</summary>
    public static __Vector3 Direction(float radians) => new(MathF.Cos(radians), MathF.Sin(radians), 0);

    /// <summary>Where the light goes when the sun stands at an angle.</summary>
    public static __Vector3 LightDirection(float radians)
    {
        var direction = new __Vector3(0, 0, 1) - Direction(radians);
        direction.Normalize();
        return direction;
    }

    public static void SetRect(ref _RECT rect, int left, int top, int right, int bottom) => rect = new _RECT(left, top, right, bottom);

    /// <summary>Takes the texture files of disc, glow and flare.</summary>
    public void Init(ReadOnlySpan<string> names)
    {
        Release();
        for (var i = 0; i < PartCount; i++)
        {
            m_Parts[i].pTex = s_MngTex.Get(names[i]);
            SkyQuad.Show(m_Parts[i].pVertices, 0, 0, 1, 1);
            m_Parts[i].Delta.ChangeDelta(UsualRatios[i]);
        }
    }

    public void Tick()
    {
        foreach (var part in m_Parts)
        {
            part.Color.Tick();
            part.Delta.Tick();
            foreach (ref var corner in part.pVertices.AsSpan())
                corner.color = part.Color.GetCurColor();
        }
    }

    public void SetCurAngle(float degrees) => m_fCurRadian = MathUtils.DegreesToRadians(degrees);

    /// <summary>In degrees.</summary>
    public float GetCurAngle() => MathUtils.RadiansToDegrees(m_fCurRadian);

    public override void Release()
    {
        base.Release();
        for (var i = 0; i < PartCount; i++)
        {
            s_MngTex.Delete(ref m_Parts[i].pTex);
            m_Parts[i] = new __SunPart();
        }
        m_fCurRadian = 0;
    }

    public override void Dispose()
    {
        Release();
        base.Dispose();
    }
}
