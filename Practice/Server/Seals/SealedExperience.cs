/*
 * Keeps a pool of sealed experience on the character and turns fixed amounts of it into jar items.
 * Two requests switch the visitor's sealing flag, which SetAside reads when it splits a gain
 * between the pool and the caller. TakeFill spends the pool, and SendTotal reports it after either
 * change.
 */
namespace Velquor.Practice.Server;

/// <summary>Sets aside the experience of players who want that, and pours it into jars.</summary>
[JoinsWorld]
internal sealed class SealedExperience(GameWorld world)
{
    public const byte On = 1, Off = 2, Fill = 3;
    public const uint EmptyJar = 810_354_000, Most = 1_000_000_000;

    /// <summary>The jar that each amount makes.</summary>
    public static readonly IReadOnlyDictionary<ulong, uint> Jars =
        new Dictionary<ulong, uint> { [100_000_000] = 810_355_000, [500_000_000] = 810_356_000, [Most] = 810_357_000 };

    private const byte Total = 4;

    public static PacketWriter Answer(byte subCode) => PacketWriter.Of(Packets.WIZ_EXP_SEAL).U8(subCode);

    /// <summary>What a full jar holds; nothing for any other item.</summary>
    public static ulong In(uint item) => Jars.FirstOrDefault(jar => jar.Value == item).Key;

    [Answers(Packets.WIZ_EXP_SEAL, On, Stage.Playing)]
    public static void TakeOn(Visitor visitor, Packet packet) => Switch(visitor, On);

    [Answers(Packets.WIZ_EXP_SEAL, Off, Stage.Playing)]
    public static void TakeOff(Visitor visitor, Packet packet) => Switch(visitor, Off);

    /// <summary>Sets aside as much of a gain as there is room for, and gives the rest.</summary>
    public static ulong SetAside(Visitor visitor, ulong experience)
    {
        // The room left is Most minus the pool, so the pool stops at 1,000,000,000. With
        // 999,999,900 sealed, a gain of 250 keeps 100 and returns 150. With the flag off the whole
        // gain is returned.
        var character = visitor.Character;
        var kept = visitor.SealsExperience ? (uint)Math.Min(experience, Most - character.SealedExperience) : 0;
        character.SealedExperience += kept;
        if (kept > 0)
            SendTotal(visitor);
        return experience - kept;
    }

    [Answers(Packets.WIZ_EXP_SEAL, Fill, Stage.Playing)]
    public void TakeFill(Visitor visitor, Packet packet)
    {
        var number = packet.read_uint();
        var cell = packet.read_byte();
        var amount = packet.read_ulong();
        if (packet.IsCut())
            return;
        var character = visitor.Character;
        // A refusal leaves bag and pool as they were. The amount must be a key of Jars, so the
        // cast to uint further down loses nothing.
        if (number != EmptyJar || Bags.At(character, cell) is not { Number: EmptyJar, IsFree: true } empty
            || !Jars.TryGetValue(amount, out var full) || amount > character.SealedExperience)
        {
            visitor.Send(Answer(Fill));
            return;
        }
        world.Bags.Announce(visitor, cell);
        character.Items[ItemSlot.Bag + cell] = world.Bags.Make(full);
        character.SealedExperience -= (uint)amount;
        world.Players.Save(visitor);
        // The cell holds the full jar by now, so the client learns from the old stack at count 0
        // that the empty one is gone.
        Bags.SendStack(visitor, cell, empty with { Count = 0 });
        Bags.TellGain(visitor, cell);
        visitor.Send(Answer(Fill).U32(full).U8(cell).U32((uint)amount));
        SendTotal(visitor);
    }

    private static void Switch(Visitor visitor, byte subCode)
    {
        visitor.SealsExperience = subCode == On;
        visitor.Send(Answer(subCode));
    }

    private static void SendTotal(Visitor visitor) => visitor.Send(Answer(Total).U32(visitor.Character.SealedExperience));
}
