namespace Velquor.View;

// What the host does after all updates of a frame.
public sealed partial class TessunGame
{
    private string? _pendingCapture;

    /// <summary>Asks for a picture of the next frame, as a PNG file.</summary>
    public void RequestCapture(string path) => _pendingCapture = path;

    protected override void OnLateUpdate()
    {
        HangWatchdog.Mark("LateUpdate");
        PoseBatch.Complete();
        ClipSampler.SweepDeferred();
        if (_pendingZoneScene is { } zone)
        {
            _pendingZoneScene = null;
            IssueZoneLoad(zone);
        }
        if (_pendingCapture is not { } path || !_booted)
            return;
        _pendingCapture = null;
        try
        {
            Entity.Get<OmbraDeviceLights>()?.Apply(); // its own turn in the frame comes later
            FrameCapture.CaptureTo(path, MainCamera);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e);
        }
    }
}
