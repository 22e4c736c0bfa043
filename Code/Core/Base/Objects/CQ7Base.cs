namespace Velquor.Core;

/// <summary>The root of every engine object, and the state that they share.</summary>
public partial class CQ7Base : IDisposable
{
    /// <summary>The recorded device; null until the engine was initialised.</summary>
    public static IDirect3DDevice9? s_lpD3DDev;

    /// <summary>The camera that was applied last; its viewport is the size of the screen.</summary>
    public static __CameraData s_CameraData = new();

    /// <summary>The engine's options; null until the client fills them in.</summary>
    public static __Options? s_Options;

    /// <summary>What the device can do: all that the drawing code asks for.</summary>
    public static __DevCaps s_DevCaps = new() { MaxTextureBlendStages = 8, PrimitiveMiscCaps = 0x800 };

    /// <summary>Takes the translucent draws of the frame.</summary>
    public static readonly CQ7AlphaPrimitiveManager s_AlphaMgr = new();

    /// <summary>The length of the last frame in seconds, the step of everything that moves.</summary>
    public static float s_fSecPerFrm = 1 / 30f;

    /// <summary>Frames in a second, measured over the last one.</summary>
    public static float s_fFrmPerSec = 30;

    /// <summary>The data root: put before every data name as it is.</summary>
    public static ref string s_szPath => ref GameFolders.DataRoot;

    /// <summary>The window that the game draws into.</summary>
    public static object? s_hWndBase;

    /// <summary>The host's clock in seconds.</summary>
    public static Func<double>? HostClock;

    /// <summary>The host's folder for the player's own files.</summary>
    public static ref Func<string>? HostUserDir => ref GameFolders.HostUserDir;

    /// <summary>What the object is: OBJ_ bits of <see cref="My3D"/>.</summary>
    public uint m_dwType = My3D.OBJ_BASE;

    public string m_szName = "";

    /// <summary>Lets go of everything for good.</summary>
    public virtual void Dispose()
    {
    }

    /// <summary>Empties the object, which may be loaded again. Overrides call it last.</summary>
    public virtual void Release() => m_szName = "";

    /// <summary>Sets the data root, in lower case and with a "\" at its end.</summary>
    public static void PathSet(string? path)
    {
        s_szPath = Win32.CharLower(path);
        if (s_szPath.Length > 1 && s_szPath[^1] is not ('\\' or '/'))
            s_szPath += "\\";
    }

    /// <summary>The engine's time in seconds.</summary>
    public static float TimeGet() => (float)(HostClock?.Invoke() ?? Utilities.TimeGet());

    /// <summary>The folder of the player's own files, with a separator at its end; the data root without a host.</summary>
    public static string UserDirGet() => GameFolders.UserDir();

    /// <summary>Draws the outline of a rectangle over this frame's windows, in 0xAARRGGBB.</summary>
    public static void RenderLines(_RECT rectangle, uint color) => UiDraw.Frame(rectangle, color);

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_lpD3DDev = null;
        s_CameraData = new();
        s_Options = null;
        s_fSecPerFrm = 1 / 30f;
        s_fFrmPerSec = 30;
        s_hWndBase = null;
        HostClock = null;
    }
}
