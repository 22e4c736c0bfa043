/*
 * Leads a press to its effect. Dispatch, run by the listener that WireTree adds, first changes the
 * button's looks and then offers the press to one taker after another: the loot window, the
 * command table, the game's window behind the button and last the table of labels. A taker that
 * accepts ends the search, so the order decides who wins. The entries of both tables are static
 * and reach the HUD's state, such as the fold flags and the tap memory, only through the HUD
 * handed to them.
 */
namespace Velquor.UI.Mobil;

// What a press on a marked button leads to.
public sealed partial class MobilRefHud
{
    /// <summary>
    /// A menu press counts from the fifth frame after a drag: with the last drag in frame 100, one
    /// in 104 is dropped and one in 105 taken.
    /// </summary>
    private const int SkillPages = 8, FramesAfterMenuDrag = 5;
    /// <summary>
    /// FriendWhisper and TargetButton are beginnings of object names, while LootFilter is compared
    /// with the whole command, prefix and argument together.
    /// </summary>
    private const string QuestKey = "quest", FriendWhisper = "btn_arkadas_pm_", TargetButton = "btn_Target", LootFilter = "nvflip:gemDrop";

    // By what a button is marked with, before the colon.
    private static readonly Dictionary<string, Action<MobilRefHud, CGameProcMain, MobilRefAction>> s_commands = new(StringComparer.Ordinal)
    {
        ["win"] = static (_, main, a) => OpenWindow(main, a),
        ["nvgo"] = static (_, main, a) => MobilRefKomut.Pencere(main, a.Arg.StartsWith("n_", StringComparison.Ordinal) ? a.Arg[2..] : a.Arg),
        ["invextra"] = static (_, main, _) => MobilRefKomut.Pencere(main, "extra"),
        ["auto"] = static (_, main, _) => MobilRefKomut.Pencere(main, "genie"),
        ["close"] = static (hud, _, a) => hud.CloseWindowOf(a),
        ["qm"] = static (hud, _, a) => hud.PressMenu(a),
        ["info"] = static (hud, _, _) => hud.FoldBox(ref hud._infoFolded),
        ["chat"] = static (hud, _, _) => hud.FoldBox(ref hud._chatFolded),
        ["qhide"] = static (hud, _, _) => hud.Fold("re_quest_mini_tip", hud._questHidden = !hud._questHidden, "qhide"),
        ["party"] = static (hud, _, _) => hud.Fold("re_party", hud._partyHidden = !hud._partyHidden, "party"),
        ["barhide"] = static (hud, _, _) => hud.HideBar(hud._barHidden = !hud._barHidden),
        ["chtab"] = static (hud, main, a) => hud.PressChatTab(main, a),
        ["srvt"] = static (hud, _, a) => MobilRefSunucu.Dokun(hud, a),
        ["page"] = static (_, main, a) => TurnSkillPage(main, a.Arg == "-1" ? -1 : 1),
        ["sit"] = static (_, main, _) => MobilRefKomut.Otur(main),
        ["loot"] = static (_, main, a) => LootAction(main, a),
        ["isel"] = static (_, _, a) =>
        {
            // Other arguments do nothing here, yet still count as handled, so neither the window
            // nor the labels get them.
            if (a.Arg == "-1")
                EsyaKartiKapat(a);
        },
        ["toast"] = static (hud, main, a) => hud.Toast(main, a),

        // These act by themselves.
        ["chatbig"] = static (_, _, _) => { },
        ["infobig"] = static (_, _, _) => { },
        ["gnt"] = static (_, _, _) => { },
    };

    // Who taps one of these twice wants what the first tap has done, and not to undo it.
    private static readonly HashSet<string> s_notTwice = new(StringComparer.Ordinal)
        { "win", "invextra", "nvgo", "auto", "sit", "srvt", "info", "chat", "qhide", "party", "barhide" };

