/*
 * Runs the game's core in a window of its own and plays it with pointer and key events sent
 * through the TestScreen. The constructor points the game's static hooks to a temporary folder and
 * to this object's input, then starts the core. The input methods send an event, and most then run
 * frames until it has arrived; Step is the one place where time passes, for the window as for the
 * game. As so much of this is static, only one client may live at a time, and it must be disposed.
 */
using Velquor.Tests.Engine.Platforms;

namespace Velquor.Tests.Practice;

/// <summary>The client's core in a real window, with the practice realm's windows, played from outside with mouse and keyboard.</summary>
internal sealed class PlayedClient : IInput, IDisposable
{
    private const string Title = "Played client";

    /// <summary>
    /// The same key as the engine, the keyboard state and the key messages call it. A key that is
    /// missing here reaches the game only as a letter, if it writes one.
    /// </summary>
    private static readonly (Key Key, int Scan, int Virtual)[] s_keys =
    [
        (Key.Enter, DInput.DIK_RETURN, 13), (Key.Escape, DInput.DIK_ESCAPE, 27), (Key.LeftArrow, 203, 37), (Key.Home, 199, 36), (Key.Delete, 211, 46),
    ];

    private readonly TempFolder _folder = new();
    /// <summary>
    /// Taken before the constructor sets a folder of its own, and put back by Dispose.
    /// </summary>
    private readonly string _data = Files.Data;
    private readonly TestScreen _screen;
    private readonly Mouse _mouse;
    private readonly Keyboard _keyboard;

    /// <param name="screen">Where the window opens.</param>
    /// <param name="width">Its size.</param>
    /// <param name="height">Its size.</param>
    /// <param name="set">Which windows.</param>
    /// <param name="mirrored">Whether the engine shows the windows, or the game draws them.</param>
    /// <param name="touch">Whether the mouse is a finger.</param>
    public PlayedClient(TestScreen screen, int width = 1064, int height = 798, UiSet set = UiSet.PC, bool mirrored = false, bool touch = false)
    {
        _screen = screen;
        // Must come first: the mouse and the keyboard are asked for right after it and have to
        // exist by then.
        Loop.Init(new LoopOptions { Width = width, Height = height, Title = Title });
        (_mouse, _keyboard) = (Mouse.Current!, Keyboard.Current!);
        // Letters go to the game in its own code page, but not while a native field has the focus;
        // the same holds for the keys below.
        _keyboard.Text.Add(letter =>
        {
            if (!PortBridge.NativeEditFocused) CHaldrethMain.OnChar(ClientCodePage.FromUnicode(letter));
        });
        _keyboard.Struck.Add(key =>
        {
            foreach (var known in s_keys)
                if (known.Key == key && !PortBridge.NativeEditFocused) CHaldrethMain.OnKeyDown(known.Virtual);
        });
        var content = Path.GetDirectoryName(ContentSources.Tables)!;
        // Tables and layouts are written to the temporary folder before the core starts, since the
        // file source and the data folder set below lead there.
        new TableBuilder(ContentSources.Tables).WritePackages(_folder.Path, 1);
        var layouts = new LayoutBuilder(ContentSources.Folder);
        layouts.WriteFiles(_folder["data"]);
        Q7Lang.Reset();
        UifTextMap.HostLoad = () => layouts.Texts;
        FileIO.FileSource = new FolderContentSource(_folder["data"]).Read;
        ContentFolders.BuiltIn = _folder.Path;
        Files.Data = _folder.Path;
        WindowLayoutStore.Instance.Use("nobody"); // forgets the places of an earlier run
        CQ7Base.HostUserDir = () => _folder.Path;
        File.WriteAllText(_folder["Option.ini"], "[Velquor]\nLanguage=EN\n");
        CLocalInput.InstallInput(this);
        CLocalInput.HostGetCursorClientPos = Pointed;
        UiSets.Override = set;
        // Only this set registers a platform, so touch changes nothing for the PC's windows.
        if (set == UiSet.Mobil) PlatformUi.Register(new Platform(touch));
        if (mirrored)
        {
            Assets.AddCatalog(Path.Combine(BuiltContent.Folder, Assets.PlatformFolder, PackageWriter.CatalogName), "realm");
            VelquorLocalization.Install();
        }
        OmbraHostHooks.Install();
        UiOverlayRenderer.InstallSink();
        CHaldrethMain.HostGetViewSize = OmbraUIScale.BootViewSize;
        var host = new Entity("host");
        UiHost.Ensure(host, Layers.Gui).EnsureNativeSet();
        // Wraps the sink that is already installed, so it has to follow the lines above. PlainSink
        // answers false when a window is to be prepared, which leaves the drawing to the game.
        if (!mirrored) UiNative25.Install(PlainSink.Around(UiNative25.Sink!));
        Assert.True(CHaldrethMain.Init("", null, null, null, 1));
        host.Add<UiOverlayRenderer>().Install(new Entity("camera").Add<Camera>());
        CGameProcedure.ProcActiveSet(new CGameProcedure());
        // Keys sent before the window has the focus would go elsewhere.
        StepUntil(() => AppWindow.Focused);
    }

