/*
 * Declares OpenFor with an empty body, so calling it opens nothing.
 */
namespace Velquor.Core;

public sealed partial class CUIMiniMenu25 : CQ7UIBase
{
    public void OpenFor(CPlayerBase player, int x, int y)
    {
    }
}
