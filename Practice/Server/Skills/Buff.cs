namespace Velquor.Practice.Server;

/// <summary>What a skill changes for a while. A percentage of 0 changes nothing.</summary>
internal sealed record Buff(uint Skill, byte Type, int Seconds, int SpeedPercent, int AttackPercent, int Guard, int MaxHealth, int MaxMana)
{
    public const byte Size = 3, Stun = 47;
}
