namespace Velquor.Core;

/// <summary>Leads the game's windows to the engine's side of them: objects and texts that only the designs for small screens have.</summary>
/// <remarks>Whatever the engine does not show is passed over. In English: "mobile data".</remarks>
public static partial class CMobilVeri25
{
    /// <summary>The engine's object of a control; null when it has none. In English: "native".</summary>
    public static object? Yerli(CQ7UIBase? ui) => ui == null ? null : UiNative25.Nodes?.Of(ui);

    /// <summary>The engine's object of that name in a window. In English: "find the native one".</summary>
    public static object? YerliBul(CQ7UIBase? window, string ad) => window == null ? null : UiNative25.Nodes?.Find(window, ad);

    /// <summary>Sets the text of that id: the control's or, without one, that of the engine's object. In English: "write the string".</summary>
    public static void DizgiYaz(CQ7UIBase? window, string ad, string s)
    {
        if (COfflineUI.Find(window, ad) is CQ7UIString text)
        {
            if (text.m_szString != s)
                text.SetString(s);
        }
        else if (YerliBul(window, ad) is { } node)
        {
            UiNative25.Nodes!.Write(node, s, deep: false);
        }
    }

    /// <summary>Shows or hides what has that id, with the ground behind it. In English: "show the native one".</summary>
    public static void YerliGoster(CQ7UIBase? window, string ad, bool on)
    {
        if (COfflineUI.Find(window, ad) is { } control)
        {
            control.SetVisible(on);
            YerliZemin(control, on);
        }
        else if (YerliBul(window, ad) is { } node)
        {
            UiNative25.Nodes!.Show(node, on);
            UiNative25.Nodes.ShowGround(node, on);
        }
    }

    /// <summary>Shows or hides the ground behind a control. In English: "native ground".</summary>
    public static void YerliZemin(CQ7UIBase? ui, bool on)
    {
        if (Yerli(ui) is { } node)
            UiNative25.Nodes!.ShowGround(node, on);
    }

    /// <summary>Writes what has that id as selected or not. In English: "native: selected".</summary>
    public static void YerliSecili(CQ7UIBase? window, string ad, bool on)
    {
        var node = COfflineUI.Find(window, ad) is { } control ? Yerli(control) : YerliBul(window, ad);
        if (node != null)
            UiNative25.Nodes!.ShowSelected(node, on);
    }

    /// <summary>Whether the objects that the caller keeps of a window have to be looked up again.</summary>
    /// <param name="window">The window.</param>
    /// <param name="sonYerli">The window's object at the last look; set to the present one.</param>
    /// <remarks>In English: "search needed".</remarks>
    public static bool AramaGerek(CQ7UIBase? window, ref object? sonYerli)
    {
        var now = Yerli(window);
        if (now != null && now == sonYerli)
            return false;
        sonYerli = now;
        return now != null;
    }

    /// <summary>Whether the engine shows a window in a design that was made for small screens.</summary>
    public static bool MobilPrefab(CQ7UIBase? window) => window != null && UiNative25.Nodes?.IsMobileDesign(window) == true;

    /// <summary>Makes a text smaller until it fits its width.</summary>
    /// <param name="ui">The text's control.</param>
    /// <param name="minOran">The smallest share of its size.</param>
    /// <remarks>In English: "fit the native text".</remarks>
    public static void YerliSigdir(CQ7UIBase? ui, float minOran)
    {
        if (ui != null)
            UiNative25.Nodes?.Fit(ui, minOran);
    }

    /// <summary>Keeps a text in one line, which ends in dots when it is too long. In English: "shorten the native text".</summary>
    public static void YerliKisalt(CQ7UIBase? ui)
    {
        if (ui != null)
            UiNative25.Nodes?.Shorten(ui);
    }

    /// <summary>Sets the first text of a window whose object's name begins so. In English: "search the native text".</summary>
    public static void YerliYaziAra(CQ7UIBase? window, string adOnek, string s)
    {
        if (window != null)
            UiNative25.Nodes?.WriteFirst(window, adOnek, s);
    }

    /// <summary>Sets the text that the engine shows for a control; the control's own stays. In English: "native text".</summary>
    public static void YerliYazi(CQ7UIBase? ui, string s)
    {
        if (Yerli(ui) is { } node)
            UiNative25.Nodes!.Write(node, s, deep: true);
    }

    /// <summary>The title of a quest without the marks in brackets before it. In English: "quest name".</summary>
    public static string GorevAdi25(int iQuest)
    {
        var title = CGameBase.QuestName25(iQuest);
        while (title.StartsWith('[') && title.IndexOf(']') is >= 0 and var end)
            title = title[(end + 1)..].TrimStart();
        return title;
    }
}
