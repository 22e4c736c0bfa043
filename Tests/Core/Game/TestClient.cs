namespace Velquor.Tests.Core;

/// <summary>The client without a host: its keys, buttons, pointer and clock are the test's, and it keeps its files in a folder of its own.</summary>
internal sealed class TestClient : IDisposable, IInput
{
    private readonly TempFolder _user = new();
    private readonly GameTables _tables = new();
    private readonly Dictionary<string, byte[]> _layouts = new(StringComparer.OrdinalIgnoreCase);

    public TestClient()
    {
        CQ7Base.HostUserDir = () => _user.Path;
        CQ7Base.HostClock = () => Time;
        Utilities.HostWorkTime = () => WorkTime;
        FileIO.FileSource = _layouts.GetValueOrDefault;
        CLocalInput.HostGetCursorClientPos = () => Pointer;
        CLocalInput.InstallInput(this);
        CAPISocket.HostConnect = (address, port) =>
        {
            Connected.Add($"{address}:{port}");
            return CanConnect;
        };
        CAPISocket.HostSendN = (request, length) => Sent.Add(request[..length]);
    }

    public GameTables Tables => _tables;
    public string OptionFile => _user["Option.ini"];
    public HashSet<int> Keys { get; } = [];
    public HashSet<int> Buttons { get; } = [];
    public _POINT Pointer { get; set; } = new(10, 10);
    public double Time { get; set; } = 100;

    /// <summary>What a frame's work is measured by, in seconds. It takes none unless the test says so, however slow the machine is.</summary>
    public double WorkTime { get; set; }

    public bool CanConnect { get; set; } = true;
    public List<string> Connected { get; } = [];
    public List<byte[]> Sent { get; } = [];

    /// <summary>Starts the client on tables that have what it cannot do without.</summary>
    public TestClient Start()
    {
        Layout("box.uif", new UifNode
        {
            Region = new _RECT(0, 0, 300, 200),
            Children =
            [
                new UifNode { Type = UiNodeType.String, Id = "Text_Message" },
                new UifNode { Type = UiNodeType.Button, Id = "Btn_Ok", Region = new _RECT(0, 0, 40, 40) },
            ],
        });
        _tables.Add("UIs", new __TABLE_UI_RESRC { dwID = 1 }, new __TABLE_UI_RESRC { dwID = 2, szMessageBox = "box.uif" }).Write();
        Run();
        return this;
    }

    /// <summary>Ends the client and starts it again.</summary>
    public void Restart()
    {
        CHaldrethMain.Shutdown();
        Run();
    }

    private static void Run() => Assert.True(CHaldrethMain.Init("", null, null, null, 1));

    /// <summary>The text of the newest message box that is open, null for none.</summary>
    public static string? Message =>
        CGameProcedure.s_pMsgBoxMgr!.m_pMsgBoxLatestRef is { } box ? CGameProcedure.s_pMsgBoxMgr.m_UBMs.First(entry => entry.Value == box).Key : null;

    /// <summary>Gives the client a layout file.</summary>
    public void Layout(string file, UifNode root) => _layouts[file] = UifWriter.Write(root);

    /// <summary>Opens a window in front of the others.</summary>
    public static T Open<T>(T window) where T : CQ7UIBase
    {
        CGameProcedure.s_pUIMgr!.AddChild(window);
        CGameProcedure.s_pUIMgr.SetFocusedUI(window);
        return window;
    }

    /// <summary>Makes a procedure the active one, and runs its first frame.</summary>
    public T Show<T>(T stage) where T : CGameProcedure
    {
        CGameProcedure.ProcActiveSet(stage);
        CHaldrethMain.Tick();
        return stage;
    }

    /// <summary>Lets a packet arrive.</summary>
    public static Packet Receive(PacketWriter packet)
    {
        CAPISocket.HostReceive(packet.ToArray());
        return CGameProcedure.s_pSocket!.m_qRecvPkt.Last();
    }

    public bool GetKeyboardState(byte[] keys)
    {
        for (var key = 0; key < keys.Length; key++)
            keys[key] = Keys.Contains(key) ? (byte)0x80 : (byte)0;
        return true;
    }

    public bool IsVkDown(int virtualKey) => Buttons.Contains(virtualKey);

    public float ReadWheel() => 0;

    public void Dispose()
    {
        CHaldrethMain.Shutdown();
        _tables.Dispose();
        _user.Dispose();
    }
}
