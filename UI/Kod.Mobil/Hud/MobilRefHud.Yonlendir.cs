/*
 * Turns a press on a marked button into an action, trying routes in a fixed order until one takes
 * it. Dispatch first updates the button's look and any toggle, then tries Command, which picks by
 * the action's prefix, then PencereSinifi for synthetic actions, and last ByAria, which goes by
 * the spoken label. A route reports true when the press is used up, and that alone keeps the later
 * ones from running. The folding flags and the menu's state live here, while windows mostly open
 * through MobilRefKomut.Pencere.
 */
namespace Velquor.UI.Mobil;

// What a press on a marked button leads to. In English: "router".
public sealed partial class MobilRefHud
{
    private const int SkillPages = 8, FramesAfterMenuDrag = 5;
    /// <summary>
    /// QuestKey is both the argument of the chat's quest tab and the key of the quest window.
    /// FriendWhisper and TargetButton are compared with the beginning of an entity's name,
    /// LootFilter with the whole act.
    /// </summary>
    private const string QuestKey = "quest", FriendWhisper = "btn_arkadas_pm_", TargetButton = "btn_Target", LootFilter = "nvflip:gemDrop";

    /// <summary>
    /// All start false, which means unfolded and shown, with the menu closed. PencereAcildiMenu80
    /// also clears _menuOpen when a window outside the HUD opens.
    /// </summary>
    private bool _chatFolded, _infoFolded, _questHidden, _partyHidden, _menuOpen;

    // Who taps twice wants what the first tap has done, and not to undo it.
    private DoubleClicks _taps;

    /// <summary>Does what a button stands for.</summary>
    public void Dispatch(MobilRefAction a)
    {
        if (CGameProcedure.s_pProcMain is not { } main)
            return;
        ShowPress(a);
        if (a.HasToggle)
        {
            // A plain toggle is finished after this; only a synthetic one goes on to the routes
            // below.
            GosterGizle(a);
            if (!a.sentetik)
                return;
        }
        // Tested before Command, so these two open the loot window whatever their prefix would
        // lead to.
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
        _menuOpen = open;
        MenuListUpdate();
    }

    private static void ShowPress(MobilRefAction a)
    {
        if (a.seciliSprite == null)
            return;
        // The quest tab opens a window instead of switching the chat, so it must not be marked as
        // the selected tab.
        if (!IsToggleAct(a) && IsRadio(a) && a is not { Prefix: "chtab", Arg: QuestKey })
            SekmeSec(a);
        else if (a.sentetik && IsToggleAct(a))
            AnahtarDeri(a);
    }

    // False for a command that the HUD does not know, and so leaves to the window.
    private bool Command(CGameProcMain main, MobilRefAction a)
    {
        switch (a.Prefix)
        {
            // The guard runs before the cases below, and true uses up the second tap so that no
            // later route sees it. Page turns are not listed: two quick taps turn two pages.
            case "win" or "invextra" or "nvgo" or "auto" or "sit" or "srvt" or "info" or "chat" or "qhide" or "party" or "barhide"
                when _taps.IsSecond(a):
                return true;
            case "win":
                // If PencereSinifi declines, the button still opens the window of its argument.
                if (a.Entity.Name.StartsWith(FriendWhisper, StringComparison.Ordinal) && PencereSinifi(a))
                    return true;
                MobilRefKomut.Pencere(main, a.Arg);
                return true;
            case "info":
                _infoFolded = !_infoFolded;
                Duzenle();
                return true;
            case "chat":
                _chatFolded = !_chatFolded;
                Duzenle();
                return true;
            case "chtab":
                if (a.Arg == QuestKey)
                    OpenQuestsFrom(main, a);
                return true;
            case "close":
                CloseWindowOf(a);
                return true;
            case "srvt":
                MobilRefSunucu.Dokun(this, a);
                return true;
            case "qhide":
                _questHidden = !_questHidden;
                Fold("re_quest_mini_tip", _questHidden, "qhide");
                return true;
            case "party":
                _partyHidden = !_partyHidden;
                Fold("re_party", _partyHidden, "party");
                return true;
            case "toast":
                Toast(main, a);
                return true;
            // With the last drag in frame 100, a press in frame 104 is ignored and one in frame
            // 105 counts. An ignored press still returns true, or it would go on to the label.
            case "qm":
                // The end of a drag is no press.
                if (Clock.Frame - MobilMenuSurukle.SonSurukleme >= FramesAfterMenuDrag && a.Entity.Get<MobilMenuSurukle>() is not { Tasiyor: true })
                    ShowMenu(_taps.Opens(a, _menuOpen));
                return true;
            case "page":
                TurnSkillPage(main, a.Arg == "-1" ? -1 : 1);
                return true;
            case "invextra":
                MobilRefKomut.Pencere(main, "extra");
                return true;
            case "auto":
                // This key opens no window: it sends the stop or the start of the hunt, depending
                // on m_bGenieOn25.
                MobilRefKomut.Pencere(main, "genie");
                return true;
            case "isel":
                if (a.Arg == "-1")
                    EsyaKartiKapat(a);
                return true;
            case "nvgo":
                // An argument such as "n_map" opens "map"; one without the prefix is taken as it
                // is.
                MobilRefKomut.Pencere(main, a.Arg.StartsWith("n_", StringComparison.Ordinal) ? a.Arg[2..] : a.Arg);
                return true;
            case "sit":
                MobilRefKomut.Otur(main);
                return true;
            case "loot":
                LootAction(main, a);
                return true;
            case "barhide":
                _barHidden = !_barHidden;
                HideBar(_barHidden);
                return true;
            // Returning true keeps them from being tried by their label as well.
            case "chatbig" or "infobig" or "gnt": // these act by themselves
                return true;
            default:
                return false;
        }
    }

