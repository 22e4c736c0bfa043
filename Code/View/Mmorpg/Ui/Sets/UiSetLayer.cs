namespace Velquor.View;

/// <summary>Marks where a set keeps the windows of one layer.</summary>
public sealed class UiSetLayer : Component
{
    public UiSetRoot? Owner;
    public UiLayer Layer;
}
