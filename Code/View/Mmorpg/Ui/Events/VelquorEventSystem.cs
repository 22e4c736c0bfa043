namespace Velquor.View;

/// <summary>The pointer's gestures for everything that the game shows.</summary>
public sealed class VelquorEventSystem : GuiEvents
{
    /// <summary>The one that is in use, or a new one.</summary>
    public static VelquorEventSystem Ensure(Entity parent, int uiLayer) =>
        Current as VelquorEventSystem ?? new Entity("EventSystem", parent, rect: true, uiLayer).Add<VelquorEventSystem>();

    /// <summary>The nearest window around it, for what stands in none its layer; null for the world.</summary>
    public override Entity? WindowOf(Entity? hit) => hit?.Up<UiWindowRoot>()?.Entity ?? hit?.Up<GuiCanvas>()?.Entity;
}
