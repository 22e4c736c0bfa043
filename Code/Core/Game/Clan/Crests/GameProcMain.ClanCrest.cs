using System.Text;
using static System.FormattableString;

namespace Velquor.Core;

// How a chief gives his clan a crest: permission, a picture of his own, a look at it, and the upload.
public partial class CGameProcMain
{
    private const uint CrestFileText = 12620, CrestDoneText = 7610, CrestFailedText = 7611, CrestQuestionText = 7617, CrestPriceText = 2733;
    private const int CrestPrice = 5_000_000;
    private const short CrestDone = 1, CrestTooDear = 14;
    private const string CrestPreviewTexture = @"offline\clanmark_preview.dxt";

    public CUIKnightsCrest? m_pUIOfflineCrest, m_pUIOfflineCrestChr;

    /// <summary>The picture of a crest that waits for the player's yes, two bytes a pixel.</summary>
    public byte[]? m_OfflinePendingSymbol;

    // The picture that was sent last: until its answer comes, the player may look at another.
    private byte[]? _uploadedCrest;

    public static void MsgSend_KnightsMarkVersionReq() => SendKnights(ClanCode.CrestPermission);

    /// <summary>A crest as it is uploaded: a texture file that also names the clan.</summary>
    public static byte[] MarkBlob25(byte[] pixels)
    {
        const byte textureVersion = 4;
        const uint a1r5g5b5 = 25, noMipMaps = 0;
        var me = s_pPlayer!;
        var name = Encoding.ASCII.GetBytes(Invariant($@"symbol_us\s_{me.Nation()}_{me.m_InfoBase.iKnightsID}_{me.m_iOfflineMarkVersion + 1}.dxt"));
        return new PacketWriter().I32(name.Length).Bytes(name).Bytes("QTF"u8).U8(textureVersion)
            .U32(MarkSide).U32(MarkSide).U32(a1r5g5b5).U32(noMipMaps).I32(me.m_InfoBase.iKnightsID)
            .Bytes(pixels.AsSpan(0, Math.Min(pixels.Length, MarkBytes))).ToArray();
    }

    /// <summary>Reads the player's picture and shows it. One that does not fit leaves everything as it was.</summary>
    public void OfflineCrestPreview()
    {
        var name = OfflineUI.Text(CrestFileText);
        var file = FileIO.FileSource?.Invoke($@"Symbol\{(name.Length > 0 ? name : "symbol.bmp")}");
        if (OfflineUI.ReadBmp(file, out var width, out var height) is not { } picture || (width, height) != (MarkSide, MarkSide))
        {
            MsgOutput(OfflineUI.Text(CrestFailedText), LineColor.Loss);
            return;
        }
        m_OfflinePendingSymbol = OfflineUI.ToA1R5G5B5(picture);
        RegisterMark(CrestPreviewTexture, m_OfflinePendingSymbol);
        m_pUIOfflineCrest?.SetVisible(false);
        ShowMark(m_pUIOfflineCrestChr?.m_pImgSymbol, CrestPreviewTexture);
        m_pUIOfflineCrestChr?.SetVisible(true);
    }

    public void OfflineCrestApplyAsk()
    {
        if (m_OfflinePendingSymbol != null)
            MessageBoxPost(OfflineUI.Text(CrestQuestionText), "", Q7UIDef.MB_YESNO, BEHAVIOR_OFFLINE_KNIGHTS_MARK);
    }

    private void UploadCrest(byte[] pixels)
    {
        var crest = MarkBlob25(_uploadedCrest = pixels);
        SendKnights(ClanCode.CrestUpload, body => body.U16((ushort)crest.Length).Bytes(crest));
        m_pUIOfflineCrestChr?.SetVisible(false);
    }

    private void TakeCrestPermission(Packet packet)
    {
        if (packet.read_short() == CrestDone)
            m_pUIOfflineCrest?.SetVisible(true);
        else
            MsgOutput(OfflineUI.Text(CrestFailedText), LineColor.Loss);
    }

    // All members hear it. Only the chief who sent the picture need not ask for it.
    private void TakeNewCrest(Packet packet)
    {
        var (result, version, uploaded) = (packet.read_short(), packet.read_short(), _uploadedCrest);
        _uploadedCrest = null;
        if (result != CrestDone || IsCut(packet))
        {
            MsgOutput(result == CrestTooDear ? OfflineUI.Text(CrestPriceText, CrestPrice) : OfflineUI.Text(CrestFailedText), LineColor.Loss);
            return;
        }
        var clan = s_pPlayer!.m_InfoBase.iKnightsID;
        if (clan < 1)
            return;
        if (uploaded != null)
        {
            KeepMark(clan, version, uploaded);
        }
        else
        {
            ForgetMark(clan);
            SetMarkVersion(clan, version);
            OfflineShowOwnMark();
            OfflineRefreshClanCapes(clan);
        }
        MsgOutput(OfflineUI.Text(CrestDoneText), LineColor.Yellow);
    }
}
