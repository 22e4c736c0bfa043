namespace Velquor.Core;

/// <summary>Takes the draw operations of the windows.</summary>
public interface IUiDrawSink
{
    /// <summary>How many points this frame has so far.</summary>
    int PointCount { get; }

    /// <summary>Adds an empty operation, to be filled in at once.</summary>
    ref UiOp Add();

    void AddPoint(float x, float y, uint color);

    /// <summary>Ends the frame: what was recorded can be read, and recording starts anew.</summary>
    void Swap();
}
