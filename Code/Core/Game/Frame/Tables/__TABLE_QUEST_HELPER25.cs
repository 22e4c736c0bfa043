namespace Velquor.Core;

/// <summary>A quest in one of its states, at the NPC who deals with it then.</summary>
[RowsOf("Quest_Helper")]
public sealed class __TABLE_QUEST_HELPER25
{
    public uint dwID;
    public byte byMsgType;
    public byte byLevel;
    public long iExp;
    public uint dwCol5;
    public int iCol6;
    public byte byClass; // 1 to 4 and 13 the families of classes, 5 any
    public byte byNation; // 3 any
    public byte byQuestType;
    public byte byZone;
    public int iNpcID;
    public int iEventDataIndex; // The quest
    public byte byEventStatus;
    public int iTrigger;
    public int iComplete;
    public uint dwExchangeIndex;
    public uint dwTalkIndex;
    public string szLua = "";
    public int iQuestMenu;
    public int iNpcMain;
    public byte bySolo;
}