    /// <summary>
    /// The game ends before the loop that carries it, which gets one more step to take in its end.
    /// The folder goes last, when nothing reads from it any more.
    /// </summary>
    public void Dispose()
    {
        CHaldrethMain.Shutdown();
        Loop.Quit();
        Loop.Step();
        Files.Data = _data;
        _folder.Dispose();
    }

    /// <summary>Moves the pointer to a pixel of the game's screen.</summary>
    public void Point(int x, int y)
    {
        // Aims at the middle of the game's pixel, so rounding on the way does not end on its
        // neighbour.
        var place = VirtualScreen.ClientToScreen(x + 0.5f, y + 0.5f);
        (int X, int Y) pixel = ((int)place.X, (int)place.Y);
        // The tool counts rows from the top and the window from the bottom: in a height of 798,
        // row 100 becomes 697.
        _screen.Do("search", "--name", Title, "mousemove", "--window", "%1", $"{pixel.X}", $"{AppWindow.Size.Height - 1 - pixel.Y}");
        // Without this wait a press that follows could still count for the old place.
        StepUntil(() => ((int)_mouse.Position.X, (int)_mouse.Position.Y) == pixel);
    }

    public void Press()
    {
        _screen.Do("mousedown", "1");
        // The press must be seen before the release is sent, or both could fall into one frame.
        StepUntil(() => _mouse.Left.Down);
    }

    public void Release()
    {
        _screen.Do("mouseup", "1");
        StepUntil(() => !_mouse.Left.Down);
        // Gives the game time to act on the click before the caller looks.
        Step(2);
    }

    public void Click(int x, int y)
    {
        Point(x, y);
        Press();
        Release();
    }

    public void Click(CQ7UIBase control)
    {
        var region = control.m_rcRegion;
        Click((region.left + region.right) / 2, (region.top + region.bottom) / 2);
    }

    public void Drag(int fromX, int fromY, int toX, int toY)
    {
        Point(fromX, fromY);
        Press();
        Point(toX, toY);
        Release();
    }

    /// <summary>
    /// Does not wait for the letters to arrive; callers step until they see them.
    /// </summary>
    public void Type(string text) => _screen.Do("type", "--delay", "5", text);

    public void Strike(string key)
    {
        // The game must have seen it up before.
        Step(2);
        _screen.Do("key", key);
    }

    public void Roll(int notches)
    {
        // The wheel is sent as buttons, 4 for up and 5 for down: -2 clicks button 5 twice.
        for (var i = 0; i < Math.Abs(notches); i++) _screen.Do("click", notches > 0 ? "4" : "5");
        Step(5);
    }

    /// <summary>Keeps a picture of the real window among the results of the tests.</summary>
    public void Keep(string name)
    {
        Step(1);
        Assert.Null(Capture.Save(Path.Combine(ContentSources.Repository, "artifacts", "windows", name + ".png")));
        Step(1);
    }

    /// <summary>
    /// Runs at least one frame, even if the condition already holds, and fails after ten seconds of
    /// real time.
    /// </summary>
    public void StepUntil(Func<bool> done)
    {
        var end = Clock.Real + 10;
        do
        {
            Assert.True(Clock.Real < end, "It did not happen.");
            Step(1);
        } while (!done());
    }

    /// <summary>
    /// One frame: the loop takes in the input, the wheel and the frame's length are handed on, then
    /// the game ticks and its drawing is closed. The tick must come after the input, or it would
    /// act on that of the frame before.
    /// </summary>
    public void Step(int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            Loop.Step();
            if (_mouse.Scroll.Y != 0) CHaldrethMain.OnMouseWheel((int)_mouse.Scroll.Y);
            OmbraUIScale.Tick();
            CQ7Base.s_fSecPerFrm = Clock.Delta;
            CHaldrethMain.Tick();
            UiDraw.EndFrame();
        }
    }

    private _POINT Pointed()
    {
        var point = VirtualScreen.ScreenToClient(_mouse.Position.X, _mouse.Position.Y);
        return new _POINT((int)point.X, (int)point.Y);
    }

    private sealed record Platform(bool TouchFirst) : IPlatformUi
    {
        public UiSet Set => UiSet.Mobil;
    }

    bool IInput.GetKeyboardState(byte[] keys)
    {
        Array.Clear(keys);
        // 128 is the bit for a key that is down. One that went down and up again between two
        // frames is reported as well, or a quick strike would be lost.
        foreach (var (key, scan, _) in s_keys) keys[scan] = (byte)(_keyboard[key].Down || _keyboard[key].WentDown ? 128 : 0);
        return true;
    }

    bool IInput.IsVkDown(int virtualKey) => virtualKey switch
    {
        CLocalInput.VK_LBUTTON => _mouse.Left.Down,
        CLocalInput.VK_RBUTTON => _mouse.Right.Down,
        _ => false,
    };

    float IInput.ReadWheel() => _mouse.Scroll.Y;
}
