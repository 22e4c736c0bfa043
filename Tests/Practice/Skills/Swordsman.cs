using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>A warrior whom another client plays: he runs up to his enemy and strikes, by weapon and by skill, as often as he may.</summary>
internal sealed class Swordsman(GameWorld world, Player player, Visitor self, Visitor enemy)
{
    private const float Run = 4.5f, Reach = 1.8f;
    private const byte Hit = 1, OnTheMove = 3;

    private static readonly uint[] s_blows = [201004, 201001];

    private double _last = world.Now, _nextBlow, _nextStep;

    /// <summary>Does what there is to do since the last time.</summary>
    public void GoOn()
    {
        var now = world.Now;
        if (now < _nextStep)
            return;
        _nextStep = now + 0.1;
        var way = Run * self.Skills.Speed * (float)Math.Min(0.5, now - _last);
        _last = now;
        if (self.DistanceTo(enemy) > Reach)
        {
            var place = self.Place.Towards(enemy.Place, way);
            player.Send(PacketWriter.Of(Packets.WIZ_MOVE).U16(place.TenthsX).U16(place.TenthsZ).U16(0).I16((short)(10 * Run)).U8(OnTheMove)
                .U16(place.TenthsX).U16(place.TenthsZ).U16(0));
            return;
        }
        foreach (var skill in s_blows.Where(skill => now >= self.Skills.ReadyAt.GetValueOrDefault(skill)))
            player.Send(new MagicRecord(skill, self.Id, enemy.Id).Write(Packets.MAGIC_EFFECTING));
        if (now < _nextBlow)
            return;
        _nextBlow = now + self.Values.Interval;
        player.Send(PacketWriter.Of(Packets.WIZ_ATTACK).U8(Hit).U8(Hit).U32(enemy.Id).I16((short)(100 * self.Values.Interval)).I16(0).U16(0));
    }
}
