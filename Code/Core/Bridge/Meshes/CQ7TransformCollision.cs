namespace Velquor.Core;

/// <summary>A placed object that knows its extent, and may have shared meshes to collide with and to climb on.</summary>
public class CQ7TransformCollision : CQ7Transform
{
    /// <summary>The bounding radius before scaling.</summary>
    public float m_fRadius;

    // The bounding box in the object's own space
    public __Vector3 m_vMin;
    public __Vector3 m_vMax;

    public CQ7VMesh? m_pMeshCollision;
    public CQ7VMesh? m_pMeshClimb;

    public CQ7TransformCollision() => m_dwType |= My3D.OBJ_TRANSFORM_COLLISION;

    /// <summary>The box's lower corner, moved into the world; of a turned object it need not be the lower one there.</summary>
    public __Vector3 Min() => m_vMin * m_Matrix;

    /// <summary>The opposite corner of <see cref="Min"/>.</summary>
    public __Vector3 Max() => m_vMax * m_Matrix;

    public __Vector3 RawMin() => m_vMin;

    public __Vector3 RawMax() => m_vMax;

    /// <summary>The bounding radius, scaled as the height is.</summary>
    public float Radius() => m_fRadius * m_vScale.y;

    public void SetRadius(float radius) => m_fRadius = radius;

    public void SetMin(float x, float y, float z) => m_vMin.Set(x, y, z);

    public void SetMax(float x, float y, float z) => m_vMax.Set(x, y, z);

    /// <summary>Whether a point is within the unscaled radius.</summary>
    public bool IsInRadius(__Vector3 point) => (m_vPos - point).Magnitude() <= m_fRadius;

    /// <summary>The same seen from above.</summary>
    public bool IsInRadiusXZ(float x, float z) => IsInRadius(new __Vector3(x, m_vPos.y, z));

    public CQ7VMesh? CollisionMesh() => m_pMeshCollision;

    public CQ7VMesh? ClimbMesh() => m_pMeshClimb;

    /// <summary>Takes a first collision mesh; the bounds stay.</summary>
    public void SetMeshCollision(string fileName) => m_pMeshCollision = s_MngVMesh.Get(fileName);

    /// <summary>Takes a first climb mesh.</summary>
    public void SetMeshClimb(string fileName) => m_pMeshClimb = s_MngVMesh.Get(fileName);

    /// <summary>Changes the collision mesh, and the bounds with it.</summary>
    public void CollisionMeshSet(string fileName)
    {
        s_MngVMesh.Delete(ref m_pMeshCollision);
        SetMeshCollision(fileName);
        if (m_pMeshCollision != null)
            FindMinMax();
    }

    /// <summary>Changes the climb mesh.</summary>
    public void ClimbMeshSet(string fileName)
    {
        s_MngVMesh.Delete(ref m_pMeshClimb);
        SetMeshClimb(fileName);
        m_pMeshClimb?.FindMinMax();
    }

    /// <summary>Reads the transform and the names of both meshes.</summary>
    public override bool Load(FileReader reader)
    {
        if (!base.Load(reader))
            return false;
        if (reader.ReadName() is { Length: > 0 } collision)
            SetMeshCollision(collision);
        if (reader.ReadName() is { Length: > 0 } climb)
            SetMeshClimb(climb);
        return true;
    }

    /// <summary>Reads only the transform.</summary>
    public bool LoadTransformOnlyBase(FileReader reader) => base.Load(reader);

    /// <summary>0 when the ray through a pixel meets the collision mesh, else −1. The outputs are optional; element 0 is written.</summary>
    public virtual int CheckCollisionPrecisely(
        bool bIgnoreBoxCheck, int ixScreen, int iyScreen, Span<__Vector3> vCol = default, Span<__Vector3> vNormal = default)
    {
        s_CameraData.RayThrough(ixScreen, iyScreen, out var origin, out var direction);
        return m_pMeshCollision != null && m_pMeshCollision.Pick(m_Matrix, origin, direction, vCol, vNormal) ? 0 : -1;
    }

    /// <summary>Takes box and radius from the collision mesh; zeros without one.</summary>
    public virtual void FindMinMax() => BoundsSet(MeshBounds.Of(m_pMeshCollision?.m_pVertices));

    public override void Release()
    {
        BoundsSet(default);
        ReturnMeshes();
        base.Release();
    }

    public override void Dispose()
    {
        ReturnMeshes();
        base.Dispose();
    }

    protected void BoundsSet(in MeshBounds bounds)
    {
        m_vMin = bounds.Min;
        m_vMax = bounds.Max;
        m_fRadius = bounds.Radius;
    }

    private void ReturnMeshes()
    {
        s_MngVMesh.Delete(ref m_pMeshCollision);
        s_MngVMesh.Delete(ref m_pMeshClimb);
    }
}
