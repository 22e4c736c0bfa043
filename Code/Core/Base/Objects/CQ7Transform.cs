namespace Velquor.Core;

/// <summary>An object with a place, a turn and a size, which tracks of keys may move.</summary>
public class CQ7Transform : CQ7BaseFileAccess
{
    public __Vector3 m_vPos;
    public __Vector3 m_vScale = new(1, 1, 1);
    public __Quaternion m_qRot = __Quaternion.GetIdentity();

    /// <summary>The matrix from the object into the world.</summary>
    public __Matrix44 m_Matrix = __Matrix44.GetIdentity();

    public readonly CQ7AnimKey m_KeyPos = new();
    public readonly CQ7AnimKey m_KeyRot = new();
    public readonly CQ7AnimKey m_KeyScale = new();

    /// <summary>The frame that is shown.</summary>
    public float m_fFrmCur;

    /// <summary>The length of the longest track in frames.</summary>
    public float m_fFrmWhole;

    public CQ7Transform() => m_dwType |= My3D.OBJ_TRANSFORM;

    /// <summary>Reads the header, place, turn, size and tracks. Throws when the file ends before them.</summary>
    public override bool Load(FileReader reader)
    {
        if (!base.Load(reader))
            return false;
        reader.Read(out m_vPos);
        reader.Read(out m_qRot);
        reader.Read(out m_vScale);
        m_KeyPos.Load(reader);
        m_KeyRot.Load(reader);
        m_KeyScale.Load(reader);
        m_fFrmWhole = Math.Max(m_KeyPos.FrameCount, Math.Max(m_KeyRot.FrameCount, m_KeyScale.FrameCount));
        m_fFrmCur = 0;
        ReCalcMatrix();
        return true;
    }

    public override void WriteTo(BinaryWriter file)
    {
        base.WriteTo(file);
        file.WriteRecord(m_vPos);
        file.WriteRecord(m_qRot);
        file.WriteRecord(m_vScale);
        m_KeyPos.WriteTo(file);
        m_KeyRot.WriteTo(file);
        m_KeyScale.WriteTo(file);
    }

    public virtual void PosSet(__Vector3 position)
    {
        m_vPos = position;
        ReCalcMatrix();
    }

    public virtual void PosSet(float x, float y, float z) => PosSet(new __Vector3(x, y, z));

    public virtual void RotSet(__Quaternion rotation)
    {
        m_qRot = rotation;
        ReCalcMatrix();
    }

    /// <summary>Turns the object about an axis, by radians.</summary>
    public virtual void RotSet(__Vector3 axis, float radians)
    {
        __Quaternion rotation = default;
        rotation.RotationAxis(axis, radians);
        RotSet(rotation);
    }

    public virtual void ScaleSet(__Vector3 scale)
    {
        m_vScale = scale;
        ReCalcMatrix();
    }

    public virtual void ScaleSet(float x, float y, float z) => ScaleSet(new __Vector3(x, y, z));

    /// <summary>Shows a frame, or with <see cref="My3D.FRAME_SELFPLAY"/> goes on by the time of the last frame, from the end to the start.</summary>
    public virtual void Tick(float frame)
    {
        if (frame == My3D.FRAME_SELFPLAY)
        {
            m_fFrmCur = Math.Max(0, m_fFrmCur + s_fSecPerFrm);
            if (m_fFrmCur >= m_fFrmWhole)
                m_fFrmCur = 0;
        }
        else
        {
            m_fFrmCur = frame;
        }
        if (TickAnimationKey(m_fFrmCur))
            ReCalcMatrix();
    }

    /// <summary>Builds the matrix: size, turn, place.</summary>
    public virtual void ReCalcMatrix()
    {
        m_Matrix.Scale(m_vScale);
        if (m_qRot.w != 0)
            m_Matrix *= m_qRot;
        m_Matrix.PosSet(m_vPos);
    }

    /// <summary>Takes place, turn and size from the tracks at a frame; true when any track had a value there.</summary>
    public virtual bool TickAnimationKey(float frame)
    {
        var sampled = false;
        if (m_KeyPos.DataGet(frame, out __Vector3 position))
        {
            m_vPos = position;
            sampled = true;
        }
        if (m_KeyRot.DataGet(frame, out __Quaternion rotation))
        {
            m_qRot = rotation;
            sampled = true;
        }
        if (m_KeyScale.DataGet(frame, out __Vector3 scale))
        {
            m_vScale = scale;
            sampled = true;
        }
        return sampled;
    }

    public override void Release()
    {
        m_vPos = default;
        m_vScale = new __Vector3(1, 1, 1);
        m_qRot = __Quaternion.GetIdentity();
        m_Matrix.Identity();
        m_KeyPos.Release();
        m_KeyRot.Release();
        m_KeyScale.Release();
        m_fFrmCur = 0;
        m_fFrmWhole = 0;
        base.Release();
    }

    public override void Dispose()
    {
        m_KeyPos.Dispose();
        m_KeyRot.Dispose();
        m_KeyScale.Dispose();
        base.Dispose();
    }
}