    // Some buttons are known by their spoken label alone.
    private void ByAria(CGameProcMain pm, MobilRefAction a)
    {
        // Labels are matched by their beginning and with exact case, so text may follow. A changed
        // label leaves its button without effect here, and no match does nothing.
        if (Says("İsimleri gizle"))
            MobilRefKomut.IsimleriGizle();
        else if (Says("Saldır"))
            Run(MobilRefKomut.Saldir(_taps.IsSecond(a)));
        else if (Says("Z hedef") || Says("Sonraki hedef") || Says("En yakın canavar"))
            MobilRefKomut.SonrakiHedef();
        else if (Says("Hedefi iptal"))
            MobilRefKomut.HedefIptal(pm);
        else if (Says("Düşman oyuncu"))
            MobilRefKomut.DusmanOyuncu();
        else if (Says("Kamerayı 180"))
            MobilRefKomut.Kamera180();
        else if (Says("Kamerayı yaklaştır"))
            MobilRefKomut.KameraYakinlastir(-1);
        else if (Says("Kamerayı uzaklaştır"))
            MobilRefKomut.KameraYakinlastir(1);
        else if (Says("Kamerayı sıfırla"))
            MobilRefKomut.KameraYakinlastir(0);
        else if (Says("Şehir"))
            MobilRefKomut.SehreIsinlan();
        else if (Says("Rehber"))
            MobilRefKomut.OpenSite("");

        bool Says(string beginning) => a.aria.StartsWith(beginning, StringComparison.Ordinal);
    }

    private void Toast(CGameProcMain main, MobilRefAction a)
    {
        // The tests run from left to right and the first that holds ends the press. Only what none
        // of them takes reaches the item's card, or ByAria if it has a label.
        if (a.Entity.Name.StartsWith(TargetButton, StringComparison.Ordinal) || a.sentetik && PencereSinifi(a) || MobilRefKomut.Toast(main, a.Arg))
            return;
        if (a.aria.Length == 0)
            EsyaKarti(a, a.Arg);
        else
            ByAria(main, a);
    }

    private void OpenQuestsFrom(CGameProcMain main, MobilRefAction a)
    {
        if (a.Entity.Up<UiWindow>() is { } window && !IsHudPart(window))
            window.Close();
        MobilRefKomut.Pencere(main, QuestKey);
    }

    private void CloseWindowOf(MobilRefAction a)
    {
        var window = a.Entity.Up<UiWindow>();
        // A button in a HUD part must not close that part. With one of these three arguments it
        // closes the topmost other window, whichever side is named; with any other, nothing.
        if (!window || IsHudPart(window))
            window = a.Arg is "left" or "right" or "modal" ? TopWindow() : null;
        window?.Close();
    }

    private UiWindow? TopWindow()
    {
        var open = _set ? _set.OpenWindows : [];
        // Runs from the end, so the last open window outside the HUD wins. AnyWindowOpen relies on
        // this too, so a change here also alters when the HUD counts as uncovered.
        for (var i = open.Count - 1; i >= 0; i--)
        {
            if (open[i] is { Alive: true, IsOpen: true } window && !IsHudPart(window))
                return window;
        }
        return null;
    }

    private static void TurnSkillPage(CGameProcMain main, int step)
    {
        // Adding SkillPages keeps the remainder from going negative: from page 0 a step of -1
        // gives 7 % 8 = 7, and from page 7 a step of 1 gives 16 % 8 = 0.
        if (main.m_pUIHotKeyDlg is { } bar)
            bar.MobilSayfaAyarla25((bar.m_iCurPage + step + SkillPages) % SkillPages);
    }

    private static void LootAction(CGameProcMain main, MobilRefAction a)
    {
        if (a.Entity.Up<UiWindow>() is not { } window)
            return;
        // The caption decides, in the language in use. A button without text compares as null, not
        // true, and so takes the other branch.
        if (a.Entity.Down<GuiText>()?.Text.StartsWith(MobilPencereDuzen.Dil("Close", "Kapat"), StringComparison.Ordinal) == true)
            window.Close();
        else
            main.MobilGanimetTopla25();
    }
}
