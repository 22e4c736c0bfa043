/*
 * Tracks which clan holds the castle, shows that beside the clans' siege ranking, and turns clan
 * numbers into names. Server answers enter through Take, which stores the owner or rebuilds the
 * ranking and then redraws the info window through Refresh. Refresh looks the owner up with
 * NameOf, which may ask the server; TakeName closes that loop by storing the reply and refreshing
 * again. The class keeps no state of its own: owner, name cache and request time live on the
 * CGameProcMain instance, which must exist before they are touched.
 */
using static Velquor.Core.CGameBase;

namespace Velquor.Core;

/// <summary>Who holds the castle, and how the clans fight for it.</summary>
internal static class CastleOwner
{
    private const int FirstCastleZone = 300, LastCastleZone = 309;
    private const int SiegeInfoFromRight = 230, SiegeInfoTop = 56;
    private const float SecondsBetweenOwnerRequests = 10;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>
    /// Both ends count, so zones 300 and 309 are inside; without a player the pattern fails and the
    /// answer is false.
    /// </summary>
    public static bool IsInside() => s_pPlayer is { m_InfoExt.iZoneCur: >= FirstCastleZone and <= LastCastleZone };

    /// <summary>Opens the ranking of the siege, empty until the server answers.</summary>
    public static void OpenRanking()
    {
        if (Main.m_pUISiegeRank25 is not { } ranking)
            return;
        ranking.SetRows([], -1);
        ranking.Open25();
        SiegeMenus.Ask(SiegeCode.Ranking, SiegeCode.Clans);
    }

    /// <summary>Shows the state of the siege beside its ranking.</summary>
    public static void ShowSituation()
    {
        Refresh();
        // Only a hidden window is placed, with its right edge 230 short of the screen's; one
        // already open stays where it is.
        if (Main.m_pUISiegeInfo25 is { m_bVisible: false } info)
            info.At(WindowSetUp.Screen.Width - info.GetWidth() - SiegeInfoFromRight, SiegeInfoTop).SetVisible(true);
        Main.m_pUISiegeRank25?.SetRows([], -1);
        Main.m_pUISiegeRank25?.Open25();
        SiegeMenus.Ask(SiegeCode.Ranking, SiegeCode.Clans);
    }

    public static void Refresh()
    {
        if (Main.m_pUISiegeInfo25 is not { } info)
            return;
        info.Set("str_info_3", Q7Lang.L("Castle owner: ", "Kale sahibi: ") + (Main.m_iCastleOwner25 < 1 ? "-" : NameOf(Main.m_iCastleOwner25)));
        info.Set("str_info_1", Q7Lang.L("Siege time [--:--]", "Kuşatma süresi [--:--]"));
        info.Set("str_info_2", Q7Lang.L("Occupation time [--:--]", "İşgal süresi [--:--]"));
    }

    /// <summary>The name of a clan, "#" and its number while it is unknown. That of the castle's owner is asked for.</summary>
    public static string NameOf(int clan)
    {
        if (clan < 1)
            return "";
        if (clan == COffline2622Window.PlayerClanID() && COffline2622Window.PlayerClan() is { Length: > 0 } own)
            return own;
        // A player in view outranks the cache and overwrites it, so the name stays known after
        // that player is gone.
        foreach (var (_, player) in s_pOPMgr!.m_UPCs)
        {
            if (player.m_InfoBase.iKnightsID == clan && player.m_InfoExt.szKnights.Length > 0)
                return Main.m_ClanNames25[clan] = player.m_InfoExt.szKnights;
        }
        if (Main.m_ClanNames25.TryGetValue(clan, out var known))
            return known;
        // Repeated refreshes must not flood the server: a request at time 100 bars the next until
        // 110, and "#" with the number is shown meanwhile.
        if (clan == Main.m_iCastleOwner25 && Utilities.RealTime() >= Main.m_fSahipAdIstek25)
        {
            Main.m_fSahipAdIstek25 = (float)Utilities.RealTime() + SecondsBetweenOwnerRequests;
            SiegeMenus.AskForOwner();
        }
        return FormattableString.Invariant($"#{clan}");
    }

    /// <summary>Takes the name of the clan that holds the castle. In English: "owner's name".</summary>
    public static void TakeName(string name)
    {
        if (Main.m_iCastleOwner25 < 1 || name.Length == 0)
            return;
        Main.m_ClanNames25[Main.m_iCastleOwner25] = COffline2622Siege.OwnerName = name;
        Refresh();
    }

    /// <summary>True when the answer was the ranking or the castle's owner.</summary>
    public static bool Take(byte operation, byte type, Packet pkt)
    {
        // The flag is taken whatever its type. Nothing is read from the packet before false is
        // returned, so the caller can still parse it.
        if (operation == SiegeCode.Flag)
        {
            TakeOwner(pkt);
            return true;
        }
        if (operation != SiegeCode.Ranking || type != SiegeCode.Clans)
            return false;
        ReadRanking(pkt);
        return true;
    }

    private static void TakeOwner(Packet pkt)
    {
        // An answer too short for an owner leaves the stored one unchanged.
        if (pkt.BytesLeft < sizeof(ushort))
            return;
        var owner = pkt.read_ushort();
        var version = pkt.BytesLeft >= sizeof(ushort) ? pkt.read_ushort() : 0;
        Main.m_iCastleOwner25 = owner; // Whose name may have to be asked for now
        COffline2622Siege.OnFlag25(owner, version);
        Refresh();
    }

    private static void ReadRanking(Packet pkt)
    {
        var (rows, own) = (new List<SiegeRank>(), -1);
        // The announced count is only an upper limit; the loop also ends when fewer than four
        // bytes are left.
        for (int left = pkt.read_ushort(); left > 0 && pkt.BytesLeft >= sizeof(int); left--)
        {
            int clan = pkt.read_ushort();
            pkt.read_ushort();
            var name = pkt.readString(pkt.read_ushort());
            pkt.read_byte();
            int kills = pkt.read_ushort();
            pkt.read_byte();
            int rank = pkt.read_byte();
            // Taken before the row is added, so the count equals the index this row will get.
            if (clan > 0 && clan == COffline2622Window.PlayerClanID())
                own = rows.Count;
            Main.m_ClanNames25[clan] = name;
            rows.Add(new(rank, name, kills));
        }
        Main.m_pUISiegeRank25?.SetRows(rows, own);
        Refresh();
    }
}
