/*
 * Keeps the names of wanted players in one static list and shows them in two windows of this same
 * class, told apart by m_bMini. Show reads the names and opens the small notice that Notice makes
 * or reuses; btn_ok there opens the full list, which Fill writes from s_Names. Windows and names
 * last until ResetForCharacter drops them.
 */
using System.Globalization;

namespace Velquor.Core;

/// <summary>Whom the nation looks for: a notice at the right edge, and the list of their names.</summary>
public sealed class COffline2622WantedList : COffline2622Window
{
    private const int NamedPlayers = 4, NoticeMoveBar = 30, ListMoveBar = 40, FromRight = 8, BelowMiddle = 10;

    public static COffline2622WantedList? s_pMini, s_pFull;

    /// <summary>The character wants no more of these notices.</summary>
    public static bool s_bNever { get => NeverAgain.Has(NeverAgain.Wanted); set => NeverAgain.Set(NeverAgain.Wanted, value); }

    public static List<string> s_Names = [];

    public bool m_bMini;

    /// <summary>Takes a new list, and announces it unless it is empty.</summary>
    public static void Show(COffline2622Seal.Rd r)
    {
        // The names are taken before the checks below, so s_Names is current even for a character
        // who wants no notice.
        s_Names.Clear();
        // Ends early when fewer than two bytes are left, so a count larger than the data does not
        // read on.
        for (int left = r.B(); left > 0 && r.Left >= sizeof(ushort); left--)
            s_Names.Add(r.S());
        if (s_bNever || s_Names.Count == 0 || Notice() is not { } notice)
            return;
        notice.OpenUnasked();
        if (s_pFull is { m_bVisible: true, m_pParent: not null } list)
            list.Fill();
    }

    public void Fill()
    {
        // With six names, four are written and str_otherNum becomes 2; with three, the last slot
        // gets null in place of an earlier name, and the number is 0.
        for (var i = 0; i < NamedPlayers; i++)
            Text(string.Create(CultureInfo.InvariantCulture, $"str_name{i}"), s_Names.ElementAtOrDefault(i));
        Text("str_otherNum", Math.Max(0, s_Names.Count - NamedPlayers).ToString(CultureInfo.InvariantCulture));
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        switch (id)
        {
            case "btn_ok" when m_bMini:
                s_pFull = Made(s_pFull, @"ui\re_bountylist.uif", ListMoveBar);
                s_pFull?.Fill();
                s_pFull?.Open();
                Close();
                return true;
            case "btn_not":
                s_bNever = !s_bNever;
                if (s_bNever)
                {
                    s_pMini?.Close();
                    s_pFull?.Close();
                }
                return true;
            default: return base.OnButton(id, sender);
        }
    }

    private static COffline2622WantedList? Notice()
    {
        // A notice that has lost its parent is not used again; a new one takes its place in
        // s_pMini only once Create has succeeded.
        if (s_pMini is { m_pParent: not null })
            return s_pMini;
        var notice = new COffline2622WantedList { m_bMini = true };
        if (!notice.Create(@"ui\re_bountylist_mini.uif", NoticeMoveBar))
            return null;
        notice.FitStrings();
        // On a viewport 768 high this gives 384 + 10 = 394.
        var top = (int)s_CameraData.vp.Height / 2 + BelowMiddle;
        notice.At(RightEdge.LeftOfAll(top, notice) - notice.GetWidth() - FromRight, top).Movable();
        return s_pMini = notice;
    }

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter()
    {
        s_pMini?.Dispose();
        s_pFull?.Dispose();
        (s_pMini, s_pFull) = (null, null);
        s_Names.Clear();
    }
}
