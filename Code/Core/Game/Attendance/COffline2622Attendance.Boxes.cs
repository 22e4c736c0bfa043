/*
 * Fills the day boxes and cumulative boxes of the attendance window from its current slots, and
 * draws what lies over them. Refresh calls FillDay and FillCumulative, which both end in
 * FillReward. That method looks the slot up in Rewards and keeps the item in m_pSpecs at the index
 * of its box, where OnRender finds it again for the counts and the tooltip. A slot without an
 * entry in Rewards leaves its box without picture, count or name.
 */
using System.Globalization;

namespace Velquor.Core;

// The boxes with their rewards.
public sealed partial class COffline2622Attendance
{
    private const uint TextDay = 33601, TextCumulative = 33602, TextObtainable = 33604, TextAcquired = 33605, TextAttended = 33606;
    private const uint TextNotify = 33610, TextGuide = 33611, TextCumulativeInfo = 33612;
    private const float IconExtent = 0.703125f;
    private const string CutMark = "...";

    // The items of the shown rewards: those of the days, then the others
    private readonly __IconItemSkill?[] m_pSpecs = new __IconItemSkill?[BOXES + CumulativeBoxes];

    /// <summary>A numbered text, or another where the game has none.</summary>
    public static string T(uint id, string def) => OfflineUI.TextOr(id, def);

    /// <summary>
    /// Puts the same number in place of each %d, in a form that does not vary with the player's
    /// culture. A text without %d comes back unchanged.
    /// </summary>
    public static string Fmt(string szFmt, int n) => szFmt.Replace("%d", n.ToString(CultureInfo.InvariantCulture));

    public static void SetText(CQ7UIBase? pBox, string szID, string? sz) => pBox?.GetChildByID<CQ7UIString>(szID)?.SetString(sz);

    public static void Show(CQ7UIBase? pBox, string szID, bool bShow) => pBox?.GetChildByID(szID)?.SetVisible(bShow);

    public override void OnRender()
    {
        base.OnRender();
        if (!m_bVisible)
            return;
        for (var i = 0; i < m_pSpecs.Length; i++)
            BoxWithItem(i)?.GetChildByID("str_item_reward_count")?.Render(); // Over the icon
        if (CGameProcedure.PointerIn(this) is not { } pointer)
            return;
        // The first box under the pointer ends the search, so a frame asks for one tooltip at
        // most.
        for (var i = 0; i < m_pSpecs.Length; i++)
        {
            if (BoxWithItem(i)?.GetChildByID("img_item_reward")?.IsIn(pointer.x, pointer.y) != true)
                continue;
            CGameBase.OfflineItemTooltip(pointer.x, pointer.y, m_pSpecs[i]);
            return;
        }
    }

    /// <summary>
    /// Indexes 0 to 29 are day boxes and 30 to 32 cumulative ones, so 31 leads to m_pCumBoxes[1].
    /// The result is null when the item or the box is missing or the box is hidden, which spares
    /// OnRender those checks.
    /// </summary>
    private CQ7UIBase? BoxWithItem(int i) =>
        m_pSpecs[i] != null && (i < BOXES ? m_pBoxes[i] : m_pCumBoxes[i - BOXES]) is { m_bVisible: true } box ? box : null;

    /// <summary>
    /// Runs at the end of Load and again in ReapplyLanguage, because the notes keep the language
    /// they were written in.
    /// </summary>
    private void WriteNotes()
    {
        Write("str_cumulative_info", T(TextCumulativeInfo, "Cumulative Attendance Bonus"));
        Wrap("str_notify", T(TextNotify, "The number of Attendance Days is updated at 9 am on daily basis and you must open the Attendance page "
            + "to check in to be counted towards your Attendance Day."));
        Wrap("str_guide", T(TextGuide,
            "Rewards for the Attendance will be distributed to the inventory of the Character who has clicked the reward button."));

        CQ7UIString? Write(string id, string text)
        {
            var note = COfflineUI.Find<CQ7UIString>(this, id);
            note?.SetString(text);
            return note;
        }

        void Wrap(string id, string text)
        {
            COfflineUI.Find<CQ7UIString>(this, id)?.SetStyle(Q7UIDef.UISTYLE_STRING_ALIGNLEFT | Q7UIDef.UISTYLE_STRING_ALIGNTOP);
            Write(id, text);
        }
    }

