/*
 * Gives the game procedure a ToggleMailBox25 whose body is empty.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void ToggleMailBox25()
    {
    }
}
