using static Velquor.Core.CLocalInput;

namespace Velquor.Core;

// What happens once a frame in every procedure: input, windows, sound, and what the server sent.
public partial class CGameProcedure
{
    // Keys that follow each other faster belong to one text.
    private const float SecondsBetweenLetters = 0.5f;

    private static readonly _POINT s_ptNowhere = new(short.MinValue, short.MinValue);

    // When the last key of a text went down that the player has not ended himself
    private static float s_typedAt = float.MinValue;

    /// <summary>Whether something of the host has the player's input, so that the game gets none.</summary>
    public static Func<bool>? s_UiCapture25;

    /// <summary>Whether it has the input in this frame. Keys that are held then are not for the game either, nor is the pointer's place.</summary>
    protected static bool IsInputCaptured { get; private set; }

    /// <summary>The frame of the active procedure; overrides call it first.</summary>
    public virtual void Tick()
    {
        var input = s_pLocalInput!;
        input.Tick();
        var isCaptured = IsInputCaptured = s_UiCapture25?.Invoke() == true;
        if (isCaptured)
        {
            input.ClearKeyEdges25();
            input.MouseRemoveFlag(-1);
        }
        s_pGameCursor?.Tick();
        FollowTyping(input);
        var typedInto = CQ7UIBase.s_pFocusedEdit;
        ProcessUIKeyInput(true);

        ShowButtons(input);
        var usedMouse = isCaptured
            ? GiveMouse(input.MouseGetFlag(), s_ptNowhere, s_ptNowhere)
            : GiveMouse(input.MouseGetFlag(), input.MouseGetPos(), input.MouseGetPosOld());
        s_pUIMgr!.Tick();
        if (typedInto != null && CQ7UIBase.s_pFocusedEdit == null && HasEndedTyping(input))
            input.ForgetPresses(); // what was typed before it in the same frame is no command
        s_pUIMgr.m_bDoneSomething = usedMouse || isCaptured;

        s_SndMgr.Tick();
        if (input.IsKeyPress(DInput.DIK_NUMPADMINUS) && !IsTyping)
            CaptureScreenAndSaveToFile(CaptureName(DateTime.Now));
        TickReconnect25();
        PumpPackets();
    }

    // A field may close by itself, as that for an amount when the trade ends. The rest of what the player types is no command.
    private static void FollowTyping(CLocalInput input)
    {
        const int click = MOUSE_LBCLICK | MOUSE_MBCLICK | MOUSE_RBCLICK;
        if ((input.MouseGetFlag() & click) != 0)
            s_typedAt = float.MinValue;
        var isCutOff = !IsTyping && TimeGet() - s_typedAt < SecondsBetweenLetters;
        if (!input.IsAnyKeyPress() || (!IsTyping && !isCutOff))
            return;
        s_typedAt = HasEndedTyping(input) ? float.MinValue : TimeGet();
        if (isCutOff)
            input.ForgetPresses();
    }

    private static bool HasEndedTyping(CLocalInput input) =>
        input.IsKeyPress(DInput.DIK_RETURN) || input.IsKeyPress(DInput.DIK_NUMPADENTER) || input.IsKeyPress(DInput.DIK_ESCAPE);

    // The cursor tells which button is down; each nation has its own.
    private void ShowButtons(CLocalInput input)
    {
        var isVantiel = s_pPlayer?.m_InfoBase.eNation == GameDef.NATION_VANTIEL;
        var normal = isVantiel ? s_hCursorNormal1 : s_hCursorNormal;
        if ((input.MouseGetFlag() & MOUSE_LBCLICK) != 0)
            SetGameCursor(isVantiel ? s_hCursorClick1 : s_hCursorClick, false);
        else if (input.HasLetGo(MOUSE_LBDOWN))
            SetGameCursor(normal, false);

        if (input.HasLetGo(MOUSE_RBDOWN))
            SetGameCursor(s_pPlayer is { m_bAttackContinous: true } && this == s_pProcMain ? s_hCursorAttack : normal, false);
    }

    // The boxes come first, then the windows, then what the engine shows. True when one of them used the mouse.
    private static bool GiveMouse(int flags, _POINT current, _POINT previous)
    {
        s_pUIMgr!.PointedWindow = null;
        if (UiNative25.Active && !UiNative25.PortMouse)
        {
            flags = 0;
            s_pMsgBoxMgr!.MouseProcAndTick(ref flags, s_ptNowhere, s_ptNowhere);
            return UiNative25.PointerOverUi?.Invoke() == true;
        }
        return s_pMsgBoxMgr!.MouseProcAndTick(ref flags, current, previous) != 0
            || s_pUIMgr.MouseProc(flags, current, previous) != 0
            || UiNative25.Active && UiNative25.PointerOverUi?.Invoke() == true;
    }

    [Reset(Lifetime.Host)]
    private static void ResetTickStatics()
    {
        s_UiCapture25 = null;
        IsInputCaptured = false;
    }

    [Reset(Lifetime.Client)]
    private static void ForgetTyping() => s_typedAt = float.MinValue;
}
