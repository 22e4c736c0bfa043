using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The window by finger: what the phone's slots and sliders read and set, and the buttons that only its design has.
public sealed partial class COffline2622Genie
{
    private const int PercentStep = 10, CountStep = 5;

    private static readonly (string Button, string Slider)[] s_steppedSliders =
    [
        ("btn_menzil", "scr_att_range"), ("btn_oran", "scr_autorecovery_rate"),
        ("btn_hp_oran", "scr_hp_recovery_rate"), ("btn_mp_oran", "scr_mp_recovery_rate"),
    ];

    /// <summary>Opens the list of what fits a slot, by its number. In English: "mobile: open the picker".</summary>
    public static Action<int>? MobilSeciciAc;

    /// <summary>Whether the window shows the healing skills. In English: "mobile: recovery register".</summary>
    public static bool MobilIyilesmeKaydi25 => s_pInstance is { m_bRecoveryMode: true };

    /// <summary>A skill or an item, 0 for none. In English: "mobile: value of a slot".</summary>
    public static uint MobilYuvaDeger25(int s) => s_pInstance?.SlotValue(s) ?? 0;

    /// <summary>The picture of what a slot holds. In English: "mobile: texture of a slot".</summary>
    public static string? MobilYuvaDoku25(int s) => s_pInstance?.IconOf(s);

    /// <summary>In English: "mobile: touch a slot".</summary>
    public static void MobilYuvaDokun25(int s)
    {
        if (s_pInstance != null)
            MobilSeciciAc?.Invoke(s);
    }

    /// <summary>Puts a skill or an item into a slot, 0 for none. A skill leaves the other slots of its kind. In English: "mobile: put into a slot".</summary>
    public static void MobilYuvaKoy25(int s, uint v)
    {
        if (s_pInstance is not { } genie)
            return;
        if (v != 0 && !IsPotionSlot(s))
        {
            if (!genie.SlotFits(s, SkillOf(v)))
            {
                genie.WrongSlotNotice(s);
                return;
            }
            var (first, count) = s switch { < FirstHeal => (FirstAttack, AttackSlots), < FirstPotion => (FirstHeal, AttackSlots), _ => (FirstAssist, AssistSlots) };
            for (var other = first; other < first + count; other++)
            {
                if (other != s && genie.SlotValue(other) == v)
                    genie.SetSlot(other, 0);
            }
        }
        genie.SetSlot(s, v);
    }

    /// <summary>Where a slider stands, from 0 to 1. In English: "mobile: share of a slider".</summary>
    public static float MobilKaydirOran25(string id) =>
        s_pInstance?.SliderOf(id) is { } bar && bar.GetMaxPos() > bar.GetMinPos()
            ? Math.Clamp((float)(bar.GetCurrentPos() - bar.GetMinPos()) / (bar.GetMaxPos() - bar.GetMinPos()), 0, 1)
            : 0;

    /// <summary>Moves a slider to a share of its length. In English: "mobile: slide".</summary>
    public static void MobilKaydir25(string id, float ratio)
    {
        if (s_pInstance is { } genie && genie.SliderOf(id) is { } bar)
            genie.MoveTo(bar, bar.GetMinPos() + (int)MathF.Round(Math.Clamp(ratio, 0, 1) * (bar.GetMaxPos() - bar.GetMinPos())));
    }

    /// <remarks>The command of a button may end in a step of its own, after a colon.</remarks>
    public override bool MobilButton25(string? id, string? act)
    {
        if (id == "btn_sifirla")
        {
            ResetHunt();
            return true;
        }
        const string more = "_artir", less = "_azalt";
        if (id == null || !id.EndsWith(more, StringComparison.Ordinal) && !id.EndsWith(less, StringComparison.Ordinal))
            return false;
        var (sign, setting) = (id.EndsWith(more, StringComparison.Ordinal) ? 1 : -1, id[..^more.Length]);
        if (Array.Find(s_steppedSliders, stepped => stepped.Button == setting).Slider is { } slider)
        {
            if (SliderOf(slider) is { } bar)
                MoveTo(bar, Math.Clamp(bar.GetCurrentPos() + StepIn(act, sign * PercentStep), bar.GetMinPos(), bar.GetMaxPos()));
            return true;
        }
        if (setting == "btn_hp_adet")
            StepCount("HpCount", "edit_hp_count", ref m_iHpCount, StepIn(act, sign * CountStep));
        else if (setting == "btn_mp_adet")
            StepCount("MpCount", "edit_mp_count", ref m_iMpCount, StepIn(act, sign * CountStep));
        else
            return false;
        return true;
    }

    private static int StepIn(string? act, int usual) =>
        act?.LastIndexOf(':') is >= 0 and var colon && int.TryParse(act.AsSpan(colon + 1), CultureInfo.InvariantCulture, out var step) ? step : usual;

    private CQ7UIScrollBar? SliderOf(string id) => COfflineUI.Find<CQ7UIScrollBar>(this, id);

    private void MoveTo(CQ7UIScrollBar bar, int position)
    {
        if (position == bar.GetCurrentPos())
            return;
        bar.SetCurrentPos(position);
        ReceiveMessage(bar, UIMSG_SCROLLBAR_POS);
    }

    private void StepCount(string key, string edit, ref int count, int step)
    {
        OptSet(key, count = Math.Clamp(count + step, 0, LargestCount));
        COfflineUI.Find<CQ7UIEdit>(this, edit)?.SetString(count.ToString(CultureInfo.InvariantCulture));
        m_iMobilImza25 = null;
    }

    // What is in the slots stays, and so do the potions and the further options.
    private void ResetHunt()
    {
        Slide(ref m_iRange, "Range", UsualRange);
        Slide(ref m_iActRange, "ActRange", UsualActRange);
        Slide(ref m_iSkillRate, "SkillRate", UsualSkillRate);
        Switch(ref m_bNoBasicAttack, "NoBasic", false);
        Switch(ref m_bHuntInPlace, "InPlace", false);
        Switch(ref m_bAutoAttack, "AutoAttack", true);
        Switch(ref m_bRecoveryMode, "RecoveryMode", false);
        Switch(ref m_bAutoRecovery, "AutoRecovery", false);
        Switch(ref m_bStay, "Stay", true);
        Switch(ref m_bHideRange, "HideRange", false);
        SliderOf("scr_att_range")?.SetCurrentPos(m_iRange);
        SliderOf("scr_autorecovery_rate")?.SetCurrentPos(m_iSkillRate);
        RefreshButtons();
    }
}
