/*
 * Holds one static map from int to int, empty at first.
 */
namespace Velquor.Core;

public sealed partial class CUIQuest : CQ7UIBase
{
    public static readonly CSiraliHarita88<int, int> s_Quests = new();
}
