using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;

namespace Velquor.Tests.Practice;

// What engine, game and server log. Any thread may write.
internal sealed partial class WholeClient
{
    private const int LinesShown = 25;

    private readonly ConcurrentQueue<string> _lines = [];
    private readonly ConcurrentQueue<string> _errors = [];
    private readonly List<string> _allowed = [];

    /// <summary>All lines so far, each after its level.</summary>
    public IEnumerable<string> Logged => _lines;

    /// <summary>The warnings among them.</summary>
    public IEnumerable<string> Warnings => _lines.Where(line => line.StartsWith("warn", StringComparison.OrdinalIgnoreCase));

    /// <summary>Errors that have this text in them are what the test is after, and do not fail it.</summary>
    public WholeClient AllowError(string text)
    {
        _allowed.Add(text);
        return this;
    }

    /// <summary>Fails the test, and leaves a picture of what the player saw then.</summary>
    [DoesNotReturn]
    private void Fail(string what)
    {
        var (procedure, message) = (CGameProcedure.s_pProcActive?.GetType().Name, Message);
        var log = string.Join('\n', _lines.TakeLast(LinesShown));
        var picture = $"failed/{TestContext.Current.TestClass?.TestClassSimpleName}.{TestContext.Current.TestMethod?.MethodName}";
        try
        {
            picture = Picture(picture);
        }
        catch (Exception fault)
        {
            picture = $"none, for {fault.Message}";
        }
        Assert.Fail($"{what}\nThe procedure is {procedure}, the message \"{message}\", the picture {picture}. The log ends:\n{log}");
    }

    private void Listen()
    {
        EngineLog.Written += OnEngineLog;
        Log.Written += OnGameLog;
    }

    private void StopListening()
    {
        EngineLog.Written -= OnEngineLog;
        Log.Written -= OnGameLog;
    }

    private void OnEngineLog(EngineLogLevel level, string text) => Take($"{level}: {text}", level == EngineLogLevel.Error);

    private void OnGameLog(LogLevel level, string text) => Take($"{level}: {text}", level > LogLevel.warn);

    private void Take(string line, bool isError)
    {
        _lines.Enqueue(line);
        if (isError)
            _errors.Enqueue(line);
    }

    private void FailOnErrors()
    {
        if (_errors.IsEmpty)
            return;
        var errors = new List<string>();
        while (_errors.TryDequeue(out var error))
        {
            if (!_allowed.Exists(error.Contains))
                errors.Add(error);
        }
        if (errors.Count > 0)
            Assert.Fail("The log has errors:\n" + string.Join('\n', errors.Distinct()));
    }
}
