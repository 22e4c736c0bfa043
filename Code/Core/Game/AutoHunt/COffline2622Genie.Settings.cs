/*
 * Keeps the hunt's settings in fields and stores them as text in the options, under keys that
 * carry the character. ReadSettings loads them and forces numbers into their ranges. Afterwards
 * Switch and OptSet write a change at once, while Slide changes the field at once and leaves the
 * writing to TickSliders, which has to be called repeatedly for that. SavePos and SavedPos keep
 * the places of the window and the bar, and must agree on where the bar's is stored.
 */
using System.Globalization;

namespace Velquor.Core;

// The settings, which the options on this device keep for each character.
public sealed partial class COffline2622Genie
{
    /// <summary>The potions, in the order of their settings and slots.</summary>
    public const int HpPotion = 0, PetPotion = 1, MpPotion = 2;

    /// <summary>The further options: reasons to go to town, and what is used up unasked.</summary>
    public const int FewHpPotions = 0, FewMpPotions = 1, NoArrows = 2, PartyEnded = 3, PartyDead = 4, WeaponBroken = 5, UsesHammer = 6, UsesSpirit = 7;

    /// <summary>
    /// FurtherOptions sizes m_bEtc and the keys Etc0 to Etc9, and has to stay above UsesSpirit (7),
    /// which is used as an index.
    /// </summary>
    private const int Potions = 3, FurtherOptions = 10;
    private const int UsualRange = 10, UsualActRange = 30, UsualSkillRate = 50;
    private const int LongestRange = 70, LeastActRange = 5, LongestActRange = 100, Percent = 100, LargestCount = 9999;
    private const string WindowPlace = "Wnd", BarPlace = "Bar";
    private const float SecondsOfSliderRest = 0.5f;

    // Each value that is set rewrites the file of options, so those of sliders wait here until the slider rests.
    private readonly Dictionary<string, int> _unsavedSliders = [];
    private float _slidersDue;

    public bool m_bAutoAttack, m_bAutoRecovery, m_bAssist, m_bNoBasicAttack, m_bHuntInPlace, m_bHideRange;

    /// <summary>The window shows the healing skills in place of the attacks.</summary>
    public bool m_bRecoveryMode;

    /// <summary>Without an enemy it goes back to where it began.</summary>
    public bool m_bStay;

    /// <summary>The radius of the hunt; the other range is only kept.</summary>
    public int m_iRange, m_iActRange;

    /// <summary>Below these per cents it heals, and drinks.</summary>
    public int m_iSkillRate;

    /// <inheritdoc cref="m_iSkillRate"/>
    public readonly int[] m_iPotionRate = new int[Potions];

    /// <summary>With fewer potions it goes to town.</summary>
    public int m_iHpCount, m_iMpCount;

    public readonly bool[] m_bPotionOn = new bool[Potions], m_bAssistParty = new bool[AssistSlots], m_bEtc = new bool[FurtherOptions];

    /// <summary>
    /// The player is taken in when the key is made. Slide therefore keeps finished keys, and a late
    /// write still goes to the character whose slider was moved.
    /// </summary>
    public static string OptKey(string key) => $"Genie_{CHudPos25.Player}_{key}";

    internal void TickSliders()
    {
        // A slider that is held still for longer than the rest is not written before the button is
        // let go.
        if (_unsavedSliders.Count > 0 && TimeGet() >= _slidersDue && !IsLeftButtonDown)
            SaveSliders();
    }

    internal static void SavePos(CQ7UIBase window, string key)
    {
        if (key == BarPlace && CHudPos25.FrameOn)
        {
            CHudPos25.Save(CHudPos25.GENIE, window);
            return;
        }
        OptSet(key + "X", window.m_rcRegion.left);
        OptSet(key + "Y", window.m_rcRegion.top);
    }

    private static void ForgetPos(string key)
    {
        COption25.SetText(OptKey(key + "X"), "");
        COption25.SetText(OptKey(key + "Y"), "");
    }

