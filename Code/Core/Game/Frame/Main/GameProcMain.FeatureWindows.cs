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

    // Named like the windows of one entry, but made with the procedure.
    private static readonly HashSet<string> s_UiCreatedInCtor25 =
    [
        nameof(m_pUIVipWare25), nameof(m_pUIClanWare25), nameof(m_pUISistemWare79), nameof(m_pUIVipPw25), nameof(m_pUIItemDivide25),
        nameof(m_pUIItemSeal25), nameof(m_pUIClan25), nameof(m_pUIUnion25), nameof(m_pUIClanPoint25), nameof(m_pUIClanMethod25),
        nameof(m_pUIClanLadder25), nameof(m_pUICombine25),
    ];

    /// <summary>The windows that <see cref="Track25"/> was given, in the order in which they were made.</summary>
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

    /// <summary>Has a window released, and the field that holds it cleared, when this entry ends.</summary>
    public T? Track25<T>(T? window) where T : CQ7UIBase
    {
        if (window != null)
            m_OfflineWindows25.Add(window);
        return window;
    }

    /// <summary>Releases the tracked windows and those in fields named m_pUI…25, and clears their fields.</summary>
    public void ReleaseUIs25()
    {
        var released = m_OfflineWindows25.ToHashSet();
        foreach (var window in m_OfflineWindows25.ToArray())
            Guarded("[ui] offline pencere birakilamadi: {}", window.Release);
        m_OfflineWindows25.Clear();

        foreach (var field in s_windowFields)
        {
            if (field.GetValue(this) is not CQ7UIBase window)
                continue;
            if (!released.Contains(window))
            {
                if (!LivesForOneEntry(field.Name))
                    continue;
                window.Release();
            }
            field.SetValue(this, null);
        }
    }

    private static bool LivesForOneEntry(string field) =>
        field.StartsWith("m_pUI", StringComparison.Ordinal) && field.EndsWith("25", StringComparison.Ordinal) && !s_UiCreatedInCtor25.Contains(field);

    // A window that is made whether or not the content has a layout for it.
    private static T MakeDialog<T>(string? layout) where T : CQ7UIBase, new()
    {
        var window = new T();
        window.FromOptional(layout)?.AsIdleDialog();
        return window;
    }

    // One step that fails must not keep the others from running.
    private static void Guarded(string warning, Action step)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            Log.warn(warning, e.Message);
            Log.Fault(e);
        }
    }

    /// <summary>A window that only shows its layout.</summary>
    public sealed class CUIPlain25 : CQ7UIBase;
}
