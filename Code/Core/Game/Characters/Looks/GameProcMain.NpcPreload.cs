using System.Globalization;

namespace Velquor.Core;

// The looks that were seen in a zone are loaded at the next entry, so that their NPCs come into view without a stall.
// "On yukle" is Turkish for "preload".
public partial class CGameProcMain
{
    /// <summary>The most looks that are kept for a zone. In English: "preload at most".</summary>
    public const int OnYukleEnCok86 = 40;

    private const float SeenLooksSavePause = 120;

    public static bool s_bNpcOnYukle86 = true;

    /// <summary>How long one zone's preload may take. In English: "preload time".</summary>
    public static int OnYukleSureMs86 = 3000;

    /// <summary>How many models the last preload built, and in how many milliseconds. In English: "last preload".</summary>
    public static int OnYukleSon86, OnYukleSonMs86;

    /// <summary>The looks of each zone, the one seen last at the end. In English: "seen".</summary>
    internal static readonly OrderedDictionary<int, List<int>> s_OnYukleGorulen86 = [];

    private static bool s_bOnYukleOkundu86, s_bOnYukleKirli86; // In English: "was read", "is dirty".
    private static float s_fOnYukleKayit86; // When the file was last written during play

    // Never shown: they only hold their files in the managers.
    private readonly List<CPlayerNPC> m_OnYuklenen86 = [];
    private int m_iOnYukleZone86 = -1;

    /// <summary>In English: "preload file".</summary>
    public static string OnYukleDosya86 => UserFiles.Native(UserFiles.DataFolder() + "npc_onyukle86.txt");

    /// <summary>Notes that a look is seen in this zone. In English: "saw an NPC".</summary>
    public void NpcGordu86(int iLooks)
    {
        if (iLooks < 1 || m_iOnYukleZone86 < 0)
            return;
        OnYukleOku86();
        if (!s_OnYukleGorulen86.TryGetValue(m_iOnYukleZone86, out var seen))
            s_OnYukleGorulen86[m_iOnYukleZone86] = seen = [];
        if (seen.Count > 0 && seen[^1] == iLooks)
            return;
        seen.Remove(iLooks);
        seen.Add(iLooks);
        if (seen.Count > OnYukleEnCok86)
            seen.RemoveAt(0);
        s_bOnYukleKirli86 = true;
        if (TimeGet() - s_fOnYukleKayit86 <= SeenLooksSavePause)
            return;
        s_fOnYukleKayit86 = TimeGet();
        OnYukleKaydet86();
    }

    /// <summary>Lets go of the last zone's models and builds those of this one, the newest first.</summary>
    public void NpcOnYukle86(int iZone)
    {
        ReleasePreloadedNpcs();
        OnYukleKaydet86();
        CQ7FXMgr.OgrenKaydet87();
        CQ7MngOgren88.Kaydet();
        (m_iOnYukleZone86, OnYukleSon86) = (iZone, 0);
        if (!s_bNpcOnYukle86)
            return;
        OnYukleOku86();
        if (s_OnYukleGorulen86.GetValueOrDefault(iZone) is not { Count: > 0 } seen)
            return;
        var start = Utilities.WorkTime();
        for (var i = seen.Count - 1; i >= 0 && (Utilities.WorkTime() - start) * 1000 <= OnYukleSureMs86; i--)
            PreloadNpc(seen[i]);
        (OnYukleSon86, OnYukleSonMs86) = (m_OnYuklenen86.Count, (int)((Utilities.WorkTime() - start) * 1000));
        CLogWriter.Write("npc onyukleme bolge {}: {} tur, {} ms", iZone, OnYukleSon86, OnYukleSonMs86);
    }

    /// <summary>Reads the file, once. In English: "read".</summary>
    internal static void OnYukleOku86()
    {
        if (s_bOnYukleOkundu86)
            return;
        s_bOnYukleOkundu86 = true;
        try
        {
            foreach (var line in File.Exists(OnYukleDosya86) ? File.ReadAllLines(OnYukleDosya86) : [])
            {
                if (line.Split(':', 2) is [var zone, var looks] && Number(zone) is { } id)
                    s_OnYukleGorulen86[id] = [.. looks.Split(',').Select(Number).OfType<int>()];
            }
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            CLogWriter.Write("npc onyukleme dosyasi okunamadi: {}", fault.Message);
        }

        static int? Number(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;
    }

    /// <summary>Writes the file if the lists have changed. In English: "save".</summary>
    internal static void OnYukleKaydet86()
    {
        if (!s_bOnYukleKirli86)
            return;
        s_bOnYukleKirli86 = false;
        var lines = s_OnYukleGorulen86.Select(zone => FormattableString.Invariant($"{zone.Key}:{string.Join(',', zone.Value)}\n"));
        if (!UserFiles.WriteText(OnYukleDosya86, string.Concat(lines)))
            CLogWriter.Write("npc onyukleme dosyasi yazilamadi: {}", OnYukleDosya86);
    }

    private void PreloadNpc(int looks)
    {
        if (s_pTbl_NPC_Looks.Find((uint)looks) is not { } row)
            return;
        var npc = new CPlayerNPC();
        try
        {
            npc.InitChr(row);
            NpcsInView.SetNpcParts(npc, row);
            m_OnYuklenen86.Add(npc);
        }
        catch (Exception fault)
        {
            CLogWriter.Write("npc onyukleme {} atlandi: {}", looks, fault.Message);
            Log.Fault(fault);
            npc.Dispose();
        }
    }

    // What was seen until the character leaves is worth keeping too: most sessions end in the zone in which they began.
    private void ForgetPreloadedNpcs()
    {
        ReleasePreloadedNpcs();
        OnYukleKaydet86();
    }

    private void ReleasePreloadedNpcs()
    {
        m_OnYuklenen86.ForEach(npc => npc.Dispose());
        m_OnYuklenen86.Clear();
    }

    [Reset(Lifetime.Client)]
    private static void ResetNpcPreload()
    {
        s_OnYukleGorulen86.Clear();
        s_bOnYukleOkundu86 = false;
        s_bOnYukleKirli86 = false;
        s_fOnYukleKayit86 = 0;
        s_bNpcOnYukle86 = true;
        OnYukleSon86 = 0;
        OnYukleSonMs86 = 0;
    }
}
