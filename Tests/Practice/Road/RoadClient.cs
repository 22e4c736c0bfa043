/*
 * Runs the client's core frame by frame on input, time and a network that the test controls. The
 * constructor points the client's static hooks at this object, Start initialises the core, and
 * every later action ends up in Step, which polls the server and the network before it ticks the
 * client. Mouse and keys are only stored in fields here; the client sees them when it asks through
 * IInput during a frame. Because the hooks are static, a second instance takes them over from the
 * first.
 */
using System.Diagnostics;

namespace Velquor.Tests.Practice;

/// <summary>The client's core without a window, on the practice realm and its server. Mouse, keys and the time between frames are the test's.</summary>
internal sealed class RoadClient : IInput, IDisposable
{
    /// <summary>
    /// Seconds that one Step adds to the client's clock, however long the frame really took.
    /// </summary>
    private const float Frame = 1 / 20f;
    private const int Return = 13;

    /// <summary>
    /// Built on first use and then shared by the clients of the test process. Names are compared
    /// without regard to case, and an unknown one gives null.
    /// </summary>
    private static readonly Lazy<Dictionary<string, byte[]>> s_layouts = new(() =>
        new LayoutBuilder(ContentSources.Folder).Layouts.ToDictionary(file => file.Name, file => file.Content, StringComparer.OrdinalIgnoreCase));

    private readonly TempFolder _user = new();
    private readonly ZuNetHost _net;
    private readonly HashSet<int> _keys = [];
    private _POINT _pointer;
    private bool _isDown;
    private double _time = 100;

    /// <summary>
    /// The hooks, the settings file and the network have to be in place before Start, since Init
    /// already runs on them. Without a size the view is 1229 by 768.
    /// </summary>
    public RoadClient(UiSet set = UiSet.PC, string options = "[Velquor]\nLanguage=EN\nLanguageChosen=1\n", string version = "1.0", _SIZE? size = null)
    {
        UiSets.Override = set;
        Utilities.HostRealTime = CQ7Base.HostClock = () => _time;
        Q7Lang.Reset();
        FileIO.FileSource = s_layouts.Value.GetValueOrDefault;
        ContentFolders.BuiltIn = BuiltContent.Folder;
        CQ7Base.HostUserDir = () => _user.Path;
        File.WriteAllText(_user["Option.ini"], options);
        LoginMemory.IniPath = () => _user["Option.ini"];
        LoginMemory.Install();
        CLocalInput.InstallInput(this);
        CLocalInput.HostGetCursorClientPos = () => _pointer;
        CHaldrethMain.HostGetViewSize = () => size ?? new _SIZE(1229, 768);
        _net = new ZuNetHost(version, manual: false) { ConnectTimeoutMs = 500 };
        _net.Install();
        CGameProcLogIn_1298.s_bOfflineIntroShown = true;
    }

    public ServerHost Server { get; } = new();

    /// <summary>The server takes nothing and says nothing.</summary>
    public bool IsServerSilent { get; set; }

    public string Options => File.ReadAllText(_user["Option.ini"]);

    /// <summary>The text of the newest message, null for none.</summary>
    public static string? Message =>
        CGameProcedure.s_pMsgBoxMgr!.m_pMsgBoxLatestRef is { } box ? Q7Lang.Plain(CGameProcedure.s_pMsgBoxMgr.m_UBMs.First(entry => entry.Value == box).Key) : null;

    public static CUILogIn_1298 Window => CGameProcedure.s_pProcLogIn!.m_pUILogIn!;

    public RoadClient Start()
    {
        Assert.True(CHaldrethMain.Init("", null, null, null, 1));
        Step();
        return this;
    }

    /// <summary>Ends the client and starts it again.</summary>
    public void Restart()
    {
        CHaldrethMain.Shutdown();
        Start();
    }

