/*
 * Reads a plug from its file. Load clears the slot's old extras, lets the base class read the
 * common record, then takes the trail, an optional glow mesh and, by the file name's ending,
 * either the plug's own model or the extension. All of them read on from one reader, so the order
 * of the reads is the file's layout. A model can carry plugs that load models again, which a
 * static depth counter limits.
 */
namespace Velquor.Core;

// The plug file.
public sealed partial class CQ7CPlug
{
    private const string ModelPlugExtension = ".q7chrplug";
    private const int TraceStepsOfFiles = 30;
    private const int MaxPath = 260;
    private const int MaxExtensionCount = 1023;
    private const int MaxNestedModels = 4;

    /// <summary>Numbers the names of glow meshes, which no two plugs share.</summary>
    public static int s_iSN;

    private static int s_nestedModels;

    public override bool Load(FileReader reader)
    {
        ReleaseExtras(); // a slot loads one weapon over the other
        if (!base.Load(reader))
            return false;
        reader.Read(out int steps);
        // Colour and both ends are in the file only behind a positive count; a negative one counts
        // as no trail.
        m_nTraceStep = Math.Max(0, steps);
        if (steps > 0)
        {
            reader.Read(out m_crTrace);
            reader.Read(out m_fTrace0);
            reader.Read(out m_fTrace1);
        }
        reader.Read(out int hasGlowMesh);
        if (hasGlowMesh != 0 && !LoadGlowMesh(reader))
            return false;

        if (m_szFileName.EndsWith(ModelPlugExtension, StringComparison.OrdinalIgnoreCase))
        {
            UseFullTrace();
            LoadChrTypePlug25(reader);
        }
        else
        {
            OfflineLoadExtension(reader);
        }
        return true;
    }

    /// <summary>Reads the name of the plug's own model, loads it and starts its first animation.</summary>
    public void LoadChrTypePlug25(FileReader reader)
    {
        const int unusedBytes = 28;
        DisposeModel();
        reader.Read(out int length);
        if (length is < 1 or > MaxPath)
            return;
        var name = reader.ReadCString(length);
        Skip(reader, unusedBytes);
        if (s_nestedModels >= MaxNestedModels)
        {
            Log.warn("{} - Failed to read file (its model carries itself)", reader.Path);
            return;
        }

        m_pChr25 = new CQ7Chr();
        // Counts only while LoadFromFile runs, since that call may come back here through a plug
        // of the model. Four loads may be open at once; a fifth meets 4 and gives up.
        s_nestedModels++;
        var loaded = m_pChr25.LoadFromFile(name);
        s_nestedModels--;
        if (loaded)
            m_pChr25.AniCurSet(0, false, Q7ChrDef.CHR_FLT_MIN, 0, true);
        else
            DisposeModel();
    }

    /// <summary>Reads what newer files have behind the plug, as far as the file goes.</summary>
    public void OfflineLoadExtension(FileReader reader)
    {
        UseFullTrace();
        if (!reader.Read(out int length))
            return;
        if (length is >= 1 and <= MaxExtensionCount && length <= reader.Remaining)
            m_strOfflineSubModel = reader.ReadCString(length);
        if (!reader.Read(out int version) || version < 1)
            return;
        m_iOfflineExtVersion = version;
        reader.Read(out m_fOfflineTraceExtend);
        foreach (ref var texture in m_pOfflineTraceTex.AsSpan())
        {
            s_MngTex.Delete(ref texture);
            if (reader.Read(out length) && length is >= 1 and < MaxPath && length <= reader.Remaining)
                texture = s_MngTex.Get(reader.ReadCString(length));
        }
        SkipReserved(reader, version);
    }

    private static void SkipReserved(FileReader reader, int version)
    {
        // Version 2 skips 736 bytes; version 3 skips them too, then a byte, a count and the
        // records: a count of 2 passes 184 bytes more.
        const int bytesOfVersion2 = 736;
        const int recordBytes = 92;
        if (version >= 2)
            Skip(reader, bytesOfVersion2);
        if (version >= 3 && reader.Read(out byte _) && reader.Read(out int count) && count is >= 1 and <= MaxExtensionCount)
            Skip(reader, count * recordBytes);
    }

    private static void Skip(FileReader reader, int bytes) => reader.Seek(Math.Min(bytes, reader.Remaining), 1);

    // The file only says whether there is a trail.
    private void UseFullTrace()
    {
        // A count of 12 becomes 30, while 0 stays 0 and the plug has no trail.
        if (m_nTraceStep > 0)
            m_nTraceStep = TraceStepsOfFiles;
    }

    private bool LoadGlowMesh(FileReader reader)
    {
        // The mesh lies inside the plug's file, so it takes over the plug's format version before
        // it reads.
        var mesh = new CQ7PMesh { m_iFileFormatVersion = m_iFileFormatVersion };
        if (!mesh.Load(reader))
            return false;
        mesh.FileNameSet($"Temp_Plug_{s_iSN++}.Q7PMesh");
        s_MngPMesh.Add(mesh);
        m_PMeshInstFX.CreateImpl(mesh);
        return true;
    }

    // Nobody will ask for its name again, so it does not wait in the manager.
    private void ReleaseGlowMesh()
    {
        // The mesh is fetched before the instance lets go of it, because the manager needs it for
        // the delete.
        var mesh = m_PMeshInstFX.GetMesh();
        m_PMeshInstFX.Release();
        s_MngPMesh.Delete(ref mesh, release: true);
    }
}
