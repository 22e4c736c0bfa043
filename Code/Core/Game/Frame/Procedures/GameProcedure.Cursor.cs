namespace Velquor.Core;

// The mouse cursor: the game's own, or the system's where that does not exist.
public partial class CGameProcedure
{
    // The system's cursor is locked; the game's own knows for itself.
    private static bool m_bCursorLocked;
    private static HCURSOR? m_hPrevGameCursor;

    public static CGameCursor? s_pGameCursor;

    // The second form is that of the nation Vantiel.
    public static HCURSOR? s_hCursorNormal, s_hCursorNormal1;
    public static HCURSOR? s_hCursorClick, s_hCursorClick1;
    public static HCURSOR? s_hCursorAttack;
    public static HCURSOR? s_hCursorPreRepair, s_hCursorNowRepair;

    /// <summary>
    /// Shows a cursor, null for none. With <paramref name="locked"/> it stays until <see cref="RestoreGameCursor"/>, whatever is
    /// set without.
    /// </summary>
    public static void SetGameCursor(HCURSOR? cursor, bool locked)
    {
        if (s_pGameCursor != null)
        {
            SetGameCursor(Kind(cursor), locked);
            return;
        }
        if (m_bCursorLocked && !locked)
            return;
        if (!m_bCursorLocked && locked)
            m_hPrevGameCursor = Win32Cursor.GetCursor();
        m_bCursorLocked = locked;
        Win32Cursor.SetCursor(cursor);
    }

    /// <summary>Shows a kind of the game's own cursor, -1 for none.</summary>
    public static void SetGameCursor(sbyte kind, bool locked) => s_pGameCursor?.SetGameCursor(kind, locked);

    /// <summary>Ends a lock and shows what was there before it.</summary>
    public static void RestoreGameCursor()
    {
        s_pGameCursor?.RestoreGameCursor();
        if (m_bCursorLocked)
            Win32Cursor.SetCursor(m_hPrevGameCursor);
        m_bCursorLocked = false;
    }

    private static void LoadCursors(object? instance)
    {
        s_hCursorNormal = Win32Cursor.LoadCursor(instance, 4);
        s_hCursorNormal1 = Win32Cursor.LoadCursor(instance, 5);
        s_hCursorClick = Win32Cursor.LoadCursor(instance, 2);
        s_hCursorClick1 = Win32Cursor.LoadCursor(instance, 3);
        s_hCursorAttack = Win32Cursor.LoadCursor(instance, 1);
        s_hCursorPreRepair = Win32Cursor.LoadCursor(instance, 7);
        s_hCursorNowRepair = Win32Cursor.LoadCursor(instance, 6);
        if (!s_Options!.bWindowCursor)
        {
            s_pGameCursor = new CGameCursor();
            s_pGameCursor.LoadFromFile(@"ui\cursor.uif");
        }
        SetGameCursor(s_hCursorNormal, false);
    }

    // The picture of the game's own cursor that stands for one of the system.
    private static sbyte Kind(HCURSOR? cursor) => cursor?.iResourceID switch
    {
        null => -1,
        1 => 0,
        5 => 1,
        3 => 2,
        2 => 4,
        7 => 5,
        6 => 6,
        _ => 3,
    };

    [Reset(Lifetime.Client)]
    private static void ResetCursorStatics()
    {
        m_bCursorLocked = false;
        m_hPrevGameCursor = null;
    }
}
