/*
 * Gives the quest menu an Open that leaves its packet unread.
 */
namespace Velquor.Core;

public sealed partial class CUIQuestMenu : CQ7UIBase
{
    public void Open(Packet pkt)
    {
    }
}
