using System.Net.Sockets;

namespace Velquor.Practice.Server;

/// <summary>The practice realm's server: one port for log-ins, one for the game.</summary>
/// <remarks>Everything happens inside <see cref="Poll"/>; a test can take turns with its clients.</remarks>
public sealed class PracticeServer : IDisposable
{
    private readonly IDisposable _accounts;
    private readonly Realm _realm;
    private readonly KeptFiles _files;
    private readonly Action _keep;
    private readonly Players _players;
    private readonly SessionServer _logIn;
    private readonly SessionServer _game;
    private readonly ContentServer? _content, _site;
    private readonly GameLanguage _language;

    /// <summary>Reads the realm and the accounts and begins to listen. A damaged file or a port that it cannot have is an error that says so.</summary>
    public PracticeServer(ServerSettings settings)
    {
        _language = new GameLanguage(settings.Game);
        _accounts = AccountLock.Take(settings.Data);
        try
        {
            _realm = settings.Known ?? new Realm(settings.Realm);
            _files = new KeptFiles(settings.Data);
            _keep = () => _files.Keep();
            _players = new Players(new AccountStore(_files));
            World = new GameWorld(_realm, _players, new ClanStore(_files), settings.Clock, settings.Dice);
            _game = NewServer(settings.HasNoThread);
            _logIn = NewServer(settings.HasNoThread);
            Listen(_game, settings.GamePort);
            Listen(_logIn, settings.Port);
            _content = settings.Content == null ? null : new ContentServer(settings.Content, settings.ContentPort);
            _site = settings.SitePort is { } port ? new ContentServer(Path.Combine(settings.Realm, "site"), port) : null;
        }
        catch
        {
            Close();
            throw;
        }
        var messages = new Messages(World, _game.Port);
        var residents = new Residents(World, messages.Game);
        Market = residents.Market;
        World.Notices.Greets = World.Attendance.IsOpen = settings.HasResidents;
        if (settings.HasResidents)
        {
            residents.Settle();
            Market.Settle();
        }
        if (settings.KeepsCalendar)
            _ = new EventCalendar(World, settings.Clock);
        if (settings.AllowsWords)
        {
            World.Chat.Words = World.TryingWords.Take;
            World.Ticked += World.TryingWords.TakeArrived;
        }
        _logIn.PacketReceived += (peer, packet) => messages.LogIn.Take(VisitorOf(peer), packet);
        _game.PacketReceived += (peer, packet) =>
        {
            if (Foreword?.Invoke(packet) is { } missing)
                messages.Game.Take(VisitorOf(peer), missing);
            Door(packet, () => messages.Game.Take(VisitorOf(peer), packet));
        };
        _game.Disconnected += (peer, _) => World.Attempt(() => _players.Leave(VisitorOf(peer)));
        if (_content != null)
            Log.info("Clients get their content with -content {}", _content.Address);
        if (_site != null)
            Log.info("The web site is {}", _site.Address);
        Log.info("{} is open: log-in port {}, game port {}, accounts in {}", _realm.Info.Name, Port, GamePort, settings.Data);
    }

    /// <summary>The port for log-ins.</summary>
    public int Port => _logIn.Port;

    public int GamePort => _game.Port;

    /// <summary>The address of the web site; null for none.</summary>
    public string? Site => _site?.Address;

    internal GameWorld World { get; }

    internal Market Market { get; }

    /// <summary>Gets each message of the game with the action that answers it. Tests make the server slow or forgetful here.</summary>
    internal Action<byte[], Action> Door { get; set; } = (_, answer) => answer();

    /// <summary>Gives a message to answer before one that has come; null for most. Tests let players in from a second server by it, which real ones would tell each other.</summary>
    internal Func<byte[], byte[]?>? Foreword { get; set; }

    /// <summary>Answers what has arrived, and lets the world go on. Call it regularly, from one thread.</summary>
    public void Poll()
    {
        _logIn.Poll(_keep);
        _game.Poll(_keep);
        World.Tick(); // what it tells leaves with the next poll
        _keep();
    }

    /// <inheritdoc cref="SessionServer.StayAlive"/>
    internal void StayAlive()
    {
        _logIn.StayAlive();
        _game.StayAlive();
    }

    /// <summary>Has the players leave as at the end of their games, tells them that the server closes, and stops.</summary>
    public void Dispose()
    {
        _players.LeaveAll();
        World.Close();
        _players.SaveAll();
        Close();
        Log.info("{} is closed", _realm.Info.Name);
    }

    private SessionServer NewServer(bool manual) => new(_realm.Info.Name, manual) { Admit = _realm.Info.Admit, MaxPeers = _realm.Info.Capacity };

    private static void Listen(SessionServer server, int port)
    {
        if (!server.Start(port))
            throw PortException.Of(port, SocketType.Dgram, "the system refuses it");
    }

    private Visitor VisitorOf(SessionPeer peer) => (Visitor)(peer.Tag ??= new Visitor(peer) { Game = _language });

    private void Close()
    {
        _logIn?.Dispose(); // none yet, when the start failed early
        _game?.Dispose();
        _content?.Dispose();
        _site?.Dispose();
        _accounts.Dispose();
    }
}
