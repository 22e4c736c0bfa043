/*
 * Moves an emitter's settings between its record, its fields and another emitter. Transfer walks
 * the fields in one fixed order for reading and writing alike, and m_iVersion decides which of
 * them the record holds. Load runs that walk after the common block, while Duplicate assigns the
 * same settings from another emitter. Both end with InitVB and then Init, so that the pool is
 * built from the new settings.
 */
using static Velquor.Core.Q7FXDef;

namespace Velquor.Core;

// The emitter's record, and its copy.
public sealed partial class CQ7FXPartParticles
{
    private const int OldestVersion = 3, MostParticles = 10000;

    /// <summary>False, right after the common block, for a record of a version whose fields are not known.</summary>
    public override bool Load(FileReader reader)
    {
        base.Load(reader);
        if (m_iVersion < OldestVersion)
            return false;
        Transfer(FxRecord.From(reader));
        // InitVB has to come first: it makes the m_iNumParticle particles to which Init then gives
        // their parent, first vertex, life and size, the last two drawn from the ranges just read.
        InitVB();
        Init();
        return true;
    }

    public override void Duplicate(CQ7FXPartBase? source)
    {
        if (source is not CQ7FXPartParticles emitter)
            return;
        base.Duplicate(emitter);
        CopyLaunch(emitter);
        CopyLook(emitter);
        (m_bAnimKey, m_fMeshFPS) = (emitter.m_bAnimKey, emitter.m_fMeshFPS);
        // Init looks at m_pShape and not at this flag, so a shape left over from earlier settings
        // would still shift the starting position.
        if (m_bAnimKey)
            CQ7FXShape.Take(emitter.m_pRefShape?.m_szFileName, ref m_pRefShape, ref m_pShape);
        else
            CQ7FXShape.GiveBack(ref m_pRefShape, ref m_pShape);
        InitVB();
        Init();
    }

    private void CopyLaunch(CQ7FXPartParticles from)
    {
        m_iNumParticle = from.m_iNumParticle;
        m_iNumCreate = from.m_iNumCreate;
        m_fCreateDelay = from.m_fCreateDelay;
        (m_MinCreateRange, m_MaxCreateRange) = (from.m_MinCreateRange, from.m_MaxCreateRange);
        m_dwEmitType = from.m_dwEmitType;
        m_uEmitCon = from.m_uEmitCon;
        m_vPtEmitDir = from.m_vPtEmitDir;
        (m_fPtVelocity, m_fPtAccel) = (from.m_fPtVelocity, from.m_fPtAccel);
        (m_fPtRotVelocity, m_fPtGravity) = (from.m_fPtRotVelocity, from.m_fPtGravity);
        m_bDistanceNumFix = from.m_bDistanceNumFix;
        m_fPtRangeMin = from.m_fPtRangeMin;
        m_fPtRangeMax = from.m_fPtRangeMax;
        (m_fV10, m_bV10) = (from.m_fV10, from.m_bV10);
    }

    private void CopyLook(CQ7FXPartParticles from)
    {
        m_pair_fParticleSize = from.m_pair_fParticleSize;
        m_pair_fParticleLife = from.m_pair_fParticleLife;
        m_bChangeColor = from.m_bChangeColor;
        // The colours are copied into this emitter's own array, so the two never share one.
        if (m_bChangeColor)
            from.m_dwChangeColor.CopyTo(m_dwChangeColor, 0);
        m_fTexRotateVelocity = from.m_fTexRotateVelocity;
        m_fScaleVelX = from.m_fScaleVelX;
        m_fScaleVelY = from.m_fScaleVelY;
        (m_bParticleYAxisFix, m_bParticle_Not_Rotate) = (from.m_bParticleYAxisFix, from.m_bParticle_Not_Rotate);
        m_vParticle_Not_Rotate_Axis = from.m_vParticle_Not_Rotate_Axis;
    }

