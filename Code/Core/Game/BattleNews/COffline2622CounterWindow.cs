/*
 * Shows a number as digit images for a limited time. ShowNumber hides the digits of each place and
 * lights those of the new number, ShowFor sets the deadline and opens the window, and OnRender
 * hides it once the deadline has passed.
 */
namespace Velquor.Core;

/// <summary>A count that shows for a moment.</summary>
public abstract class COffline2622CounterWindow : COffline2622Sign
{
    protected const float ShownSeconds = 3;

    private const int Largest = 999;
    private const float Top = 0.1303f;

    /// <summary>
    /// Two digits use _10 and _01, three use _100, _010 and _001, and a single digit takes the
    /// middle place _010.
    /// </summary>
    private static readonly string[] Places = ["_10", "_01", "_100", "_010", "_001"];

    private float m_fUntil;

    public override void OnRender()
    {
        if (!m_bVisible)
            return;
        if (Utilities.RealTime() > m_fUntil)
            SetVisible(false);
        else
            base.OnRender();
    }

    public void ShowNumber(int n, string prefix)
    {
        n = Math.Clamp(n, 0, Largest);
        // Numbers of different length use different places, so without this the digits of the last
        // number would stay lit.
        foreach (var place in Places)
            HideChildren(FindNum(prefix + place));
        (string Place, int Digit)[] digits = n switch
        {
            >= 100 => [("_100", n / 100), ("_010", n / 10 % 10), ("_001", n % 10)],
            >= 10 => [("_10", n / 10), ("_01", n % 10)],
            _ => [("_010", n)],
        };
        // 305 lights img_3, img_0 and img_5; anything above 999 was clamped and shows 999.
        foreach (var (place, digit) in digits)
            ShowChild(FindNum(prefix + place), $"img_{digit}");
    }

    public void ShowFor(float seconds)
    {
        m_fUntil = (float)Utilities.RealTime() + seconds;
        ShowAt(Top);
    }

    public CQ7UIBase? Child(string id) => m_Children.FirstOrDefault(child => child.HasId(id));

    public CQ7UIBase? FindNum(string id) => Child(id);

    public static void HideChildren(CQ7UIBase? control)
    {
        if (control == null)
            return;
        foreach (var child in control.m_Children)
            child.SetVisible(false);
    }

    public static void ShowChild(CQ7UIBase? control, string id) => control?.m_Children.FirstOrDefault(child => child.HasId(id))?.SetVisible(true);
}
