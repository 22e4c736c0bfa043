namespace Velquor.View;

/// <summary>Gives <see cref="OmbraCloakVisual"/> its turn at the end of each frame.</summary>
[Order(late: 70)]
public sealed class OmbraCloakVisualBehaviour : Component
{
    protected override void OnLateUpdate()
    {
        HangWatchdog.Mark("cloak late");
        OmbraCloakVisual.LateCheck();
        HangWatchdog.Mark("cloak late done");
    }
}
