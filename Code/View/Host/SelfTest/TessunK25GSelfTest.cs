/*
 * Drives the running game like a player and records what shows. Boot reads the start option, sets
 * the output folder and adds the component, whose OnStart opens the log and runs the coroutine
 * Test. Test waits for the main procedure, asks for items over chat, then at each scale lets
 * ShowBag and ShowChat act, and ShowSkills at full scale. They steer by a forced mouse position,
 * typed characters and direct messages, wait for the windows to follow, then call Shoot and Log.
 * The forced mouse position is shared with the whole game, so it has to be cleared on every way
 * out.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;
using System.Text;

namespace Velquor.View;

/// <summary>Photographs the bag with its tooltips, the chat and the skill tree at five sizes of the windows, and logs what they measure. It judges nothing.</summary>
/// <remarks>The start option <see cref="Switch"/> asks for it, with a folder for what it writes. It waits until somebody is in the game.</remarks>
public sealed partial class TessunK25GSelfTest : Component
{
    public const string Switch = "-tessun-uitest", LogName = "uitest.log", UsualFolder = "uitest";

    /// <summary>
    /// MostSeconds counts waits of one second, so the test gives up after about four minutes.
    /// MostSlots limits the filled slots photographed per scale, not the slots looked at.
    /// </summary>
    private const int MostSeconds = 240, MostSlots = 7, FullScale = 100, Return = 13;

    // Numbers and counts of the items that the character gets: tooltips of every kind
    private static readonly string[] s_gifts =
        ["379021000 3", "120310000 1", "810051000 5", "156210047 1", "121310387 1", "389021000 7", "379019000 2"];

    /// <summary>
    /// FullScale stands last, so the skill click comes after all other pictures and a complete run
    /// leaves the windows at 100.
    /// </summary>
    private static readonly int[] s_scales = [60, 70, 80, 90, FullScale];

    private static string s_Dir = "";

    /// <summary>
    /// Null when the file could not be opened and after Close; Log then reaches the engine's log
    /// alone.
    /// </summary>
    private StreamWriter? _log;

    /// <summary>Starts the test when the command line asks for it; called once the first scene stands.</summary>
    public static void Boot()
    {
        if (!DiagSwitches.Has(Switch))
            return;
        // A value that begins with '-' is taken for the next option, not a folder: "-sound" after
        // the switch leads to "uitest" below Files.Data.
        s_Dir = DiagSwitches.Value(Switch) is { Length: > 0 } folder && folder[0] != '-' ? folder : Path.Combine(Files.Data, UsualFolder);
        new Entity("VelquorK25GSelfTest") { KeepAcrossScenes = true }.Add<TessunK25GSelfTest>();
    }

    protected override void OnStart()
    {
        try
        {
            Directory.CreateDirectory(s_Dir);
            // Each run overwrites the last log. AutoFlush puts every line on disk at once, so a
            // run that is cut short still leaves its lines.
            _log = new StreamWriter(Path.Combine(s_Dir, LogName), append: false, new UTF8Encoding(encoderShouldEmitUTF8Identifier: true)) { AutoFlush = true };
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warn($"[uitest] {e.Message}");
        }
        Run(Test());
    }

    protected override void OnDestroy() => Close();

    /// <summary>Writes a line, to the engine's log too.</summary>
    private void Log(string text)
    {
        EngineLog.Info("[uitest] " + text);
        try
        {
            _log?.WriteLine(text);
        }
        catch (IOException)
        {
            // A full disk must not stop the game; the engine's log has the line.
        }
    }

    /// <summary>
    /// Runs at the end of Test and again from OnDestroy, so it must bear being called twice.
    /// </summary>
    private void Close()
    {
        TessunGame.DebugMouseClient = null;
        _log?.Dispose();
        _log = null;
    }

    private IEnumerator Test()
    {
        Log(string.Create(CultureInfo.CurrentCulture, $"start {DateTime.Now} screen {Graphics.Width}x{Graphics.Height}"));
        for (var waited = 0; CGameProcedure.s_pProcActive is not CGameProcMain && waited < MostSeconds; waited++)
            yield return Wait.Seconds(1);
        // The loop ends on success or on timeout; this second check tells them apart.
        if (CGameProcedure.s_pProcActive is not CGameProcMain main)
        {
            Log("no main procedure");
            Close();
            yield break;
        }
        yield return Wait.Seconds(6);
        foreach (var gift in s_gifts)
        {
            // Only a chat line is sent and no answer is checked; ShowBag photographs whatever the
            // bag holds.
            main.MsgSend_Chat(GameDef.Q7_CHAT_NORMAL, $"+give {Q7Lang.Plain(CGameBase.s_pPlayer?.IDString() ?? "")} {gift}");
            yield return Wait.Seconds(1.5f);
        }
        LogFonts();
        foreach (var scale in s_scales)
        {
            OmbraOptionWindow.UIScalePercent = scale;
            yield return Wait.Seconds(2);
            // Without a bag the remaining scales are skipped, yet "done" is still logged and the
            // log closed.
            if (main.m_pUIInventory is not { } bag)
            {
                Log("no inventory");
                break;
            }
            yield return ShowBag(bag, scale);
            yield return ShowChat(main, scale);
            if (scale == FullScale && main.m_pUISkillTreeDlg is { } skills)
                yield return ShowSkills(skills, scale);
        }
        Log("done");
        Close();
    }

    private IEnumerator ShowBag(CUIInventory bag, int scale)
    {
        if (!bag.m_bVisible)
            bag.SetVisible(true);
        yield return Wait.Seconds(1);
        Log($"scale {scale} view {CQ7Base.s_Options?.iViewWidth}x{CQ7Base.s_Options?.iViewHeight} text {CDFont.s_fHostTextScale}"
            + $" target {VirtualScreen.TargetW}x{VirtualScreen.TargetH} pixel {CHaldrethMain.s_fHostPixelScale}");
        yield return Shoot(scale, "bag");

        var shot = 0;
        for (var slot = 0; slot < bag.m_pMyInvWnd.Length && shot < MostSlots; slot++)
        {
            // Empty slots and items without an icon are passed over and do not count as shots.
            // File names carry the slot's index, so they may have gaps: s60_slot0.png, then
            // s60_slot3.png.
            if (bag.m_pMyInvWnd[slot] is not { pUIIcon.m_rcRegion: var icon } item)
                continue;
            // The middle of the icon: left 100 and right 140 give x 120. The position stays forced
            // while the picture is taken and the tooltip is read for the log.
            TessunGame.DebugMouseClient = new Vector2((icon.left + icon.right) / 2, (icon.top + icon.bottom) / 2);
            yield return Wait.Seconds(0.7f);
            yield return Shoot(scale, $"slot{slot}");
            Log($"  slot {slot} item {item.GetItemID()} x{item.iCount} dur {item.iDurability} icon {icon.left},{icon.top} -> {Tooltip(bag)}");
            Log($"    {FontDiag(TooltipStr(bag, 0))} | count {FontDiag(bag.GetChildStringByiOrder(slot))}");
            shot++;
        }
        TessunGame.DebugMouseClient = null;
        yield return Wait.Seconds(0.5f);
        if (bag.m_bVisible)
            bag.SetVisible(false);
        yield return null;
    }

    private IEnumerator ShowChat(CGameProcMain main, int scale)
    {
        // OnChar names no window, so the chat needs the focus before the first letter.
        main.m_pUIChatDlg?.SetFocus();
        yield return Wait.Seconds(0.4f);
        foreach (var letter in $"chat test {scale} abc ğüşıöç")
        {
            CHaldrethMain.OnChar(letter);
            yield return null;
        }
        yield return Wait.Seconds(0.6f);
        yield return Shoot(scale, "chat_typing");
        Log("  chat typing: " + ChatDiag(main));
        CHaldrethMain.OnKeyDown(Return);
        yield return Wait.Seconds(1.2f);
        yield return Shoot(scale, "chat_sent");
        Log("  chat sent: " + ChatDiag(main));
    }

    private IEnumerator ShowSkills(CUISkillTreeDlg skills, int scale)
    {
        skills.SetVisible(true);
        yield return Wait.Seconds(1);
        var points = COfflineUI.Find<CQ7UIString>(skills, "string_skillpoint");
        Log($"  skill window: vis {skills.m_bVisible} points '{points?.m_szString}' {FontDiag(points)}");
        yield return Shoot(scale, "skill_before");
        // The click goes to the window as a message, without the mouse. If the button is missing,
        // the second picture is taken all the same.
        if (COfflineUI.Find<CQ7UIBase>(skills, "btn_5") is { } button)
            skills.ReceiveMessage(button, Q7UIDef.UIMSG_BUTTON_CLICK);
        yield return Wait.Seconds(1.5f);
        Log($"  skill window after btn_5: points '{points?.m_szString}' {FontDiag(points)}");
        yield return Shoot(scale, "skill_after");
        skills.SetVisible(false);
    }

    /// <summary>
    /// The caller must yield the returned wait; otherwise its next step could change the screen
    /// before the requested picture is taken.
    /// </summary>
    private static Wait Shoot(int scale, string what)
    {
        TessunGame.Instance?.RequestCapture(Path.Combine(s_Dir, $"s{scale}_{what}.png"));
        return Wait.Frames(2);
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_Dir = "";
}
