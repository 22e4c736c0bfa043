namespace Velquor.Tests.Practice;

/// <summary>Has a <see cref="MadServer"/> talk to the running game while the player opens one window after the other, and watches that the game bears it.</summary>
internal sealed class Barrage(WholeClient client, int seed)
{
    private const int MessagesInAFrame = 20, MessagesToAWindow = 40, FramesToComeBack = 60;
    private const long MostBytesOfAFrame = 64 << 20;
    private static readonly TimeSpan s_mostWorkOfAFrame = TimeSpan.FromSeconds(20); // of the processor, whatever else it does

    private readonly MadServer _server = new(seed);
    private readonly Func<string, bool>? _openUrl = CGameBase.HostOpenUrl;
    private string _address = "";

    /// <summary>How often the player was led out of the world, and entered again.</summary>
    public int Returns { get; private set; }

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    private static CAPISocket Socket => CGameProcedure.s_pSocket!;

    private bool IsInWorld => CGameProcedure.s_pProcPrev == Main && CGameProcedure.s_pProcActive == Main && Socket.GetCurrentIP() == _address
        && Main is { m_bLoadComplete: true, AwaitsOwnRecord: false } && !CGameProcedure.s_bHoldPackets25 && !CGameProcedure.s_bIsRestarting;

    /// <summary>Says so many messages to the player in the world, who enters again whenever he was led out of it.</summary>
    public void InWorld(int messages)
    {
        Deafen();
        var windows = new AllWindows(client);
        for (var (said, framesOutside) = (0, 0); said < messages; said += MessagesInAFrame)
        {
            if (IsInWorld && said % MessagesToAWindow == 0)
            {
                windows.Close();
                windows.OpenNext();
            }
            Say(MessagesInAFrame);
            framesOutside = IsInWorld ? 0 : framesOutside + 1;
            if (framesOutside <= FramesToComeBack)
                continue;
            ComeBack();
            framesOutside = 0;
        }
        if (!IsInWorld)
            ComeBack();
        LetHear();
    }

    /// <summary>Says so many messages to whichever procedure runs. They may lead to another one.</summary>
    public void Anywhere(int messages)
    {
        Deafen();
        for (var said = 0; said < messages; said += MessagesInAFrame)
            Say(MessagesInAFrame);
        LetHear();
    }

    /// <summary>Waits until no window is locked, goes back to the characters and enters the world.</summary>
    public void EnterAgain()
    {
        client.Until(() => !CQ7UIBase.s_bWaitFromServer && CGameProcedure.s_pUIMgr!.m_bEnableOperation && Socket.m_bEnableSend);
        CGameProcedure.MessageBoxClose(-1);
        if (COffline2622MainStory.Showing) // with another name the character seems to be new
            client.Strike(Key.Escape);
        client.Until(() => !COffline2622MainStory.Showing);
        client.ReenterWorld();
    }

    /// <summary>Leaves whatever shows for the log-in, and enters the world from there.</summary>
    public void LogInAgain()
    {
        CGameProcedure.LeaveGameServer();
        var net = TessunGame.Instance!.Net!;
        net.Disconnect((uint)net.GamePort); // the game may have left while nobody heard it
        client.Until<CGameProcLogIn>();
        client.EnterWorld();
    }

    private void Say(int messages)
    {
        byte[][] said = [.. Enumerable.Range(0, messages).Select(_ => _server.Next())];
        Array.ForEach(said, message => Socket.ReceiveBody(message, 0, message.Length));
        var (start, before) = (Environment.CpuUsage.TotalTime, GC.GetAllocatedBytesForCurrentThread());
        do
            client.Step();
        while (Socket.m_qRecvPkt.Count > MessagesInAFrame && IsInWorld);

        var (time, bytes) = (Environment.CpuUsage.TotalTime - start, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.False(CHaldrethMain.s_bQuit, "The client has ended.");
        Assert.True(time < s_mostWorkOfAFrame && (bytes < MostBytesOfAFrame || VelquorPerfStats.ZoneLoading),
            $"{time.TotalSeconds:0.0} s and {bytes} bytes for:\n{string.Join('\n', said.Select(Convert.ToHexString))}");
        CGameProcedure.MessageBoxClose(-1);
    }

    private void ComeBack()
    {
        LetHear();
        LogInAgain();
        Deafen();
        Returns++;
    }

    // The real server would end the connection of a client that believes all this, and nobody wants its web pages.
    private void Deafen()
    {
        _address = Socket.GetCurrentIP();
        CAPISocket.HostSendN = CAPISocket.HostSendLoginN = static (_, _) => { };
        CAPISocket.HostConnect = static (_, _) => true;
        CAPISocket.HostDisconnect = static _ => { };
        CGameBase.HostOpenUrl = static _ => true;
    }

    private void LetHear()
    {
        CGameBase.HostOpenUrl = _openUrl;
        Socket.m_qRecvPkt.Clear();
        TessunGame.Instance!.Net!.Install();
    }
}