    // By how a label begins.
    private static readonly (string Beginning, Action<MobilRefHud, CGameProcMain, MobilRefAction> Run)[] s_labels =
    [
        ("İsimleri gizle", static (_, _, _) => MobilRefKomut.IsimleriGizle()),
        ("Saldır", static (hud, _, _) => hud.Run(MobilRefKomut.Saldir())),
        ("Z hedef", static (_, _, _) => MobilRefKomut.SonrakiHedef()),
        ("Sonraki hedef", static (_, _, _) => MobilRefKomut.SonrakiHedef()),
        ("En yakın canavar", static (_, _, _) => MobilRefKomut.SonrakiHedef()),
        ("Hedefi iptal", static (_, main, _) => MobilRefKomut.HedefIptal(main)),
        ("Düşman oyuncu", static (_, _, _) => MobilRefKomut.DusmanOyuncu()),
        ("Kamerayı 180", static (_, _, _) => MobilRefKomut.Kamera180()),
        ("Kamerayı yaklaştır", static (_, _, _) => MobilRefKomut.KameraYakinlastir(-1)),
        ("Kamerayı uzaklaştır", static (_, _, _) => MobilRefKomut.KameraYakinlastir(1)),
        ("Kamerayı sıfırla", static (_, _, _) => MobilRefKomut.KameraYakinlastir(0)),
        ("Şehir", static (_, _, _) => MobilRefKomut.SehreIsinlan()),
        ("Rehber", static (_, _, _) => MobilRefKomut.OpenSite("")),
    ];

    private bool _chatFolded, _infoFolded, _questHidden, _partyHidden, _menuOpen;
    private DoubleClicks _taps;

    /// <summary>Does what a button stands for.</summary>
    public void Dispatch(MobilRefAction a)
    {
        if (CGameProcedure.s_pProcMain is not { } main)
            return;
        ShowPress(a);
        if (a.HasToggle)
        {
            // A toggle that is not sentetik is finished once its nodes are switched; a sentetik
            // one goes on to its command as well.
            GosterGizle(a);
            if (!a.sentetik)
                return;
        }
        // Has to come before the table, which has no "nvflip" entry and would pass the loot filter
        // on to the window.
        if (IdOf(a) == "btn_drop" || a.act == LootFilter)
            MobilRefKomut.Pencere(main, "loots");
        else if (!(a.act.Length > 0 && Command(main, a)) && !(a.sentetik && PencereSinifi(a)))
            ByAria(main, a);
        // What was chosen may only say something, which the menu would cover.
        if (_menuOpen && a.Entity.Name.StartsWith(MenuRow, StringComparison.Ordinal))
            ShowMenu(false);
    }

    private void ShowMenu(bool open)
    {
        // MenuListUpdate takes no argument, so the field must hold the new state before the call.
        _menuOpen = open;
        MenuListUpdate();
    }

    private static void ShowPress(MobilRefAction a)
    {
        if (a.seciliSprite == null)
            return;
        // Switches are kept out because a row of them with one on at the start also passes
        // IsRadio, and SekmeSec would then turn the others off. The quest tab opens a window, so
        // the chat tab selected before keeps its look.
        if (!IsToggleAct(a) && IsRadio(a) && a is not { Prefix: "chtab", Arg: QuestKey })
            SekmeSec(a);
        else if (a.sentetik && IsToggleAct(a))
            AnahtarDeri(a);
    }

    // False for a command that the HUD does not know, and so leaves to the window.
    private bool Command(CGameProcMain main, MobilRefAction a)
    {
        if (!s_commands.TryGetValue(a.Prefix, out var run))
            return false;
        // A swallowed second tap still returns true; otherwise Dispatch would offer it to the
        // window and the labels.
        if (!s_notTwice.Contains(a.Prefix) || !_taps.IsSecond(a))
            run(this, main, a);
        return true;
    }

