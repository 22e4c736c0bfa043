using System.Runtime.CompilerServices;

namespace Velquor.Tests.Practice;

/// <summary>What the player sees of all windows but one control, as texts to compare.</summary>
internal static class ControlLook
{
    /// <summary>The look of each visible control, by its path.</summary>
    public static Dictionary<string, string> Of(CQ7UIBase root, CQ7UIBase? except = null)
    {
        var looks = new Dictionary<string, string>(StringComparer.Ordinal);
        Add(root, "", looks, except);
        return looks;
    }

    /// <summary>Whether something changed that does not move by itself: that was so in an earlier look too.</summary>
    public static bool Differ(Dictionary<string, string> before, Dictionary<string, string> after, Dictionary<string, string> earlier)
    {
        return after.Any(look => before.GetValueOrDefault(look.Key) != look.Value && !IsRestless(look.Key))
            || before.Keys.Any(path => !after.ContainsKey(path) && !IsRestless(path));

        bool IsRestless(string path) => before.GetValueOrDefault(path) != earlier.GetValueOrDefault(path);
    }

    private static void Add(CQ7UIBase control, string path, Dictionary<string, string> looks, CQ7UIBase? except)
    {
        // A tooltip comes and goes with the pointer, and the signs over the townsfolk with the camera.
        if (!control.m_bVisible || control is CUIImageTooltipDlg or CQ7UITooltip or COffline2622QuestMarks)
            return;
        var box = control.m_rcRegion;
        var own = control == except ? "" : control switch
        {
            CQ7UIString text => $"{text.m_szString}|{text.m_Color:X}|{text.m_iStartLine}",
            CQ7UIImage image => $"{image.m_szTexFN}|{image.m_dwStyle:X}",
            CQ7UIButton button => $"{button.CheckOn25}|{button.m_eState == Q7UIDef.UI_STATE_BUTTON_DISABLE}",
            CQ7UIEdit edit => $"{edit.GetString()}|{edit.HaveFocus()}",
            CQ7UIList list => $"{list.m_iCurSel}|{list.GetCount()}",
            CQ7UITrackBar track => $"{track.m_iCurPos}",
            _ => "",
        };
        looks[path] = $"{box.left},{box.top},{box.right},{box.bottom}|{own}";
        if (control.m_pChildUI is { m_pParent: null } question)
            Add(question, path + "/?", looks, except);
        if (control == except || control is CQ7UIButton) // its pictures follow the pointer
            return;
        foreach (var child in control.m_Children) // known by itself: its number changes as soon as another window opens
            Add(child, $"{path}/{RuntimeHelpers.GetHashCode(child)}", looks, except);
    }
}
