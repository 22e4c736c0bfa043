namespace Velquor.Core;

// Mining and fishing. The client asks to start, to try and to stop; the server decides all outcomes.
public partial class CGameProcMain
{
    public const byte ITEM_CLASS_PICKAXE25 = GameDef.ITEM_CLASS_PICKAXE, ITEM_CLASS_FISHING_ROD25 = GameDef.ITEM_CLASS_FISHING_ROD;
    public const float MINING_INTERVAL25 = 5.1f;
    public const int FX_FISHING_ITEM25 = 30730, FX_FISHING_NONE25 = 30731;

    /// <summary>In English: "no mining or fishing while the auto-hunt is on".</summary>
    public const string GENIE_MADEN82 = "Ridod açıkken madencilik / balıkçılık yapılamaz.";

    private const byte NotGathering = 0, Mines = 1, Fishes = 2;

    // The operations of fishing are those of mining and a shift.
    private const byte StartMining = 1, TryMining = 2, StopMining = 3, FishingShift = 5, MiningWithoutResult = 16;
    private const ushort MiningDone = 1, NothingMined = 2, NoMiningTool = 5;
    private const int FoundItemEffect = 13081;
    private const float SecondsToFirstAttempt = 0.5f;

    /// <summary>What the own character does: 0 neither, 1 mining, 2 fishing.</summary>
    public byte m_byMiningMode25;

    /// <summary>The seconds until the next attempt.</summary>
    public float m_fMiningTimer25;

    public int m_iMiningAttempts25, m_iMiningLastResult25 = -1, m_iMiningLastEffect25 = -1;

    public static byte RightHandClass25() => s_pPlayer?.m_pItemPlugBasics[GameDef.PLUG_POS_RIGHTHAND]?.byClass ?? 0;

    /// <summary>Whether the attack button is for the pickaxe (kazma) or for fish (balık).</summary>
    public bool MobilKazmaBalik25() => m_byMiningMode25 != NotGathering || RightHandClass25() is ITEM_CLASS_PICKAXE25 or ITEM_CLASS_FISHING_ROD25;

    public void MsgSend_Mining25(byte operation) => Send(Request(WIZ_MINING25).U8(operation));

    public void ProcessMiningInput25()
    {
        if (CQ7UIBase.s_pFocusedEdit == null && IsStruck(DInput.DIK_SPACE))
            ToggleMining25();
    }

    public void ToggleMining25()
    {
        if (m_byMiningMode25 != NotGathering)
            SendGathering(StopMining, m_byMiningMode25 == Fishes);
        else if (m_bGenieOn25)
            MsgOutput(Q7Lang.Code(GENIE_MADEN82), LineColor.Loss);
        else if (MobilKazmaBalik25())
            SendGathering(StartMining, RightHandClass25() == ITEM_CLASS_FISHING_ROD25);
        else
            MsgOutput(MiningErrorText(NoMiningTool, fishing: false), LineColor.Loss);
    }

    public void TickMining25()
    {
        var seconds = CQ7Base.s_fSecPerFrm;
        TickStrikes(seconds);
        TickSwings(seconds);
        if (m_byMiningMode25 == NotGathering || s_pPlayer == null)
            return;
        if (s_pPlayer.IsMovingNow())
        {
            SendGathering(StopMining, m_byMiningMode25 == Fishes);
            EndOwnGathering();
        }
        else if ((m_fMiningTimer25 -= seconds) <= 0)
        {
            m_fMiningTimer25 = MINING_INTERVAL25;
            m_iMiningAttempts25++;
            SendGathering(TryMining, m_byMiningMode25 == Fishes);
        }
    }

    public void MsgRecv_Mining25(Packet pkt)
    {
        var operation = pkt.read_byte();
        if (operation == MiningWithoutResult)
            return;
        var (result, fishing) = (m_iMiningLastResult25 = pkt.read_ushort(), operation > FishingShift);
        switch (fishing ? operation - FishingShift : operation)
        {
            case StartMining when result == MiningDone:
                TakeMinerStart(pkt.read_int(), fishing);
                break;
            case TryMining when result == MiningDone:
                TakeMiningAttempt(pkt.read_int(), pkt.read_ushort(), fishing);
                break;
            case StopMining when result == MiningDone:
                TakeMinerStop(pkt.read_int());
                break;
            case StartMining:
            case TryMining when result != 0 || pkt.BytesLeft == 0:
                MiningError25(result, fishing);
                break;
        }
    }

    /// <summary>Tells why a start or an attempt failed. Unless it only found nothing, the character stops.</summary>
    public void MiningError25(int result, bool fishing)
    {
        MsgOutput(MiningErrorText(result, fishing), LineColor.Loss);
        if (result != NothingMined)
            EndOwnGathering();
    }

    private static string MiningErrorText(int result, bool fishing)
    {
        const int WrongPlace = 3, Busy = 4, AutoHunting = 20;
        return result == AutoHunting ? Q7Lang.Code(GENIE_MADEN82) : fmt.format_text_resource(result switch
        {
            NothingMined => fishing ? 18109u : 18100,
            WrongPlace => fishing ? 18110u : 18101,
            Busy => 18102u,
            NoMiningTool => fishing ? 18112u : 18103,
            _ => fishing ? 18115u : 18108,
        });
    }

    private void SendGathering(byte operation, bool fishing) => MsgSend_Mining25((byte)(fishing ? operation + FishingShift : operation));

    private void EndOwnGathering() => TakeMinerStop(s_pPlayer?.IDNumber() ?? -1);

    private void TakeMinerStart(int id, bool fishing)
    {
        if (id == s_pPlayer?.IDNumber())
        {
            m_byMiningMode25 = fishing ? Fishes : Mines;
            m_fMiningTimer25 = SecondsToFirstAttempt;
            m_iMiningAttempts25 = 0;
        }
        MinerStart25(id, fishing);
    }

    private void TakeMiningAttempt(int id, int effect, bool fishing)
    {
        m_iMiningLastEffect25 = effect;
        if (!m_Miners25.ContainsKey(id))
            MinerStart25(id, fishing);
        if (effect != 0)
            PlayOnMiner(id, effect);
        if (fishing)
            PlayOnMiner(id, effect == FoundItemEffect ? FX_FISHING_ITEM25 : FX_FISHING_NONE25);
    }

    private void TakeMinerStop(int id)
    {
        if (id == s_pPlayer?.IDNumber())
            m_byMiningMode25 = NotGathering;
        MinerStop25(id);
    }
}
