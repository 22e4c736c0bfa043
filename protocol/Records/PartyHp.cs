/*
 * Reads the message about one party member: a skipped byte, the name, then the highest and the
 * present hit points.
 */
namespace Velquor.Protocol;

/// <summary>The hit points of a party member.</summary>
public sealed class PartyHp
{
    public string Name = "";
    public int HpMax;
    public int Hp;

    public static PartyHp Read(ByteBuffer buffer)
    {
        var f = new FieldReader(buffer);
        var member = new PartyHp();
        f.Skip(1);
        f.Text16(ref member.Name);
        f.Value(ref member.HpMax);
        f.Value(ref member.Hp);
        return member;
    }
}
