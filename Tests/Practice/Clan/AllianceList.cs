namespace Velquor.Tests.Practice;

/// <summary>What a server tells of an alliance.</summary>
internal static class AllianceList
{
    /// <summary>The list from behind its sub-code.</summary>
    /// <param name="clans">Their names, and how many members are told of.</param>
    /// <param name="count">How many clans the message claims to have.</param>
    /// <param name="cut">The bytes that its end lacks.</param>
    /// <param name="ids">The ids of the clans; without them they count from 1.</param>
    public static Packet Of(string notice, (string Name, int Members)[] clans, int? count = null, int cut = 0, short[]? ids = null)
    {
        var list = new PacketWriter().U8((byte)(count ?? clans.Length)).Text16(notice);
        foreach (var (index, (name, members)) in clans.Index())
        {
            list.I16(ids?[index] ?? (short)(index + 1)).Text8(name).U8(1).U8((byte)members);
            for (var member = 1; member <= members; member++)
                list.U8((byte)member).Text8($"Guest{member}");
        }
        return Packet.Wrap(list.ToArray(), 0, list.Length - cut);
    }
}
