using static Velquor.Core.DInput;

namespace Velquor.View;

// Keys that fingers press.
public static partial class TouchInput
{
    private const int VK_ESCAPE = 27;
    private const byte HoldTicks = 2;

    private static readonly byte[] s_DikFrames = new byte[256];
    private static readonly List<int> s_KeyMsgs = new(4);

    /// <summary>Presses a key for a moment.</summary>
    /// <param name="dik">Its scan code, 0 for none.</param>
    /// <param name="vk">Its virtual key for the text that is being typed, 0 for none.</param>
    public static void PressKey(int dik, int vk)
    {
        if (dik is > 0 and < 256)
            s_DikFrames[dik] = HoldTicks;
        if (vk > 0)
            s_KeyMsgs.Add(vk);
    }

    /// <summary>Does what the menu button does: it opens the game's menu, and elsewhere it is the Escape key.</summary>
    public static void PressMenu()
    {
        if (InGameplay && CGameProcedure.s_pMsgBoxMgr?.m_pMsgBoxLatestRef == null)
            CGameProcedure.s_pProcMain?.RequestExit();
        else
            PressKey(DIK_ESCAPE, VK_ESCAPE);
    }

    /// <summary>Hands over the keys that were pressed for typing.</summary>
    public static void FlushKeyMessages(Action<int> receiver)
    {
        if (s_KeyMsgs.Count == 0)
            return;
        foreach (var key in s_KeyMsgs)
            receiver(key);
        s_KeyMsgs.Clear();
    }

    /// <summary>Adds the keys to the game's key states. While the joystick steers, the player runs.</summary>
    public static void ApplyKeys(byte[] state, bool gameplay)
    {
        if (!Enabled)
            return;
        if (gameplay && InGameplay && JoystickActive)
            state[DIK_W] = RawInput.Down;
        for (var code = 0; code < s_DikFrames.Length; code++)
        {
            if (s_DikFrames[code] != 0)
                state[code] = RawInput.Down;
        }
    }

    private static void TickKeys()
    {
        foreach (ref var left in s_DikFrames.AsSpan())
        {
            if (left > 0)
                left--;
        }
    }

    [Reset(Lifetime.Host)]
    private static void ResetKeysStatics()
    {
        Array.Clear(s_DikFrames);
        s_KeyMsgs.Clear();
    }
}
