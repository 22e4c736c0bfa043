/*
 * Keeps a list of plug parts and passes each call on to them: Load fills the list, Tick moves the
 * parts with the character, and Render, StopAll and TriggerAll reach their effects. The plug owns
 * its parts, so Load, Release and Dispose dispose of them before the list is emptied.
 */
namespace Velquor.Core;

/// <summary>The effects that hang on the joints of a character. They run for as long as the plug lives; no manager knows them.</summary>
public sealed class CQ7FXPlug : CQ7BaseFileAccess
{
    private const uint TypeFlag = 0x20000;

    // Two lengths, the joint and two vectors
    private const int ShortestPart = 36;

    public readonly List<CQ7FXPlugPart> m_FXPParts = [];

    public CQ7FXPlug() => m_dwType |= TypeFlag;

    public override bool Load(FileReader reader)
    {
        if (!base.Load(reader))
            return false;
        DebugUtils.__ASSERT(m_FXPParts.Count == 0, "must 0");
        DisposeParts();
        reader.Read(out int count);
        // Stops a damaged count before parts are made for it. With 100 bytes left, 100 / 36 + 1
        // allows 3 parts and a count of 4 throws. A negative count passes, but the loop then adds
        // nothing.
        if (count > reader.Remaining / ShortestPart + 1)
            throw new Q7RuntimeError("CQ7FXPlug: more parts than the file holds");
        for (var i = 0; i < count; i++)
        {
            // Added before it is loaded, so that DisposeParts still reaches the part if its Load
            // throws.
            m_FXPParts.Add(new CQ7FXPlugPart());
            m_FXPParts[i].Load(reader);
        }
        return true;
    }

    public void Tick(CQ7Chr? pChr)
    {
        if (pChr == null)
            return;
        foreach (var part in m_FXPParts)
            part.Tick(pChr);
    }

    public void Render()
    {
        foreach (var part in m_FXPParts)
            part.Render();
    }

    public void StopAll(bool bImmediately = false)
    {
        foreach (var part in m_FXPParts)
            part.StopFXB(bImmediately);
    }

    public void TriggerAll()
    {
        foreach (var part in m_FXPParts)
            part.TriggerFXB();
    }

    public override void Release()
    {
        base.Release();
        DisposeParts();
    }

    public override void Dispose()
    {
        DisposeParts();
        base.Dispose();
    }

    private void DisposeParts()
    {
        foreach (var part in m_FXPParts)
            part.Dispose();
        m_FXPParts.Clear();
    }
}
