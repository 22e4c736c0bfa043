/*
 * Keeps the window's icons on their slots on each tick and, where the phone's design is in use,
 * rewrites texts whose source values have changed. Three fields remember what was last written:
 * the potion values, the minutes and whether the labels are done. Clearing one makes the next tick
 * of a visible window write that group again, which is how a change of language or a stepped
 * potion count gets through.
 */
using System.Globalization;

namespace Velquor.Core;

// What the phone's design says in texts of its own. They are written when what they tell has changed.
public sealed partial class COffline2622Genie
{
    // What the texts of the potions were last written for, and the time that was. In English: "signature" and "duration".
    private (int Hp, int Mp, int HpCount, int MpCount)? m_iMobilImza25;
    private int? m_iMobilSure25;

    // In English: "the labels are written".
    private bool m_bMobilEtiket25;

    private bool IsMobile => CMobilVeri25.MobilPrefab(this);

    public override void Tick()
    {
        base.Tick();
        // A hidden window leaves the remembered values alone, so whatever changed meanwhile still
        // differs and is written on the first visible tick.
        if (!m_bVisible)
            return;
        foreach (var (slot, icon) in m_Icons)
        {
            if (icon.m_bVisible && _areas[slot] is { } area && icon.m_rcRegion != area.m_rcRegion)
                icon.SetRegion(area.m_rcRegion);
        }
        if (!IsMobile)
            return;
        if (!m_bMobilEtiket25)
            WriteMobileLabels();
        WritePotionTexts();
        // Null equals no number, so the first comparison after a reset always leads to a write,
        // even at 0 minutes.
        if (m_iMobilSure25 == m_iMinutes)
            return;
        m_iMobilSure25 = m_iMinutes;
        CMobilVeri25.DizgiYaz(this, "txt_sure", TimeLeft());
    }

    // Another language has other texts.
    private void ForgetMobileTexts() => (m_iMobilImza25, m_iMobilSure25, m_bMobilEtiket25) = (null, null, false);

    private void WritePotionTexts()
    {
        var now = (m_iPotionRate[HpPotion], m_iPotionRate[MpPotion], m_iHpCount, m_iMpCount);
        if (m_iMobilImza25 == now)
            return;
        m_iMobilImza25 = now;
        CMobilVeri25.DizgiYaz(this, "txt_hp_oran_yazi", Q7Lang.L("Use a potion automatically when HP drops below", "HP bu yüzdenin altına düşünce iksiri otomatik kullan"));
        CMobilVeri25.DizgiYaz(this, "txt_mp_oran_yazi", Q7Lang.L("Use a potion automatically when MP drops below", "MP bu yüzdenin altına düşünce iksiri otomatik kullan"));
        CMobilVeri25.DizgiYaz(this, "txt_hp_adet", m_iHpCount.ToString(CultureInfo.InvariantCulture));
        CMobilVeri25.DizgiYaz(this, "txt_mp_adet", m_iMpCount.ToString(CultureInfo.InvariantCulture));
    }

    private void WriteMobileLabels()
    {
        m_bMobilEtiket25 = true;
        Write("str_skill_rate", Q7Lang.L("Use the recovery skill at this HP % (you and party)", "İyileşme yeteneğini HP şu yüzdede kullan (sen ve parti)"));
        Write("str_att_range", Q7Lang.L("Attack range (m)", "Saldırı menzili (m)"));
        WriteSliderTexts();
    }

    /// <summary>
    /// Serves both designs: elsewhere the unit is simply appended, while the phone's form goes
    /// through MobileValue, where 40 with "%" gives "%40" in Turkish and "40%" otherwise, and 30
    /// with another unit gives "30".
    /// </summary>
    private void WriteSliderTexts()
    {
        var isMobile = IsMobile;
        foreach (var slider in s_sliders)
            Write(slider.Text, isMobile ? MobileValue(slider.Value(this), slider.Unit) : slider.Value(this) + slider.Unit);
    }

    // The label has the metres already.
    private static string MobileValue(int value, string unit) =>
        unit != "%" ? value.ToString(CultureInfo.InvariantCulture) : Q7Lang.IsTurkish ? "%" + value : value + "%";

    /// <summary>
    /// Below zero the text is emptied. With 60 minutes in an hour, 45 stays in minutes and 135
    /// becomes 2 h 15 min.
    /// </summary>
    private string TimeLeft() => m_iMinutes switch
    {
        < 0 => "",
        < MinutesInHour => Q7Lang.Fill(Q7Lang.L("Time left {0} min", "Kalan süre {0} dk"), m_iMinutes),
        _ => Q7Lang.Fill(Q7Lang.L("Time left {0} h {1} min", "Kalan süre {0} sa {1} dk"), m_iMinutes / MinutesInHour, m_iMinutes % MinutesInHour),
    };
}