    private protected override void Transfer(FxRecord record)
    {
        if (m_iVersion < OldestVersion)
            return;
        record.Count(ref m_iNumParticle, MostParticles, "particles");
        record.Field(ref m_pair_fParticleSize.Min);
        // Version 3 holds a single size, which becomes both ends of the range: a size of 2 gives 2
        // to 2, and Renew then draws exactly 2.
        if (m_iVersion > OldestVersion)
            record.Field(ref m_pair_fParticleSize.Max);
        else if (record.Reading)
            m_pair_fParticleSize.Max = m_pair_fParticleSize.Min;
        record.Field(ref m_pair_fParticleLife.Min);
        record.Field(ref m_pair_fParticleLife.Max);
        TransferLaunch(record);
        record.Field(ref m_bChangeColor);
        if (m_bChangeColor)
            TransferColors(record);
        record.Field(ref m_bAnimKey);
        if (m_bAnimKey)
            TransferShape(record);
        TransferAdditions(record);
    }

    private void TransferLaunch(FxRecord record)
    {
        record.Field(ref m_MinCreateRange);
        record.Field(ref m_MaxCreateRange);
        record.Field(ref m_fCreateDelay);
        record.Field(ref m_iNumCreate);
        record.Field(ref m_dwEmitType);
        // A spread has one number here and a gathering three; for any other type the direction
        // follows at once.
        if (m_dwEmitType is FX_PART_PARTICLE_EMIT_TYPE_SPREAD or FX_PART_PARTICLE_EMIT_TYPE_GATHER)
            record.Field(ref m_uEmitCon.vGatherPoint.x); // or the angle
        if (m_dwEmitType == FX_PART_PARTICLE_EMIT_TYPE_GATHER)
        {
            record.Field(ref m_uEmitCon.vGatherPoint.y);
            record.Field(ref m_uEmitCon.vGatherPoint.z);
        }
        record.Field(ref m_vPtEmitDir);
        record.Field(ref m_fPtVelocity);
        record.Field(ref m_fPtAccel);
        record.Field(ref m_fPtRotVelocity);
        record.Field(ref m_fPtGravity);
    }

    private void TransferColors(FxRecord record)
    {
        // Reading replaces this with the record's own count. Fewer keys leave the remaining
        // colours as they were, and a negative count reads none.
        var count = NUM_KEY_COLOR;
        record.Field(ref count);
        foreach (ref var key in m_dwChangeColor.AsSpan(0, Math.Clamp(count, 0, NUM_KEY_COLOR)))
            record.Field(ref key);
        // Surplus keys are passed over so that the next field is read from its right place: two
        // too many skip 8 bytes. The long keeps a huge count from overflowing.
        if (count > NUM_KEY_COLOR)
            record.Skip((long)(count - NUM_KEY_COLOR) * sizeof(uint));
    }

    private void TransferShape(FxRecord record)
    {
        // Writing takes the name from m_pRefShape, or an empty one without it; reading overwrites
        // it before the shape is taken.
        var file = m_pRefShape?.m_szFileName ?? "";
        record.Field(ref m_fMeshFPS);
        record.FileName(ref file);
        if (record.Reading)
            CQ7FXShape.Take(file, ref m_pRefShape, ref m_pShape);
    }

    private void TransferAdditions(FxRecord record)
    {
        // The groups add up: version 7 has the first three, versions 3 and 4 have none. Fields
        // that the version lacks keep their values.
        if (m_iVersion >= 5)
        {
            record.Field(ref m_fTexRotateVelocity);
            record.Field(ref m_fScaleVelX);
            record.Field(ref m_fScaleVelY);
        }
        if (m_iVersion >= 6)
            record.Field(ref m_bDistanceNumFix);
        if (m_iVersion >= 7)
            record.Field(ref m_bParticleYAxisFix);
        if (m_iVersion >= 8)
        {
            record.Field(ref m_bParticle_Not_Rotate);
            record.Field(ref m_vParticle_Not_Rotate_Axis);
        }
        if (m_iVersion >= 9)
        {
            record.Field(ref m_fPtRangeMin);
            record.Field(ref m_fPtRangeMax);
        }
        if (m_iVersion >= 10)
        {
            record.Field(ref m_fV10);
            record.Field(ref m_bV10);
        }
        if (m_iVersion >= 11)
            TransferAtlas(record);
    }
}
