/*
 * Accepts a command in Open, which has no effect on the window.
 */
namespace Velquor.Core;

public sealed partial class CUICmdEdit : CQ7UIBase
{
    public void Open(string command)
    {
    }
}
