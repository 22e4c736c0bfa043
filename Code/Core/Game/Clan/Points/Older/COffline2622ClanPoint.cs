/*
 * Shows the player's points and the clan's fund and takes an amount to give. The window sends
 * nothing itself: it calls HostStatus when it opens and HostDonate when an amount is entered, and
 * the figures come in through SetStatus. Both hooks may be null, and then nothing is asked or
 * given.
 */
namespace Velquor.Core;

/// <summary>The older window for giving points to the clan, which nothing opens; players use <see cref="CUIClanPoint25"/>.</summary>
public sealed class COffline2622ClanPoint : COffline2622Window
{
    private const int MoveBar = 40;

    public static COffline2622ClanPoint? s_pInstance;
    public static Action? HostStatus;
    public static Action<int>? HostDonate;

    private CQ7UIEdit? Edit => Find<CQ7UIEdit>("edit_point");

    public static void Open2622()
    {
        if ((s_pInstance = Made(s_pInstance, @"ui\re_clan_clanpoint.uif", MoveBar)) is not { } window)
            return;
        window.Edit?.SetMaxString(CUIClanPoint25.LongestAmount);
        window.Edit?.SetString("");
        window.Open();
        // Comes after Open, because SetStatus writes only to a visible window, and before
        // HostStatus, so that a host answering at once isn't overwritten with dashes.
        SetStatus(false, 0, 0);
        HostStatus?.Invoke();
    }

    public static void SetStatus(bool ok, int points, int fund)
    {
        // Figures that arrive while the window is closed are dropped.
        if (s_pInstance is not { m_bVisible: true } window)
            return;
        window.Text("text_realm", ok ? Num(points) : "-");
        window.Text("text_clan", ok ? Num(fund) : "-");
    }

    public override void Close()
    {
        Edit?.KillFocus();
        base.Close();
    }

    public override bool OnButton(string id, CQ7UIBase sender) => sender.HasId("btn_save") ? Donate() : base.OnButton(id, sender);

    public override bool OnEditReturn(CQ7UIEdit edit) => Donate();

    private bool Donate()
    {
        // Only an amount above 0 is given; with 0 or no number the player is told to enter one,
        // and the text stays.
        if (TypedAmount.Of(Edit?.GetString()) is > 0 and var amount)
        {
            HostDonate?.Invoke(amount);
            // Emptied so that pressing Enter again doesn't give the same amount twice.
            Edit?.SetString("");
        }
        else
        {
            SystemMsg(Q7Lang.Ui("Enter a number of points."));
        }
        return true;
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_pInstance);

    /// <summary>
    /// The hooks have the client's lifetime, not the character's, so they stay set when the window
    /// is dropped for another character.
    /// </summary>
    [Reset(Lifetime.Client)]
    private static void ResetHooks() => (HostStatus, HostDonate) = (null, null);
}
