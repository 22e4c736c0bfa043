using static Velquor.Core.LineColor;

namespace Velquor.Core;

// What the panel's buttons do.
public sealed partial class CUIMobilIlan25
{
    private const float SecondsBetweenRequests = 10;

    // The leader who was asked last, and until when he is not asked again
    private static (string Leader, float Until) s_asked;

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        if (PM == null)
            return false;
        switch (szID)
        {
            case "btn_ilan_ver":
                if (Partide79)
                    Tell(Q7Lang.L("You cannot post an ad while you are in a party.", "Partide olduğunuz için ilan veremezsiniz."), Loss);
                else if (Pano is { } forNote)
                    COffline2622PartyBoardMsg.Open2622(false, forNote.MobilSayfa25);
                return true;
            case "btn_ilan_kaldir":
                if (Pano is { } board)
                {
                    board.MsgSend_RegisterCancel25();
                    Iste(board.MobilSayfa25);
                }
                return true;
            case "btn_yenile79":
                Yenile79();
                return true;
            case KindChoice:
                m_iTur = (m_iTur + 1) % Kinds;
                AskAnew();
                return true;
            case ZoneChoice:
                m_bBolge = !m_bBolge;
                AskAnew();
                return true;
            case LevelChoice:
                m_iAlt = 0;
                m_iSvSuz = (m_iSvSuz + 1) % s_SvAralik.Length;
                Ciz();
                return true;
            case AutoJoin:
                OtoKatil25 = !OtoKatil25;
                Ciz();
                Tell(OtoKatil25
                    ? Q7Lang.L("Auto join on: while your ad is up, party invitations are accepted automatically.",
                        "Otomatik katıl açık: ilanın dururken gelen parti davetleri sormadan kabul edilir.")
                    : Q7Lang.L("Auto join off.", "Otomatik katıl kapalı."), Yellow);
                return true;
            case "btn_sayfa_onceki" or "btn_sayfa_sonraki":
                Turn(szID == "btn_sayfa_sonraki" ? 1 : -1);
                return true;
            case "btn_katil" or "btn_pm":
                if (EntryAt(pNode, out var name, out var isParty))
                    Address(name, isParty, whispers: szID == "btn_pm");
                return true;
            default:
                return false;
        }
    }

    private static void Address(string name, bool isParty, bool whispers)
    {
        if (whispers)
        {
            (PmHedef, s_fPmAn) = (name, TimeGet());
            COffline2622Whisper.OpenFor(name);
        }
        else if (isParty)
        {
            AskToJoin(name);
        }
        else if (Partide79 && !COffline2622PartyBoardMsg.IsPartyLeader())
        {
            Tell(Q7Lang.L("Only the party leader can invite.", "Partidesin ve lider değilsin: davet gönderemezsin."), Loss);
        }
        else if (PM!.m_pUIPartyOrForce.MemberCount() >= SeatsOfAParty)
        {
            Tell(Q7Lang.L("Your party is full.", "Partin dolu (8 / 8)."), Loss);
        }
        else
        {
            PartyMessages.Invite(name);
        }
    }

    // No message of the server's does that, so the leader is asked in words.
    private static void AskToJoin(string leader)
    {
        if (Partide79)
        {
            Tell(Q7Lang.L("You are already in a party.", "Zaten bir partidesin."), Loss);
            return;
        }
        var job = "";
        if (CGameBase.s_pPlayer is { } own)
            CGameBase.GetTextByClass(own.m_InfoBase.eClass, out job);
        var request = Q7Lang.Fill(Q7Lang.L("[Party board] I'd like to join your party (Lv. {0} {1}).", "[Parti panosu] Partine katılmak istiyorum (Sv. {0} {1})."),
            OwnLevel, job);
        if (leader == s_asked.Leader && TimeGet() < s_asked.Until)
        {
            Tell(Q7Lang.Fill(Q7Lang.L("You have just asked {0}.", "{0} adlı lidere az önce sordun."), leader), Yellow);
            return;
        }
        if (!PM!.SendWhisperBeside(leader, request))
            return;
        s_asked = (leader, TimeGet() + SecondsBetweenRequests);
        COffline2622Whisper.Outgoing(leader, request);
        Tell(Q7Lang.Fill(Q7Lang.L("Join request sent to {0}.", "{0} adlı lidere katılma isteği gönderildi."), leader), Yellow);
    }

    // Whose announcement a row shows; false for the player's own.
    private bool EntryAt(CQ7UIBase control, out string name, out bool isParty)
    {
        (name, isParty) = ("", false);
        return Pano is { } board && m_Rows?.IndexOf(control) is >= 0 and var row && Kapasite * m_iAlt + row is var place && place < m_Gorunen.Count
            && board.MobilSatir25(m_Gorunen[place], out name, out _, out _, out _, out isParty) && !IsOwn(name);
    }

    private void Turn(int step)
    {
        if (m_iAlt + step >= 0 && m_iAlt + step < Screens)
        {
            m_iAlt += step;
            Ciz();
        }
        else if (Pano is { } board && board.MobilSayfa25 + step is >= 0 and var page && page < board.MobilSayfaSayisi25)
        {
            Iste(page);
        }
    }
}
