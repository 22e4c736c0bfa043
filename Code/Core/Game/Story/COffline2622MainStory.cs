using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The prologue that a new character sees once. It covers the screen, and hides all other windows while it runs.</summary>
public sealed partial class COffline2622MainStory : COffline2622Window
{
    public const string STORY_TEXT =
        "I came down the river with a bundle and no plan.\nThe water was slow and the land was low.\nNobody had sent for me.\n\n"
        + "In the hills sit the Dorvask, who keep count.\nAlong the water live the Vantiel, who keep ferries.\nEach has its opinion of the other.\n\n"
        + "Between them there is work for anybody.\nI was anybody.\n\nSo I got off the boat.";

    private const uint StoryText = 7350;
    private const string SkipText = "texts_skip", UnseenKey = "introstory_";

    public static COffline2622MainStory? s_pInstance;

    /// <summary>The last character of whom it was looked up whether it has seen the prologue.</summary>
    public static string s_szCheckedFor = "";

    private readonly List<CQ7UIBase> m_Hidden = [];

    public static bool Showing => s_pInstance is { m_bVisible: true };

    public static bool Mobil25 => COfflineUI.Mobil25;

    /// <summary>In each frame of the game: shows the prologue when a character of the first level enters for the first time.</summary>
    [EachFrame(255)]
    public static void TickShow()
    {
        if (CGameBase.s_pPlayer?.m_InfoBase is not { iLevel: >= 1, szID.Length: > 0 } own || own.szID == s_szCheckedFor
            || CGameProcedure.s_pProcMain is not { AwaitsOwnRecord: false, AwaitsLand: false })
        {
            return;
        }
        s_szCheckedFor = own.szID;
        if (COffline2622Option.LoadInt(UnseenKey + own.szID, 1) == 0)
            return;
        COffline2622Option.StoreInt(UnseenKey + own.szID, 0);
        if (own.iLevel == 1)
            Show();
    }

    /// <summary>Who has seen it does not see it again under another name.</summary>
    public static void Carry(string before, string now) => COffline2622Option.CarryZero(UnseenKey, before, now);

    public static void Show()
    {
        // Its controls are scaled to one size of the screen.
        if (s_pInstance is { FitsScreen: false } stale)
        {
            stale.Close();
            WindowSetUp.Drop(ref s_pInstance);
        }
        (s_pInstance = Made(s_pInstance, MainLayout, 0))?.Begin();
    }

    /// <summary>In English: "mobile: skip".</summary>
    public static void MobilGec25()
    {
        if (Showing)
            s_pInstance!.Skip();
    }

    /// <summary>Ends it at once and gives the windows back, for what the player has to see now.</summary>
    public static void BreakOff()
    {
        if (Showing)
            s_pInstance!.Close();
    }

    /// <summary>For diagnostics.</summary>
    public static string State() => s_pInstance is { m_bVisible: true } story
        ? string.Create(CultureInfo.InvariantCulture,
            $"{story.m_iState}/{story.m_iPara}/{story.m_Paragraphs.Length} a={story.m_fAlpha:F2} t={story.m_fTextAlpha:F2}")
        : "-1";

    /// <summary>For diagnostics: how far the text is typed. In English: "typewriter".</summary>
    public static string Daktilo25() => s_pInstance is { } story ? $"{story.m_iGorunen25}/{story.m_szTam25.Length}" : "-";

    public void Begin()
    {
        if (m_iLayoutW == 0)
        {
            LoadParts();
            Layout();
        }
        Rewind(Q7Lang.Text(StoryText, CGameBase.s_pTbl_Texts.Find(StoryText)?.szText ?? STORY_TEXT).Replace('|', '\n'));
        ApplyAlpha();
        Open();
        HideOthers();
    }

    public override void Close()
    {
        base.Close();
        m_iState = Closed;
        foreach (var window in m_Hidden.Where(window => window.m_pParent != null))
            window.ShowAgain();
        if (m_Hidden.Count > 0 && !FitsScreen)
            CGameProcedure.s_pProcMain?.HudFrameRelayout25(); // Its parts stand around those that one sees, and none was seen when the screen changed
        m_Hidden.Clear();
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (!m_bVisible)
            return UI_MOUSEPROC_NONE;
        if ((flags & UI_MOUSE_LBCLICK) != 0 && (Mobil25 || Str(m_pBottom, SkipText)?.IsIn(current.x, current.y) == true))
            Skip();
        base.MouseProc(flags, current, previous);
        return UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION;
    }

    public override bool OnKeyPress(int key) => SkipIf(key == DInput.DIK_ESCAPE && m_bVisible) || base.OnKeyPress(key);

    public override bool OnButton(string id, CQ7UIBase sender) => SkipIf(id is "btn_0" or "btn_1" or SkipText) || base.OnButton(id, sender);

    public override bool OnStringClick(CQ7UIString text) => SkipIf(text.HasId(SkipText)) || base.OnStringClick(text);

    private bool SkipIf(bool isAsked)
    {
        if (isAsked)
            Skip();
        return isAsked;
    }

    // From the back, and by index: hiding a window may change the order of the others.
    private void HideOthers()
    {
        for (var i = (m_pParent?.GetChildrenCount() ?? 0) - 1; i >= 0; i--)
        {
            if (m_pParent!.GetChildByIndex(i) is not { m_bVisible: true } window || window == this)
                continue;
            window.SetAside();
            if (!m_Hidden.Contains(window))
                m_Hidden.Add(window);
        }
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics()
    {
        WindowSetUp.Drop(ref s_pInstance);
        s_szCheckedFor = "";
    }
}
