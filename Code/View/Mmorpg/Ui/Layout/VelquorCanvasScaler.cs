namespace Velquor.View;

/// <summary>Keeps a canvas at one height, whatever the window's; below the least height it is cut instead of shrinking further.</summary>
public sealed class VelquorCanvasScaler : GuiScaler
{
    public const float RefW = 1920;
    public const float RefH = 1080;
    public const float MinH = 720;

    public override float Factor() => Math.Max(Graphics.Height, MinH) / RefH;
}
