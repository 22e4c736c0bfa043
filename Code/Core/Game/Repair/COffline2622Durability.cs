/*
 * Checks the worn items every half second and shows a small figure near the top right of the
 * screen while a part is worn down. Tick finds the inventory and passes its slots to Show, which
 * lights the parts that Warns picks and hides the window when none is lit. Get makes the one
 * shared window on demand, and a change of character disposes of it.
 */
using static Velquor.Core.GameDef;

namespace Velquor.Core;

/// <summary>The figure that warns of worn parts that are about to break.</summary>
public sealed class COffline2622Durability : CUIClickThrough
{
    private const int LeftWeaponPart = 0, ShieldPart = 2;
    private const int FromRightEdge = 190, FromTop = 4;
    private const float SecondsBetweenChecks = 0.5f;
    private const double WarnedShare = 0.3;

    // The slot of the equipment that each part watches.
    private static readonly int[] s_iSlot =
    [
        ITEM_SLOT_HAND_LEFT, ITEM_SLOT_HAND_RIGHT, ITEM_SLOT_HAND_LEFT, ITEM_SLOT_SHOES,
        ITEM_SLOT_LOWER, ITEM_SLOT_UPPER, ITEM_SLOT_GLOVES, ITEM_SLOT_HEAD,
    ];

    private static COffline2622Durability? s_pInstance;
    private static float s_fNext;

    /// <summary>
    /// Entry i belongs to entry i of s_iSlot and stays null when the layout has no such part.
    /// </summary>
    public readonly CQ7UIBase?[] m_pParts = new CQ7UIBase?[s_iSlot.Length];

    /// <summary>The window, made when it is first needed; null without its layout.</summary>
    public static COffline2622Durability? Get()
    {
        // A window that has lost its parent is not reused; a new one takes its place.
        if (s_pInstance?.m_pParent != null || CGameProcedure.s_pUIMgr == null)
            return s_pInstance;
        var window = new COffline2622Durability();
        if (!window.TryFrom(@"ui\co_durability_us.uif"))
        {
            window.Dispose();
            return null;
        }
        for (var i = 0; i < s_iSlot.Length; i++)
            window.m_pParts[i] = COfflineUI.Find(window, $"durability_check_{i}");
        return s_pInstance = window.Hidden();
    }

    [EachFrame(240)]
    public static new void Tick()
    {
        if (TimeGet() < s_fNext)
            return;
        // Set before the work, so a missing layout is tried again only at the next check, not in
        // each frame.
        s_fNext = TimeGet() + SecondsBetweenChecks;
        if (CGameProcedure.s_pProcMain?.m_pUIInventory is { } inventory)
            Get()?.Show(inventory.m_pMySlot);
    }

    /// <summary>Lights the parts whose items need it; without any the window hides.</summary>
    public void Show(__IconItemSkill?[] worn)
    {
        var warns = false;
        for (var i = 0; i < m_pParts.Length; i++)
        {
            m_pParts[i]?.SetVisible(Warns(i, worn[s_iSlot[i]]));
            // Reads the part itself, so one that the layout lacks can't keep an empty window open.
            warns |= m_pParts[i]?.m_bVisible == true;
        }
        SetPos(WindowSetUp.Screen.Width - GetWidth() - FromRightEdge, FromTop);
        SetVisibleWithNoSound(warns);
    }

    /// <summary>
    /// With a maximum of 100, durability 29 warns and 30 does not. Two parts watch the left hand: a
    /// shield there lights only ShieldPart, anything else only LeftWeaponPart.
    /// </summary>
    private static bool Warns(int part, __IconItemSkill? item) =>
        item is { pItemBasic: { } basic, pItemExt: not null, MaxDurability: >= 2 } && item.iDurability < item.MaxDurability * WarnedShare
        && (part is not (LeftWeaponPart or ShieldPart) || (part == ShieldPart) == (basic.byClass == ITEM_CLASS_SHIELD));

    [Reset(Lifetime.Character)]
    private static void ResetForCharacter()
    {
        s_pInstance?.Dispose();
        (s_pInstance, s_fNext) = (null, 0);
    }
}