    /// <summary>Runs frames until something has happened.</summary>
    public void Until(Func<bool> done)
    {
        // The limit is ten real seconds, not client time: each round sleeps about a millisecond
        // but moves the client's clock by 50, so much more time passes for the client.
        for (var start = Stopwatch.GetTimestamp(); !done(); Thread.Sleep(1))
        {
            Assert.True(Stopwatch.GetElapsedTime(start).TotalSeconds < 10, $"It did not happen; the last message is \"{Message}\".");
            Step();
        }
    }

    /// <summary>Runs the frames of some seconds.</summary>
    public void Wait(float seconds)
    {
        // A part of a frame counts as a whole one: 0.12 seconds are 2.4 frames, so three are run.
        for (var frames = seconds / Frame; frames > 0; frames--)
            Step();
    }

    /// <summary>
    /// Takes three frames: the pointer arrives with the button up, then the button goes down, then
    /// up again. The client thus sees both changes over the same point, the middle of the control.
    /// </summary>
    public void Click(CQ7UIBase control)
    {
        var region = control.m_rcRegion;
        _pointer = new _POINT((region.left + region.right) / 2, (region.top + region.bottom) / 2);
        Step();
        _isDown = true;
        Step();
        _isDown = false;
        Step();
    }

    /// <summary>Clicks a visible button by its id, in the newest message or else in a window.</summary>
    public void Click(string id)
    {
        // While a message is open only its buttons are searched, so a button of a window behind it
        // counts as missing.
        var button = Find(CGameProcedure.s_pMsgBoxMgr!.m_pMsgBoxLatestRef as CQ7UIBase ?? CGameProcedure.s_pUIMgr!, id);
        Assert.True(button != null, $"There is no \"{id}\" to click; the message is \"{Message}\".");
        Click(button);
    }

    /// <summary>
    /// Searches depth first and gives the first match. A hidden control hides its whole branch,
    /// even children that are marked visible themselves.
    /// </summary>
    private static CQ7UIButton? Find(CQ7UIBase control, string id)
    {
        if (!control.m_bVisible)
            return null;
        return control is CQ7UIButton button && button.m_szID.Equals(id, StringComparison.OrdinalIgnoreCase)
            ? button
            : control.m_Children.Select(child => Find(child, id)).FirstOrDefault(found => found != null);
    }

    /// <summary>
    /// The key is down for one frame and up in the next, so striking it twice gives two separate
    /// presses. Return is also reported as a key-down event, apart from the polled state.
    /// </summary>
    public void Strike(int key)
    {
        _keys.Add(key);
        if (key == DInput.DIK_RETURN)
            CHaldrethMain.OnKeyDown(Return);
        Step();
        _keys.Clear();
        Step();
    }

    public void Type(string text)
    {
        foreach (var letter in text)
            CHaldrethMain.OnChar(letter);
    }

    /// <summary>Types an account and logs in.</summary>
    public void LogIn(string account, string password)
    {
        Window.InitEditControls();
        Type(account);
        Strike(DInput.DIK_TAB);
        Type(password);
        Strike(DInput.DIK_RETURN);
    }

    /// <summary>
    /// The client shuts down first, while its network, server and settings folder still exist.
    /// </summary>
    public void Dispose()
    {
        CHaldrethMain.Shutdown();
        _net.Dispose();
        Server.Dispose();
        _user.Dispose();
    }

    bool IInput.GetKeyboardState(byte[] keys)
    {
        for (var key = 0; key < keys.Length; key++)
            keys[key] = (byte)(_keys.Contains(key) ? 128 : 0);
        return true;
    }

    bool IInput.IsVkDown(int virtualKey) => virtualKey == CLocalInput.VK_LBUTTON && _isDown;

    float IInput.ReadWheel() => 0;

    /// <summary>
    /// The clock moves only after the tick, so all code within one frame reads the same time. A
    /// silent server is simply not polled, while the client's own network goes on.
    /// </summary>
    private void Step()
    {
        _net.LoginPortOverride = Server.Port; // another one after each of its starts
        if (!IsServerSilent)
            Server.Poll();
        _net.Poll();
        CHaldrethMain.Tick();
        UiDraw.EndFrame();
        _time += Frame;
    }
}
