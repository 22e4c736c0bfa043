using System.Numerics;

namespace Velquor.Tests.View;

/// <summary>
/// Keyboard, mouse and the practice realm's actions, with settings of the test's own. Make devices in the constructor: field
/// initialisers run before the start, which forgets them.
/// </summary>
public abstract class InputTest : SettingsTest
{
    protected InputTest() => Assets.AddFolder(Path.Combine(AppContext.BaseDirectory, "records"), "records");

    public override void Dispose()
    {
        TouchInput.CancelAll();
        TouchInput.Init([], _ => null);
        CGameProcedure.s_pProcActive = null;
        CGameProcedure.s_pProcMain = null;
        CGameBase.s_pPlayer = null;
        base.Dispose();
    }

    /// <summary>Holds these keys, and no others, from the next frame on.</summary>
    protected static void Hold(params Key[] keys)
    {
        Input.Queue(Keyboard.Current!, new KeyboardState(keys));
        Loop.Step();
    }

    /// <summary>Presses and lifts a key within one frame.</summary>
    protected static void Tap(Key key)
    {
        Input.Queue(Keyboard.Current!, new KeyboardState(key));
        Hold();
    }

    protected static void MoveMouse(float x, float y, bool left = false, bool right = false, bool middle = false, float wheel = 0)
    {
        var state = new MouseState { Position = new Vector2(x, y), Left = left, Right = right, Middle = middle, Scroll = new Vector2(0, wheel) };
        Input.Queue(Mouse.Current!, state);
        Loop.Step();
    }

    /// <summary>The player stands in the world.</summary>
    protected static void Play()
    {
        CGameBase.s_pPlayer = new CPlayerMySelf();
        CGameProcedure.s_pProcActive = CGameProcedure.s_pProcMain = new CGameProcMain { m_bLoadComplete = true };
    }
}
