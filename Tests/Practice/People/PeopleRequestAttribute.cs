namespace Velquor.Tests.Practice;

/// <summary>
/// Marks a static method that gets the bytes of a request with this opcode, and gives the question that comes before it, or null. The
/// <see cref="PeopleShuffle"/> watches that somebody has said yes to that.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class PeopleRequestAttribute(byte opcode) : Attribute
{
    public byte Opcode { get; } = opcode;
}
