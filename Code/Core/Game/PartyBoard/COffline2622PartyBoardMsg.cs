using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Where a player writes his note for the party board. A leader also marks the classes that he needs.</summary>
public sealed class COffline2622PartyBoardMsg : COffline2622Window
{
    private const int LongestNote = 15, MoveBar = 40;
    private const byte NewerBoard = 0, SeeksParty = 1, SeeksMembers = 4;

    // Both by the bit of the class.
    private static readonly string[] CLASS_BTNS = ["btn_warrior", "btn_rogue", "btn_mage", "btn_priest"];
    private static readonly string[] s_classNames = ["Warrior", "Rogue", "Mage", "Priest"];

    public static COffline2622PartyBoardMsg? s_pLeader, s_pPersonal;

    private bool m_bLeader;
    private int m_iClasses, m_iPage;

    private CQ7UIEdit? Note => Find<CQ7UIEdit>("edit_message");

    public static bool IsPartyLeader() => CGameBase.s_pPlayer is { } own && COffline2622Commander.Party()?.MobilLider82(own.IDNumber()) == true;

    /// <param name="isLeader">Which of the two editors.</param>
    /// <param name="page">The board's page, which is asked for again afterwards.</param>
    public static void Open2622(bool isLeader, int page)
    {
        ref var window = ref isLeader ? ref s_pLeader : ref s_pPersonal;
        window = Made(window, isLeader ? @"ui\re_partyboard_message.uif" : @"ui\re_partyboard_message_2.uif", MoveBar);
        if (window == null)
            return;
        window.m_bLeader = isLeader;
        window.m_iClasses = 0;
        window.m_iPage = Math.Max(0, page);
        window.ShowAll(false, "btn_ostrel", "btn_amblet");
        window.ShowClasses();
        window.Note?.SetMaxString(LongestNote);
        window.Note?.SetString("");
        window.Open();
        window.Note?.SetFocus();
    }

    public static string ClassesText(int mask) =>
        string.Join(", ", s_classNames.Where((_, bit) => (mask >> bit & 1) != 0).DefaultIfEmpty("Any").Select(name => Q7Lang.Ui(name)));

    public void ShowClasses()
    {
        foreach (var (bit, id) in CLASS_BTNS.Index())
            Find(id)?.SetState((m_iClasses >> bit & 1) != 0 ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (Array.FindIndex(CLASS_BTNS, sender.HasId) is >= 0 and var bit)
        {
            m_iClasses ^= 1 << bit;
            ShowClasses();
        }
        else if (sender.HasId("btn_ok"))
        {
            Announce(Note?.GetString().Trim() ?? "");
        }
        else if (sender.HasId("btn_cencel"))
        {
            Close();
        }
        else
        {
            return base.OnButton(id, sender);
        }
        return true;
    }

    public override bool OnEditReturn(CQ7UIEdit edit)
    {
        Announce(edit.GetString().Trim());
        return true;
    }

    private void Announce(string note)
    {
        if (note.Length is 0 or > LongestNote)
        {
            SystemMsg(Q7Lang.Ui("The message must be 1-15 letters."));
            return;
        }
        if (m_bLeader && m_iClasses == 0)
        {
            SystemMsg(Q7Lang.Ui("Choose the classes you need."));
            return;
        }
        const int filters = 3;
        var request = PacketWriter.Of(Packets.WIZ_PARTY_BBS).U8(NewerBoard);
        CGameProcMain.Send(m_bLeader
            ? request.U8(SeeksMembers).U16((ushort)m_iClasses).U16((ushort)m_iPage).Text16(note)
            : request.U8(SeeksParty).Text8(note).U16((ushort)m_iPage).Skip(filters));
        CGameProcedure.s_pProcMain?.m_pUIPartyBBS.RefreshList25(m_iPage);
        Close();
    }

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter()
    {
        s_pLeader?.Dispose();
        s_pPersonal?.Dispose();
        s_pLeader = s_pPersonal = null;
    }
}