    /// <summary>
    /// The index is the place of the box, counted from 0, while the slot is the key into Rewards.
    /// With the default text, index 4 reads "5 day(s)" as long as the day is still to come.
    /// </summary>
    private void FillDay(int index, CQ7UIBase box, int slot, byte state)
    {
        var isTaken = state is STATE_CLAIMED or STATE_EXPIRED;
        SetText(box, "str_days", isTaken ? T(TextAcquired, "Acquired")
            : state == STATE_CLAIMABLE ? T(TextObtainable, "Obtainable")
            : Fmt(T(TextDay, "%d day(s)"), index + 1));
        Show(box, "img_complete", isTaken);
        Show(box, "img_accept", state == STATE_CLAIMABLE);
        FillReward(box, slot, index);
    }

    /// <summary>
    /// Index 1, for example, gives slot 102 and 15 + 5 * 1 = 20 days.
    /// </summary>
    private void FillCumulative(int index)
    {
        var box = m_pCumBoxes[index];
        var slot = CUMULATIVE_FIRST + index;
        var days = CumulativeDays + CumulativeStep * index;
        SetText(box, "str_cumulative_days", Fmt(T(TextCumulative, "%d Cumulative Reward"), days));
        // Either enough claimed days or a claimed state of the slot itself brings up the mark.
        Show(box, "img_accept", DaysAttended >= days || Slots.Contains((slot, STATE_CLAIMED)));
        FillReward(box, slot, BOXES + index);
    }

    private void FillReward(CQ7UIBase? box, int slot, int index)
    {
        var (reward, isDay) = (Rewards.GetValueOrDefault(slot), index < BOXES);
        var item = m_pSpecs[index] = reward == null ? null : CGameBase.OfflineItemSpec(reward.Item, reward.Count);
        // m_KutuAdet25 has entries for the day boxes alone, so a cumulative index, 30 or more,
        // would run past its end. An item that does not stack gets 0, for which MobilYaz25 writes
        // no number; a stackable one gets at least 1.
        if (isDay)
            m_KutuAdet25[index] = item?.IsStackable() == true ? Math.Max(1, reward!.Count) : 0;
        Show(box, "img_item_reward", item != null);
        if (item != null && box?.GetChildByID<CQ7UIImage>("img_item_reward") is { } picture)
        {
            picture.SetTex(item.szIconFN);
            picture.SetUVRect(0, 0, IconExtent, IconExtent);
        }
        SetText(box, "str_item_reward_count", item == null ? "" : reward!.Count.ToString(CultureInfo.InvariantCulture));
        if (isDay)
            SetText(box, "str_item_name", item?.pItemBasic?.szName);
        // The texts are emptied when there is no item, since boxes are filled anew with each board
        // and would keep the previous reward's name.
        SetText(box, "str_item_reward", item?.pItemBasic is not { } basic ? "" : isDay ? DayText(basic) : basic.szName);
    }

    /// <summary>
    /// Takes the item's remark, or its name when the remark is null or blank. A text of 70
    /// characters is cut to its first 61 plus the three dots, which makes 64; trimming a space
    /// before the dots can make it shorter.
    /// </summary>
    private static string DayText(__TABLE_ITEM_BASIC item)
    {
        var text = KeyTexts.OfTable(item.szRemark ?? "").Replace('|', ' ').Trim();
        if (text.Length == 0)
            text = item.szName;
        return text.Length > DailyTextMax ? text[..(DailyTextMax - CutMark.Length)].TrimEnd() + CutMark : text;
    }
}
