namespace Velquor.Core;

/// <summary>A ground board that knows the terrain.</summary>
public sealed class CQ7FXPartBottomBoardGame : CQ7FXPartBottomBoard
{
    public override float GetGroundHeight(float x, float z) => CQ7FXBundleGame.GroundHeight(BundlePosition, x, z);
}
