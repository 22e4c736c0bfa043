using System.Reflection;

namespace Velquor.Tests.Practice;

/// <summary>The engine's side of the windows without a template of any, so that all are drawn by the game.</summary>
public class PlainSink : DispatchProxy
{
    private IUiNativeSink _sink = null!;

    public static IUiNativeSink Around(IUiNativeSink sink)
    {
        var plain = Create<IUiNativeSink, PlainSink>();
        ((PlainSink)plain)._sink = sink;
        return plain;
    }

    protected override object? Invoke(MethodInfo? method, object?[]? args) =>
        method!.Name == nameof(IUiNativeSink.PrepareWindow) ? false : method.Invoke(_sink, args);
}
