namespace Velquor.Practice.Server;

/// <summary>Health or mana that a skill gives, or takes when the amounts are below 0.</summary>
/// <param name="Later">What comes bit by bit, over the seconds.</param>
/// <param name="Element">What it hurts with, counted from 1 as the resistances are; 0 for nothing that one could resist.</param>
internal sealed record Dose(bool IsMana, int AtOnce, int Later, int Seconds, float Radius, int Element)
{
    /// <summary>The type under which the client is told of its end.</summary>
    public byte Type => Later > 0 ? (byte)100 : (byte)200;
}
