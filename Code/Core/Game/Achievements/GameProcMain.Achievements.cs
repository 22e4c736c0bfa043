namespace Velquor.Core;

// What the rest of the game knows of achievements. The work is done by the classes of this folder.
public partial class CGameProcMain
{
    public CUIAchieve25? m_pUIAchieve25;
    public CUITitle25? m_pUITitle25;

    /// <summary>The challenge whose time runs, 0 for none.</summary>
    public int m_iAchieveChallenge25;

    /// <summary>The achievement that was completed last.</summary>
    public int m_iAchieveLast25;

    public void MsgSend_Achieve25(byte sub) => SendAchieve25(request => request.U8(sub));

    public void MsgSend_AchieveGift25(int id) => SendAchieve25(request => request.U8(AchieveCode.Reward).U16((ushort)id));

    /// <summary>Shows the title of an achievement before the name; 0 takes it off.</summary>
    public void MsgSend_AchieveTitle25(int id, int skill) =>
        SendAchieve25(request => request.U8(AchieveCode.CoverTitle).U16((ushort)id).U16((ushort)skill));

    /// <summary>Has a title add its bonuses; 0 ends that.</summary>
    public void MsgSend_AchieveSkillTitle25(int id, int title) =>
        SendAchieve25(request => request.U8(AchieveCode.SkillTitle).U16((ushort)id).U16((ushort)title));

    public void MsgSend_AchieveStartStop25(byte sub, int id) => SendAchieve25(request => request.U8(sub).U16((ushort)id));

    public void MsgSend_AchieveDetail25(IReadOnlyList<int> ids) => AchievementMessages.AskForDetails(ids);

    public void RequestTitleStatus25() => AchievementMessages.AskForTitles();

    private void SendAchieve25(Action<PacketWriter> write) => AchievementMessages.Ask(write);

    private void InitAchieve25(__TABLE_UI_RESRC row) => AchievementMessages.Load(row);
}
