namespace Velquor.View;

/// <summary>Ends the bridge's frame, after everything that changes windows and before what is drawn is gathered.</summary>
[Order(late: 30)]
public sealed class PortBridgeTicker : Component
{
    public PortBridge? Bridge;

    protected override void OnLateUpdate() => Bridge?.EndOfFrame();
}
