namespace Velquor.Core;

// What the rest of the game knows of the characters around. The work is done by the classes of this folder.
public partial class CGameProcMain
{
    public const int NPC_OBJECT_WOOD25 = 54, NPC_ROLLINGSTONE25 = 181, SAW_BLADE_PROTO25 = 32153;
    public const float TRAP_TOUCH_RADIUS25 = 2.5f;

    /// <summary>For so many milliseconds an id is not asked for again.</summary>
    public const int InReqRetryMs25 = 2000;

    public const int InReqMaxPerPacket25 = 1000;
    public const byte STATE_CHANGE_PARTY_LEADER25 = 6, STATE_CHANGE_INVISIBILITY25 = 7, STATE_CHANGE_TEAM_COLOUR25 = 11;

    /// <summary>Holds the packet of compact moves or of bands that is being read. It only grows.</summary>
    public static byte[] s_MoveBuf25 = new byte[CharacterMoves.FirstMoveBufferSize];

    /// <summary>The seconds between two moves of a player, by its distance band.</summary>
    public static float[] s_BandInterval25 = CharacterMoves.UsualBands();

    public static ushort s_BandFlushMs25;
    public static int s_CompactMoves25, s_CompactRejected25;

    /// <summary>Looks that stand in for those that the table may lack.</summary>
    public static readonly Dictionary<int, int> ClientModelSubstitutes25 = new() { [1626] = 1606, [28803] = 11000 };

    /// <summary>Prototypes that hold no weapon, whatever the server says.</summary>
    public static readonly HashSet<int> NpcNoHandItems25 = [8501, 8739, 8741, 8743, 9735, 9743, 9826];

    public float m_fTrapCheckAt25;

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

    /// <summary>Whether the names in the packet in hand have a length of one byte.</summary>
    public bool m_bNpcInfoSByte25;

    public int m_iServerIndex25, m_iStealthDetectRadius25;
    public int m_iRivalID25 = -1;

    /// <summary>The zone whose list of players was asked for.</summary>
    public int m_iMapSignZone25 = -1;

    public float m_fMapUsersAskedAt25;

    /// <summary>Whether the server has accepted the other side of a whisper.</summary>
    public bool m_bPrivateTargetOk25;

    /// <summary>When the contact with each trap was last reported.</summary>
    public readonly Dictionary<int, float> m_TrapSentAt25 = [];

    public static bool InFlight25(Dictionary<int, int> sent, int iID, int now) => sent.TryGetValue(iID, out var at) && now - at < InReqRetryMs25;

    public void MsgSend_UserInRequest(int id) => EnqueueInRequest25(m_ReqUserQueue25, m_ReqUserSentAt25, id);

    public void MsgSend_NPCInRequest(int id) => EnqueueInRequest25(m_ReqNpcQueue25, m_ReqNpcSentAt25, id);

    public static void EnqueueInRequest25(HashSet<int> queue, Dictionary<int, int> sent, int id) => UnknownCharacters.Enqueue(queue, sent, id);

    public void FlushInRequests25() => UnknownCharacters.Flush();

    public void ClearInRequests25() => UnknownCharacters.Clear();

    public bool MsgRecv_NPCOut(Packet pkt) => s_pOPMgr!.NPCDelete(pkt.read_int());

    public static string NpcName25(int iProto, int iKind) => NpcsInView.NameOf(iProto, iKind);

    [Reset(Lifetime.Character)]
    private static void ForgetMoveBands()
    {
        s_BandInterval25 = CharacterMoves.UsualBands();
        s_BandFlushMs25 = 0;
        s_CompactMoves25 = s_CompactRejected25 = 0;
    }
}
