using System.Globalization;

namespace Velquor.Core;

/// <summary>The layout of every skill bar has two groups of slots, an upright and a flat one, of which one is shown.</summary>
internal static class SkillBarGroups
{
    public const string Upright = "Hotkey_vertical", Flat = "Hotkey_Horizontal";
    public const int Slots = 10;

    private const int FirstFlatArea = 10, FirstFlatCount = 20;

    private static readonly string[] s_Kimlik87 = // kimlik: id
        [.. Enumerable.Range(0, FirstFlatCount + Slots).Select(number => number.ToString(CultureInfo.InvariantCulture))];

    // The texts that name the keys, of which the last is 0
    private static readonly string[] s_keyIds =
        [.. Enumerable.Range(1, Slots).Select(key => $"key_{(key % Slots).ToString(CultureInfo.InvariantCulture)}")];

    public static CQ7UIArea? Area(CQ7UIBase? group, bool isUpright, int slot) =>
        (uint)slot < Slots ? group?.GetChildByID<CQ7UIArea>(s_Kimlik87[isUpright ? slot : FirstFlatArea + slot]) : null;

    public static CQ7UIString? Count(CQ7UIBase? numbers, bool isUpright, int slot) =>
        (uint)slot < Slots ? numbers?.GetChildByID<CQ7UIString>(s_Kimlik87[isUpright ? slot : FirstFlatCount + slot]) : null;

    public static int SlotAt(CQ7UIBase? group, bool isUpright, _POINT point)
    {
        for (var slot = 0; slot < Slots; slot++)
        {
            if (Area(group, isUpright, slot)?.IsIn(point.x, point.y) == true)
                return slot;
        }
        return SkillSlots.None;
    }

    /// <summary>Hides the slots, with their numbers, that the player does not use. On phones the ring does that.</summary>
    public static void ShowUsed(CQ7UIBase? group, CQ7UIBase? numbers, bool isUpright, int used)
    {
        if (COfflineUI.Mobil25)
            return;
        for (var slot = 0; slot < Slots; slot++)
            Area(group, isUpright, slot)?.SetVisible(slot < used);
        ShowKeys(numbers, used);
    }

    /// <summary>Names the keys of the first slots alone: none reaches the others.</summary>
    public static void ShowKeys(CQ7UIBase? numbers, int reached)
    {
        for (var slot = 0; slot < Slots; slot++)
        {
            var key = numbers?.GetChildByID<CQ7UIString>(s_keyIds[slot]);
            key?.SetVisible(slot < reached);
            KeyTexts.Follow(key);
        }
    }

    /// <summary>Gathers the slot numbers and the counts of a group under the bar itself, where they can lie over the icons.</summary>
    public static CQ7UIBase? TakeNumbers(CQ7UIBase bar, CQ7UIBase? group, bool isUpright)
    {
        // On the ring of phones each slot has its count beside it, and the icons lie in the slots.
        if (group == null || COfflineUI.Mobil25)
            return group;
        var numbers = group.GetChildByID("Group_SlotNumber_Img") ?? new CQ7UIBase();
        numbers.SetParent(bar);
        for (var slot = 0; slot < Slots; slot++)
            Count(group, isUpright, slot)?.Hidden().SetParent(numbers);
        return numbers;
    }

    public static void Show(CQ7UIBase? group, CQ7UIBase? numbers, bool isShown)
    {
        group?.SetVisibleWithNoSound(isShown);
        numbers?.SetVisibleWithNoSound(isShown);
    }

    /// <summary>Draws a bar. The engine shows controls in the order of the tree, so what belongs in front of the icons is put there.</summary>
    /// <param name="shown">The record in each slot.</param>
    public static void Render(CQ7UIBase bar, CQ7UIBase? numbers, ReadOnlySpan<__IconItemSkill?> shown, CQ7UIString?[] counts, CQ7UIIcon? dragged)
    {
        for (var slot = 0; slot < Slots; slot++)
            SkillSlots.ShowCount(shown[slot]?.pUIIcon == dragged ? null : shown[slot], counts[slot]);
        if ((dragged ?? numbers) is { } front && bar.GetChildByIndex(0) != front)
        {
            numbers?.SetParent(bar);
            dragged?.SetParent(bar);
        }
        foreach (var child in bar.m_Children.BackToFront)
        {
            if (child.m_bVisible)
                child.Render();
        }
    }

    /// <summary>Whether a dragged icon is still about its slot: the hand has only clicked, and slipped a little.</summary>
    public static bool IsClick(_POINT offset, CQ7UIArea? area)
    {
        if (area is not { m_rcRegion: var slot })
            return false;
        var icon = AtPointer(offset, area);
        return Math.Max(Math.Abs(icon.left - slot.left), Math.Abs(icon.top - slot.top)) < area.GetWidth() / 2;
    }

    /// <summary>Where a dragged icon is that was taken at some offset from its corner.</summary>
    public static _RECT AtPointer(_POINT offset, CQ7UIArea? area)
    {
        const int UsualSide = 32;
        var (left, top) = (CUIManager.MousePoint.x - offset.x, CUIManager.MousePoint.y - offset.y);
        return new _RECT(left, top, left + (area?.GetWidth() ?? UsualSide), top + (area?.GetHeight() ?? UsualSide));
    }
}
