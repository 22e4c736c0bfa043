namespace Velquor.Core;

// The daily quests, as the viewer and the tracker read them.
public partial class CGameProcMain
{
    public static readonly List<DailyQuest25> s_Daily25 = [];

    /// <summary>Whether the list was asked for and has not come (bekleniyor: awaited).</summary>
    public static bool s_bDailyBekleniyor25;

    /// <summary>Whether the next list is printed, since a command (komut) asked for it, and whether it comes quietly (sessiz) all the same.</summary>
    public static bool s_bDailyKomut25, s_bDailySessiz25;

    [Reset(Lifetime.Character)]
    private static void ForgetDailyQuests()
    {
        s_Daily25.Clear();
        s_bDailyBekleniyor25 = s_bDailyKomut25 = s_bDailySessiz25 = false;
    }

    /// <summary>A hunt that can be done once a day.</summary>
    public sealed class DailyQuest25
    {
        /// <summary>The values of <see cref="St"/>.</summary>
        public const byte Waiting = 0, Done = 1, Running = 2, RewardReady = 3;

        /// <summary>The rewards (ödül) and how many (adet) of each; 0 for none.</summary>
        public readonly uint[] Odul = new uint[4], OdulAdet = new uint[4];

        public byte Idx, St, Lo, Hi, Zone;
        public int Kill, Need;

        /// <summary>The seconds until it can be done again.</summary>
        public uint Left;

        /// <summary>The same in whole hours, of which the last one counts to its end.</summary>
        public uint HoursLeft => Math.Max(1, Left / 3600);

        // The name (ad) as the server has sent it
        private string m_szAd85 = "";

        public string Name
        {
            get => SunucuMetin85(m_szAd85);
            set => m_szAd85 = value ?? "";
        }
    }
}
