using System.Globalization;

namespace Velquor.Core;

/// <summary>The icon of a lasting effect on the player's character.</summary>
public sealed class __DurationMagicImg(uint skill, CQ7UIDBCLButton icon, float duration)
{
    private const float BlinkBelow = 10;
    private const uint Lit = 0xFFFFFFFF, Dimmed = 0x70FFFFFF;
    private const int Minute = 60, Hour = 3600, MostUnits = 99;

    // Kept, so that counting down allocates nothing: seconds, minutes, hours.
    private static readonly string[] s_seconds = Labels(""), s_minutes = Labels("m"), s_hours = Labels("h");
    private static readonly string[] s_minutesTr = Labels("dk"), s_hoursTr = Labels("sa");

    private CQ7UIBase? _clock;
    private CQ7UIString? _time;

    public readonly uint dwSkillID = skill;
    public readonly CQ7UIDBCLButton pIcon = icon;

    /// <summary>Seconds left; infinity for what has no end.</summary>
    public float fDuration = duration;

    /// <summary>Puts a copy of a control on the icon's lower edge, whose text "text_time" then tells the time left.</summary>
    internal void AddClock(CQ7UIBase? model)
    {
        if (model == null)
            return;
        _clock = COfflineUI.CloneAt(model, pIcon, pIcon.m_rcRegion.left, pIcon.m_rcRegion.bottom - model.GetHeight());
        _time = COfflineUI.Find<CQ7UIString>(_clock, "text_time");
    }

    internal void ShowTimeLeft()
    {
        var isDark = fDuration <= BlinkBelow && fDuration % 1 >= 0.5f;
        if (UiNative25.Active)
            pIcon.SetColor(isDark ? Dimmed : Lit);
        else
            pIcon.SetVisible(!isDark);

        var label = LabelOf(fDuration);
        _clock?.SetVisible(label.Length > 0);
        if (_time != null && _time.m_szString != label)
            _time.SetString(label);
    }

    // What lasts for days, as a pet does, has no label.
    private static string LabelOf(float seconds) => seconds switch
    {
        <= MostUnits => s_seconds[(int)MathF.Ceiling(seconds)],
        <= MostUnits * Minute => (Q7Lang.IsTurkish ? s_minutesTr : s_minutes)[(int)MathF.Ceiling(seconds / Minute)],
        <= MostUnits * Hour => (Q7Lang.IsTurkish ? s_hoursTr : s_hours)[(int)MathF.Ceiling(seconds / Hour)],
        _ => "",
    };

    private static string[] Labels(string unit) =>
        [.. Enumerable.Range(0, MostUnits + 1).Select(count => count.ToString(CultureInfo.InvariantCulture) + unit)];
}
