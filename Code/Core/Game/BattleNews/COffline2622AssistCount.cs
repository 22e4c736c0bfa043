/*
 * Shows the assist count in a single shared window, made on first need and dropped when the
 * character's state is reset. Show hides the kill counter, then Fill sets number and grade and
 * starts the display time.
 */
namespace Velquor.Core;

/// <summary>The player's streak of assists, with its grade.</summary>
public sealed class COffline2622AssistCount : COffline2622CounterWindow
{
    private const int Grades = 4;

    public static COffline2622AssistCount? s_pInstance;

    public static void Show(int count, byte grade)
    {
        if ((s_pInstance = Made(s_pInstance, @"ui\re_assistcount.uif", 0)) is not { } window)
            return;
        COffline2622KillCount.s_pInstance?.SetVisible(false);
        window.Fill(count, grade);
    }

    private void Fill(int count, byte grade)
    {
        HideChildren(Child("base_grade"));
        ShowNumber(count, "base_num");
        if (grade is >= 1 and <= Grades)
        {
            // Images and sounds count downwards: grade 4 uses index 0, grade 1 index 3. Any other
            // grade shows just the number.
            ShowChild(Child("base_grade"), $"img_grage_{Grades - grade}");
            COffline2622Narration.PlayAssist(Grades - grade);
        }
        ShowChild(this, "img_assist");
        ShowFor(ShownSeconds);
    }

    [Reset(Lifetime.Character)]
    private static void ResetAssistCount() => WindowSetUp.Drop(ref s_pInstance);
}
