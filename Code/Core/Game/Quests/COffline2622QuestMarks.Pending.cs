/*
 * Gives quest marks a Tick that ignores the marks it is passed.
 */
namespace Velquor.Core;

public sealed partial class COffline2622QuestMarks : CQ7UIBase
{
    public static void Tick(Dictionary<int, int> marks)
    {
    }
}
