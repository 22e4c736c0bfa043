/*
 * Gives null for every light; loading and ticking do nothing.
 */
namespace Velquor.Core;

public sealed partial class CLightMgr : CQ7Base
{
    public CQ7Light? Light(int index) => null;

    public void LoadZoneLight(string? file)
    {
    }

    public void Tick()
    {
    }
}
