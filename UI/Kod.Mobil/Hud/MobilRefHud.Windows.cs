namespace Velquor.UI.Mobil;

// What the HUD does when a window opens or closes.
public sealed partial class MobilRefHud
{
    private const string Card = "re_newtooltip", EntranceNotice = "_enter", Mirror = "co_hair";

    // The open windows at the last check, by their numbers, and a list to collect them in. In English: "open" and "temporary".
    private readonly HashSet<int> _acikPencere80 = [];
    private readonly List<int> _acikGecici80 = [];

    public void OnWindowOpened(UiWindow? w)
    {
        if (!w)
            return;
        var id = w.Id.Value;
        if (Gizli.Contains(id))
        {
            w.Entity.Active = false;
            return;
        }
        if (Bildirimler.Contains(id))
        {
            SetUpNotice(w);
            return;
        }
        if (s_petBoxes.Contains(id))
            Run(FollowPetCo());
        if (IsHudPart(w))
            return;
        MobilAlanNisan.GiveUp(); // the player looks at the window now
        if (_npcAc)
            _npcAc.Gizli = true;
        PencereAcildiMenu80(w);
        Run(JoystickOrtuCo());
        if (id is "re_various_frame" or "re_skill" or "mobil_char")
            Run(PuanYerlestirCo());
        if (SagPencereler.Contains(id))
            Run(HalkaKaydirCo());
        if (id == Mirror)
            Guard(Katlama, "ayna");
        if (id is "re_genie" or "re_skill")
            Run(GenieYanYanaCo());
    }

    public void OnWindowClosed(UiWindow w)
    {
        if (!_set)
            return;
        LeaveClosed(w);
        if (!AnyWindowOpen())
        {
            SetSrvBox(true);
            if (_npcAc)
                _npcAc.Gizli = false;
        }
        MenuListUpdate();
        Run(JoystickOrtuCo());
        var id = w.Id.Value;
        if (s_petBoxes.Contains(id))
            Run(FollowPetCo());
        if (id is "re_various_frame" or "re_skill")
            Guard(() => CUIMobilStat25.PencereKapandi25(id), "puan penceresi");
        if (id == "re_various_frame")
            COffline2622StatPreset.Hide(); // it belongs to that one, and would stay behind the next
        if (id == "mobil_char" || SagPencereler.Contains(id))
            Run(HalkaKaydirCo());
        if (id == Mirror)
            Guard(Katlama, "ayna");
    }

    /// <summary>Whether a window shows that is no part of the HUD.</summary>
    public bool AnyWindowOpen() => TopWindow() != null;

    /// <summary>Closes the menu when a window opens. In English: "a window has opened: menu".</summary>
    public void PencereAcildiMenu80(UiWindow w)
    {
        if (!IsHudPart(w))
            _menuOpen = false;
        MenuListUpdate();
    }

    /// <summary>Closes the cards of items when another window has come up. In English: "watch windows opening".</summary>
    public void PencereAcilisIzle80()
    {
        var isNew = false;
        var open = _set.OpenWindows;
        for (var i = 0; i < open.Count; i++)
        {
            if (!open[i] || !open[i].IsOpen)
                continue;
            var number = open[i].Entity.Id;
            isNew |= !_acikPencere80.Contains(number) && open[i].Id.Value != Card && !IsHudPart(open[i]); // as the bar of each new target
            _acikGecici80.Add(number);
        }
        _acikPencere80.Clear();
        foreach (var number in _acikGecici80)
            _acikPencere80.Add(number);
        _acikGecici80.Clear();
        if (isNew && IsCardOpen)
            KartlariKapat80();
    }

    /// <summary>Closes the cards of items. In English: "close the cards".</summary>
    public static void KartlariKapat80()
    {
        UiSlotGrid.HepsiniBirak();
        PortBridge.Current?.IconTapClear();
        TouchInput.CursorAway();
    }

    // The pointer rests where the finger was. It must not point at what comes into sight there.
    private static void LeaveClosed(UiWindow w)
    {
        if (TouchInput.CursorLockFrame != Clock.Frame && GuiMath.Contains(w.Rect, VirtualScreen.ClientToScreen(TouchInput.Cursor.x, TouchInput.Cursor.y)))
            TouchInput.CursorAway();
    }

    // A card shows as long as its item is chosen.
    private static bool IsCardOpen => UiSlotGrid.SeciliVar || PortBridge.Current?.TapSelIcon != null;

    // What is chosen may have no card, as a skill in the skills' window.
    private bool IsCardShown => IsCardOpen && _set.OpenWindows.Any(static window => window.Alive && (window.Id.Value == Card || CardIn(window.Entity) is { ActiveInTree: true }));

    // Notices lie behind the other windows, unless their layout says that they are always on top.
    private static void SetUpNotice(UiWindow w)
    {
        if (!w.IsAlwaysTop)
            w.Entity.SiblingIndex = 0;
        if (!w.Id.Value.EndsWith(EntranceNotice, StringComparison.Ordinal) || !MobilRefYerlesim.IsRef(w))
            return;
        MobilHudSurukle.Kur(w);
        if (MobilHudSurukle.Yukle(w))
            MobilRefYerlesim.Place(w, false);
    }

    [OnOpening("re_various_frame")]
    private static void CloseSkillPoints(UiWindow w) => CUIMobilStat25.KarakterAcildi25();

    [OnOpening("re_skill")]
    private static void CloseStatPoints(UiWindow w) => CUIMobilStat25.BeceriAcildi25();

    // What lies between the buttons of this window must not keep touches from the slots behind it.
    [OnOpening("re_hotkeypreset")]
    private static void LetTouchesThrough(UiWindow w)
    {
        Instance?.Run(TasiCo(w, horizontalOnly: true));
        var images = new List<GuiImage>();
        w.Entity.All(images, inactive: true);
        foreach (var image in images)
        {
            if (image.Hits && image.Entity != w.Entity && image.Entity.Up<GuiButton>() is null)
                image.Hits = false;
        }
    }
}
