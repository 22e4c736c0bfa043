namespace Velquor.View;

/// <summary>Has the tour take its pictures once the effects of a frame are handed to the engine.</summary>
[Order(late: 90)]
public sealed class FxTourCapture : Component
{
    public FxTour? Owner;

    protected override void OnLateUpdate() => Owner?.CaptureNow();
}
