namespace Ombra;

/// <summary>A part of the engine that has to be opened before the first frame and closed after the last.</summary>
internal sealed record EngineService(string Name, Action<LoopOptions> Open, Action Close);