    private static _POINT? SavedPos(CQ7UIBase window, string key)
    {
        // Marks a missing coordinate, since 0 or -1 could be a real one.
        const int None = int.MinValue;
        if (key == BarPlace && CHudPos25.FrameOn)
            return CHudPos25.TryResolve(CHudPos25.GENIE, window, out var left, out var top) ? new _POINT(left, top) : null;
        var (width, height) = WindowSetUp.Screen;
        var x = Opt(key + "X", None);
        var y = Opt(key + "Y", None);
        // On a screen 1024 wide, a window of 200 saved at 1000 comes back at 824. Max is applied
        // last, so a window larger than the screen starts at 0 and not at a negative place.
        return x == None || y == None
            ? null
            : new _POINT(Math.Max(0, Math.Min(x, width - window.GetWidth())), Math.Max(0, Math.Min(y, height - window.GetHeight())));
    }

    private static void RestorePos(CQ7UIBase window, string key)
    {
        if (SavedPos(window, key) is { } place)
            window.SetPos(place.x, place.y);
    }

    /// <summary>
    /// Text that is missing, no whole number or too large for an int gives the usual value.
    /// Negative numbers pass, so callers clamp where a range matters.
    /// </summary>
    private static int Opt(string key, int usual) =>
        int.TryParse(COption25.GetText(OptKey(key), ""), CultureInfo.InvariantCulture, out var value) ? value : usual;

    private static void OptSet(string key, int value) => COption25.SetText(OptKey(key), value.ToString(CultureInfo.InvariantCulture));

    private static void Switch(ref bool setting, string key, bool isOn)
    {
        setting = isOn;
        OptSet(key, isOn ? 1 : 0);
    }

    private void Slide(ref int setting, string key, int value)
    {
        // Only the last value for each key stays. Moves at 10.0 and 10.3 seconds lead to one
        // write, at 10.8 or later.
        _unsavedSliders[OptKey(key)] = setting = value;
        _slidersDue = TimeGet() + SecondsOfSliderRest;
    }

    private void SaveSliders()
    {
        // The keys are finished already; OptSet would put the prefix before them a second time.
        foreach (var (key, value) in _unsavedSliders)
            COption25.SetText(key, value.ToString(CultureInfo.InvariantCulture));
        _unsavedSliders.Clear();
    }

    private void ReadSettings()
    {
        m_bAutoAttack = IsOn("AutoAttack", true);
        m_bStay = IsOn("Stay", true);
        m_bAssist = IsOn("Assist", true);
        (m_bRecoveryMode, m_bAutoRecovery) = (IsOn("RecoveryMode"), IsOn("AutoRecovery"));
        m_bNoBasicAttack = IsOn("NoBasic");
        m_bHuntInPlace = IsOn("InPlace");
        m_bHideRange = IsOn("HideRange");
        // A range of 0 is allowed here, as Reach does not go below CloseReach (3).
        m_iRange = Math.Clamp(Opt("Range", UsualRange), 0, LongestRange);
        m_iActRange = Math.Clamp(Opt("ActRange", UsualActRange), LeastActRange, LongestActRange);
        m_iSkillRate = Math.Clamp(Opt("SkillRate", UsualSkillRate), 0, Percent);
        (m_iHpCount, m_iMpCount) = (Math.Clamp(Opt("HpCount", 10), 0, LargestCount), Math.Clamp(Opt("MpCount", 10), 0, LargestCount));
        for (var i = 0; i < Potions; i++)
            (m_bPotionOn[i], m_iPotionRate[i]) = (IsOn($"PotOn{i}"), Math.Clamp(Opt($"PotRate{i}", i == MpPotion ? 30 : 50), 0, Percent));
        for (var i = 0; i < AssistSlots; i++)
            m_bAssistParty[i] = IsOn($"AstP{i}");
        for (var i = 0; i < FurtherOptions; i++)
            m_bEtc[i] = IsOn($"Etc{i}");
        // Slot 20 has no store and is skipped. The arrays are filled directly, because SetSlot
        // would write each value back to the options and refresh the icons.
        for (var slot = FirstAttack; slot <= LastSlot; slot++)
        {
            if (StoreOf(slot) is ({ } values, var index, var key))
                values[index] = (uint)Opt(key + index, 0);
        }

        static bool IsOn(string key, bool usual = false) => Opt(key, usual ? 1 : 0) != 0;
    }
}
