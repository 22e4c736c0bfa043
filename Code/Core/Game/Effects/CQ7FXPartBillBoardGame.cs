namespace Velquor.Core;

/// <summary>A billboard that knows the terrain.</summary>
public sealed class CQ7FXPartBillBoardGame : CQ7FXPartBillBoard
{
    public override float GetGroundHeight(float x, float z) => CQ7FXBundleGame.GroundHeight(BundlePosition, x, z);
}
