/*
 * Keeps a list of owned titles beside whichever title window is open. Refresh rebuilds the static
 * lines, and Fill writes the visible part of them. FollowTitles runs each frame and has Follow
 * open, place or close the list along with its owner. s_bUserClosed25 keeps that from reopening a
 * list the player has closed.
 */
using System.Globalization;

namespace Velquor.Core;

/// <summary>Lists the titles that the character has, with what they add, beside the window of titles.</summary>
public sealed class COffline2622AchieveMini : COffline2622Window, IBesideWindow
{
    public const int LINES = 16;

    public static readonly List<string> s_Lines = [];

    public static COffline2622AchieveMini? s_pInstance;

    /// <summary>How many titles the character has.</summary>
    public static int s_iOwned;

    /// <summary>The window that it stays beside.</summary>
    public static CQ7UIBase? s_pOwner25;

    /// <summary>The player has closed it; it comes back with the window of titles.</summary>
    public static bool s_bUserClosed25;

    private int m_iTop;
    private CQ7UIScrollBar? m_pScroll;

    /// <summary>Makes the lines anew. The title whose bonuses count is marked.</summary>
    public static void Refresh(IEnumerable<COffline2622Title.TitleRow>? titles, int iSkill)
    {
        s_Lines.Clear();
        foreach (var title in titles ?? [])
        {
            // Titles not owned are left out, so the line count below is also the number owned.
            if (!COffline2622Title.Owned(title))
                continue;
            // Line breaks become commas to keep a title on one line: effects "A\nB" of the title
            // iSkill give "* Name: A, B".
            var effects = string.IsNullOrEmpty(title.Effects) ? "-" : title.Effects.Replace("\n", ", ");
            s_Lines.Add($"{(title.Id == iSkill ? "* " : "")}{title.Name}: {effects}");
        }
        s_iOwned = s_Lines.Count;
        if (s_pInstance is { m_bVisible: true, m_pParent: not null } window)
            window.Fill();
    }

    /// <summary>
    /// COffline2622Title goes first while it is visible; otherwise the window from Main is
    /// followed, which may be null or hidden.
    /// </summary>
    [EachFrame(325)]
    private static void FollowTitles() =>
        Follow(COffline2622Title.s_pInstance is { m_bVisible: true } later ? later : CGameProcedure.s_pProcMain!.m_pUITitle25);

    /// <summary>Shows it beside a window, or hides it with that.</summary>
    public static void Follow(CQ7UIBase? pTitle)
    {
        s_pOwner25 = pTitle;
        if (pTitle is not { m_bVisible: true })
        {
            if (s_pInstance is { m_bVisible: true } shown)
                shown.Close();
            // Has to come after Close, which sets this flag; otherwise the list would stay away
            // when the titles are opened again.
            s_bUserClosed25 = false;
            return;
        }
        if (s_bUserClosed25 || Get() is not { } window)
            return;
        if (!window.m_bVisible)
        {
            window.Fill();
            window.SetVisible(true);
        }
        // Repeated on every call, so the list keeps up when its owner moves.
        window.PlaceBeside();
    }

    public void PlaceBeside()
    {
        if (s_pOwner25 is { } titles)
            this.PutBeside(titles, gap: 0);
    }

    public void Fill()
    {
        Text("text_count", s_iOwned.ToString(CultureInfo.InvariantCulture));
        // The highest first line that still fills the page: 20 lines give 4, and 16 or fewer give
        // 0.
        var last = Math.Max(0, s_Lines.Count - LINES);
        m_iTop = Math.Clamp(m_iTop, 0, last);
        m_pScroll?.SetRange(0, last);
        m_pScroll?.SetCurrentPos(m_iTop);
        // Rows past the end of the list are written empty, which clears old text.
        for (var i = 0; i < LINES; i++)
            Text($"text_reward_{i}", s_Lines.ElementAtOrDefault(m_iTop + i) ?? "");
    }

    public override void OnRender()
    {
        if (!m_bVisible)
            return;
        // If the owner is hidden, Close sets the flag here too, and the next Follow clears it.
        if ((s_pOwner25 ?? COffline2622Title.s_pInstance) is { m_bVisible: true })
            base.OnRender();
        else
            Close();
    }

    /// <summary>Hides it until the window of titles is opened anew.</summary>
    public override void Close()
    {
        s_bUserClosed25 = true;
        base.Close();
    }

    public override bool OnScroll(CQ7UIScrollBar bar)
    {
        // Other scroll bars are left to the caller.
        if (bar != m_pScroll)
            return false;
        m_iTop = bar.GetCurrentPos();
        Fill();
        return true;
    }

    private static COffline2622AchieveMini? Get()
    {
        // A window without a parent is not reused as it is, but goes through Made again, and its
        // scroll bar is looked up anew.
        if (s_pInstance is { m_pParent: not null })
            return s_pInstance;
        s_pInstance = Made(s_pInstance, @"ui\re_Achieve_mini.uif", 0);
        s_pInstance?.m_pScroll = s_pInstance.Find<CQ7UIScrollBar>("scroll");
        return s_pInstance;
    }

    [Reset(Lifetime.Character)]
    private static void Forget()
    {
        s_pInstance?.Dispose();
        s_pInstance = null;
        s_pOwner25 = null;
        s_iOwned = 0;
        s_bUserClosed25 = false;
        s_Lines.Clear();
    }
}
