using System.Globalization;
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.CGameProcedure;

namespace Velquor.Core;

/// <summary>The crests of clans, which the protocol calls marks. Each is asked for once, and kept as a texture named after the clan.</summary>
internal static class ClanMarks
{
    public const int Side = 32, Bytes = 2 * Side * Side;

    private static CGameProcMain Main => s_pProcMain!;

    public static string TextureOf(int clan) => string.Create(CultureInfo.InvariantCulture, $@"offline\clanmark_{clan}.dxt");

    /// <summary>The pixels at the end of an uploaded crest; null when it is too short for them.</summary>
    public static byte[]? PixelsOf(ReadOnlySpan<byte> crest) => crest.Length < Bytes ? null : crest[^Bytes..].ToArray();

    /// <summary>Asks for a crest, unless that was done before.</summary>
    public static void Request(int clan, int version)
    {
        if (clan > 0 && s_pSocket != null && Main.m_OfflineMarkAsked.Add((clan, version)))
            Ask(clan);
    }

    /// <summary>Whether a crest is here. One that is not is asked for.</summary>
    public static bool IsReady(int clan, int version)
    {
        if (clan < 1 || version < 1)
            return false;
        var isReady = Main.m_OfflineMarkVersions.GetValueOrDefault(clan) == version;
        if (!isReady)
            Request(clan, version);
        return isReady;
    }

    /// <summary>Shows the player's crest on the clan's page, or asks for it.</summary>
    public static void ShowOwn()
    {
        var (clan, version) = (s_pPlayer!.m_InfoBase.iKnightsID, s_pPlayer.m_iOfflineMarkVersion);
        if (clan < 1 || version < 1 || Main.m_pUIOfflineKnightsPage is not { } page)
            return;
        if (Main.m_OfflineMarkVersions.GetValueOrDefault(clan) == version)
            Show(page.GetChildByID<CQ7UIImage>("img_symbol"), MarkTex25(clan));
        else
            Ask(clan);
    }

    /// <summary>Shows the capes of a clan again, after its crest or paint changed.</summary>
    public static void RefreshCapes(int clan)
    {
        foreach (var member in AllOfClan(clan))
            member.OfflineCapeApply();
    }

    public static void Ask(int clan) => SendKnights(ClanCode.Mark, body => body.U16((ushort)clan));

    public static void Show(CQ7UIImage? image, string texture)
    {
        image?.SetTex(texture);
        image?.SetUVRect(0, 0, 1, 1);
    }

    public static void Register(string texture, byte[] pixels) =>
        OfflineUI.RegisterTexture(texture, Side, Side, OfflineUI.FromA1R5G5B5(pixels, Side * Side));

    // The player's character too.
    public static IEnumerable<CPlayerBase> AllOfClan(int clan)
    {
        var others = ClanReplies.OthersOfClan(clan);
        return s_pPlayer is { } me && clan > 0 && me.m_InfoBase.iKnightsID == clan ? others.Prepend<CPlayerBase>(me) : others;
    }

    public static void SetVersion(int clan, int version)
    {
        foreach (var member in AllOfClan(clan))
            member.m_iOfflineMarkVersion = version;
    }

    public static void Take(Packet packet)
    {
        var result = packet.read_short();
        packet.read_short();
        var clan = packet.read_short();
        var version = packet.read_short();
        var length = packet.read_ushort();
        if (result != 1 || clan < 1 || length > packet.BytesLeft || PixelsOf(packet.contents.Slice(packet.rpos, length)) is not { } pixels)
            return;
        Keep(clan, version, pixels);
    }

    public static void Keep(int clan, int version, byte[] pixels)
    {
        Register(TextureOf(clan), pixels);
        Main.m_OfflineMarkVersions[clan] = version;
        SetVersion(clan, version); // It may be newer than the characters know, and asking for theirs would bring this one again
        if (clan == s_pPlayer!.m_InfoBase.iKnightsID)
        {
            ShowOwn();
            ClanMembership.RefreshWindow();
        }
        RefreshCapes(clan);
        COffline2622VoteBoard.OnMarkReceived(clan);
    }

    // A later clan may get the same number.
    public static void Remove(int clan)
    {
        Main.m_OfflineMarkVersions.Remove(clan);
        Main.m_OfflineMarkAsked.RemoveWhere(asked => asked.Clan == clan);
    }
}
