namespace Velquor.Practice.Server;

/// <summary>The board of daily rewards. It begins anew each month, and gives one reward a day, in their order.</summary>
internal sealed class Attendance(GameWorld world)
{
    private const byte Board = 0, Claim = 1, Claimed = 2, Refused = 3;
    private const int FirstCumulative = 15, CumulativeStep = 5;

    private readonly AttendancePlan _plan = JsonFile.Read<AttendancePlan>(Path.Combine(world.Realm.Folder, "attendance.json"));

    /// <summary>Whether there is a board. Clients open one by themselves when a reward waits.</summary>
    public bool IsOpen { get; set; }

    [Answers(Packets.WIZ_PVORL_HOOK, Extension.Attendance, Stage.InWorld)]
    public void Take(Visitor visitor, Packet packet)
    {
        switch (packet.read_byte())
        {
            case Board: Send(visitor, Board, IsOpen && !SparesBeginner(visitor)); break;
            case Claim when packet.read_uint() is var item && !packet.IsCut(): Give(visitor, item); break;
        }
    }

    // Clients ask at the entry, and would open the board over whoever sees the world for the first time. He gets it when he asks for it himself.
    private static bool SparesBeginner(Visitor visitor)
    {
        var isFirst = !visitor.HasAskedForRewards;
        visitor.HasAskedForRewards = true;
        return isFirst && visitor.Character.Level == 1;
    }

    // The days of this month on which the character took a reward.
    private List<DateOnly> DaysOf(Visitor visitor)
    {
        var (days, today) = (visitor.Character.DaysAttended, Today);
        days.RemoveAll(day => (day.Year, day.Month) != (today.Year, today.Month));
        return days;
    }

    private DateOnly Today => DateOnly.FromDateTime(world.LocalTime);

    private void Give(Visitor visitor, uint item)
    {
        var days = DaysOf(visitor);
        if (!IsOpen || days.Contains(Today) || days.Count >= _plan.Days.Length || _plan.Days[days.Count] != item)
        {
            visitor.Send(Extension.Of(Extension.Attendance).U8(Refused));
            return;
        }
        List<Quest.Goods> rewards = [new(item, 1)];
        if ((days.Count + 1 - FirstCumulative) is >= 0 and var beyond && beyond % CumulativeStep == 0 && beyond / CumulativeStep < _plan.Cumulative.Length)
            rewards.Add(new(_plan.Cumulative[beyond / CumulativeStep], 1));
        if (world.Quests.Reward(visitor, [.. rewards]))
        {
            days.Add(Today);
            Send(visitor, Claimed, true);
            return;
        }
        visitor.Send(Extension.Of(Extension.Attendance).U8(Refused));
    }

    private void Send(Visitor visitor, byte answer, bool hasRewards)
    {
        var (days, board) = (DaysOf(visitor), Extension.Of(Extension.Attendance).U8(answer));
        if (!hasRewards)
        {
            visitor.Send(board.Skip(_plan.Cumulative.Length * sizeof(uint)));
            return;
        }
        foreach (var (i, item) in _plan.Days.Index())
            board.U32(item).U8(Convert.ToByte(i < days.Count)).U8(i < days.Count ? (byte)days[i].Day : (byte)0);
        foreach (var item in _plan.Cumulative)
            board.U32(item);
        visitor.Send(board);
    }
}
