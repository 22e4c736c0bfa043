/*
 * Sends the requests for another face, hair, race or nation and handles the answers. The choosing
 * windows call the MsgSend methods; each MsgRecv method records its result in a public field
 * before it acts on it. Hair travels as one number with the style in its low byte. A preview is
 * written into the player's own m_InfoExt, so a refused hair change has to go through
 * CUIHair25.Restore to undo it.
 */
namespace Velquor.Core;

// Another face, hair, race or nation: what is asked for, and the answers.
public partial class CGameProcMain
{
    private const byte ChangeLooks = 1, NationTransferChoice = 2;

    public CUIHair25? m_pUIHair25;
    public CUIChangeRace25? m_pUIChangeRace25;
    public CUINationTransfer25? m_pUINationTransfer25;
    public CUIDisguiseRing? m_pUIDisguiseRing;

    /// <summary>The result of the last change of face and hair, -1 for an answer without one.</summary>
    public int m_iHairResult25 = -100;

    /// <summary>
    /// -100 until the first answer, then the byte that it carried. Here 1 means changed, while the
    /// hair answer uses 0 for success.
    /// </summary>
    public int m_iGenderResult25 = -100;

    /// <summary>How the last nation transfer ended: ten times the operation, and the result.</summary>
    public int m_iNationTransfer25 = -100;

    /// <summary>Shows a face and hair on the player's character. A helmet hides the hair.</summary>
    public void PreviewLook25(int face, int hair)
    {
        if (s_pPlayer is not { } me)
            return;
        (me.m_InfoExt.iFace, me.m_InfoExt.iHair) = (face, hair);
        me.InitFace();
        ApplyHelmet25(me);
    }

    public void MsgSend_ChangeHair25(int face, int hair) =>
        Send(Request(Packets.WIZ_CHANGE_HAIR).U8(ChangeLooks).Text8(s_pPlayer!.IDString()).U8((byte)face).U32(WithOwnColor(hair)));

    [GameMessage(Packets.WIZ_CHANGE_HAIR)]
    public void MsgRecv_ChangeHair25(Packet pkt)
    {
        // An empty answer becomes -1 and so counts as a refusal, because only 0 is success.
        m_iHairResult25 = pkt.BytesLeft > 0 ? pkt.read_byte() : -1;
        if (m_iHairResult25 != 0)
        {
            m_pUIHair25?.Restore();
            MsgOutput(
                Q7Lang.L(
                    "Appearance change failed (an Appearance Change item is required).",
                    "Görünüm değişmedi (Görünüm Değişimi eşyası gerekir)."),
                LineColor.Loss);
            return;
        }
        var own = s_pPlayer!.m_InfoExt;
        // Keep gives the style that was asked for, as iHair may already hold a newer preview;
        // iHair serves when nothing was asked for. The colour is carried over from the old
        // dwHair25.
        own.dwHair25 = WithOwnColor(m_pUIHair25?.Keep() ?? own.iHair);
        MsgOutput(Q7Lang.L("Your appearance has been changed.", "Görünümünüz değişti."), LineColor.Yellow);
    }

    /// <summary>Face and hair are counted from 0. The server counts them from 1 here.</summary>
    public void MsgSend_GenderChange25(int race, int face, int hair) =>
        Send(Request(Packets.WIZ_GENDER_CHANGE).U8(ChangeLooks).U8((byte)race).U8((byte)(face + 1)).U32(WithOwnColor(hair + 1)));

    [GameMessage(Packets.WIZ_GENDER_CHANGE)]
    public void MsgRecv_GenderChange25(Packet pkt)
    {
        const int changed = 1;
        m_iGenderResult25 = pkt.read_byte();
        if (m_iGenderResult25 != changed)
        {
            MsgOutput(
                Q7Lang.L("Gender change failed (a Gender Change item is required).", "Cinsiyet değişmedi (Cinsiyet Değişimi eşyası gerekir)."),
                LineColor.Loss);
            return;
        }
        var race = pkt.read_byte();
        var face = pkt.read_byte();
        var hair = pkt.read_uint();
        // Nothing on the character is written before this check, so a cut answer leaves its looks
        // as they were.
        if (IsCut(pkt))
            return;
        var (info, own) = (s_pPlayer!.m_InfoBase, s_pPlayer.m_InfoExt);
        info.eRace = (sbyte)race;
        own.iFace = face;
        // Only the low byte is the style: 0x0102 gives 2.
        own.iHair = (byte)hair;
        own.dwHair25 = hair;
        ReLook25();
        m_pUIVar?.UpdateAllStates(info, own);
        MsgOutput(Q7Lang.L("Gender changed: ", "Cinsiyet değişti: ") + CUIChangeRace25.RaceName(race), LineColor.Yellow);
    }

