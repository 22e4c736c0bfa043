/*
 * Turns the id of a pressed button into an action of the tabs for friends, clan, titles and
 * quests. MobilButton25 tries the quests first, then the fixed ids, then the numbered rows through
 * PressRow, and last hands the press to the state page. The row numbers index the lists that the
 * tabs fill when they are drawn, so a press refers to what was drawn last. True means that the
 * press is used up, even if nothing could be done.
 */
using System.Globalization;

namespace Velquor.Core;

// What the buttons of the design for small screens do.
public sealed partial class CUIVarious
{
    private const string FriendWhisper = "btn_arkadas_pm_", QuestButton = "btn_cgorev_";

    public override bool MobilButton25(string? id, string? act)
    {
        // Stands before the check of the design, because OpenQuests also serves the window without
        // it.
        if (id == QuestsTabButton || act == "chtab:quest")
        {
            OpenQuests();
            return true;
        }
        if (string.IsNullOrEmpty(id) || !MobilVarious25)
            return false;
        var main = CGameProcedure.s_pProcMain;
        switch (id)
        {
            case "btn_arkadas_sil":
                RemoveFriend();
                return true;
            case "btn_arkadas_ekle":
                AddFriend();
                return true;
            case "btn_arkadas_parti":
                InviteFriend();
                return true;
            case "btn_klan_parti":
                if (main != null && InvitedPlayer() is { } name)
                    PartyMessages.Invite(name);
                return true;
            case "btn_klan_davet":
                // The player can't be null behind this check: TargetName gives a name only if
                // s_pPlayer exists and has a target of 0 or more.
                if (main != null && InvitedPlayer() != null)
                    main.MsgSend_KnightsJoin(CGameBase.s_pPlayer!.m_iIDTarget);
                return true;
            case ApplyTitle:
                if (main != null)
                    ChooseTitle(main);
                return true;
            case "btn_unvan_kapak_sifirla":
                main?.MsgSend_AchieveTitle25(0, 0);
                return true;
            case "btn_unvan_yetenek_sifirla":
                main?.MsgSend_AchieveSkillTitle25(0, 0);
                return true;
            default:
                return PressRow(id) || m_pPageState.MobilButton25(id, act);
        }
    }

    // Whoever presses a button to invite without having chosen anybody is told to do so.
    private static string? InvitedPlayer()
    {
        var name = TargetName();
        if (name == null)
            TaskbarButtons.Refuse(Q7Lang.L("Tap the player you want to invite first.", "Önce davet edeceğin oyuncuya dokun."));
        return name;
    }

    private bool PressRow(string id)
    {
        if (Number(id, FriendWhisper) is { } friend)
        {
            // Copied rows keep the ids of the layout's last row: the sixth friend is written under
            // ids ending in 2. The position of the pressed row therefore goes before the number in
            // the id, which counts only when no row is found.
            if (ArkadasSatirSira25() is >= 0 and var pressed)
                friend = pressed;
            if (friend < 0 || friend >= m_MobilArkadasAd25.Count)
                return false;
            COffline2622Whisper.OpenFor(m_MobilArkadasAd25[friend]);
            return true;
        }
        if (Number(id, TitleRow) is { } title)
        {
            PressTitleRow(title);
            return true;
        }
        if (Number(id, QuestButton) is not { } quest)
            return false;
        // A number outside the list opens nothing, but the press still counts as handled.
        if (quest >= 0 && quest < m_MobilGorev25.Count)
            COffline2622QuestMiniTip.ShowInfo(m_MobilGorev25[quest]);
        return true;
    }

    private void OpenQuests()
    {
        if (MobilVarious25)
            MobilSekmeAc25(QuestsTab);
        else
            CGameProcedure.s_pProcMain?.TaskbarButton25("btn_question");
    }

    /// <summary>
    /// Reads the number behind a prefix: "btn_cgorev_2" gives 2. Another prefix, no digits or an
    /// overflow gives null. A minus sign is accepted, so callers check the lower bound too.
    /// </summary>
    private static int? Number(string id, string prefix) =>
        id.StartsWith(prefix, StringComparison.Ordinal) && int.TryParse(id.AsSpan(prefix.Length), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : null;
}
