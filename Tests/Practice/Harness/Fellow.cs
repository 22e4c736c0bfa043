using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.Loader;

namespace Velquor.Tests.Practice;

/// <summary>
/// One more player in a test's realm, with a <see cref="WholeClient"/> of his own. The game keeps its state in statics, so he has all of
/// our assemblies once more; time goes on for everybody, whoever plays.
/// </summary>
/// <example>
/// using var borg = new Fellow(client);
/// borg.Does(static his => his.EnterWorld("Borg", "borg"));
/// client.Say("@Borg Hello");
/// borg.Until(static his => his.ChatLines.Contains("Tilda : Hello"));
/// </example>
internal sealed class Fellow : IDisposable
{
    private const BindingFlags Fields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    // A world of statics costs seconds to make and is never given back, so that the next test takes it again.
    private static readonly Stack<OwnStatics> s_free = [];

    private readonly WholeClient _host;
    private readonly OwnStatics _statics = s_free.TryPop(out var free) ? free : new OwnStatics();
    private readonly object _client;
    private readonly Action _playFrame, _poll;

    /// <summary>Starts his client beside the test's.</summary>
    /// <param name="host">The client with the server.</param>
    /// <param name="setUp">His machine, when it is not the usual one.</param>
    public Fellow(WholeClient host, Func<ClientSetup>? setUp = null)
    {
        _host = host;
        var (server, frame) = (host.Server, host.Setup.FrameTime);
        var join = _statics.Own(typeof(WholeClient)).GetMethod(nameof(WholeClient.Join))!;
        (_client, _playFrame, _poll) = ((object, Action, Action))join.Invoke(null, BindingFlags.DoNotWrapExceptions, null,
        [
            setUp == null ? null : _statics.Run(setUp), frame, BuiltContent.Folder, server.Port, server.GamePort, server.Clock,
            (Action)server.Poll, (Action)(() => host.Step()),
        ], null)!;
        server.Polling += _poll;
        host.FellowsPlay += _playFrame;
        Does(static his => his.Start());
    }

    /// <summary>He does something with his client. Of what the test knows, only numbers, texts and the like go with him.</summary>
    public void Does(Action<WholeClient> play) => _statics.Run(play, _client);

    /// <summary>What his client tells, in types of the system.</summary>
    public T Sees<T>(Func<WholeClient, T> look) => (T)_statics.Run(look, _client)!;

    public void Until(Func<WholeClient, bool> done, [CallerArgumentExpression(nameof(done))] string what = "") => _host.Until(() => Sees(done), what);

    public void Dispose()
    {
        Does(static his => his.Dispose());
        Does(static _ => StaticState.End(Lifetime.Host));
        _host.Server.Polling -= _poll;
        _host.FellowsPlay -= _playFrame;
        s_free.Push(_statics);
    }
}