    // Some buttons are known by their spoken label alone.
    private void ByAria(CGameProcMain main, MobilRefAction a)
    {
        // The first match wins, so a longer beginning must stand before a shorter one that it
        // contains. A label without a match does nothing.
        foreach (var (beginning, run) in s_labels)
        {
            if (!a.aria.StartsWith(beginning, StringComparison.Ordinal))
                continue;
            run(this, main, a);
            return;
        }
    }

    private static void OpenWindow(CGameProcMain main, MobilRefAction a)
    {
        // Dispatch does not ask the window once a command is known, so whisper buttons ask it here
        // and open by argument only if it declines.
        if (!a.Entity.Name.StartsWith(FriendWhisper, StringComparison.Ordinal) || !PencereSinifi(a))
            MobilRefKomut.Pencere(main, a.Arg);
    }

    /// <summary>
    /// "qm" is missing from s_notTwice because Opens gets the menu's present state and settles
    /// repeated taps itself.
    /// </summary>
    private void PressMenu(MobilRefAction a)
    {
        // The end of a drag is no press.
        if (Clock.Frame - MobilMenuSurukle.SonSurukleme >= FramesAfterMenuDrag && a.Entity.Get<MobilMenuSurukle>() is not { Tasiyor: true })
            ShowMenu(_taps.Opens(a, _menuOpen));
    }

    private void FoldBox(ref bool isFolded)
    {
        // Flipped through the reference first, since Duzenle lays out from the fields.
        isFolded = !isFolded;
        Duzenle();
    }

    private void Toast(CGameProcMain main, MobilRefAction a)
    {
        // The target button ends here without further effect. For others, the window is asked
        // before the argument is tried as a command.
        if (a.Entity.Name.StartsWith(TargetButton, StringComparison.Ordinal) || a.sentetik && PencereSinifi(a) || MobilRefKomut.Toast(main, a.Arg))
            return;
        // Without a label only the item card is left, which ignores arguments it does not know.
        if (a.aria.Length == 0)
            EsyaKarti(a, a.Arg);
        else
            ByAria(main, a);
    }

    // Only the tab of the quests leads to a window.
    private void PressChatTab(CGameProcMain main, MobilRefAction a)
    {
        if (a.Arg != QuestKey)
            return;
        if (a.Entity.Up<UiWindow>() is { } window && !IsHudPart(window))
            window.Close();
        MobilRefKomut.Pencere(main, QuestKey);
    }

    private void CloseWindowOf(MobilRefAction a)
    {
        var window = a.Entity.Up<UiWindow>();
        // A button on the HUD itself must not close the HUD, so it closes another window only for
        // these three arguments, and otherwise nothing.
        if (!window || IsHudPart(window))
            window = a.Arg is "left" or "right" or "modal" ? TopWindow() : null;
        window?.Close();
    }

    private UiWindow? TopWindow()
    {
        // Searched from the end of the list, passing over dead, closed and HUD windows.
        var open = _set ? _set.OpenWindows : [];
        for (var i = open.Count - 1; i >= 0; i--)
        {
            if (open[i] is { Alive: true, IsOpen: true } window && !IsHudPart(window))
                return window;
        }
        return null;
    }

    private static void TurnSkillPage(CGameProcMain main, int step)
    {
        // Adding SkillPages keeps the remainder from going negative: from page 0 back gives (0 - 1
        // + 8) % 8 = 7, and from 7 onward 16 % 8 = 0.
        if (main.m_pUIHotKeyDlg is { } bar)
            bar.MobilSayfaAyarla25((bar.m_iCurPage + step + SkillPages) % SkillPages);
    }

    private static void LootAction(CGameProcMain main, MobilRefAction a)
    {
        if (a.Entity.Up<UiWindow>() is not { } window)
            return;
        // One button serves both ends, told apart by its first text in the current language. A
        // button without text collects.
        if (a.Entity.Down<GuiText>()?.Text.StartsWith(MobilPencereDuzen.Dil("Close", "Kapat"), StringComparison.Ordinal) == true)
            window.Close();
        else
            main.MobilGanimetTopla25();
    }
}
