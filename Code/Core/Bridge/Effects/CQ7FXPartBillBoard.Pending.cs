/*
 * Gives the billboard part its texture index, which starts at 0.
 */
namespace Velquor.Core;

public partial class CQ7FXPartBillBoard : CQ7FXPartBase
{
    public int m_iTexIdx;
}
