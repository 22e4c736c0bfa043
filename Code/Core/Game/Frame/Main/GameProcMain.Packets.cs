namespace Velquor.Core;

// A message goes to the method that is marked with its opcode, as [GameMessage(Packets.WIZ_CHAT)], and stands with its feature.
public partial class CGameProcMain
{
    public const byte WIZ_BATTLE_EVENT25 = Packets.WIZ_BATTLE_EVENT, WIZ_KELVARET25 = Packets.WIZ_KELVARET;
    public const byte WIZ_LOGOSSHOUT25 = Packets.WIZ_LOGOSSHOUT, WIZ_RANK25 = Packets.WIZ_RANK, WIZ_MINING25 = Packets.WIZ_MINING;
    public const byte WIZ_HELMET25 = Packets.WIZ_HELMET, WIZ_UTC_MOVIE25 = Packets.WIZ_UTC_MOVIE, WIZ_GENIE25 = Packets.WIZ_GENIE;
    public const byte WIZ_PVORL_HOOK25 = Packets.WIZ_PVORL_HOOK, WIZ_EXP_SEAL25 = Packets.WIZ_EXP_SEAL, WIZ_DAILYRANK25 = Packets.WIZ_DAILYRANK;

    public override bool ProcessPacket(Packet packet) => IsOfMissingZone(packet) || base.ProcessPacket(packet) || Take(packet.read_byte(), packet);

    // The packet stands behind the opcode.
    private bool Take(int opcode, Packet packet)
    {
        if (!MarkedMethods.GameMessages.TryGetValue((byte)opcode, out var take))
            return false;
        take(this, packet);
        return true;
    }

    // A read past the end gives 0. Handlers ask after the fields in which a 0 would do harm, such as a place.
    internal static bool IsCut(Packet pkt)
    {
        if (pkt.rpos <= pkt.size)
            return false;
        Log.warn("[paket] opcode {} ends after {} bytes: dropped", pkt.GetOpcode(), pkt.size);
        return true;
    }
}
