/*
 * Ties the window's controls to the genie's settings through static tables, whose rows join a
 * control's id, a key and a reference to the field. ReceiveMessage has TakeSwitch, TakeSlider or
 * ReadCounts look up the row and change the field; after a switch or slider RefreshButtons redraws
 * the window from the fields. SetUpSlidersAndCounts goes the other way and puts the present values
 * into the sliders and edit boxes.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The window's buttons, sliders and boxes, each of which stands for a setting.
public sealed partial class COffline2622Genie
{
    // The beginning of the ids of two buttons, which end in "_on" and "_off".
    private static readonly (string Id, string Key, Setting<bool> Value)[] s_pairs =
    [
        ("btn_auto_attack", "AutoAttack", genie => ref genie.m_bAutoAttack),
        ("btn_auto_recovery", "AutoRecovery", genie => ref genie.m_bAutoRecovery),
        ("btn_hp_recovery", "PotOn0", genie => ref genie.m_bPotionOn[HpPotion]),
        ("btn_pet_recovery", "PotOn1", genie => ref genie.m_bPotionOn[PetPotion]),
        ("btn_mp_recovery", "PotOn2", genie => ref genie.m_bPotionOn[MpPotion]),
        ("btn_assist", "Assist", genie => ref genie.m_bAssist),
    ];

    /// <summary>
    /// Two buttons share one bool: On sets it to true, Off to false. Static fields are initialised
    /// in the order of the text, so s_pairs has to stand above this table, or the spread would read
    /// null.
    /// </summary>
    private static readonly (string On, string Off, string Key, Setting<bool> Value)[] s_choices =
    [
        ("btn_recovery_style", "btn_attack_style", "RecoveryMode", genie => ref genie.m_bRecoveryMode),
        .. s_pairs.Select(pair => (pair.Id + "_on", pair.Id + "_off", pair.Key, pair.Value)),
    ];

    // A layout has "scr_act_range" as a tick or as a slider.
    private static readonly (string Id, string Key, Setting<bool> Value)[] s_ticks =
    [
        ("btn_not_attack", "NoBasic", genie => ref genie.m_bNoBasicAttack),
        ("btn_hide_attack_range", "HideRange", genie => ref genie.m_bHideRange),
        ("scr_act_range", "InPlace", genie => ref genie.m_bHuntInPlace),
        ("btn_no_enemy_stay_in_place", "Stay", genie => ref genie.m_bStay),
        .. Enumerable.Range(0, AssistSlots).Select(i => ($"btn_party_{i + 1}", $"AstP{i}", (Setting<bool>)(genie => ref genie.m_bAssistParty[i]))),
        .. Enumerable.Range(0, FurtherOptions).Select(i => ($"btn_etc_{i + 1}", $"Etc{i}", (Setting<bool>)(genie => ref genie.m_bEtc[i]))),
    ];

    /// <summary>
    /// The id "scr_act_range" is in s_ticks too. The two do not clash, since a scrollbar message
    /// goes to TakeSlider and a button click to TakeSwitch.
    /// </summary>
    private static readonly (string Id, string Key, Setting<int> Value, int Least, int Most, string Text, string Unit)[] s_sliders =
    [
        ("scr_att_range", "Range", genie => ref genie.m_iRange, 0, LongestRange, "Attack_range_str", "m"),
        ("scr_act_range", "ActRange", genie => ref genie.m_iActRange, LeastActRange, LongestActRange, "Attack_actrange_str", "m"),
        ("scr_autorecovery_rate", "SkillRate", genie => ref genie.m_iSkillRate, 0, Percent, "Attack_autorecovery_str", "%"),
        ("scr_hp_recovery_rate", "PotRate0", genie => ref genie.m_iPotionRate[HpPotion], 0, Percent, "RecoveryHp_str", "%"),
        ("scr_pet_recovery_rate", "PotRate1", genie => ref genie.m_iPotionRate[PetPotion], 0, Percent, "RecoveryPet_str", "%"),
        ("scr_mp_recovery_rate", "PotRate2", genie => ref genie.m_iPotionRate[MpPotion], 0, Percent, "RecoveryMp_str", "%"),
    ];

    private static readonly (string Id, string Key, Setting<int> Value)[] s_counts =
        [("edit_hp_count", "HpCount", genie => ref genie.m_iHpCount), ("edit_mp_count", "MpCount", genie => ref genie.m_iMpCount)];

    /// <summary>
    /// Returns the field itself and not its value, so one lambda in a table serves for reading and
    /// writing. The genie is passed in because the tables are static and belong to no instance.
    /// </summary>
    private delegate ref TValue Setting<TValue>(COffline2622Genie genie);

    public override bool OnKeyPress(int key) => this.ClosesBy(key) || base.OnKeyPress(key);

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        switch (message)
        {
            case UIMSG_EDIT_RETURN:
                // The sender is not looked at: return in either box reads both counts.
                ReadCounts();
                return true;
            // The guards do the work: TakeSlider and TakeSwitch change the setting and return true
            // only if the id was theirs. On false the cases below are tried, so a tab or the close
            // button is reached after TakeSwitch has declined it.
            case UIMSG_SCROLLBAR_POS when sender is CQ7UIScrollBar bar && TakeSlider(bar):
            case UIMSG_BUTTON_CLICK when TakeSwitch(sender.m_szID):
                RefreshButtons();
                return true;
            case UIMSG_BUTTON_CLICK when Array.Find(m_Tabs, tab => ButtonOfTab(tab) == sender.m_szID) is { } chosen:
                ShowTab(chosen);
                return true;
            case UIMSG_BUTTON_CLICK when sender.m_szID == "btn_close":
                SetVisible(false);
                return true;
            default:
                return false;
        }
    }

    private bool TakeSwitch(string id)
    {
        // The rows are value tuples, so a search without a match gives a default row and not null;
        // its Key is null, which is what the pattern tests. Clicking "btn_assist_off" sets Assist
        // to false however often it is clicked, while a tick flips its value each time.
        if (Array.Find(s_choices, choice => choice.On == id || choice.Off == id) is { Key: not null } chosen)
            Switch(ref chosen.Value(this), chosen.Key, id == chosen.On);
        else if (Array.Find(s_ticks, tick => tick.Id == id) is { Key: not null } ticked)
            Switch(ref ticked.Value(this), ticked.Key, !ticked.Value(this));
        else
            return false;
        return true;
    }

    private bool TakeSlider(CQ7UIScrollBar bar)
    {
        if (Array.Find(s_sliders, slider => slider.Id == bar.m_szID) is not { Key: not null } moved)
            return false;
        Slide(ref moved.Value(this), moved.Key, bar.GetCurrentPos());
        return true;
    }

    private void SetUpSlidersAndCounts()
    {
        foreach (var slider in s_sliders)
        {
            // Where the layout has this id as a tick, the cast gives null and the row is skipped.
            var bar = COfflineUI.Find(this, slider.Id) as CQ7UIScrollBar;
            bar?.SetRange(slider.Least, slider.Most);
            bar?.SetCurrentPos(slider.Value(this));
        }
        foreach (var (id, _, value) in s_counts)
            COfflineUI.Find<CQ7UIEdit>(this, id)?.Preset(value(this).ToString(CultureInfo.InvariantCulture));
    }

    private void ReadCounts()
    {
        foreach (var (id, key, value) in s_counts)
        {
            // Empty text, text that is no number and a number too big for an int leave the setting
            // as it is. Otherwise the count is clamped before it is stored and handed to OptSet,
            // so -5 becomes 0.
            if (int.TryParse(COfflineUI.Find<CQ7UIEdit>(this, id)?.GetString(), CultureInfo.InvariantCulture, out var count) && count != value(this))
                OptSet(key, value(this) = Math.Clamp(count, 0, LargestCount));
        }
    }

    private void RefreshButtons()
    {
        foreach (var (on, off, _, value) in s_choices)
        {
            // Both buttons are drawn from the one bool, so exactly one of them is shown as chosen.
            ShowChoice(on, value(this));
            ShowChoice(off, !value(this));
        }
        foreach (var (id, _, value) in s_ticks)
            PutDown(this, id, value(this));
        // Has to come before the text for hunting in place, which goes into the same field as the
        // range of "scr_act_range" and would otherwise be written over.
        WriteSliderTexts();
        if (m_bHuntInPlace)
            Write("Attack_actrange_str", Q7Lang.L("hunting in place", "yerinde avlanıyor"));
        RefreshIcons();
    }

    private void ShowChoice(string button, bool isChosen)
    {
        const int DownLook = 1;
        PutDown(this, button, isChosen);
        // Colours only the texts inside the button's pressed image. A layout without the button or
        // that image yields the empty list, and nothing is coloured.
        foreach (var text in COfflineUI.Find<CQ7UIButton>(this, button)?.OfflineStateImage(DownLook)?.m_Children.OfType<CQ7UIString>() ?? [])
            text.SetColor(LineColor.White);
    }
}
