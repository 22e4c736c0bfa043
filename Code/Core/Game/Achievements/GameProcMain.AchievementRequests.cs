namespace Velquor.Core;

// What the windows of achievements and titles ask of the server.
public partial class CGameProcMain
{
    public void MsgSend_Achieve25(byte sub) => SendAchieve25(request => request.U8(sub));

    /// <summary>Asks how far the character is with some achievements; only the first nine count.</summary>
    public void MsgSend_AchieveDetail25(IReadOnlyList<int> ids) => SendAchieve25(request =>
    {
        var count = Math.Min(ids.Count, AchieveCode.MostDetails);
        request.U8(AchieveCode.Details).U16((ushort)count);
        for (var i = 0; i < count; i++)
            request.U16((ushort)ids[i]);
    });

    public void MsgSend_AchieveGift25(int id) => SendAchieve25(request => request.U8(AchieveCode.Reward).U16((ushort)id));

    /// <summary>Shows the title of an achievement before the name; 0 takes it off.</summary>
    public void MsgSend_AchieveTitle25(int id, int skill) =>
        SendAchieve25(request => request.U8(AchieveCode.CoverTitle).U16((ushort)id).U16((ushort)skill));

    /// <summary>Has a title add its bonuses; 0 ends that.</summary>
    public void MsgSend_AchieveSkillTitle25(int id, int title) =>
        SendAchieve25(request => request.U8(AchieveCode.SkillTitle).U16((ushort)id).U16((ushort)title));

    public void MsgSend_AchieveStartStop25(byte sub, int id) => SendAchieve25(request => request.U8(sub).U16((ushort)id));

    /// <summary>Asks how far the character is with all achievements that give a title.</summary>
    public void RequestTitleStatus25()
    {
        CUIAchieve25.LoadTables();
        foreach (var ids in CUIAchieve25.s_Main.Where(entry => entry.Value.sTitleID >= 1).Select(entry => entry.Key).Chunk(AchieveCode.MostDetails))
            MsgSend_AchieveDetail25(ids);
    }

    private void SendAchieve25(Action<PacketWriter> write)
    {
        var request = Request(Packets.WIZ_USER_ACHIEVE);
        write(request);
        Send(request);
    }
}
