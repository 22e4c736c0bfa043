/*
 * Gives this window an opening method with an empty body.
 */
namespace Velquor.Core;

public sealed partial class CUIDailyRank25 : CQ7UIBase
{
    public void Open25()
    {
    }
}
