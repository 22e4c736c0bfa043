/*
 * Declares loading, ticking and drawing with bodies that do nothing.
 */
namespace Velquor.Core;

public sealed partial class CBirdMng : CQ7Base
{
    public void LoadFromFile(string fileName)
    {
    }

    public void Tick()
    {
    }

    public void Render()
    {
    }
}
