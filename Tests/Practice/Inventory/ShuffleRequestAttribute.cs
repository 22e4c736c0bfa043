namespace Velquor.Tests.Practice;

/// <summary>
/// Names an opcode whose requests the server of the <see cref="ItemShuffle"/> delays, forgets and refuses. The static method
/// gets a request's bytes and gives the <see cref="PacketWriter"/> of its refusal, or null for one that cannot be refused.
/// It is called again when the refusal is sent, and may take the shuffle as a second argument for what holds then.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class ShuffleRequestAttribute(byte opcode) : Attribute
{
    public byte Opcode { get; } = opcode;

    /// <summary>Leaves the requests with another second byte alone; -1 for none.</summary>
    public int SubCode { get; init; } = -1;

    /// <summary>Nothing answers it, so the client could not find out that the server has forgotten it.</summary>
    public bool IsAlwaysHeard { get; init; }
}
