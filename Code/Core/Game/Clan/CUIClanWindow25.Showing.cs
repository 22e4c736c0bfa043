/*
 * Draws the window from the present member list and the player's state. Refresh25 is the one entry
 * for this: it writes the head, brings scroll position and selection back into range, fills the
 * rows, then sets the duty buttons, the tab and the crest. Code that changes m_iTop25 or m_iSel25
 * calls it afterwards to make the change visible. The static text methods turn grade, premium time
 * and last login into words and change no state.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The head of the window, its rows, and the buttons that a duty allows.
public sealed partial class CUIClanWindow25
{
    private const uint DaysAgoText = 30010, HoursAgoText = 30011, OnlineText = 30012, NeverSeenText = 30013;
    private const uint OnlineCountText = 30024, MemberCountText = 30033, SiegeText = 44652;
    private const uint TrainingText = 15700, AccreditedText = 15701, RoyalText = 15702;
    private const int FirstRoyalFlag = 8, IconsOfANation = 5, SecondNationsClasses = 200;
    private const int MinutesAnHour = 60, HoursADay = 24, SecondsAnHour = 3600;
    private const string Nothing = "--";

    // By the last two digits of the class, from 1 on.
    private static readonly int[] s_classIcons = [0, 1, 2, 3, 0, 0, 1, 1, 2, 2, 3, 3, 4, 4, 4];

    public static string LastAccess25(__KnightsMemberInfo member)
    {
        // Being online comes before the login time, so a connected member without a recorded login
        // still reads as online.
        if (member.iConnected != 0 || member.dwLastLogin25 == 0)
            return CUIClanSub25.T(member.iConnected != 0 ? OnlineText : NeverSeenText);
        // Whole hours, rounded down; a login that lies ahead of the local clock counts as 0. From
        // 24 hours on days are shown, also rounded down: 90 minutes read as 1 hour, 47 hours as 1
        // day.
        var hours = (int)Math.Max(0, (DateTimeOffset.UtcNow.ToUnixTimeSeconds() - member.dwLastLogin25) / SecondsAnHour);
        return hours >= HoursADay ? OfflineUI.Text(DaysAgoText, hours / HoursADay) : OfflineUI.Text(HoursAgoText, hours);
    }

    /// <summary>Which of a row's ten pictures shows a class; -1 for none.</summary>
    public static int ClassIcon25(byte job)
    {
        // The last two digits choose the entry, and classes from 200 on use the second five
        // pictures. For 208 the index is 7, the entry 1 and the picture 6. For 100 the index is -1
        // and for 116 it is 15, past the end, so both give -1.
        var kind = job % 100 - 1;
        return kind < 0 || kind >= s_classIcons.Length ? -1 : s_classIcons[kind] + (job >= SecondNationsClasses ? IconsOfANation : 0);
    }

    public static string GradeText25()
    {
        if (CGameBase.s_pPlayer is not { m_InfoBase.iKnightsID: > 0 } me)
            return Nothing;
        var grade = Math.Max(1, me.m_InfoExt.iKnightsGrade);
        // The first arm that fits wins, so the highest limit has to come first.
        var (id, standing) = me.m_iOfflineKnightsFlag switch
        {
            >= FirstRoyalFlag => (RoyalText, "Royal"),
            >= CUIClanPoint25.FirstAccreditedFlag => (AccreditedText, "Accredited"),
            _ => (TrainingText, "Training"),
        };
        // Falls back to English words, such as "Training Knight 3 grade", when the numbered text
        // comes back empty.
        return OfflineUI.Text(id, grade) is { Length: > 0 } text ? text : $"{standing} Knight {grade} grade";
    }

    public static string PremiumText25()
    {
        var minutes = Main?.ClanPremiumKalanDk25() ?? 0;
        // 1,500 minutes are 25 hours, hence 1 day and 1 hour. Minutes appear only below one day:
        // 90 minutes give 0 days, 1 hour and 30 minutes.
        var (days, hours) = Math.DivRem(minutes / MinutesAnHour, HoursADay);
        return minutes < 1 ? Q7Lang.L("  ·  No premium", "  ·  Premium yok")
            : days == 0 ? Format(Q7Lang.L("  ·  Premium: {0} h {1} min", "  ·  Premium: {0} sa {1} dk"), hours, minutes % MinutesAnHour)
            : Format(Q7Lang.L("  ·  Premium: {0} d {1} h", "  ·  Premium: {0} gün {1} sa"), days, hours);
    }

    public void Refresh25()
    {
        var members = Members;
        ShowHead(members);
        // The last top index that still fills the window: 7 for 12 members, 0 for five or fewer.
        // It is also the end of the scroll bar's range.
        var lastTop = Math.Max(0, members.Count - ROWS25);
        m_iTop25 = Math.Min(m_iTop25, lastTop);
        m_pScroll?.SetRange(0, lastTop);
        m_pScroll?.SetCurrentPos(m_iTop25);
        // The list may have become shorter since the selection was made.
        if (m_iSel25 >= members.Count)
            m_iSel25 = -1;
        // Rows past the end of the list get null and hide themselves.
        foreach (var (index, row) in m_Rows.Index())
            row?.Show(members.ElementAtOrDefault(m_iTop25 + index), m_iTop25 + index == m_iSel25, IsMobileDesign);
        DutyButtons25();
        // Must follow the rows and DutyButtons25, which show controls whatever the tab is; this
        // hides them again when the members tab is not open.
        MobilSekmeUygula25();
        ShowCrest();
    }

    private static string Format(string pattern, params ReadOnlySpan<object?> values) => Q7Lang.Fill(pattern, values);

    private void ShowHead(List<__KnightsMemberInfo> members)
    {
        var rank = CGameBase.s_pPlayer?.m_InfoExt.iKnightsRank ?? 0;
        m_pName?.SetString(COffline2622Window.PlayerClanID() < 1 ? Nothing : COffline2622Window.PlayerClan());
        m_pGrade?.SetString(GradeText25() + PremiumText25());
        m_pRank?.SetString(rank < 1 ? Nothing : rank.ToString(CultureInfo.InvariantCulture));
        m_pDuty?.SetString(ClanDuty.Name(ClanDuty.Own));
        m_pNotice?.SetString(Page?.m_szNotice25 ?? "");
        m_pRaviri?.SetString(OfflineUI.Text(OnlineCountText, members.Count(member => member.iConnected != 0)));
        m_pTotal?.SetString(OfflineUI.Text(MemberCountText, members.Count));
        m_pSiege?.SetString(OfflineUI.Text(SiegeText, 0));
    }

    private void ShowCrest()
    {
        if (Find("img_symbol") is not CQ7UIImage crest || Main is not { } main)
            return;
        var clan = COffline2622Window.PlayerClanID();
        // The crest stays hidden until its picture is ready for this clan and mark version; every
        // refresh asks again.
        var isReady = main.MarkReady25(clan, CGameBase.s_pPlayer?.m_iOfflineMarkVersion ?? 0);
        crest.SetVisible(isReady);
        if (!isReady)
            return;
        crest.SetTex(CGameProcMain.MarkTex25(clan));
        crest.SetUVRect(0, 0, 1, 1);
    }

    // The design for small screens has no gaps: what a duty forbids is disabled there, not hidden.
    private void DutyButtons25()
    {
        var (manages, leads) = (ClanDuty.Own is ClanDuty.Chief or ClanDuty.ViceChief, ClanDuty.Own == ClanDuty.Chief);
        // Both take an id and a yes or no, so the list below serves either design. Enable also
        // makes the button visible.
        Action<string, bool> allow = IsMobileDesign ? Enable : Show;
        allow("btn_clan_admit", manages);
        allow("btn_clan_remove", manages);
        allow("btn_clan_appoint", leads);
        allow("btn_clan_transfer", leads);
        allow("btn_clan_notice", leads);
        if (!IsMobileDesign)
            return;
        Enable("btn_clan_union", manages);
        Enable("btn_clan_save", leads);
        Enable("btn_clan_memo", true);
        Enable("btn_clan_ladder_point", true);
        // On the other tabs these buttons are about to be hidden by MobilSekmeUygula25, so they
        // are not brought back here.
        if (m_iMobilSekme25 != MembersTab)
            return;
        foreach (var id in (ReadOnlySpan<string>)["transfer", "notice", "memo", "union", "save", "ladder_point"])
            UiNative25.Nodes?.Unhide(Find("btn_clan_" + id));
    }

    private void Enable(string id, bool isEnabled)
    {
        Show(id, true);
        // True just when the state is wrong: wanted but disabled, or not wanted but not disabled.
        // A button that is pressed at the moment therefore keeps its state through a refresh.
        if (Find(id) is { } button && isEnabled == (button.m_eState == UI_STATE_BUTTON_DISABLE))
            button.SetState(isEnabled ? UI_STATE_BUTTON_NORMAL : UI_STATE_BUTTON_DISABLE);
    }

    private void Show(string id, bool isShown) => Show(Find(id), isShown);

    private static void Show(CQ7UIBase? control, bool isShown)
    {
        // SetVisible is called for a real change alone, so a refresh does not repeat it on
        // controls that are already right.
        if (control != null && control.m_bVisible != isShown)
            control.SetVisible(isShown);
    }

    /// <summary>
    /// One line of the list. Its controls are looked up once, and Show fills them with another
    /// member as the list scrolls. A control that the design lacks stays null and is passed over.
    /// </summary>
    private sealed class Row25
    {
        public readonly CQ7UIBase? grp, sel;

        private readonly CQ7UIString? duty, name, level, memo, last;
        private readonly CQ7UIImage?[] cls;

        public Row25(CQ7UIBase? group, CQ7UIBase? button)
        {
            (grp, sel) = (group, button);
            duty = Text("text_duty");
            name = Text("text_character");
            level = Text("text_level");
            (memo, last) = (Text("text_memo"), Text("text_last_access"));
            // A missing picture keeps its place as null, so that the position in the array remains
            // the number ClassIcon25 returns.
            cls = [.. Enumerable.Range(0, 2 * IconsOfANation).Select(icon => COfflineUI.Find<CQ7UIImage>(group, $"img_class_{icon}"))];
            COffline2622Window.Show(group, "edit_title", false);

            CQ7UIString? Text(string id) => COffline2622Window.Str(group, id);
        }

        public void Show(__KnightsMemberInfo? member, bool isSelected, bool namesClass)
        {
            grp?.SetVisible(member != null);
            sel?.SetState(member != null && isSelected ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
            // The old texts may stay, since the row's group has just been hidden.
            if (member == null)
                return;
            Write(duty, ClanDuty.Name(member.eDuty));
            Write(name, member.szName);
            Write(level, member.iLevel.ToString(CultureInfo.InvariantCulture));
            Write(memo, namesClass ? ClassAndMemo(member) : member.szMemo25);
            Write(last, LastAccess25(member));
            // Shows the one matching picture and hides the others; -1 matches none and hides them
            // all.
            foreach (var (icon, image) in cls.Index())
                image?.SetVisible(icon == ClassIcon25(member.eClass));

            void Write(CQ7UIString? control, string text)
            {
                control?.SetString(text);
                // The colour goes with each text, because the row may have shown a member with
                // another online state before.
                control?.SetColor(member.iConnected != 0 ? LineColor.White : CUIKnights.AbsentColor);
            }
        }

        /// <summary>
        /// The small-screen design names the class in the memo's place; the separator appears only
        /// when there is a memo.
        /// </summary>
        private static string ClassAndMemo(__KnightsMemberInfo member)
        {
            CGameBase.GetTextByClass(member.eClass, out var job);
            return member.szMemo25.Length > 0 ? $"{job} · {member.szMemo25}" : job;
        }
    }
}
