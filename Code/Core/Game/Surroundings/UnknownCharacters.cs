using System.Runtime.InteropServices;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.CGameProcedure;

namespace Velquor.Core;

/// <summary>
/// Asks the server for the characters that it speaks of and the client does not know, and reads its long answers over several frames.
/// </summary>
internal static class UnknownCharacters
{
    private const int MaxListed = 10000;

    private static CGameProcMain Main => s_pProcMain!;

    public static void Enqueue(HashSet<int> queue, Dictionary<int, int> sent, int id)
    {
        if (!InFlight25(sent, id, Milliseconds))
            queue.Add(id);
    }

    /// <summary>Sends what was queued; once a frame.</summary>
    public static void Flush()
    {
        var now = Milliseconds;
        FlushQueue(Main.m_ReqNpcQueue25, Main.m_ReqNpcSentAt25, Packets.WIZ_REQ_NPCIN, now);
        FlushQueue(Main.m_ReqUserQueue25, Main.m_ReqUserSentAt25, Packets.WIZ_REQ_USERIN, now);
    }

    public static void FlushQueue(HashSet<int> queue, Dictionary<int, int> sent, byte opcode, int now)
    {
        foreach (var (id, at) in sent)
        {
            if (now - at >= InReqRetryMs25)
                sent.Remove(id);
        }
        if (queue.Count == 0)
            return;
        foreach (var id in queue)
            sent[id] = now;
        RequestRecords(opcode, queue, InReqMaxPerPacket25);
        queue.Clear();
    }

    public static void Clear()
    {
        Main.m_ReqUserQueue25.Clear();
        Main.m_ReqNpcQueue25.Clear();
        Main.m_ReqUserSentAt25.Clear();
        Main.m_ReqNpcSentAt25.Clear();
    }

    // 0 for a count that cannot be true, which is logged with the complaint. In English those say: "error in the region's information - number of
    // players", or "of NPCs".
    public static int ReadListCount(Packet pkt, string complaint)
    {
        int count = pkt.read_ushort();
        if (count <= MaxListed)
            return count;
        var text = fmt.format(complaint, count);
        ReportDebugStringAndSendToServer(text);
        DebugUtils.__ASSERT(false, text);
        return 0;
    }

    public static bool ReadRegionList(Packet pkt, HashSet<int> ids, string complaint)
    {
        ids.Clear();
        for (var left = ReadListCount(pkt, complaint); left > 0; left--)
            ids.Add(pkt.read_int());
        return ids.Count > 0 && !IsCut(pkt);
    }

    // Who is not listed has left, but the dead may finish dying. Who is listed and unknown is asked for.
    public static void MatchRegion<T>(CIdHarita87<T> known, HashSet<int> listed, byte requestOpcode) where T : CPlayerBase
    {
        Main.m_ReqScratch25.Clear();
        foreach (var (id, character) in known)
        {
            if (!listed.Remove(id) && !character.IsDead())
                Main.m_ReqScratch25.Add(id);
        }
        foreach (var id in Main.m_ReqScratch25)
        {
            known[id].Dispose();
            known.Remove(id);
        }
        RequestRecords(requestOpcode, listed, MaxListed);
    }

    public static void ReadRecords(Packet pkt, ref int left, Action<Packet> readOne, Func<Packet, bool> goOn)
    {
        while (left > 0 && pkt.BytesLeft > 0)
        {
            readOne(pkt);
            if (--left > 0 && pkt.BytesLeft > 0 && PaketSuresiDoldu86)
            {
                s_pYarimPaket86 = pkt;
                s_fnYarimDevam86 = goOn;
                return;
            }
        }
        left = 0;
    }

    private static int Milliseconds => (int)Utilities.timeGetTime();

    private static void RequestRecords(byte opcode, HashSet<int> ids, int mostPerPacket)
    {
        Main.m_ReqScratch25.Clear();
        Main.m_ReqScratch25.AddRange(ids);
        Main.m_ReqScratch25.Sort();
        for (var first = 0; first < Main.m_ReqScratch25.Count; first += mostPerPacket)
        {
            var chunk = CollectionsMarshal.AsSpan(Main.m_ReqScratch25).Slice(first, Math.Min(mostPerPacket, Main.m_ReqScratch25.Count - first));
            var request = PacketWriter.Of(opcode).I16((short)chunk.Length);
            foreach (var id in chunk)
                request.I32(id);
            Send(request);
        }
    }
}
