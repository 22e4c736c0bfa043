/*
 * Gives the exit menu a method that changes nothing when called.
 */
namespace Velquor.Core;

public sealed partial class CUIExitMenu : CQ7UIBase
{
    public void ReturnToCharacterSelection()
    {
    }
}
