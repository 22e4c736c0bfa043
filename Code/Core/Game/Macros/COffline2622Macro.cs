/*
 * Keeps eight chat lines in one static array that the key handler, the list window and the setup
 * window share. Load fills it from the ini file once, and the entry points that need the lines
 * call it first. TickKeys looks for Alt with a function key and hands the index to Run, which
 * sends the line. Both windows are made on first use and dropped at the character reset, while the
 * lines stay until the client reset.
 */
using static Velquor.Core.DInput;
using static Velquor.Core.GameDef;

namespace Velquor.Core;

/// <summary>Eight lines for the chat that Alt with F1 to F8 sends, and the window that lists them.</summary>
public sealed class COffline2622Macro : COffline2622Window
{
    public const int COUNT = 8;

    private const string Section = "Macro";
    private const int ListMoveBar = 30, SetupMoveBar = 40, LongestShown = 30;

    private static bool s_bLoaded;

    public static readonly string[] Lines = NewStringArray(COUNT);
    public static COffline2622Macro? s_pList;
    public static COffline2622MacroSetup? s_pSetup;

    /// <summary>While it is held, F1 to F8 belong to the macros.</summary>
    public static bool IsAltHeld => CGameProcedure.s_pLocalInput is { } input && (input.IsKeyDown(DIK_LMENU) || input.IsKeyDown(DIK_RMENU));

    public static string IniPath() => UserFiles.MacroPath;

    /// <summary>Reads the file, the first time.</summary>
    public static void Load()
    {
        if (s_bLoaded)
            return;
        s_bLoaded = true;
        var file = ReadFile();
        // The keys run from "Macro0" to "Macro7" in the section "Macro", counted from 0 although
        // the list shows 1 to 8.
        for (var i = 0; i < COUNT; i++)
            Lines[i] = file.GetString(Section, Section + i, "");
    }

    public static void Save()
    {
        // Reads the file afresh and sets just the macro keys in it, instead of writing a file
        // built from the macros alone.
        var file = ReadFile();
        for (var i = 0; i < COUNT; i++)
            file.SetString(Section, Section + i, Lines[i]);
        file.SaveFile(IniPath());
    }

    public static void ToggleList()
    {
        Load();
        s_pList ??= Made<COffline2622Macro>(@"ui\co_macro.uif", ListMoveBar);
        s_pList?.Refresh();
        s_pList?.Toggle();
    }

    public static void OpenSetup()
    {
        Load();
        s_pSetup ??= Made<COffline2622MacroSetup>(@"ui\re_macro_setup.uif", SetupMoveBar);
        if (s_pSetup is { m_bVisible: false })
            s_pSetup.Fill(); // An open one has what the player is writing
        s_pSetup?.Open();
    }

    /// <summary>The lines have changed.</summary>
    public static void Refreshed() => s_pList?.Refresh();

    [EachFrame(250)]
    public static void TickKeys()
    {
        // The comparison with false also returns when s_pProcMain is null, not just while the
        // player is typing in the chat.
        if (!IsAltHeld || CGameProcedure.s_pProcMain?.m_pUIChatDlg.IsChatMode() != false)
            return;
        for (var i = 0; i < COUNT; i++)
        {
            // Relies on the key codes of F1 to F10 being consecutive: index 7 gives F8. A COUNT
            // above 10 would need a table.
            if (!CGameProcedure.s_pLocalInput!.IsKeyPress(DIK_F1 + i))
                continue;
            Run(i);
            return;
        }
    }

    public static void Run(int i)
    {
        Load();
        // The cast turns a negative index into a huge number, so one comparison checks both ends.
        // A blank line sends nothing.
        if ((uint)i < COUNT && Lines[i].Trim() is { Length: > 0 } line)
            CGameProcedure.s_pProcMain?.SendLine(line, Q7_CHAT_NORMAL);
    }

    public override bool OnStringClick(CQ7UIString text)
    {
        OpenSetup();
        return true;
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        var result = base.MouseProc(flags, current, previous);
        if (m_bVisible && (flags & Q7UIDef.UI_MOUSE_LBDBLCLK) != 0 && IsIn(current.x, current.y))
            OpenSetup();
        return result;
    }

    private static CIni ReadFile() => CIni.Read(IniPath());

    /// <summary>
    /// Null when the layout can't be created, so the ??= of the callers tries again the next time.
    /// </summary>
    private static T? Made<T>(string layout, int moveBar) where T : COffline2622Window, new()
    {
        var window = new T();
        return window.Create(layout, moveBar) ? window : null;
    }

    private void Refresh()
    {
        // A line of 30 characters shows whole; one of 31 shows its first 30 and "...". Only the
        // display is cut.
        for (var i = 0; i < COUNT; i++)
            Text($"str{i}", $"{i + 1} : {(Lines[i].Length > LongestShown ? Lines[i][..LongestShown] + "..." : Lines[i])}");
        KeyTexts.Follow(Str("str_hint"));
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire() => TaskbarButtons.Register(ToggleList, "btn_macro");

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter()
    {
        s_pList?.Dispose();
        s_pSetup?.Dispose();
        (s_pList, s_pSetup) = (null, null);
    }

    [Reset(Lifetime.Client)]
    private static void ResetLines()
    {
        // Clearing the flag together with the lines makes the next Load read the file again.
        s_bLoaded = false;
        Array.Fill(Lines, "");
    }
}
