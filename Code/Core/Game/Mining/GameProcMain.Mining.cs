namespace Velquor.Core;

// What the rest of the game knows of mining and fishing. The work is done by the classes of this folder.
public partial class CGameProcMain
{
    public const byte ITEM_CLASS_PICKAXE25 = GameDef.ITEM_CLASS_PICKAXE, ITEM_CLASS_FISHING_ROD25 = GameDef.ITEM_CLASS_FISHING_ROD;
    public const float MINING_INTERVAL25 = 5.1f;
    public const int FX_FISHING_ITEM25 = 30730, FX_FISHING_NONE25 = 30731;

    /// <summary>In English: "no mining or fishing while the auto-hunt is on".</summary>
    public const string GENIE_MADEN82 = "Ridod açıkken madencilik / balıkçılık yapılamaz.";

    public const int ANI_MINING25 = 63, ANI_FISHING_CAST25 = 151, ANI_FISHING25 = 152;
    public const int FX_MINING_HIT25 = 13080, FX_FISHING_FLOAT25 = 30732;

    /// <summary>What the player's character does: 0 neither, 1 mining, 2 fishing.</summary>
    public byte m_byMiningMode25;

    /// <summary>The seconds until the next attempt.</summary>
    public float m_fMiningTimer25;

    public int m_iMiningAttempts25, m_iMiningLastResult25 = -1, m_iMiningLastEffect25 = -1;

    /// <summary>Everybody in view who mines or fishes, with the seconds that its swing still takes.</summary>
    public readonly Dictionary<int, (bool Fishing, float Left)> m_Miners25 = [];

    /// <summary>The swings that have not struck yet, with the seconds until they do.</summary>
    public readonly List<(int Id, float Left)> m_MiningHits25 = [];

    public static byte RightHandClass25() => s_pPlayer?.HeldInRightHand?.byClass ?? 0;

    /// <summary>Whether the attack button is for the pickaxe (kazma) or for fish (balık).</summary>
    public bool MobilKazmaBalik25() =>
        m_byMiningMode25 != Gathering.NotGathering || RightHandClass25() is ITEM_CLASS_PICKAXE25 or ITEM_CLASS_FISHING_ROD25;

    public void MsgSend_Mining25(byte operation) => Send(Request(WIZ_MINING25).U8(operation));

    public void ProcessMiningInput25() => Gathering.TakeInput();

    public void ToggleMining25() => Gathering.Toggle();

    public static CPlayerBase? Miner25(int id) => id == s_pPlayer?.IDNumber() ? s_pPlayer : s_pOPMgr?.UPCGetByID(id, false);

    public static __AnimData? AniData25(CPlayerBase? character, int animation) => character?.m_Chr.AniCtrl()?.DataGet(animation);
}
