/*
 * Shows the offer to become a vanguard and counts down the time left to answer. Recv reads the
 * news and lets Offer open the small form, from which "btn_view" opens the full one. Both forms
 * share s_fEnd, so they show the same remaining time, and yes, no or the end of the time closes
 * both through CloseAll. Only yes sends something to the server.
 */
using System.Globalization;
using static System.FormattableString;

namespace Velquor.Core;

/// <summary>The offer to be the nation's vanguard: a small form at the right edge, and a full one that explains it.</summary>
public sealed class COffline2622Vanguard : COffline2622Window
{
    public const float DECIDE_SECONDS = 10;

    private const int MiniMoveBar = 30, FullMoveBar = 40, FromRight = 8, BarLength = 100;

    /// <summary>
    /// At most one form of each kind is kept. One that has lost its parent counts as gone and is
    /// made anew at the next use.
    /// </summary>
    public static COffline2622Vanguard? s_pMini, s_pFull;

    /// <summary>The character wants no more offers.</summary>
    public static bool s_bNever { get => NeverAgain.Has(NeverAgain.Offers); set => NeverAgain.Set(NeverAgain.Offers, value); }

    /// <summary>The time at which the offer ends, 0 for none.</summary>
    public static float s_fEnd;

    public bool m_bMini;

    /// <summary>
    /// The second last written to the full form, so that its text is set only when the number
    /// changes.
    /// </summary>
    private int _shownSeconds;

    /// <summary>Whether the small form can be shown.</summary>
    public static bool Available => Mini() != null;

    private string BarId => m_bMini ? "prg_m_count" : "prg_count";

    /// <summary>Takes the news of the vanguard and of the wanted.</summary>
    public static void Recv(COffline2622Seal.Rd r)
    {
        // The two bytes are read from left to right, kind first; pairs that are not listed are
        // ignored.
        switch (r.B(), r.B())
        {
            case (1, 1): Offer(); break;
            case (1, 2): SystemMsg(Q7Lang.Ui("You are a Vanguard for 10 minutes. The enemy nation sees where you are.")); break;
            case (1, 3): SystemMsg(Q7Lang.Ui("The Vanguard round is over: you survived.")); break;
            case (2, 1): COffline2622WantedList.Show(r); break;
            case (2, 2):
                // This value is not used, but it has to be read to reach the coordinates behind
                // it.
                r.W();
                var x = r.W();
                var y = r.W();
                var name = r.S();
                SystemMsg(Invariant($"{Q7Lang.Ui("[Wanted]")} {name} ({x}, {y})"));
                break;
        }
    }

    /// <summary>Makes one of the forms; null without its layout.</summary>
    public static COffline2622Vanguard? Make(string szFile, bool bMini)
    {
        var window = new COffline2622Vanguard { m_bMini = bMini };
        if (!window.Create(szFile, bMini ? MiniMoveBar : FullMoveBar))
            return null;
        window.FitStrings();
        window.Find<CQ7UIProgress>(window.BarId)?.SetRange(0, BarLength);
        if (bMini)
        {
            // The form's lower edge lies at the middle of the view: with a view 1080 high and a
            // form 200 high, the top is 540 - 200 = 340.
            var top = (int)s_CameraData.vp.Height / 2 - window.GetHeight();
            window.At(RightEdge.LeftOfAll(top, window) - window.GetWidth() - FromRight, top).Movable();
        }
        return window;
    }

    public static void CloseAll()
    {
        s_pMini?.Close();
        s_pFull?.Close();
        s_fEnd = 0;
    }

    public override void OnRender()
    {
        if (!m_bVisible)
            return;
        // Without an end time the form is drawn with no countdown. Whichever visible form first
        // finds the time used up closes both, and returns so that a closed form is not drawn.
        if (s_fEnd > 0)
        {
            var left = s_fEnd - TimeGet();
            if (left <= 0)
            {
                CloseAll();
                return;
            }
            ShowLeft(left);
        }
        base.OnRender();
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        switch (id)
        {
            case "btn_ok" or "btn_m_yes":
                CGameProcedure.s_pProcMain?.MsgSend_Vanguard25();
                CloseAll();
                break;
            case "btn_cancle" or "btn_m_no": CloseAll(); break;
            case "btn_view":
                // The full form is made only when first asked for; if its layout cannot be loaded,
                // the small one simply stays.
                s_pFull = s_pFull is { m_pParent: not null } ? s_pFull : Make(@"ui\re_bountyvanguard.uif", bMini: false);
                s_pFull?.Open();
                break;
            case "btn_not":
                // The button is a switch: turning offers off closes both forms, turning them on
                // again leaves them open.
                s_bNever = !s_bNever;
                if (s_bNever)
                    CloseAll();
                break;
            default: return base.OnButton(id, sender);
        }
        return true;
    }

    private static COffline2622Vanguard? Mini() =>
        s_pMini = s_pMini is { m_pParent: not null } ? s_pMini : Make(@"ui\re_bountyvanguard_mini.uif", bMini: true);

    private static void Offer()
    {
        if (s_bNever || Mini() is not { } mini)
            return;
        // A new offer starts the ten seconds afresh, even while an older one is still shown.
        s_fEnd = TimeGet() + DECIDE_SECONDS;
        mini.Open();
        mini.AskUnasked(); // a click that was on its way is no answer
    }

    private void ShowLeft(float seconds)
    {
        // With 7.5 seconds left the bar stands at 7.5 * 100 / 10 = 75, and the text of the full
        // form shows 8, since it rounds up and so reads 1 until the end. The small form has only
        // the bar.
        Find<CQ7UIProgress>(BarId)?.SetCurValue((int)(seconds * BarLength / DECIDE_SECONDS));
        var shown = (int)MathF.Ceiling(seconds);
        if (m_bMini || shown == _shownSeconds)
            return;
        _shownSeconds = shown;
        Text("str_count", shown.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// Drops both forms and any running offer, so that the next character starts without them.
    /// </summary>
    [Reset(Lifetime.Character)]
    private static void ResetForCharacter()
    {
        s_pMini?.Dispose();
        s_pFull?.Dispose();
        s_pMini = null;
        s_pFull = null;
        s_fEnd = 0;
    }
}
