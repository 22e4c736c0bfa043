namespace Ombra;

/// <summary>
/// Milliseconds of a frame: the processor's work, which is that of the main part and that of drawing, the graphics card's work,
/// and the wait for the screen.
/// </summary>
public readonly record struct FrameTimes(double Cpu, double Main, double Render, double Gpu, double PresentWait);
