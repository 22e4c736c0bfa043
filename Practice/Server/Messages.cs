/*
 * Builds the two tables by which MessageTable finds who answers a message. The one for log-in
 * connections is written out in the constructor, with the objects that serve it. The one for game
 * connections comes from reflection: s_answers collects the marked methods of the assembly,
 * TableOf enters a row for each mark, and AnswerOf binds each method to its feature in the given
 * world.
 */
using System.Reflection;

namespace Velquor.Practice.Server;

/// <summary>The messages that the server takes. Those of the game stand with their features, marked with <see cref="AnswersAttribute"/>.</summary>
internal sealed class Messages
{
    /// <summary>
    /// DeclaredOnly keeps a marked method from being found again in a derived class, where it would
    /// seem to answer its message twice.
    /// </summary>
    private const BindingFlags Any =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly MethodInfo[] s_answers =
        [.. typeof(Messages).Assembly.GetTypes().SelectMany(type => type.GetMethods(Any)).Where(method => method.IsDefined(typeof(AnswersAttribute), false))];

    public Messages(GameWorld world, int gamePort)
    {
        var (realm, players) = (world.Realm.Info, world.Players);
        var servers = new ServerList(realm, world.Kingdoms, players, gamePort);
        var accountLogIn = new AccountLogIn(players.Accounts, players, world.Devices, world.KickOut, servers.Address);
        LogIn = new MessageTable
        {
            [0xF8] = (Stage.Any, NoAnswer), // the launch ticket
            [0xF9] = (Stage.Any, TrustedDevices.Note),
            [Packets.LS_SERVERLIST] = (Stage.Any, servers.Send),
            [Packets.LS_LOGIN_REQ] = (Stage.Any, accountLogIn.Take),
            [Packets.LS_VORNU_LOGIN] = (Stage.Any, accountLogIn.Take),
            [Packets.LS_NEWS] = (Stage.Any, new News(realm).Send),
        };
        Game = TableOf(world, s_answers);
    }

    /// <summary>The messages of a log-in connection.</summary>
    public MessageTable LogIn { get; }

    /// <summary>The messages of a game connection.</summary>
    public MessageTable Game { get; }

    /// <summary>Puts marked methods into a table.</summary>
    /// <exception cref="InvalidOperationException">Two of them answer the same message.</exception>
    internal static MessageTable TableOf(GameWorld world, IEnumerable<MethodInfo> methods)
    {
        var table = new MessageTable();
        var taken = new Dictionary<(byte, byte?), string>();
        foreach (var method in methods)
        {
            var (name, answer) = ($"{method.DeclaringType!.Name}.{method.Name}", AnswerOf(world, method));
            foreach (var mark in method.GetCustomAttributes<AnswersAttribute>())
            {
                // The names are kept so that the error can tell both methods. A mark without a
                // sub-code has null in its key, so a whole opcode and single sub-codes of it can
                // stand side by side.
                if (!taken.TryAdd((mark.Opcode, mark.SubCode), name))
                    throw new InvalidOperationException($"Both {taken[(mark.Opcode, mark.SubCode)]} and {name} answer the message {mark}.");
                if (mark.SubCode is { } subCode)
                    table[mark.Opcode, subCode] = (mark.Allowed, answer);
                else
                    table[mark.Opcode] = (mark.Allowed, answer);
            }
        }
        return table;
    }

    /// <summary>
    /// The delegate is bound once, when the table is built, so a method whose parameters do not fit
    /// fails then and not at the first message.
    /// </summary>
    private static Action<Visitor, Packet> AnswerOf(GameWorld world, MethodInfo method) =>
        method.CreateDelegate<Action<Visitor, Packet>>(method.IsStatic ? null : world.FeatureOf(method.DeclaringType!));

    /// <summary>
    /// Having a row keeps the message from being noted as unanswered.
    /// </summary>
    private static void NoAnswer(Visitor visitor, Packet packet)
    {
    }
}
