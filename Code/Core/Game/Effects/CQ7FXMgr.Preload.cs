namespace Velquor.Core;

// Loads effects before they are needed: those of the character's class, then those that the player has met before.
public sealed partial class CQ7FXMgr
{
    public const int PreloadTickBudgetMs25 = 2;

    public static bool s_bSkillFxPreload25 = true;

    /// <summary>"Warm up the view": the host readies what it needs to show the effect of a file.</summary>
    public static Action<string>? s_fnGorunumIsit87;

    private readonly List<int> m_PreloadIds25 = [];

    // "Adlar": names
    private readonly List<string> m_PreloadAdlar87 = [];
    private int m_iPreloadNext25, m_iPreloadAdNext87;

    /// <summary>The class whose effects were asked for; -1 for none.</summary>
    public int PreloadClass25 { get; private set; } = -1;

    public int PreloadedFiles25 { get; private set; }

    public int PreloadPending25 => m_PreloadIds25.Count - m_iPreloadNext25 + m_PreloadAdlar87.Count - m_iPreloadAdNext87;

    public void SetPreloadList25(int iClass, List<int>? ids)
    {
        ClearPreload25();
        m_PreloadIds25.AddRange(ids ?? []);
        OgrenOku87();
        m_PreloadAdlar87.AddRange(s_Ogrenilen87);
        (PreloadClass25, PreloadedFiles25) = (iClass, 0);
    }

    public void ClearPreload25()
    {
        UnpinAll25();
        m_PreloadIds25.Clear();
        m_PreloadAdlar87.Clear();
        m_iPreloadNext25 = 0;
        m_iPreloadAdNext87 = 0;
        PreloadClass25 = -1;
    }

    /// <summary>Loads for about so long, and at least one effect; true when nothing is left.</summary>
    public bool PreloadStep25(int iBudgetMs)
    {
        var slice = new FrameSlice(Math.Max(1, iBudgetMs));
        while (PreloadPending25 > 0)
        {
            var isNew = m_iPreloadNext25 < m_PreloadIds25.Count
                ? PreloadBundle25(m_PreloadIds25[m_iPreloadNext25++])
                : PreloadAdla87(m_PreloadAdlar87[m_iPreloadAdNext87++]);
            if (isNew)
                PreloadedFiles25++;
            if (slice.IsUsedUp)
                break;
        }
        return PreloadPending25 == 0;
    }

    private bool PreloadBundle25(int FXID)
    {
        if (s_pTbl_FXSource.Find((uint)FXID) is not { szFN.Length: > 0 } row)
            return false;
        if (row.dwSoundID != 0)
            s_SndMgr.Preload25((int)row.dwSoundID);
        var key = KeyOf(row);
        if (WarmUpView(key) is { } error)
            Log.warn("efekt gorunumu isitilamadi {}: {}", key, error.Message);
        return Pin(key);
    }

    // "Preload by name"
    private bool PreloadAdla87(string name)
    {
        if (name.Length == 0)
            return false;
        WarmUpView(name);
        try
        {
            return Pin(name);
        }
        catch (Exception e)
        {
            Log.warn("ogrenilen efekt yuklenemedi: {}", e.Message);
            Log.Fault(e);
            return false;
        }
    }

    private static Exception? WarmUpView(string file)
    {
        try
        {
            s_fnGorunumIsit87?.Invoke(file);
            return null;
        }
        catch (Exception e)
        {
            Log.Fault(e);
            return e;
        }
    }

    /// <summary>True when the file had to be loaded.</summary>
    private bool Pin(string key)
    {
        var known = m_OriginBundle.GetValueOrDefault(key);
        (known ?? (m_OriginBundle[key] = new FXBUNDLEORIGIN(key))).bPinned25 = true;
        return known == null;
    }

    private void UnpinAll25()
    {
        foreach (var origin in m_OriginBundle.Values)
            origin.bPinned25 = false;
    }
}
