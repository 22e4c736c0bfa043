namespace Velquor.Core;

// The slots of parts and plugs. The visual hears of every change.
public sealed partial class CQ7Chr
{
    private const string PartExtension = ".q7cpart";

    public readonly List<CQ7CPart> m_Parts = [];
    public readonly List<CQ7CPlug> m_Plugs = [];

    /// <summary>Makes a part of the skins and the texture that lie beside a part file which is missing.</summary>
    public static void OfflinePartFromSkins(CQ7CPart part, string name)
    {
        if (name.Length <= PartExtension.Length || !name.EndsWith(PartExtension, StringComparison.OrdinalIgnoreCase))
            return;
        var stem = name[..^PartExtension.Length];
        string skins = stem + ".q7cskins", texture = stem + ".dxt";
        if (!FileIO.Exists(s_szPath + skins))
            return;
        part.Release();
        part.FileNameSet(name);
        if (FileIO.Exists(s_szPath + texture))
            part.TexSet(texture);
        part.SkinsSet(skins);
    }

    public int PartCount() => m_Parts.Count;

    public CQ7CPart? Part(int index) => (uint)index < (uint)m_Parts.Count ? m_Parts[index] : null;

    public CQ7CPart PartAdd()
    {
        m_Parts.Add(new CQ7CPart());
        VisualPartsChanged();
        return m_Parts[^1];
    }

    /// <summary>Replaces all parts by empty ones.</summary>
    public void PartAlloc(int count)
    {
        Refill(m_Parts, count);
        VisualPartsChanged();
    }

    /// <summary>Loads a slot's part; an empty name empties it. Null only when there is no such slot.</summary>
    public CQ7CPart? PartSet(int index, string? name)
    {
        name ??= "";
        var part = Part(index);
        if (part == null || part.m_szFileName == name)
            return part;
        using (VelquorMarkers.Sample(VelquorMarkers.ChrParcaYukle))
        {
            if (name.Length == 0)
                part.Release();
            else if (!LoadOrEmpty(part, name))
                OfflinePartFromSkins(part, name);
        }
        using (VelquorMarkers.Sample(VelquorMarkers.ChrParcaGorsel))
            VisualPartsChanged();
        return part;
    }

    public void PartDelete(int index)
    {
        if (Part(index) is not { } part)
            return;
        part.Dispose();
        m_Parts.RemoveAt(index);
        VisualPartsChanged();
    }

    public int PlugCount() => m_Plugs.Count;

    public CQ7CPlug? Plug(int index) => (uint)index < (uint)m_Plugs.Count ? m_Plugs[index] : null;

    public CQ7CPlug PlugAdd()
    {
        m_Plugs.Add(new CQ7CPlug());
        VisualPlugsChanged();
        return m_Plugs[^1];
    }

    /// <summary>Replaces all plugs by empty ones.</summary>
    public void PlugAlloc(int count)
    {
        Refill(m_Plugs, count);
        VisualPlugsChanged();
    }

    /// <summary>Loads a slot's plug; an empty name empties it. Null only when there is no such slot.</summary>
    public CQ7CPlug? PlugSet(int index, string? name)
    {
        name ??= "";
        var plug = Plug(index);
        if (plug == null || plug.m_szFileName == name)
            return plug;
        using (VelquorMarkers.Sample(VelquorMarkers.ChrSilahYukle))
        {
            if (name.Length == 0)
                plug.Release();
            else
                LoadOrEmpty(plug, name);
        }
        RemakePlugTracePolygons();
        using (VelquorMarkers.Sample(VelquorMarkers.ChrSilahGorsel))
            VisualPlugsChanged();
        return plug;
    }

    public void PlugDelete(int index)
    {
        if (Plug(index) is not { } plug)
            return;
        plug.Dispose();
        m_Plugs.RemoveAt(index);
        RemakePlugTracePolygons(); // the trails go by slot
        VisualPlugsChanged();
    }

    private static void Refill<T>(List<T> slots, int count) where T : CQ7Base, new()
    {
        DisposeAll(slots);
        for (var i = 0; i < count; i++)
            slots.Add(new T());
    }

    private static void DisposeAll<T>(List<T> slots) where T : CQ7Base
    {
        foreach (var slot in slots)
            slot.Dispose();
        slots.Clear();
    }

    // A file that does not open leaves the object as it was, and the slot would go on showing the item before.
    private static bool LoadOrEmpty(CQ7BaseFileAccess slot, string name)
    {
        if (slot.LoadFromFile(name))
            return true;
        slot.Release();
        slot.FileNameSet(name);
        return false;
    }
}
