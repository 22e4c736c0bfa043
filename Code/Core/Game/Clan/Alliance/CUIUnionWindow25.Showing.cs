/*
 * Redraws the alliance window from what it knows: the clans, the selection and the notice. Show25
 * fills the head, hands each Column its clan or null, and then decides from the player's duty and
 * clan which buttons show. It changes none of that state, so code that does must call it
 * afterwards. MobilDuzen25 comes last, because on small screens it works on the visibility that
 * Show25 has just set.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The head of the window, its columns, and the buttons that a duty allows.
public sealed partial class CUIUnionWindow25
{
    public void Show25()
    {
        // A missing player counts as grade 0, and grades or clan IDs below 1 show as blanks.
        var (clan, grade) = (COffline2622Window.PlayerClanID(), CGameBase.s_pPlayer?.m_InfoExt.iKnightsGrade ?? 0);
        Set(m_pName, clan < 1 ? "" : COffline2622Window.PlayerClan());
        Set(m_pGrade, grade < 1 ? "" : grade.ToString(CultureInfo.InvariantCulture));
        Set(m_pDuty, ClanDuty.Name(ClanDuty.Own));
        Set(m_pNotice, m_szNotice25);
        // Each run of digits in the layout's words gives way to the count: "Clans 12" with three
        // clans becomes "Clans 3". The template itself stays unchanged, so the next redraw can
        // start from it again.
        Set(m_pCount, Digits().Replace(m_szCountFmt, m_Clans25.Count.ToString(CultureInfo.InvariantCulture)));
        // Columns past the end of the list get null and go blank. A selection of -1 equals no
        // index, so nothing is highlighted.
        foreach (var (index, column) in _columns.Index())
            column?.Show(m_Clans25.ElementAtOrDefault(index), index == m_iSel25);

        // A chief whose clan leads sees remove and notice, a chief of another allied clan sees
        // leave, and other members see none of the three.
        var (speaks, leads) = (m_Clans25.Count > 0 && IAmLeader25, IAmMain25);
        COffline2622Window.Show(this, "btn_knights_remove", speaks && leads);
        COffline2622Window.Show(this, "btn_knights_notice", speaks && leads);
        COffline2622Window.Show(this, "btn_knights_leave", speaks && !leads);
        MobilDuzen25(m_Clans25.Count > 0);
    }

    /// <summary>The clans with the duties and names of their members, in one line.</summary>
    public string Cols25() => string.Concat(m_Clans25.Select(clan =>
        $"{clan.Name}[{string.Concat(clan.Members.Select(member => $"{member.Duty}:{member.Name} "))}],"));

    /// <summary>Whether the buttons that remove a clan, leave and write the notice are visible.</summary>
    public string Buttons25() => string.Join('|', F("btn_knights_remove")?.m_bVisible, F("btn_knights_leave")?.m_bVisible, F("btn_knights_notice")?.m_bVisible);

    /// <summary>Arranges the buttons on small screens. Düzen: layout.</summary>
    public void MobilDuzen25(bool inAlly)
    {
        if (!COfflineUI.Mobil25)
            return;
        // Where the layout has no offer button, the refresh button is cloned at its own place
        // under the new id. The search for an existing one keeps later redraws from adding
        // another.
        if (F("btn_ally_teklif") == null && F("btn_knights_refresh") is { } refresh
            && COfflineUI.CloneAt(refresh, refresh.m_pParent, refresh.m_rcRegion.left, refresh.m_rcRegion.top, "btn_ally_teklif") is { } offer)
            UiNative25.CloneRenamed?.Invoke(offer);
        foreach (var id in (ReadOnlySpan<string>)["btn_state", "btn_clan", "btn_friends", "btn_force"])
            COffline2622Window.Show(this, id, false);
        // A chief without an alliance may offer to found one. Within an alliance, only the chief
        // of the leading clan may invite.
        COffline2622Window.Show(this, "btn_ally_teklif", IAmLeader25 && (!inAlly || IAmMain25));
        foreach (var id in (ReadOnlySpan<string>)["btn_knights_leave", "btn_knights_remove", "btn_knights_notice", "btn_ally_teklif"])
        {
            // Buttons that were hidden above are passed over, so this does not bring them back.
            if (F(id) is { m_bVisible: true } button)
                UiNative25.Nodes?.Unhide(button);
        }
    }

    [GeneratedRegex("[0-9]+")]
    private static partial Regex Digits();

    /// <summary>
    /// The controls of one column, looked up once when it is made. A layout may lack some of them,
    /// so each use allows for null.
    /// </summary>
    private sealed class Column
    {
        private readonly CQ7UIBase? _select;
        private readonly CQ7UIString? _name;
        private readonly (CQ7UIBase? Group, CQ7UIString? Duty, CQ7UIString? Name)[] _rows;

        public Column(CQ7UIBase? group, CQ7UIBase? select)
        {
            (_select, _name) = (select, COffline2622Window.Str(group, "text_knights_name"));
            // Row ids run from grp_member_list_0 to grp_member_list_3, as ROWS25 is 4.
            _rows = [.. Enumerable.Range(0, ROWS25).Select(row => Row(F(group, $"grp_member_list_{row}")))];

            static (CQ7UIBase?, CQ7UIString?, CQ7UIString?) Row(CQ7UIBase? row) =>
                (row, COffline2622Window.Str(row, "text_duty"), COffline2622Window.Str(row, "text_character"));
        }

        public void Show(Clan25? clan, bool isSelected)
        {
            _select?.SetState(clan != null && isSelected ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
            _name?.SetString(clan?.Name ?? "");
            foreach (var (index, row) in _rows.Index())
            {
                // With no clan the comparison with null is false, so the rows hide and the code
                // below never meets a null clan. Two members show rows 0 and 1 and hide 2 and 3;
                // members beyond the fourth have no row.
                var isShown = index < clan?.Members.Count;
                row.Group?.SetVisible(isShown);
                if (!isShown)
                    continue;
                var (duty, name) = clan!.Members[index];
                // The server's number for a duty must pass through Duty25 before ClanDuty can name
                // it.
                row.Duty?.SetString(ClanDuty.Name(CGameProcMain.Duty25(duty)));
                row.Name?.SetString(name);
            }
        }
    }
}
