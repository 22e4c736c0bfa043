using System.Globalization;

namespace Velquor.Core;

// What the touch HUD and its ring of slots ask of the bar.
public sealed partial class CUIHotKeyDlg
{
    /// <summary>The results of <see cref="MobilHalkayaKoy81"/>.</summary>
    public const int RingPlaced = 0, RingHasIt = 1, RingFull = 2, RingLocked = 3;

    private const int RingSlots = 8, NoRecast = -1, NotShown = int.MinValue;

    private static readonly string[] s_recastIds = [.. Enumerable.Range(0, RingSlots).Select(slot => $"mobil_cd_{slot}")];

    // In tenths of a second, as last shown.
    private readonly int[] m_iMobilCd25 = new int[Slots];
    private object? m_pMobilYerli25;
    private bool m_bMobilKarart25;

    /// <summary>The layout is the one for fingers, which shows recasts as texts.</summary>
    public bool m_bMobil25;

    /// <summary>"Number of slots".</summary>
    public static int MobilYuvaSayisi25 => s_iOffline2622UseSlots;

    /// <summary>"Page".</summary>
    public int MobilSayfa25 => m_iCurPage;

    /// <summary>"Set the page".</summary>
    public void MobilSayfaAyarla25(int page) => SetHotKeyPage(page);

    /// <summary>Whether a slot of the page that shows has an item, such as a potion.</summary>
    public bool HasItemIn(int slot) => At(m_iCurPage, slot)?.pSkill is { } skill && SkillSlots.IsItem(skill.dwID);

    /// <summary>"Darken" the bar while the auto-hunt plays, but for the items: those stay the player's.</summary>
    public void MobilKarart25(bool isDark)
    {
        const uint Dark = 0xFF8C8C8C, Plain = 0xFFFFFFFF;
        if (isDark == m_bMobilKarart25)
            return;
        m_bMobilKarart25 = isDark;
        Renk25(this, isDark ? Dark : Plain);
        foreach (var record in m_pMyHotkey)
        {
            if (record is { pSkill: { } skill, pUIIcon: { } icon } && SkillSlots.IsItem(skill.dwID))
                Renk25(icon, Plain);
        }
    }

    /// <summary>"Icons onto their areas", but for one that is being dragged.</summary>
    public void MobilSimgeleriAlanlara25()
    {
        for (var page = 0; page < Pages; page++)
        {
            for (var slot = 0; slot < Slots; slot++)
            {
                if (m_pMyHotkey[page, slot] is { } record && record != Dragged)
                    Put(page, slot, record);
            }
        }
    }

    /// <summary>"Wait that is left": the seconds of a slot's recast, -1 for none.</summary>
    public float MobilBeklemeKalan25(int slot) =>
        At(m_iCurPage, slot)?.pSkill is { } skill && Main is { } main ? main.m_pMagicSkillMng.GetCooldown(skill) : NoRecast;

    /// <summary>"Put into the ring": into the first empty slot of the page, unless some page has the skill.</summary>
    public int MobilHalkayaKoy81(uint id, out int slot, out int page)
    {
        var used = Math.Clamp(s_iOffline2622UseSlots, 1, Slots);
        (slot, page) = (SkillSlots.None, m_iCurPage);
        if (m_bLock25)
            return RingLocked;
        for (var index = 0; index < AllSlots; index++)
        {
            if (index % Slots >= used || m_pMyHotkey[index / Slots, index % Slots]?.pSkill?.dwID != id)
                continue;
            (page, slot) = Math.DivRem(index, Slots);
            return RingHasIt;
        }
        if (!GetEmptySlotIndex(out var empty) || empty >= used)
            return RingFull;
        slot = empty;
        OfflineSetSkillAt(page, slot, id);
        return RingPlaced;
    }

    public override void MobilGuncelle25()
    {
        if (CMobilVeri25.AramaGerek(this, ref m_pMobilYerli25))
        {
            m_bMobil25 = COfflineUI.Find(this, s_recastIds[0]) != null || CMobilVeri25.YerliBul(this, s_recastIds[0]) != null;
            Array.Fill(m_iMobilCd25, NotShown);
        }
        for (var slot = 0; m_bMobil25 && slot < RingSlots; slot++)
        {
            if (m_pCountStr[slot] is { } count)
                CMobilVeri25.YerliZemin(count, count.m_bVisible);
            ShowRecastText(slot);
        }
    }

    // renk: colour
    private static void Renk25(CQ7UIBase control, uint color)
    {
        (control as CQ7UIImage)?.SetColor(color);
        foreach (var child in control.m_Children)
            Renk25(child, color);
    }

    private void ShowRecastText(int slot)
    {
        var tenths = MobilBeklemeKalan25(slot) is > 0 and var left ? (int)MathF.Ceiling(left * 10) : NoRecast;
        if (tenths == m_iMobilCd25[slot])
            return;
        m_iMobilCd25[slot] = tenths;
        if (tenths > 0)
            CMobilVeri25.DizgiYaz(this, s_recastIds[slot], (tenths / 10f).ToString("0.0", CultureInfo.InvariantCulture));
        CMobilVeri25.YerliGoster(this, s_recastIds[slot], tenths > 0);
    }
}
