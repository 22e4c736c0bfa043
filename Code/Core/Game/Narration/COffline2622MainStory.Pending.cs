/*
 * Reports that no story is showing, whatever the game's state.
 */
namespace Velquor.Core;

public sealed partial class COffline2622MainStory : CQ7UIBase
{
    public static bool Showing => false;
}
