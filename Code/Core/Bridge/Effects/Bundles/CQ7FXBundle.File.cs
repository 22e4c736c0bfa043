/*
 * Reads and writes a whole effect bundle. Load and Save run the same TransferHead and
 * TransferTrailer, so both directions keep one field order. The head must go first, because its
 * m_iVersion decides how many slots follow and which trailer fields exist.
 */
using static Velquor.Core.Q7FXDef;

namespace Velquor.Core;

// The .fxb file: a head, the slots, and a trailer that grew with each version. It has no name header.
public partial class CQ7FXBundle
{
    private const float LongestLife = 10;

    public int GetPartCountForVersion() => m_iVersion switch { < 0 => 0, 0 => MAX_FX_PART_V0, _ => MAX_FX_PART_V1 };

    /// <summary>Reads any version, and zeros for missing bytes. A count that no sound file holds throws, and leaves no parts.</summary>
    public override bool Load(FileReader reader)
    {
        DisposeParts();
        TransferHead(FxRecord.From(reader));
        try
        {
            LoadParts(reader);
        }
        catch (Q7RuntimeError)
        {
            DisposeParts();
            throw;
        }
        TransferTrailer(FxRecord.From(reader));
        // Waits for the trailer, which holds m_bNoLifeCap from version 5 on. Without that flag a
        // life of 15 becomes 10, while 0, meaning no limit, stays 0.
        if (m_fLife0 > LongestLife && !m_bNoLifeCap)
            m_fLife0 = LongestLife;
        return true;
    }

    public override bool Save(FileReader file)
    {
        TransferHead(FxRecord.To(file));
        foreach (var slot in m_pPart.AsSpan(0, GetPartCountForVersion()))
        {
            // An empty slot is its type number alone, with no start time or record, just as
            // LoadParts expects.
            file.FxWrite(slot?.pPart.PartType ?? FX_PART_TYPE_NONE);
            if (slot == null)
                continue;
            file.FxWrite(slot.fStartTime);
            slot.pPart.Save(file);
        }
        TransferTrailer(FxRecord.To(file));
        return true;
    }

    private void LoadParts(FileReader reader)
    {
        for (var i = 0; i < GetPartCountForVersion(); i++)
        {
            reader.Read(out int type);
            if (type == FX_PART_TYPE_NONE)
                continue;
            // The length of an unknown type's record cannot be told, so the slots after it stay
            // empty.
            if (AllocatePart(type) is not { } part)
                return;
            reader.Read(out float startTime);
            // The part enters its slot before it loads, so DisposeParts also reaches it if its
            // Load throws.
            SetPart(i, part, startTime);
            part.Load(reader);
        }
    }

    private void TransferHead(FxRecord record)
    {
        record.Field(ref m_iVersion);
        record.Field(ref m_fLife0);
        record.Field(ref m_fVelocity);
        record.Field(ref m_bDependScale);
    }

    private void TransferTrailer(FxRecord record)
    {
        if (m_iVersion >= 2)
            record.Field(ref m_bStatic);
        if (m_iVersion >= 3)
        {
            // One byte holds only 0 to 255: a range of 300 is stored as 44, and the full number
            // read from version 4 on replaces it.
            record.Byte(ref m_iV4Range);
            record.Field(ref m_fV3Float);
        }
        if (m_iVersion >= 4)
        {
            record.Field(ref m_iV4Range);
            record.Field(ref m_bV4Flag);
        }
        if (m_iVersion >= 5)
            record.Field(ref m_bNoLifeCap);
        if (m_iVersion >= 6)
            record.Field(ref m_bPartsFollowJoint);
    }
}
