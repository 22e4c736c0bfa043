namespace Ombra;

/// <summary>Milliseconds of the last finished frame.</summary>
public readonly record struct FrameTimes(double Cpu, double Main, double Render, double Gpu, double PresentWait);
