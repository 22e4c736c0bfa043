using System.Runtime.InteropServices;

namespace Velquor.Core;

// Asks the server for the characters that it speaks of and the client does not know, and reads its long answers over several frames.
public partial class CGameProcMain
{
    /// <summary>For so many milliseconds an id is not asked for again.</summary>
    public const int InReqRetryMs25 = 2000;

    public const int InReqMaxPerPacket25 = 1000;

    private const int MaxListed = 10000;

    /// <summary>The ids of the region list in hand.</summary>
    public readonly HashSet<int> m_SetUPCID = [], m_SetNPCID = [];

    public readonly HashSet<int> m_ReqUserQueue25 = [], m_ReqNpcQueue25 = [];

    /// <summary>When each id was last asked for, in milliseconds.</summary>
    public readonly Dictionary<int, int> m_ReqUserSentAt25 = [], m_ReqNpcSentAt25 = [];

    public readonly List<int> m_ReqScratch25 = [];

    /// <summary>How many records of the list in hand are still to be read. "Kalan" is Turkish for "remaining".</summary>
    public int m_iUserInKalan86, m_iNpcInKalan86;

    /// <summary>What reads them in the next frame. "Devam" is Turkish for "going on".</summary>
    public Func<Packet, bool>? m_fnUserInDevam86, m_fnNpcInDevam86;

    private static int Milliseconds => (int)Utilities.timeGetTime();

    public static bool InFlight25(Dictionary<int, int> sent, int iID, int now) => sent.TryGetValue(iID, out var at) && now - at < InReqRetryMs25;

    public static void EnqueueInRequest25(HashSet<int> queue, Dictionary<int, int> sent, int id)
    {
        if (!InFlight25(sent, id, Milliseconds))
            queue.Add(id);
    }

    public void MsgSend_UserInRequest(int id) => EnqueueInRequest25(m_ReqUserQueue25, m_ReqUserSentAt25, id);

    public void MsgSend_NPCInRequest(int id) => EnqueueInRequest25(m_ReqNpcQueue25, m_ReqNpcSentAt25, id);

    /// <summary>Sends what was queued; once a frame.</summary>
    public void FlushInRequests25()
    {
        var now = Milliseconds;
        Flush25(m_ReqNpcQueue25, m_ReqNpcSentAt25, Packets.WIZ_REQ_NPCIN, now);
        Flush25(m_ReqUserQueue25, m_ReqUserSentAt25, Packets.WIZ_REQ_USERIN, now);
    }

    public void Flush25(HashSet<int> queue, Dictionary<int, int> sent, byte opcode, int now)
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

    public void ClearInRequests25()
    {
        m_ReqUserQueue25.Clear();
        m_ReqNpcQueue25.Clear();
        m_ReqUserSentAt25.Clear();
        m_ReqNpcSentAt25.Clear();
    }

    private void RequestRecords(byte opcode, HashSet<int> ids, int mostPerPacket)
    {
        m_ReqScratch25.Clear();
        m_ReqScratch25.AddRange(ids);
        m_ReqScratch25.Sort();
        for (var first = 0; first < m_ReqScratch25.Count; first += mostPerPacket)
        {
            var chunk = CollectionsMarshal.AsSpan(m_ReqScratch25).Slice(first, Math.Min(mostPerPacket, m_ReqScratch25.Count - first));
            var request = PacketWriter.Of(opcode).I16((short)chunk.Length);
            foreach (var id in chunk)
                request.I32(id);
            Send(request);
        }
    }

    // 0 for a count that cannot be true, which is logged with the complaint.
    private static int ReadListCount(Packet pkt, string complaint)
    {
        int count = pkt.read_ushort();
        if (count <= MaxListed)
            return count;
        var text = fmt.format(complaint, count);
        ReportDebugStringAndSendToServer(text);
        DebugUtils.__ASSERT(false, text);
        return 0;
    }

    private static bool ReadRegionList(Packet pkt, HashSet<int> ids, string complaint)
    {
        ids.Clear();
        for (var left = ReadListCount(pkt, complaint); left > 0; left--)
            ids.Add(pkt.read_int());
        return ids.Count > 0 && !IsCut(pkt);
    }

    // Who is not listed has left, but the dead may finish dying. Who is listed and unknown is asked for.
    private void MatchRegion<T>(CIdHarita87<T> known, HashSet<int> listed, byte requestOpcode) where T : CPlayerBase
    {
        m_ReqScratch25.Clear();
        foreach (var (id, character) in known)
        {
            if (!listed.Remove(id) && !character.IsDead())
                m_ReqScratch25.Add(id);
        }
        foreach (var id in m_ReqScratch25)
        {
            known[id].Dispose();
            known.Remove(id);
        }
        RequestRecords(requestOpcode, listed, MaxListed);
    }

    private void ReadRecords(Packet pkt, ref int left, Action<CGameProcMain, Packet> readOne, Func<Packet, bool> goOn)
    {
        while (left > 0 && pkt.BytesLeft > 0)
        {
            readOne(this, pkt);
            if (--left > 0 && pkt.BytesLeft > 0 && PaketSuresiDoldu86)
            {
                s_pYarimPaket86 = pkt;
                s_fnYarimDevam86 = goOn;
                return;
            }
        }
        left = 0;
    }
}
