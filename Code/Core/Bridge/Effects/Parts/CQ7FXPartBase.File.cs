/*
 * One list of fields, TransferCommon, serves both directions: it fills them through FxRecord.From
 * and writes them through FxRecord.To, so the order is the same either way. Load then unpacks the
 * render flags and fetches the textures, while Save packs the flags first and lets Transfer add
 * the type's own fields last.
 */
namespace Velquor.Core;

// The block with which the record of every part begins.
public partial class CQ7FXPartBase
{
    private const int MostTextures = 1000;

    public override bool Load(FileReader reader)
    {
        // A block below version 4 holds no second name, so one left from an earlier load would
        // otherwise stay.
        m_pTexName2 = "";
        TransferCommon(FxRecord.From(reader));
        if (m_iBaseVersion >= 2)
            DecodeRenderFlags();
        LoadTextures();
        return true;
    }

    public override bool Save(FileReader file)
    {
        if (m_iBaseVersion >= 2)
            m_dwRenderFlag = RenderFlags(m_bAlpha, m_dwZEnable, m_dwZWrite, m_dwLight, m_dwDoubleSide);
        TransferCommon(FxRecord.To(file));
        Transfer(FxRecord.To(file));
        return true;
    }

    /// <summary>Reads or writes what only this type of part has. It follows the common block.</summary>
    private protected virtual void Transfer(FxRecord record)
    {
    }

    private void TransferCommon(FxRecord record)
    {
        record.Byte(ref m_iVersion);
        record.Byte(ref m_iBaseVersion);
        record.Field(ref m_fLife);
        if (m_iBaseVersion >= 3)
        {
            record.Field(ref m_fHideTime);
            record.Field(ref m_fShowTime);
        }
        record.Byte(ref m_iType);
        record.Field(ref m_vVelocity);
        record.Field(ref m_vAcceleration);
        record.Field(ref m_vRotVelocity);
        record.Field(ref m_bOnGround);
        record.Field(ref m_vPos);
        record.Count(ref m_iNumTex, MostTextures, "textures");
        record.Field(ref m_fTexFPS);
        record.FileName(ref m_pTexName);
        // Below version 2 the alpha flag has this field of its own; from 2 on it travels inside
        // m_dwRenderFlag.
        if (m_iBaseVersion < 2)
            record.Field(ref m_bAlpha);
        record.Field(ref m_dwSrcBlend);
        record.Field(ref m_dwDestBlend);
        record.Field(ref m_fFadeOut);
        record.Field(ref m_fFadeIn);
        if (m_iBaseVersion >= 2)
            record.Field(ref m_dwRenderFlag);
        if (m_iBaseVersion >= 4)
            record.FileName(ref m_pTexName2);
    }
}
