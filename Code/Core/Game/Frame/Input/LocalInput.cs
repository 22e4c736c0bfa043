namespace Velquor.Core;

/// <summary>The keyboard and the mouse as the game sees them, sampled once a frame.</summary>
/// <remarks>Keys are scan codes, the DIK_ numbers of <see cref="DInput"/>; any other number is a key that nobody presses.</remarks>
public partial class CLocalInput : IDisposable
{
    private const int KeyCount = 256;

    private readonly byte[] m_byCurKeys = new byte[KeyCount];
    private readonly byte[] m_byOldKeys = new byte[KeyCount];
    private readonly bool[] m_bKeyPresses = new bool[KeyCount];
    private readonly bool[] m_bKeyPresseds = new bool[KeyCount];
    private bool m_bNoKeyDown = true;
    private bool m_bWasActive = true;

    /// <summary>The source that was installed last, null for none.</summary>
    public static IInput? s_Input { get; private set; }

    /// <summary>Fills the key states; false when there is no answer in this frame.</summary>
    public static Func<byte[], bool>? HostGetKeyboardState;

    /// <summary>Whether the game has the player's attention. While it has not, it gets neither keys nor the mouse.</summary>
    public static Func<bool>? HostIsWindowActive = () => CGameProcedure.s_bIsWindowInFocus;

    /// <summary>Takes keys and buttons from a source; null for none.</summary>
    public static void InstallInput(IInput? source)
    {
        s_Input = source;
        HostGetKeyboardState = source == null ? null : source.GetKeyboardState;
        My3D.HostKeyDown = source == null ? My3D.AllKeysUp : source.IsVkDown;
    }

    /// <summary>Begins with no key down.</summary>
    public bool Init(object? instance, object? window)
    {
        AcquireKeyboard();
        return true;
    }

    public virtual void Dispose()
    {
        AcquireKeyboard();
        GC.SuppressFinalize(this);
    }

    /// <summary>Takes the sample of a frame.</summary>
    public void Tick()
    {
        if (HostIsWindowActive?.Invoke() == false)
        {
            if (m_bWasActive)
                KeyboardClearInput(-1);
            LetGoOfMouse();
            m_bWasActive = false;
            return;
        }
        SampleKeys();
        SampleMouse(isBack: !m_bWasActive);
        SampleAlt(isBack: !m_bWasActive);
        m_bWasActive = true;
    }

    public bool IsKeyDown(int key) => (uint)key < KeyCount && m_byCurKeys[key] != 0;

    /// <summary>Whether the key went down in this frame.</summary>
    public bool IsKeyPress(int key) => (uint)key < KeyCount && m_bKeyPresses[key];

    /// <summary>Whether the key went up in this frame.</summary>
    public bool IsKeyPressed(int key) => (uint)key < KeyCount && m_bKeyPresseds[key];

    /// <inheritdoc cref="IsKeyDown"/>
    public bool KeyboardGetKeyState(int key) => IsKeyDown(key);

    public bool IsNoKeyDown() => m_bNoKeyDown;

    /// <summary>Whether any key went down in this frame.</summary>
    public bool IsAnyKeyPress() => m_bKeyPresses.AsSpan().Contains(true);

    /// <summary>Forgets a key, or with -1 all of them: neither down nor just pressed or released.</summary>
    public void KeyboardClearInput(int key)
    {
        if (key == -1)
        {
            AcquireKeyboard();
            ClearKeyEdges25();
            m_bNoKeyDown = true;
            m_bAltAlone = false;
        }
        else if ((uint)key < KeyCount)
        {
            m_byCurKeys[key] = m_byOldKeys[key] = 0;
            m_bKeyPresses[key] = m_bKeyPresseds[key] = false;
        }
    }

    /// <summary>Forgets which keys went down and up in this frame.</summary>
    public void ClearKeyEdges25()
    {
        Array.Clear(m_bKeyPresses);
        Array.Clear(m_bKeyPresseds);
        IsAltStruck = false;
    }

    /// <summary>Forgets which keys went down in this frame.</summary>
    public void ForgetPresses() => Array.Clear(m_bKeyPresses);

    /// <summary>Begins anew with all keys up; those that are held go down again.</summary>
    public void AcquireKeyboard()
    {
        Array.Clear(m_byCurKeys);
        Array.Clear(m_byOldKeys);
    }

    /// <inheritdoc cref="AcquireKeyboard"/>
    public void UnacquireKeyboard() => AcquireKeyboard();

    /// <inheritdoc cref="AcquireKeyboard"/>
    public void KeyboardFlushData() => AcquireKeyboard();

    /// <inheritdoc cref="AcquireKeyboard"/>
    public void SetActiveDevices(bool keyboard) => AcquireKeyboard();

    private void SampleKeys()
    {
        m_byCurKeys.CopyTo(m_byOldKeys, 0);
        if (HostGetKeyboardState?.Invoke(m_byCurKeys) != true)
        {
            KeyboardClearInput(-1); // or the last press would come again in every frame
            return;
        }
        m_bNoKeyDown = !m_byCurKeys.AsSpan().ContainsAnyExcept((byte)0);
        for (var key = 0; key < KeyCount; key++)
        {
            var isDown = m_byCurKeys[key] != 0;
            var wasDown = m_byOldKeys[key] != 0;
            m_bKeyPresses[key] = isDown && !wasDown;
            m_bKeyPresseds[key] = wasDown && !isDown;
        }
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_Input = null;
        HostGetKeyboardState = null;
        HostIsWindowActive = () => CGameProcedure.s_bIsWindowInFocus;
    }
}
