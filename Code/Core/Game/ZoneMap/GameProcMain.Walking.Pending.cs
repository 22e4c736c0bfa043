/*
 * Takes a position to walk to and changes nothing with it.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void WalkTo25(__Vector3 position)
    {
    }
}
