namespace Velquor.Protocol;

/// <summary>The part of a frame that a piece of work may take. What is left then waits for the next frame.</summary>
public readonly struct FrameSlice(double milliseconds)
{
    private readonly double _end = Utilities.WorkTime() + milliseconds / 1000;

    public bool IsUsedUp => Utilities.WorkTime() > _end;
}
