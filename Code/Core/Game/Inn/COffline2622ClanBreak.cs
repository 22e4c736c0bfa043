/*
 * Guards a clan's end with two steps in one window. Ask stores the callback and shows a warning;
 * the OK button or Enter leads through GoOn to a sum, and the right answer closes the window and
 * runs the callback. Which step is current is not stored but read from the visibility of
 * base_question.
 */
using System.Globalization;

namespace Velquor.Core;

/// <summary>Before a clan is left or disbanded: a warning, then a small sum, so that no stray click does it.</summary>
public sealed class COffline2622ClanBreak : COffline2622Window
{
    private const int MoveBar = 40, LongestAnswer = 4, LargestTerm = 9;

    public static COffline2622ClanBreak? s_pInstance;

    private Action? m_OnConfirm;
    private int m_iAnswer;
    private bool _disbands;

    private CQ7UIEdit? Edit => Find<CQ7UIEdit>("edit_result");

    /// <param name="bDestroy">Whether the clan ends, for everybody.</param>
    /// <param name="onConfirm">Runs after the right answer.</param>
    public static void Ask(bool bDestroy, Action? onConfirm)
    {
        // Without a window nothing is asked, and onConfirm does not run.
        if ((s_pInstance = Made(s_pInstance, @"ui\re_clan_break.uif", MoveBar)) is not { } window)
            return;
        (window.m_OnConfirm, window._disbands) = (onConfirm, bDestroy);
        window.Edit?.SetMaxString(LongestAnswer);
        window.ShowPage(isQuestion: false);
        window.Open();
    }

    public override void Close()
    {
        Edit?.KillFocus();
        base.Close();
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (sender.HasId("btn_ok"))
            GoOn();
        else if (sender.HasId("btn_cancel"))
            Close();
        else
            return base.OnButton(id, sender);
        return true;
    }

    public override bool OnEditReturn(CQ7UIEdit edit)
    {
        GoOn();
        return true;
    }

    private void GoOn()
    {
        // On the warning page this is skipped, and the first OK just brings up the sum.
        if (Find("base_question") is { m_bVisible: true })
        {
            // Empty or non-numeric input fails to parse and counts as a wrong answer.
            if (int.TryParse(Edit?.GetString(), CultureInfo.InvariantCulture, out var answer) && answer == m_iAnswer)
            {
                // Closed first, so that the callback finds the window out of the way.
                Close();
                m_OnConfirm?.Invoke();
                return;
            }
            SystemMsg(Q7Lang.Ui("The answer is not correct."));
        }
        // Reached from the warning and after a wrong answer, which therefore gets new numbers
        // instead of a second try at the old ones.
        ShowQuestion();
    }

    private void ShowQuestion()
    {
        // Next leaves out its upper bound, hence the + 1: terms run from 1 to 9 and sums from 2 to
        // 18.
        var (a, b) = (Random.Shared.Next(1, LargestTerm + 1), Random.Shared.Next(1, LargestTerm + 1));
        m_iAnswer = a + b;
        ShowPage(isQuestion: true);
        Find("btn_ok")?.TakeNewMeaning(); // a second click on it would be a wrong answer
        Text("str_question", string.Create(CultureInfo.InvariantCulture, $"{a} + {b} = ?"));
        Edit?.SetString("");
        Edit?.SetFocus();
    }

    private void ShowPage(bool isQuestion)
    {
        // Chosen by what the layout has: without base_disband, disbanding shows base_warning too.
        var warning = _disbands && Find("base_disband") != null ? "base_disband" : "base_warning"; // older content has but one
        foreach (var page in (ReadOnlySpan<string>)["base_warning", "base_disband"])
            Show(page, !isQuestion && page == warning);
        Show("base_question", isQuestion);
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_pInstance);
}
