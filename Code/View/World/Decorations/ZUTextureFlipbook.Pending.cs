/*
 * Declares a flipbook's materials, none at first, and their rate.
 */
namespace Velquor.View;

public sealed partial class ZUTextureFlipbook : Component
{
    public Material[] frames = [];
    public float fps = 10;
}
