using System.Reflection;

namespace Velquor.Core;

// The windows of the features live for one entry: how they are loaded, and how they are let go of.
public partial class CGameProcMain
{
    // Every field of the class that holds a window, in whichever file it stands.
    private static readonly FieldInfo[] s_windowFields =
    [
        .. typeof(CGameProcMain).GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .Where(field => field.FieldType.IsAssignableTo(typeof(CQ7UIBase))).OrderBy(field => field.MetadataToken),
    ];

    // The fields for which the constructor has made a window. The windows of all others live for one entry.
    private static HashSet<string> s_UiCreatedInCtor25 = [];

    /// <summary>Windows of this entry that may stand in no field of the class, in the order in which they were made.</summary>
    public readonly List<CQ7UIBase> m_OfflineWindows25 = [];

    public CUIQuestContent? m_pUIQuestContent;
    public CUIOfflineDlgB? m_pUIWebPage;
    public CUIRingUpgrade? m_pUIRingUpgrade;

    /// <summary>The fields that hold a window, in the order of their declaration.</summary>
    public static IReadOnlyList<FieldInfo> WindowFields => s_windowFields;

    /// <summary>Makes a hidden dialog; null without a layout name. One whose layout cannot be used stays empty.</summary>
    public static T? LoadNpcWnd25<T>(string? file) where T : CQ7UIBase, new() => string.IsNullOrEmpty(file) ? null : new T().From(file).AsDialog();

    /// <inheritdoc cref="OfflineLoadWindowB{T}(T, string, int, int, uint)"/>
    public T? OfflineLoadWindowB<T>(string? file, int width, int height, uint style) where T : CQ7UIBase, new() =>
        OfflineLoadWindowB(new T(), file, width, height, style);

    /// <summary>Loads a window for this entry: hidden, in the middle of a screen of that size, with more style bits. Null when it has no layout.</summary>
    public T? OfflineLoadWindowB<T>(T window, string? file, int width, int height, uint style) where T : CQ7UIBase
    {
        if (string.IsNullOrEmpty(file))
            return null;
        if (!window.TryFrom(file))
        {
            window.Release();
            return null;
        }
        Track25(window);
        return window.Hidden().At((width - window.GetWidth()) / 2, (height - window.GetHeight()) / 2).AlsoStyled(style);
    }

    /// <summary>Has a window released when this entry ends.</summary>
    public T? Track25<T>(T? window) where T : CQ7UIBase
    {
        if (window != null)
            m_OfflineWindows25.Add(window);
        return window;
    }

    /// <summary>Releases the windows of this entry, which are all but those made with the procedure, and clears their fields.</summary>
    public void ReleaseUIs25()
    {
        foreach (var field in s_windowFields)
        {
            if (field.GetValue(this) is not CQ7UIBase window || s_UiCreatedInCtor25.Contains(field.Name))
                continue;
            field.SetValue(this, null);
            if (window.m_pParent is null or CUIManager) // others are controls, and go with their windows
                m_OfflineWindows25.Add(window);
        }
        foreach (var window in m_OfflineWindows25.Distinct().ToArray())
            ReleaseOne(window);
        m_OfflineWindows25.Clear();
    }

    // A window that is made whether or not the content has a layout for it.
    internal static T MakeDialog<T>(string? layout) where T : CQ7UIBase, new()
    {
        var window = new T();
        window.FromOptional(layout)?.AsIdleDialog();
        return window;
    }

    // A window that cannot be released must not keep the others.
    private static void ReleaseOne(CQ7UIBase window)
    {
        try
        {
            window.Release();
        }
        catch (Exception e)
        {
            Log.warn("[ui] offline pencere birakilamadi: {}", e.Message);
            Log.Fault(e);
        }
    }
}
