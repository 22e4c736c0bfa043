using System.Globalization;

namespace Velquor.Practice.Server;

/// <summary>Where the server listens and keeps its files.</summary>
public sealed record ServerSettings
{
    /// <summary>The port for log-ins; 0 takes a free one.</summary>
    public int Port { get; init; } = 15100;

    /// <summary>The port of the game; 0 takes a free one.</summary>
    public int GamePort { get; init; } = ServerList.UsualGamePort;

    /// <summary>The folder with published content for clients; null for none.</summary>
    public string? Content { get; init; }

    /// <summary>The port of the content; 0 takes a free one.</summary>
    public int ContentPort { get; init; } = 15180;

    /// <summary>The port of the realm's web site; 0 takes a free one, null has none.</summary>
    public int? SitePort { get; init; }

    /// <summary>Whether the program ends when its input does, so that it never outlives who started it.</summary>
    public bool EndsWithInput { get; init; }

    /// <summary>Whether the players whom scripts play live in the realm.</summary>
    public bool HasResidents { get; init; }

    /// <summary>Whether every player may use the chat's words for trying things.</summary>
    public bool AllowsWords { get; init; }

    /// <summary>Whether events begin by the calendar, too.</summary>
    public bool KeepsCalendar { get; init; }

    /// <summary>The folder of the accounts.</summary>
    public string Data { get; init; } = Usual("VelquorPractice");

    /// <summary>Where the game keeps its settings unless it is told otherwise.</summary>
    public static string UsualGame => Usual("Velquor");

    /// <summary>The folder with the settings of the game on this machine, whose language the realm then speaks; null leaves the players to choose.</summary>
    public string? Game { get; init; }

    /// <summary>The folder of the realm's own files.</summary>
    public string Realm { get; init; } = Path.Combine(AppContext.BaseDirectory, "realm");

    /// <summary>What those files say, if somebody has read them already: tests start one server after the other.</summary>
    internal Realm? Known { get; init; }

    /// <summary>Players do not pay for the time in which the machine sleeps.</summary>
    public TimeProvider Clock { get; init; } = new RunningClock(TimeProvider.System);

    /// <summary>Whether packets arrive and leave in <see cref="PracticeServer.Poll"/> alone, without a thread.</summary>
    public bool HasNoThread { get; init; }

    /// <summary>Decides what is left to chance.</summary>
    public Random Dice { get; init; } = new();

    /// <summary>Reads the options of the command line; null when they make no sense.</summary>
    public static ServerSettings? Parse(string[] args)
    {
        var settings = new ServerSettings { KeepsCalendar = true, Game = UsualGame };
        for (var i = 0; i + 1 < args.Length; i += 2)
        {
            var value = args[i + 1];
            switch (args[i])
            {
                case "--port" when IsPort(value, out var port):
                    settings = settings with { Port = port };
                    break;
                case "--game-port" when IsPort(value, out var port):
                    settings = settings with { GamePort = port };
                    break;
                case "--content":
                    settings = settings with { Content = value };
                    break;
                case "--content-port" when IsPort(value, out var port):
                    settings = settings with { ContentPort = port };
                    break;
                case "--site-port" when IsPort(value, out var port):
                    settings = settings with { SitePort = port };
                    break;
                case "--end-with" when value == "input":
                    settings = settings with { EndsWithInput = true };
                    break;
                case "--residents" when value is "on" or "off":
                    settings = settings with { HasResidents = value == "on" };
                    break;
                case "--words" when value is "on" or "off":
                    settings = settings with { AllowsWords = value == "on" };
                    break;
                case "--data":
                    settings = settings with { Data = value };
                    break;
                case "--game-data":
                    settings = settings with { Game = value };
                    break;
                default:
                    return null;
            }
        }
        return args.Length % 2 == 0 ? settings : null;
    }

    // A new user does not have the folder yet, which else has no name.
    private static string Usual(string folder) =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), folder);

    private static bool IsPort(string text, out int port) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out port) && port <= ushort.MaxValue;
}
