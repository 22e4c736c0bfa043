using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>The requests about skills, as a server sees them that refuses some.</summary>
internal static class SkillRequests
{
    /// <summary>The use that a request begins, if it does. No server refuses what follows, as the hit of an arrow.</summary>
    public static MagicRecord? BegunUse(this GameWorld world, byte[] request)
    {
        const int head = 2;
        if (request is not [Packets.WIZ_MAGIC_PROCESS, var step, ..])
            return null;
        var use = MagicRecord.Read(Packet.Wrap(request, head, request.Length - head));
        return step == Packets.MAGIC_CASTING || (step == Packets.MAGIC_EFFECTING && world.Realm.Skills[use.Skill] is { CastTime: 0, Missiles: 0 }) ? use : null;
    }
}
