/*
 * Keeps each drop as two vertices, a head and a tail, in a box around the height of the eye.
 * Create fills the box once; the inherited Tick then calls Move with the number of drops that the
 * fade lets fall. No other record of a drop exists: Move reads its position back from the head
 * vertex, so Place has to write that one unchanged.
 */
namespace Velquor.Core;

/// <summary>Rain: each drop is a line from a clear end to a grey one.</summary>
public sealed class CQ7GERain : CQ7GlobalEffect
{
    private const uint HeadColor = 0x00BFBFBF, TailColor = 0x80BFBFBF;

    public float m_fRainLength;

    private __VertexXyzColor[] _vertices = [];

    public CQ7GERain() => m_dwEffectType = Q7GlobalEffectDef.GETYPE_RAIN;

    public override int ParticleCount() => m_iVC / 2;

    public override float ParticleSize() => m_fRainLength;

    public void SetRainLength(float length) => m_fRainLength = length;

    /// <summary>Fills a box with so many drops for each cubic metre.</summary>
    public void Create(float density, float width, float height, float length, __Vector3 velocity, float fadeSeconds)
    {
        // With a device, Begin calls Release, which clears the length and the vertices, so both
        // are set after it.
        var count = Begin(density, width, height, velocity, fadeSeconds);
        m_fRainLength = length;
        _vertices = CreateVertices<__VertexXyzColor>(2 * count, D3D9.D3DFVF_XYZ | D3D9.D3DFVF_DIFFUSE);
        var streak = Streak();
        // ParticleCount follows the vertices that were made, and is 0 without a buffer even if
        // count is not.
        for (var drop = 0; drop < ParticleCount(); drop++)
            Place(drop, RandomPlace(), streak);
    }

    public override void Release()
    {
        (m_fRainLength, _vertices) = (0, []);
        base.Release();
    }

    protected override void Move(int count)
    {
        var streak = Streak();
        for (var drop = 0; drop < count; drop++)
        {
            var vertex = _vertices[2 * drop];
            var head = new __Vector3(vertex.x, vertex.y, vertex.z);
            Fall(ref head);
            Place(drop, head, streak);
        }
    }

    private __Vector3 Streak()
    {
        // Only the direction of the velocity counts here, so faster rain has no longer streaks.
        var direction = m_vVelocity;
        direction.Normalize();
        return direction * m_fRainLength;
    }

    private void Place(int drop, __Vector3 head, __Vector3 streak)
    {
        var tail = head + streak;
        _vertices[2 * drop].Set(head.x, head.y, head.z, HeadColor);
        _vertices[2 * drop + 1].Set(tail.x, tail.y, tail.z, TailColor);
    }
}
