/*
 * Gives the quest talk an Open that leaves its packet unread.
 */
namespace Velquor.Core;

public sealed partial class CUIQuestTalk : CQ7UIBase
{
    public void Open(Packet pkt)
    {
    }
}
