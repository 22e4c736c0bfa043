namespace Velquor.Core;

/// <summary>One node of a skeleton. Its matrix is its place in the model's space.</summary>
/// <remarks>All models of a skeleton share its joints: a pose in them lasts only until the next model asks for its own.</remarks>
public class CQ7Joint : CQ7Transform
{
    private const string MissingChild = "Child joint pointer is NULL!";
    private const int MaxDepth = 64;
    private const int MaxChildren = 512;

    private static int s_stnID;

    /// <summary>A second turn after the rotation; it counts only when its track has keys.</summary>
    public __Quaternion m_qOrient = __Quaternion.GetIdentity();

    public readonly CQ7AnimKey m_KeyOrient = new();
    public CQ7Joint? m_pParent;
    public readonly List<CQ7Joint> m_Children = [];

    public CQ7Joint() => m_dwType |= My3D.OBJ_JOINT;

    public CQ7Joint? Parent() => m_pParent;

    public int ChildCount() => m_Children.Count;

    public CQ7Joint? Child(int index) => (uint)index < (uint)m_Children.Count ? m_Children[index] : null;

    public void ChildAdd(CQ7Joint? child)
    {
        DebugUtils.__ASSERT(child != null, MissingChild);
        if (child == null || m_Children.Contains(child))
            return;
        m_Children.Add(child);
        child.ParentSet(this);
    }

    /// <summary>Hangs the joint on a parent; a parent before it keeps the joint in its list.</summary>
    public void ParentSet(CQ7Joint? parent)
    {
        if (parent == m_pParent)
            return;
        m_pParent = parent;
        parent?.ChildAdd(this);
    }

    public void ChildDelete(CQ7Joint? child)
    {
        if (child != null && m_Children.Remove(child))
            child.m_pParent = null;
    }

    /// <summary>Adds this joint and all below it to the count.</summary>
    public void NodeCount(ref int count)
    {
        count++;
        foreach (var child in m_Children)
            child.NodeCount(ref count);
    }

    /// <summary>Appends this joint and all below it, each before its children: the order that gives joints their numbers.</summary>
    public void Flatten(List<CQ7Joint> joints)
    {
        joints.Add(this);
        foreach (var child in m_Children)
            child.Flatten(joints);
    }

    /// <summary>Finds the joint of a number, counted from this one. A new search passes null.</summary>
    public bool FindPointerByID(int id, ref CQ7Joint? joint)
    {
        if (joint == null)
            s_stnID = 0;
        joint = this;
        if (s_stnID == id)
            return true;
        s_stnID++;
        foreach (var child in m_Children)
        {
            if (child.FindPointerByID(id, ref joint))
                return true;
        }
        return false;
    }

    /// <summary>Writes the matrices of this joint and all below it in the order of their numbers.</summary>
    public void MatricesGet(Span<__Matrix44> matrices, ref int index)
    {
        matrices[index++] = m_Matrix;
        foreach (var child in m_Children)
            child.MatricesGet(matrices, ref index);
    }

    /// <summary>Poses this joint and all below it at a frame.</summary>
    public override void Tick(float frame)
    {
        TickSelf25(frame);
        foreach (var child in m_Children)
            child.Tick(frame);
    }

    /// <summary>Poses this joint alone, on its parent's matrix as it stands.</summary>
    public void TickSelf25(float frame)
    {
        TickAnimationKey(frame);
        ReCalcMatrixJoint();
    }

    public override bool TickAnimationKey(float frame)
    {
        var sampled = base.TickAnimationKey(frame);
        if (!m_KeyOrient.DataGet(frame, out __Quaternion orientation))
            return sampled;
        m_qOrient = orientation;
        return true;
    }

    public override void ReCalcMatrix() => ReCalcMatrixJoint();

    /// <summary>Builds the matrix: turn, size, place, parent. A plain transform sizes first.</summary>
    public void ReCalcMatrixJoint()
    {
        m_Matrix.Assign(m_KeyOrient.m_nCount > 0 ? m_qRot * m_qOrient : m_qRot);
        if (m_vScale.x != 1 || m_vScale.y != 1 || m_vScale.z != 1)
        {
            __Matrix44 scale = default;
            scale.Scale(m_vScale);
            m_Matrix *= scale;
        }
        m_Matrix.PosSet(m_vPos);
        if (m_pParent != null)
            m_Matrix *= m_pParent.m_Matrix;
    }

    /// <summary>Poses the joint between two frames; <paramref name="weight0"/> is the share of the first.</summary>
    public void ReCalcMatrixBlended(float frame0, float frame1, float weight0)
    {
        Blend(m_KeyPos, frame0, frame1, weight0, ref m_vPos);
        Blend(m_KeyRot, frame0, frame1, weight0, ref m_qRot);
        Blend(m_KeyScale, frame0, frame1, weight0, ref m_vScale);
        Blend(m_KeyOrient, frame0, frame1, weight0, ref m_qOrient);
        ReCalcMatrix();
    }

    /// <summary>Reads the joint with all below it. Throws for a tree that no skeleton has.</summary>
    public override bool Load(FileReader reader)
    {
        if (!base.Load(reader))
            return false;
        m_KeyOrient.Load(reader);
        reader.Read(out int children);
        if (children > MaxChildren || (children > 0 && Depth() >= MaxDepth))
            throw new Q7RuntimeError("CQ7Joint: too many joints");
        for (var i = 0; i < children; i++)
        {
            var child = new CQ7Joint { m_iFileFormatVersion = m_iFileFormatVersion };
            ChildAdd(child);
            if (!child.Load(reader))
                return false;
        }
        return true;
    }

    public override void Release()
    {
        m_qOrient.Identity();
        m_KeyOrient.Release();
        DisposeChildren();
        m_pParent = null;
        base.Release();
    }

    public override void Dispose()
    {
        DisposeChildren();
        m_KeyOrient.Dispose();
        base.Dispose();
    }

    private static void Blend(CQ7AnimKey track, float frame0, float frame1, float weight0, ref __Vector3 value)
    {
        if (track.DataGet(frame0, out __Vector3 first) && track.DataGet(frame1, out __Vector3 second))
            value = first * weight0 + second * (1 - weight0);
    }

    private static void Blend(CQ7AnimKey track, float frame0, float frame1, float weight0, ref __Quaternion value)
    {
        if (track.DataGet(frame0, out __Quaternion first) && track.DataGet(frame1, out __Quaternion second))
            value.Slerp(first, second, 1 - weight0);
    }

    private int Depth() => m_pParent == null ? 0 : m_pParent.Depth() + 1;

    private void DisposeChildren()
    {
        foreach (var child in m_Children)
            child.Dispose();
        m_Children.Clear();
    }
}