    /// <summary>Builds the model of the player's character anew, from its race, face and hair and what it wears.</summary>
    public void ReLook25()
    {
        if (s_pPlayer is { } me && s_pTbl_UPC_Looks.Find((uint)me.Race()) is { } looks)
            BuildOwnModel(me, looks);
    }

    public void MsgSend_NationTransfer25(List<CUINationTransfer25.Chr> characters)
    {
        var request = Request(Packets.WIZ_NATION_TRANSFER).U8(NationTransferChoice).U8(ChangeLooks).U8((byte)characters.Count);
        // The cast keeps the 16 bits of a number that was read as unsigned: 40000 goes out as
        // -25536. The face already counts from 1 here, so nothing is added to it as in the gender
        // request.
        foreach (var one in characters)
            request.I16((short)one.num).Text16(one.name).U8((byte)one.races[one.sel]).U8((byte)one.face).U32(one.hair);
        Send(request);
    }

    [GameMessage(Packets.WIZ_NATION_TRANSFER)]
    public void MsgRecv_NationTransfer25(Packet pkt)
    {
        const int war = 1, list = 1;
        // An answer that ends after the operation gets result 0, which for operation 2 leads to
        // the general failure text.
        var (operation, result) = (pkt.read_byte(), pkt.BytesLeft > 0 ? pkt.read_byte() : (byte)0);
        // Operation 2 with result 7 gives 27.
        m_iNationTransfer25 = operation * 10 + result;
        // Operation 2 with result 1 has two meanings: with more bytes it brings the characters to
        // choose for, with none it reports completion.
        if (operation == NationTransferChoice && result == list && pkt.BytesLeft > 0)
            m_pUINationTransfer25?.Open25(ReadTransferred(pkt));
        else if (operation == war)
            MsgOutput(Q7Lang.L("Nation transfer is not possible during war.", "Savaş sırasında ulus değiştirilemez."), LineColor.Loss);
        else if (operation != NationTransferChoice || result == list)
            MsgOutput(Q7Lang.L("Nation transfer complete. Please log in again.", "Ulus değişimi tamam. Yeniden giriş yapın."), LineColor.Yellow);
        else
            MsgOutput(WhyNoTransfer(result), LineColor.Loss);
    }

    private static uint WithOwnColor(int hair) => HairCode25(hair, HairColor25(s_pPlayer!.m_InfoExt.dwHair25));

    private static List<CUINationTransfer25.Chr> ReadTransferred(Packet pkt)
    {
        const int barbarian = 11, amblet = 14, toDorvask = 1, classesOfANation = 100;
        var characters = new List<CUINationTransfer25.Chr>();
        // Ends at the announced count or when the bytes run out. A cut record is dropped, and
        // those before it are kept.
        for (var left = pkt.read_byte(); left > 0 && pkt.BytesLeft > 0; left--)
        {
            var number = pkt.read_ushort();
            var name = ReadText16(pkt);
            var suggested = pkt.read_byte();
            var nation = pkt.read_byte();
            var job = pkt.read_ushort();
            var face = pkt.read_byte();
            var hair = pkt.read_uint();
            if (IsCut(pkt))
                break;
            // The packet holds the new nation, class and race, but NewRaces goes by the old ones,
            // so they are worked back. To nation 1, job 105 becomes 205, and 205 % 100 = 5 offers
            // race 1. To the other nation only the old race counts: suggestion 12 stands for old
            // race 2, which offers 12 and 13.
            var races = nation == toDorvask
                ? CUINationTransfer25.NewRaces(2, OldRace(suggested), job + classesOfANation, suggested)
                : CUINationTransfer25.NewRaces(1, OldRace(suggested), job - classesOfANation, suggested);
            characters.Add(new() { num = number, name = name, nation = nation, cls = job, face = face, hair = hair, races = races });
        }
        return characters;

        static int OldRace(int suggested) => suggested switch { barbarian => 1, amblet => 6, _ => 2 };
    }

    private static string WhyNoTransfer(int result) => result switch
    {
        2 => Q7Lang.L("A character on this account is in a clan.", "Hesaptaki bir karakter klanda."),
        3 => Q7Lang.L("A character on this account is king.", "Hesaptaki bir karakter kral."),
        5 => Q7Lang.L("Invalid character data.", "Karakter verisi geçersiz."),
        6 => Q7Lang.L("You cannot transfer while transformed.", "Dönüşmüşken ulus değiştirilemez."),
        7 => Q7Lang.L("A Nation Transfer item is required.", "Ulus Değişimi eşyası gerekir."),
        _ => Q7Lang.L("Nation transfer failed.", "Ulus değişimi başarısız."),
    };
}
