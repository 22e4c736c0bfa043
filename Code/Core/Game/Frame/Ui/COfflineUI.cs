namespace Velquor.Core;

/// <summary>Helpers of windows that are built or changed by code: finding controls, and the layouts that they take parts from.</summary>
public static partial class COfflineUI
{
    // The row that message boxes come from, whatever the player's nation.
    private const uint MessageBoxRow = 2;

    private static readonly Dictionary<string, CQ7UIBase?> s_templates = new(StringComparer.OrdinalIgnoreCase);
    private static int s_templateLanguage;

    /// <summary>The layout of message boxes, "" without one.</summary>
    public static string MessageBoxFile
    {
        get
        {
            if (CGameBase.s_pTbl_UI.Find(MessageBoxRow) is { szMessageBox.Length: > 0 } row)
                return row.szMessageBox;
            foreach ((_, var other) in CGameBase.s_pTbl_UI)
            {
                if (other.szMessageBox.Length > 0)
                    return other.szMessageBox;
            }
            return "";
        }
    }

    /// <summary>The first control with an id somewhere below another one, each before those below it; case does not count.</summary>
    public static CQ7UIBase? Find(CQ7UIBase? root, string? id) => Find<CQ7UIBase>(root, id);

    /// <summary>The first control that has both the id and the kind.</summary>
    public static T? Find<T>(CQ7UIBase? root, string? id) where T : CQ7UIBase
    {
        if (root == null || string.IsNullOrEmpty(id))
            return null;
        if (Below<T>(root, id) is { } found)
            return found;
        CQ7UIBase.LookupMissed?.Invoke(root, id);
        return null;
    }

    private static T? Below<T>(CQ7UIBase root, string id) where T : CQ7UIBase
    {
        foreach (var child in root.m_Children)
        {
            if (child is T found && child.HasId(id))
                return found;
            if (Below<T>(child, id) is { } below)
                return below;
        }
        return null;
    }

    /// <summary>The first text below a control that begins with an English text, in whichever language it shows.</summary>
    public static CQ7UIString? FindString(CQ7UIBase? root, string prefix)
    {
        if (root == null)
            return null;
        foreach (var child in root.m_Children)
        {
            if (child is CQ7UIString text && (Begins(text.m_szStringUif, prefix) || Begins(text.m_szString, prefix) || Begins(text.m_szString, Q7Lang.Ui(prefix))))
                return text;
            if (FindString(child, prefix) is { } below)
                return below;
        }
        return null;
    }

    /// <summary>The layouts of the player's nation, or of the first one.</summary>
    public static __TABLE_UI_RESRC? UITable()
    {
        int nation = CGameBase.s_pPlayer?.m_InfoBase.eNation ?? 0;
        return (nation > 0 ? CGameBase.s_pTbl_UI.Find((uint)nation) : null) ?? CGameBase.s_pTbl_UI.Find(1);
    }

    /// <summary>A layout to copy controls from; it is loaded once and never shown. Null when it cannot be loaded.</summary>
    public static CQ7UIBase? Template(string? file)
    {
        if (string.IsNullOrEmpty(file))
            return null;
        FollowLanguage();
        if (s_templates.TryGetValue(file, out var template))
            return template;
        template = new CQ7UIBase();
        if (!template.LoadFromFile(file))
        {
            Log.warn("COfflineUI: cannot load {}", file);
            template = null;
        }
        s_templates.Add(file, template);
        return template;
    }

    /// <summary>The help window, which has a frame, texts and buttons for other windows.</summary>
    public static CQ7UIBase? HelpTemplate() => Template(UITable()?.szHelp);

    public static CQ7UIBase? MessageBoxTemplate() => Template(MessageBoxFile);

    public static CQ7UIBase? CatapultTemplate() => Template(UITable()?.szCatapult);

    /// <summary>Forgets the loaded layouts.</summary>
    public static void ReleaseTemplates()
    {
        foreach (var template in s_templates.Values)
            template?.Dispose();
        s_templates.Clear();
    }

    private static bool Begins(string? text, string prefix) => text?.StartsWith(prefix, StringComparison.Ordinal) == true;

    // Nobody else tells the templates, since they belong to no window.
    private static void FollowLanguage()
    {
        if (s_templateLanguage == Q7Lang.Current)
            return;
        foreach (var template in s_templates.Values)
            template?.ReapplyLanguage(s_templateLanguage);
        s_templateLanguage = Q7Lang.Current;
    }
}
