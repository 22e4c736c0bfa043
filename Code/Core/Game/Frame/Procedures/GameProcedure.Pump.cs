using System.Globalization;

namespace Velquor.Core;

// Hands what the server sent to the procedure, as much as a frame can take. A handler with a long list may stop in the middle:
// when PaketSuresiDoldu86 tells it to, it leaves its packet in s_pYarimPaket86 and the way to go on in s_fnYarimDevam86.
public partial class CGameProcedure
{
    /// <summary>The most packets of a frame.</summary>
    public const int PACKET_BUDGET_PER_FRAME25 = 400;

    private const int FaultsInFull = 20, FaultsPerSummary = 500;

    private static readonly HashSet<int> s_UnknownOpcodes25 = [];
    private static double s_swPaket86; // In English: "packet stopwatch".
    private static bool s_bPaketButceEtkin86; // In English: "the packet budget is on".
    private static long s_nPacketFaults25;

    // The packet of the queue that the half-read one is, or came in.
    private static Packet? s_pHalfRead25;

    /// <summary>While true, packets wait: the world that they speak of is not there yet.</summary>
    public static bool s_bHoldPackets25;

    /// <summary>Whether packets of the game may have to wait for the next frame. In English: "splitting the packets' time".</summary>
    public static bool s_bPaketSureBolme86 = true;

    /// <summary>How long packets of the game may take in a frame, in milliseconds. In English: "packet time budget".</summary>
    public static float PaketSureButce86Ms = 5;

    /// <summary>A packet that its handler has not read to the end; null for none. In English: "half-done packet".</summary>
    public static Packet? s_pYarimPaket86;

    /// <summary>Reads the half-read packet on, in the next frame. It may leave it half-read again.</summary>
    public static Func<Packet, bool>? s_fnYarimDevam86;

    /// <summary>Whether packets have had their time in this frame. In English: "the packets' time is up".</summary>
    public static bool PaketSuresiDoldu86 =>
        s_bPaketButceEtkin86 && (Utilities.WorkTime() - s_swPaket86) * 1000 > PaketSureButce86Ms;

    /// <summary>Tells of a handler that failed: the first times in full, later now and then how often.</summary>
    public static void ReportPacketFault25(Packet? packet, Exception fault)
    {
        s_nPacketFaults25++;
        if (s_nPacketFaults25 <= FaultsInFull)
            Log.error("[paket] opcode 0x{} isleyicisi istisna atti (#{}): {}", Hex(packet?.GetOpcode() ?? 0), s_nPacketFaults25, fault);
        else if (s_nPacketFaults25 % FaultsPerSummary == 0)
            Log.warn("[paket] isleyici istisnalari suruyor: {}", s_nPacketFaults25);
    }

    /// <summary>Tells once of an opcode that no handler takes.</summary>
    public static void ReportUnknownOpcode25(int opcode)
    {
        if (s_UnknownOpcodes25.Add(opcode))
            Log.warn("[paket] istemcide isleyicisi olmayan opcode 0x{} (oturumda bir kez yazilir)", Hex(opcode));
    }

    private static void ResetPump()
    {
        s_nPacketFaults25 = 0;
        s_UnknownOpcodes25.Clear();
        s_bHoldPackets25 = false;
        ForgetHalfRead();
    }

    private void PumpPackets()
    {
        using var step = VelquorMarkers.Sample(VelquorMarkers.NetDispatch);
        // Before the game, and behind a loading screen, nobody sees a long frame.
        s_bPaketButceEtkin86 = s_bPaketSureBolme86 && this == s_pProcMain && s_pUILoading is not { m_bVisible: true };
        s_swPaket86 = Utilities.WorkTime();

        var count = 0;
        while (Next(s_pSocket) is { } packet && (count == 0 || count < PACKET_BUDGET_PER_FRAME25 && !PaketSuresiDoldu86) && Process(packet))
        {
            Remove(s_pSocket, packet);
            count++;
        }
        while (Next(s_pSocketSub) is { } packet && ProcessSub(packet))
            Remove(s_pSocketSub, packet);
    }

    private static Packet? Next(CAPISocket? socket) =>
        !s_bHoldPackets25 && socket != null && socket.m_qRecvPkt.TryPeek(out var packet) ? packet : null;

    // The handler may have emptied the queue, or let go of the socket.
    private static void Remove(CAPISocket? socket, Packet packet)
    {
        if (socket != null && socket.m_qRecvPkt.TryPeek(out var head) && head == packet)
            socket.m_qRecvPkt.Dequeue();
    }

    // False when the packet is only half-read.
    private bool Process(Packet packet)
    {
        FrameCounters.PacketsThisFrame++;
        var opcode = packet.GetOpcode();
        using var step = VelquorMarkers.Sample(VelquorMarkers.Op(opcode));
        var (rest, goOn) = (s_pYarimPaket86, s_fnYarimDevam86);
        var isHalfRead = packet == s_pHalfRead25;
        ForgetHalfRead();
        try
        {
            if (isHalfRead && rest != null && goOn != null)
                goOn(rest);
            else if (!ProcessPacket(packet))
                ReportUnknownOpcode25(opcode);
        }
        catch (Exception fault)
        {
            ForgetHalfRead();
            ReportPacketFault25(packet, fault);
        }
        if (s_pYarimPaket86 == null)
            return true;
        s_pHalfRead25 = packet;
        return false;
    }

    private bool ProcessSub(Packet packet)
    {
        try
        {
            return ProcessPacket(packet);
        }
        catch (Exception fault)
        {
            ReportPacketFault25(packet, fault);
            return true;
        }
    }

    private static void ForgetHalfRead()
    {
        s_pYarimPaket86 = s_pHalfRead25 = null;
        s_fnYarimDevam86 = null;
    }

    private static string Hex(int opcode) => opcode.ToString("X2", CultureInfo.InvariantCulture);

    [Reset(Lifetime.Client)]
    private static void ResetPumpStatics()
    {
        s_nPacketFaults25 = 0;
        s_bHoldPackets25 = false;
        s_bPaketSureBolme86 = true;
        PaketSureButce86Ms = 5;
        s_UnknownOpcodes25.Clear();
    }
}
