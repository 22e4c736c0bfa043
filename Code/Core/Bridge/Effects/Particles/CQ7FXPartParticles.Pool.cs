using static Velquor.Core.Q7FXDef;

namespace Velquor.Core;

// The pool. A particle keeps its list node and its four vertices for good: the node only moves between the two lists.
public sealed partial class CQ7FXPartParticles
{
    private const int Hundredths = 100;

    /// <summary>The game's one row of random numbers.</summary>
    public static int rand() => GameRandom.Next();

    /// <summary>Makes a pool of <see cref="m_iNumParticle"/> new particles, out of the old ones where there are as many.</summary>
    public void InitVB()
    {
        FreeAll();
        if (m_pVBList_Dead.Count != m_iNumParticle)
        {
            EmptyPool();
            for (var i = 0; i < m_iNumParticle; i++)
                m_pVBList_Dead.AddLast(new CQ7FXParticle { m_iID = NUM_VERTEX_PARTICLE * i });
        }
        m_pVB = FxMath.Sized(m_pVB, NUM_VERTEX_PARTICLE * m_pVBList_Dead.Count);
        foreach (var particle in m_pVBList_Dead)
            particle.m_fRot = 0;
    }

    /// <summary>Takes a finished particle back, and gives the node that came after it. It keeps the angle at which it ended.</summary>
    public LinkedListNode<CQ7FXParticle>? DestroyParticle(LinkedListNode<CQ7FXParticle> it)
    {
        var next = it.Next;
        MoveTo(m_pVBList_Dead, it);
        Renew(it.Value);
        it.Value.m_vLcPos = default;
        return next;
    }

    private static void MoveTo(LinkedList<CQ7FXParticle> list, LinkedListNode<CQ7FXParticle> node)
    {
        node.List!.Remove(node);
        list.AddLast(node);
    }

    private static float Between(float low, float high) => low + (high - low) * (rand() % Hundredths / (float)Hundredths);

    private void FreeAll()
    {
        while (m_pVBList_Alive.First is { } node)
            MoveTo(m_pVBList_Dead, node);
    }

    private void RefillPool()
    {
        FreeAll();
        var firstVertex = 0;
        foreach (var particle in m_pVBList_Dead)
        {
            (particle.m_iID, particle.m_pRefParent) = (firstVertex, this);
            Renew(particle);
            firstVertex += NUM_VERTEX_PARTICLE;
        }
    }

    private void Renew(CQ7FXParticle particle)
    {
        particle.m_fDropVel = particle.m_fDropY = particle.m_fCurrLife = 0;
        particle.m_dwColor = FxMath.White;
        particle.m_iNumTex = m_iNumTex;
        particle.m_iTexIdx = 0;
        particle.m_fLife = Between(m_pair_fParticleLife.Min, m_pair_fParticleLife.Max);
        particle.m_fSize = Between(m_pair_fParticleSize.Min, m_pair_fParticleSize.Max);
    }

    private void EmptyPool()
    {
        FreeAll();
        foreach (var particle in m_pVBList_Dead)
            particle.Dispose();
        m_pVBList_Dead.Clear();
        m_pVB = null;
    }
}
