/*
 * Holds one static callback, null until set, so callers must check it.
 */
namespace Velquor.Core;

public static partial class COffline2622Emoticon
{
    public static Func<IDirect3DTexture9?, float, float, float, float, bool>? HostCellHasPicture;
}
