/*
 * Ties one effect bundle to a joint by index, with an offset position and direction. Load or
 * SetFXB starts the bundle, and Tick then places it anew from the joint's matrix before the bundle
 * itself goes on. The part owns its bundle: a new start, Release and Dispose each dispose of the
 * old one.
 */
namespace Velquor.Core;

/// <summary>One effect of a plug, and where it sits in the space of its joint.</summary>
public sealed class CQ7FXPlugPart : CQ7BaseFileAccess
{
    private const uint TypeFlag = 0x40000;
    private const int ExtraBytes = 8, LongestName = 256;

    public CQ7FXBundle? m_pFXB;
    public int m_nRefIndex = -1;
    public __Vector3 m_vOffsetPos;
    public __Vector3 m_vOffsetDir = FxMath.Ahead;

    public CQ7FXPlugPart() => m_dwType |= TypeFlag;

    public CQ7FXBundle? GetFXB() => m_pFXB;

    public int GetRefIndex() => m_nRefIndex;

    public void SetRefIdx(int nRefIndex) => m_nRefIndex = nRefIndex;

    public override bool Load(FileReader reader)
    {
        if (!base.Load(reader))
            return false;
        DebugUtils.__ASSERT(m_pFXB == null, "must null");
        reader.Read(out int length);
        if (length > reader.Remaining)
            throw new Q7RuntimeError("CQ7FXPlugPart: a file name longer than the file");
        // A bundle that fails to load is dropped without ending the read: the joint and the
        // offsets still follow in the file, and the next part begins after them. A length of 0
        // leaves the part without an effect.
        if (length > 0 && !(reader.ReadFixedString(length, out var file) && Start(file)))
            DisposeBundle();
        reader.Read(out m_nRefIndex);
        reader.Read(out m_vOffsetPos);
        reader.Read(out m_vOffsetDir);
        SkipExtraValues(reader);
        return true;
    }

    public void Tick(CQ7Chr? pChr)
    {
        DebugUtils.__ASSERT(pChr != null, "no chr");
        // Joint space goes first, then the character's place in the world. Without a matrix for
        // the index the bundle gets no tick, so it neither moves nor ages.
        if (m_pFXB != null && pChr?.MatrixGet(m_nRefIndex) is { } joint)
            Tick(joint * pChr.m_Matrix);
    }

    public void Tick(in __Matrix44 mtxParent)
    {
        if (m_pFXB == null)
            return;
        m_pFXB.m_vPos = m_vOffsetPos * mtxParent;
        m_pFXB.m_vDir = mtxParent.Turn(m_vOffsetDir);
        m_pFXB.Tick();
    }

    public void Render() => m_pFXB?.Render();

    public void SetFXB(string strFN) => Start(strFN);

    public void StopFXB(bool bImmediately) => m_pFXB?.Stop(bImmediately);

    public void TriggerFXB() => m_pFXB?.Trigger(0, 0, 0, -1);

    public override void Release()
    {
        base.Release();
        DisposeBundle();
        m_nRefIndex = -1;
        m_vOffsetPos = default;
        m_vOffsetDir = FxMath.Ahead;
    }

    public override void Dispose()
    {
        DisposeBundle();
        base.Dispose();
    }

    private bool Start(string file)
    {
        // Not reused: a file that cannot be opened would leave the old parts in it.
        DisposeBundle();
        m_pFXB = new CQ7FXBundle();
        var isLoaded = m_pFXB.LoadFromFile(file);
        m_pFXB.Init();
        TriggerFXB();
        return isLoaded;
    }

    // Some files have two more values here. Nothing marks them, but the next part would begin with the length of a name.
    private static void SkipExtraValues(FileReader reader)
    {
        var (start, left) = (reader.Position, reader.Remaining);
        if (left < ExtraBytes)
            return;
        reader.Read(out int first);
        // The value read is only a peek. A length such as 12 may begin the next part, so the
        // reader returns to the start; 300, or -1 seen as unsigned, exceeds 256 and both values
        // are skipped. Exactly 8 bytes left are too few for another part, so they are skipped
        // whatever they hold.
        reader.Seek(left == ExtraBytes || (uint)first > LongestName ? start + ExtraBytes : start, (int)SeekOrigin.Begin);
    }

    private void DisposeBundle()
    {
        m_pFXB?.Dispose();
        m_pFXB = null;
    }
}
