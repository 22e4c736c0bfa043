using System.Globalization;

namespace Velquor.Core;

// The crests of clans, which the protocol calls marks. Each is asked for once, and kept as a texture named after the clan.
public partial class CGameProcMain
{
    private const int MarkSide = 32, MarkBytes = 2 * MarkSide * MarkSide;

    /// <summary>The version of each crest that is here, by its clan.</summary>
    public readonly Dictionary<int, int> m_OfflineMarkVersions = [];

    private readonly HashSet<(int Clan, int Version)> m_OfflineMarkAsked = [];

    public static string OfflineMarkTexName(int clan) => string.Create(CultureInfo.InvariantCulture, $@"offline\clanmark_{clan}.dxt");

    /// <inheritdoc cref="OfflineMarkTexName"/>
    public static string MarkTex25(int clan) => OfflineMarkTexName(clan);

    /// <summary>The pixels at the end of an uploaded crest; null when it is too short for them.</summary>
    public static byte[]? MarkPixels25(ReadOnlySpan<byte> crest) => crest.Length < MarkBytes ? null : crest[^MarkBytes..].ToArray();

    /// <summary>Asks for a crest, unless that was done before.</summary>
    public void OfflineRequestMark(int clan, int version)
    {
        if (clan > 0 && s_pSocket != null && m_OfflineMarkAsked.Add((clan, version)))
            AskForMark(clan);
    }

    /// <summary>Whether a crest is here. One that is not is asked for.</summary>
    public bool MarkReady25(int clan, int version)
    {
        if (clan < 1 || version < 1)
            return false;
        var isReady = m_OfflineMarkVersions.GetValueOrDefault(clan) == version;
        if (!isReady)
            OfflineRequestMark(clan, version);
        return isReady;
    }

    /// <summary>Shows the own crest on the clan's page, or asks for it.</summary>
    public void OfflineShowOwnMark()
    {
        var (clan, version) = (s_pPlayer!.m_InfoBase.iKnightsID, s_pPlayer.m_iOfflineMarkVersion);
        if (clan < 1 || version < 1 || m_pUIOfflineKnightsPage is not { } page)
            return;
        if (m_OfflineMarkVersions.GetValueOrDefault(clan) == version)
            ShowMark(page.GetChildByID<CQ7UIImage>("img_symbol"), MarkTex25(clan));
        else
            AskForMark(clan);
    }

    /// <summary>Shows the capes of a clan again, after its crest or paint changed.</summary>
    public void OfflineRefreshClanCapes(int clan)
    {
        foreach (var member in AllOfClan(clan))
            member.OfflineCapeApply();
    }

    internal static void AskForMark(int clan) => SendKnights(ClanCode.Mark, body => body.U16((ushort)clan));

    private static void ShowMark(CQ7UIImage? image, string texture)
    {
        image?.SetTex(texture);
        image?.SetUVRect(0, 0, 1, 1);
    }

    private static void RegisterMark(string texture, byte[] pixels) =>
        OfflineUI.RegisterTexture(texture, MarkSide, MarkSide, OfflineUI.FromA1R5G5B5(pixels, MarkSide * MarkSide));

    // The own character too.
    private static IEnumerable<CPlayerBase> AllOfClan(int clan) =>
        s_pPlayer is { } me && clan > 0 && me.m_InfoBase.iKnightsID == clan ? OthersOfClan(clan).Prepend<CPlayerBase>(me) : OthersOfClan(clan);

    private static void SetMarkVersion(int clan, int version)
    {
        foreach (var member in AllOfClan(clan))
            member.m_iOfflineMarkVersion = version;
    }

    private void TakeMark(Packet packet)
    {
        var (result, _, clan, version, length) =
            (packet.read_short(), packet.read_short(), packet.read_short(), packet.read_short(), packet.read_ushort());
        if (result != 1 || clan < 1 || length > packet.BytesLeft || MarkPixels25(packet.contents.Slice(packet.rpos, length)) is not { } pixels)
            return;
        KeepMark(clan, version, pixels);
    }

    private void KeepMark(int clan, int version, byte[] pixels)
    {
        RegisterMark(OfflineMarkTexName(clan), pixels);
        m_OfflineMarkVersions[clan] = version;
        SetMarkVersion(clan, version); // It may be newer than the characters know, and asking for theirs would bring this one again
        if (clan == s_pPlayer!.m_InfoBase.iKnightsID)
        {
            OfflineShowOwnMark();
            RefreshClanWindow();
        }
        OfflineRefreshClanCapes(clan);
        COffline2622VoteBoard.OnMarkReceived(clan);
    }

    // A later clan may get the same number.
    private void ForgetMark(int clan)
    {
        m_OfflineMarkVersions.Remove(clan);
        m_OfflineMarkAsked.RemoveWhere(asked => asked.Clan == clan);
    }

    private void ForgetClanMarks()
    {
        m_OfflineMarkVersions.Clear();
        m_OfflineMarkAsked.Clear();
    }
}
