namespace Velquor.Core;

// What the rest of the game knows of perks. The work is done by the classes of this folder.
public partial class CGameProcMain
{
    public const int PERK_COUNT25 = 13;

    public readonly List<__Perk25> m_Perks25 = [];

    /// <summary>The points that the player has given to each perk.</summary>
    public readonly ushort[] m_PerkMine25 = new ushort[PERK_COUNT25];

    /// <summary>The points that are still to be given.</summary>
    public ushort m_sPerkRemain25;

    /// <summary>What a reset of the perks costs, as the server last said.</summary>
    public uint m_dwPerkResetCoins25;

    /// <summary>Whether the player has asked for the list of perks.</summary>
    public bool m_bPerkInfoShown25;

    /// <summary>The body of a request that is a sub-code and one number.</summary>
    public static byte[] U32(byte sub, uint value) => PacketWriter.Of(sub).U32(value).ToArray();

    public bool PerkCommand25(string word, string[] words) => PerkCommands.Run(word, words);

    /// <summary>A strength that the player can give points to.</summary>
    public sealed class __Perk25
    {
        public uint dwIndex;

        /// <summary>Whether it can be raised.</summary>
        public bool bOpen;

        /// <summary>Whether its value is a percentage.</summary>
        public bool bPercent;

        public ushort sCount;

        /// <summary>The most points that it takes.</summary>
        public ushort sMax;

        public string szDesc = "";
    }
}
