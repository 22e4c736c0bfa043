using System.Text;
using static System.FormattableString;
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.CGameProcedure;

namespace Velquor.Core;

/// <summary>How a chief gives his clan a crest: permission, a picture of his own, a look at it, and the upload.</summary>
internal static class CrestUpload
{
    private const uint CrestFileText = 12620, CrestDoneText = 7610, CrestFailedText = 7611, CrestQuestionText = 7617, CrestPriceText = 2733;
    private const int CrestPrice = 5_000_000;
    private const short CrestDone = 1, CrestTooDear = 14;
    private const string CrestPreviewTexture = @"offline\clanmark_preview.dxt";

    // The picture that was sent last: until its answer comes, the player may look at another.
    private static byte[]? s_uploadedCrest;

    private static CGameProcMain Main => s_pProcMain!;

    /// <summary>A crest as it is uploaded: a texture file that also names the clan.</summary>
    public static byte[] FileOf(byte[] pixels)
    {
        const byte textureVersion = 4;
        const uint a1r5g5b5 = 25, noMipMaps = 0;
        var me = s_pPlayer!;
        var name = Encoding.ASCII.GetBytes(Invariant($@"symbol_us\s_{me.Nation()}_{me.m_InfoBase.iKnightsID}_{me.m_iOfflineMarkVersion + 1}.dxt"));
        return new PacketWriter().I32(name.Length).Bytes(name).Bytes("QTF"u8).U8(textureVersion)
            .U32(ClanMarks.Side).U32(ClanMarks.Side).U32(a1r5g5b5).U32(noMipMaps).I32(me.m_InfoBase.iKnightsID)
            .Bytes(pixels.AsSpan(0, Math.Min(pixels.Length, ClanMarks.Bytes))).ToArray();
    }

    /// <summary>Reads the player's picture and shows it. One that does not fit leaves everything as it was.</summary>
    public static void Preview()
    {
        var name = OfflineUI.Text(CrestFileText);
        var file = FileIO.FileSource?.Invoke($@"Symbol\{(name.Length > 0 ? name : "symbol.bmp")}");
        if (OfflineUI.ReadBmp(file, out var width, out var height) is not { } picture || (width, height) != (ClanMarks.Side, ClanMarks.Side))
        {
            Main.MsgOutput(OfflineUI.Text(CrestFailedText), LineColor.Loss);
            return;
        }
        Main.m_OfflinePendingSymbol = OfflineUI.ToA1R5G5B5(picture);
        ClanMarks.Register(CrestPreviewTexture, Main.m_OfflinePendingSymbol);
        Main.m_pUIOfflineCrest?.SetVisible(false);
        ClanMarks.Show(Main.m_pUIOfflineCrestChr?.m_pImgSymbol, CrestPreviewTexture);
        Main.m_pUIOfflineCrestChr?.SetVisible(true);
    }

    public static void Ask()
    {
        if (Main.m_OfflinePendingSymbol != null)
            MessageBoxPost(OfflineUI.Text(CrestQuestionText), "", Q7UIDef.MB_YESNO, BEHAVIOR_OFFLINE_KNIGHTS_MARK);
    }

    public static void Upload(byte[] pixels)
    {
        var crest = FileOf(s_uploadedCrest = pixels);
        SendKnights(ClanCode.CrestUpload, body => body.U16((ushort)crest.Length).Bytes(crest));
        Main.m_pUIOfflineCrestChr?.SetVisible(false);
    }

    public static void TakePermission(Packet packet)
    {
        if (packet.read_short() == CrestDone)
            Main.m_pUIOfflineCrest?.SetVisible(true);
        else
            Main.MsgOutput(OfflineUI.Text(CrestFailedText), LineColor.Loss);
    }

    // All members hear it. Only the chief who sent the picture need not ask for it.
    public static void TakeNew(Packet packet)
    {
        var result = packet.read_short();
        var version = packet.read_short();
        var uploaded = s_uploadedCrest;
        s_uploadedCrest = null;
        if (result != CrestDone || IsCut(packet))
        {
            Main.MsgOutput(result == CrestTooDear ? OfflineUI.Text(CrestPriceText, CrestPrice) : OfflineUI.Text(CrestFailedText), LineColor.Loss);
            return;
        }
        var clan = s_pPlayer!.m_InfoBase.iKnightsID;
        if (clan < 1)
            return;
        if (uploaded != null)
        {
            ClanMarks.Keep(clan, version, uploaded);
        }
        else
        {
            ClanMarks.Remove(clan);
            ClanMarks.SetVersion(clan, version);
            ClanMarks.ShowOwn();
            ClanMarks.RefreshCapes(clan);
        }
        Main.MsgOutput(OfflineUI.Text(CrestDoneText), LineColor.Yellow);
    }

    [Reset(Lifetime.Character)]
    private static void Forget() => s_uploadedCrest = null;
}
