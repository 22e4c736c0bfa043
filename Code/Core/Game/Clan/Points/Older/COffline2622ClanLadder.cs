/*
 * Fills and opens a window with the ladder points that the caller passes in. Show does all of it
 * in one call: it gets the window, writes the captions, rebuilds the two lists row by row, writes
 * the sum and opens the window last. The window is kept in s_pInstance until the character's
 * lifetime ends.
 */
namespace Velquor.Core;

/// <summary>The older list of the clan's ladder points, which nothing opens; players use <see cref="CUIClanLadder25"/>.</summary>
public sealed class COffline2622ClanLadder : COffline2622Window
{
    private const int MoveBar = 40;

    public static COffline2622ClanLadder? s_pInstance;

    public static void Show(string title, IReadOnlyList<(string? Name, int Points)> rows)
    {
        if ((s_pInstance = Made(s_pInstance, @"ui\re_clanladderpointlist.uif", MoveBar)) is not { } window)
            return;
        foreach (var (index, caption) in new[] { title, Q7Lang.Ui("Character"), Q7Lang.Ui("Points"), Q7Lang.Ui("Total") }.Index())
            window.Text($"default_{index}", caption);
        var (names, points) = (window.Find<CQ7UIList>("List_clan_ID"), window.Find<CQ7UIList>("List_clan_Point"));
        // AddString appends, so rows left from an earlier call would otherwise stay above the new
        // ones.
        names?.ResetContent();
        points?.ResetContent();
        foreach (var row in rows)
        {
            // A missing name still adds an empty line, which keeps names and points on the same
            // row.
            names?.AddString(row.Name ?? "");
            points?.AddString(Num(row.Points));
        }
        if (names != null && points != null)
            CQ7UIList.Join([names, points]);
        // Summed as long, since two rows of 2,000,000,000 already exceed an int and Sum would
        // throw.
        window.Text("str_totalpoint", Num(rows.Sum(row => (long)row.Points)));
        window.Open();
    }

    /// <summary>
    /// The confirm button is passed on as btn_close; other ids go to the base class unchanged.
    /// </summary>
    public override bool OnButton(string id, CQ7UIBase sender) => base.OnButton(sender.HasId("btn_confirm") ? "btn_close" : id, sender);

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_pInstance);
}
