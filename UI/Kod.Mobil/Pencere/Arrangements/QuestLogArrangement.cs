/*
 * Arranges the quest log for the quest held in COffline2622QuestView.MobilVeri25. Arrange sets the
 * window's height and the common parts, then takes one of three ways: GunlukGorev for the daily
 * quests, QuestWithChoice for a quest with options, and PlainQuest for the rest, also when there
 * is no quest. The same nodes serve quest after quest, so each way must also show or hide what
 * another may have changed. QuestWithChoice works down from the top, each part starting where the
 * last one ended, while PlainQuest works up from the buttons.
 */
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.UI.Mobil;

/// <summary>Lays out the quest log: the quests at the left, and the one that is chosen at the right.</summary>
internal static class QuestLogArrangement
{
    private const string AcceptButton = "btn_accept", CancelButton = "btn_isinlan", MapButton = "btn_npc", WordsPane = "pane_words";

    // The list at the left, the step of its rows, and how far from the edges of that column words stand.
    private const float ListLeft = 52, ListWidth = 653, ListStep = 88, WordsMargin = 22;

    // The text column at the right, and the buttons below it.
    private const float QuestLeft = 747, QuestWidth = 633, QuestPanel = 725, QuestPanelWidth = 679, QuestButtons = 793, QuestButtonHeight = 71;

    private static readonly string[] s_rewards = ["requital_0", "requital_1", "requital_2"], s_needs = ["group_0", "group_1", "group_2"];

    public static void Arrange(UiWindow w)
    {
        const float height = 900, rewards = 478;
        var around = w.Entity;
        PencereBoyut(w, w.Rect.Rect.Width, height);
        Kutu(Bul(around, "div.nvb"), around, 26, 74, w.Rect.Rect.Width - 52, 790);
        Kutu(Bul(around, "lst_gorev"), around, ListLeft, 165, ListWidth, 614);
        Kutu(Bul(around, "group_bottom"), around, QuestPanel, QuestButtons, QuestPanelWidth, QuestButtonHeight);

        // The panels are told apart only by their order from the top. The second is put lower than
        // the first here and in PlainQuest, so a later run sorts them the same way. A missing
        // panel gives null below.
        var panels = QuestPanels(around);
        Kutu(panels.ElementAtOrDefault(0), around, QuestPanel, 165, QuestPanelWidth, 290);
        Kutu(panels.ElementAtOrDefault(1), around, QuestPanel, 465, QuestPanelWidth, 167);
        var heading = Bul(around, "div.lab 'Ödül'");
        Kutu(heading, around, QuestLeft + 1, rewards, QuestWidth, 40);
        YaziAyar(heading, MiddleLeft);
        Name(heading, Dil("Reward", "Ödül"));
        var title = Bul(around, "txt_title");
        Kutu(title, around, QuestLeft, 176, QuestWidth, 46);
        YaziAyar(title, MiddleLeft);
        PlaceQuestTabs(around);
        // These measures suit the daily quests, with 170 for the count. The other two ways place
        // the rows again further down with 86.
        PlaceQuestRows(around, 212, 170);
        ScrollNote(Bul(around, "txt_note"));
        // The pane is hidden on every run, and only QuestWithChoice shows it again, when the words
        // stand at the left.
        GorunurYap(Bul(around, WordsPane), false);

        var quest = COffline2622QuestView.MobilVeri25;
        // A missing quest does not match this pattern and goes on to PlainQuest.
        if (quest is { Options.Count: 0, QuestId: COffline2622QuestView.DailyQuest })
        {
            GunlukGorev(w, quest, panels, heading, Bul(around, AcceptButton), Bul(around, CancelButton), Bul(around, MapButton), QuestButtons);
            return;
        }
        PlaceQuestRows(around, 126, 86);
        if (quest is { Options.Count: > 0 })
            QuestWithChoice(w, quest, panels, heading);
        else
            PlainQuest(w, quest, panels, heading);
    }

    private static void QuestWithChoice(UiWindow w, COffline2622QuestView.Data quest, List<Entity> panels, Entity? heading)
    {
        const float note = 226, lowest = 781, panelTop = 165, highestPanel = 616, gap = 16, belowWords = 8, aboveButtons = 8, slack = 13;
        // The needs are filtered first, because their number of rows decides how much room the
        // words may take.
        var (around, words, needs) = (w.Entity, Bul(w.Entity, "txt_note"), Shown(w.Entity, s_needs));
        // Only quest rows that are active count: two of them take 2 * 88 = 176 of the left column.
        var list = ListStep * Enumerable.Range(0, COffline2622QuestView.MOBIL_SATIR25).Count(row => Bul(around, $"satir_gorev_{row}") is { ActiveInTree: true });
        // Below the list the words could have 781 - 8 - 226 = 547 less the list's height; above
        // the options 531 less what Below gives for two columns.
        var wordsHeight = WordsAboveOptions(Yazi(words), lowest - belowWords - note - list, lowest - gap - belowWords - note - Below(2, 10, 4));
        var areWordsAside = wordsHeight == 0;
        // With the words aside the options start at 230 and the gaps are wide. With words 120 high
        // above them they start at 226 + 120 + 8 = 354 and the gaps are tight.
        float top = areWordsAside ? 230 : note + wordsHeight + belowWords, belowOptions = areWordsAside ? gap : 10, belowNeeds = areWordsAside ? gap : 4;
        // Below each other, six options would lie on the button that accepts the quest.
        var optionColumns = areWordsAside && top + Below(1, gap, gap) <= QuestButtons - aboveButtons ? 1 : Math.Min(2, quest.Options.Count);
        if (!areWordsAside)
            Kutu(words, around, QuestLeft, note, QuestWidth, wordsHeight);
        // Kur returns the height of the options, but GereksinimSatirlari returns the Y where the
        // needs end, so only the first is added to top.
        var options = MobilSecenekListesi.Kur(w, quest, COffline2622QuestView.MobilSecim25, QuestLeft, top, QuestWidth, optionColumns);
        var end = GereksinimSatirlari(around, needs, QuestLeft, top + options + belowOptions, QuestWidth);
        // These fixed lines belong to PlainQuest; here KurSatirlar lists the rewards instead.
        foreach (var name in s_rewards)
            GorunurYap(Bul(around, name), false);
        // The rewards start here unless their last row passes 785 by 13 or less. An end at 795
        // moves them up by 10; an end at 805 is left alone.
        var below = end + belowNeeds;
        // One column is kept as long as it ends by 781.
        var columns = MobilSecenekListesi.Boy(quest.Rewards.Count, 1) > lowest - below ? 2 : 1;
        // The last row would lie on the buttons by some pixels.
        if (below + MobilSecenekListesi.Boy(quest.Rewards.Count, columns) - (QuestButtons - aboveButtons) is > 0 and <= slack and var over)
            below -= over;
        var rewards = MobilSecenekListesi.KurSatirlar(w, quest.Rewards, QuestLeft, below, QuestWidth, selectable: false, columns);

        // Without rewards the panel closes 16 below the needs instead.
        var bottom = (rewards > 0 ? below + rewards : end) + gap;
        // 165 + 616 = 781, so the panel stops 12 above the buttons.
        var panelHeight = Math.Min(bottom - panelTop, highestPanel);
        Kutu(panels.ElementAtOrDefault(0), around, QuestPanel, panelTop, QuestPanelWidth, panelHeight);
        GorunurYap(panels.ElementAtOrDefault(1), false);
        // When the words are aside, the heading of the rewards is used again above the options;
        // otherwise there is no place for it.
        GorunurYap(heading, areWordsAside);
        if (areWordsAside)
        {
            const float title = 176;
            var pane = Bul(around, WordsPane);
            // Below quests the words have all the room, however few the options are.
            var height = (list > 0 ? highestPanel : panelHeight) - list;
            GorunurYap(pane, true);
            // Under a list of 176 the pane starts at 341, is 440 high and ends at 781, level with
            // the highest panel.
            Kutu(pane, around, ListLeft, panelTop + list, ListWidth, height);
            Kutu(Bul(around, "txt_title"), around, ListLeft + WordsMargin, title + list, ListWidth - 2 * WordsMargin, 46);
            // In that example the words run from 402 to 773, 8 before the pane's end.
            Kutu(words, around, ListLeft + WordsMargin, note + list, ListWidth - 2 * WordsMargin, panelTop + height - note - belowWords);
            Kutu(heading, around, QuestLeft, title, QuestWidth, 46);
            Name(heading, Dil("Choose one", "Birini seç"));
        }
        GorunurYap(Bul(around, CancelButton), false);
        GorunurYap(Bul(around, MapButton), false);
        HideDailyStatus(around);
        var accept = Bul(around, AcceptButton);
        GorunurYap(accept, true);
        // 914.5 centres the only button left in the panel: 725 + 679 / 2 - 150.
        KutuCocuklu(accept, around, 914.5f, QuestButtons, 300, QuestButtonHeight);

        // The height of the options and of what stands below them.
        float Below(int optionColumns, float belowOptions, float belowNeeds) => MobilSecenekListesi.Boy(quest.Options.Count, optionColumns)
            + belowOptions + GereksinimSatirSayisi(needs) * NeedStep + belowNeeds + MobilSecenekListesi.Boy(quest.Rewards.Count, 2);
    }

    // How high the words are above the options, which then go side by side. 0 when they stand below the list of quests, where no fewer of their lines show.
    private static float WordsAboveOptions(GuiText? words, float belowList, float aboveOptions)
    {
        const float least = 46, gap = 8;
        // Both heights come from the text itself: one line of "A", and the whole text wrapped to
        // the 609 between the margins of the left column.
        float line = HeightOf(words, "A", Endless), needed = MathF.Ceiling(HeightOf(words, words?.Text, ListWidth - 2 * WordsMargin));
        // Lines are compared, not heights. With lines of 30, 200 needed and 150 above the options,
        // 371 below the list holds 12 lines against 5, so the result is 0; 90 holds only 3, so the
        // words stay above with 150. Math.Max(1, ...) keeps them from going where not one line
        // fits.
        return Lines(belowList) >= Math.Max(1, Lines(Math.Min(needed, aboveOptions))) ? 0 : Math.Max(least, Math.Min(needed + gap, aboveOptions));

        // A line without height counts as no lines, which avoids dividing by zero and leaves the
        // words above the options.
        int Lines(float height) => line > 0 ? (int)MathF.Floor(height / line) : 0;
    }

    private static void PlainQuest(UiWindow w, COffline2622QuestView.Data? quest, List<Entity> panels, Entity? heading)
    {
        const float panelTop = 165, note = 226, rewardsPanel = 616, rewardsHeight = 167, heading0 = 13, firstReward = 53, rewardStep = 36;
        const float gap = 10, belowNeeds = 6, lowest = QuestButtons - 12;
        var around = w.Entity;
        // The rewards stand above the buttons, and the words have all the room over them. A quest under way names no rewards.
        var givesSomething = quest is { Rewards.Count: > 0 };
        // The upper panel ends at 606 when rewards follow and at 781 when they do not.
        var end = givesSomething ? rewardsPanel - gap : lowest;
        Kutu(panels.ElementAtOrDefault(0), around, QuestPanel, panelTop, QuestPanelWidth, end - panelTop);
        Kutu(panels.ElementAtOrDefault(1), around, QuestPanel, rewardsPanel, QuestPanelWidth, rewardsHeight);
        Kutu(heading, around, QuestLeft + 1, rewardsPanel + heading0, QuestWidth, 40);
        // The three lines start at 669, 705 and 741, and the last ends at 777 inside the panel
        // that ends at 783.
        for (var row = 0; row < s_rewards.Length; row++)
            Kutu(Bul(around, s_rewards[row]), around, QuestLeft + 1, rewardsPanel + firstReward + row * rewardStep, QuestWidth, rewardStep);
        // A plain quest has no options, so the list is called without a quest and without a
        // choice.
        MobilSecenekListesi.Kur(w, null, -1, 0, 0, 0);
        HideDailyStatus(around);
        // Only the first two groups of needs are placed here; QuestWithChoice takes all three.
        var groups = Shown(around, s_needs[..2]);
        var rows = GereksinimSatirSayisi(groups);
        // The needs are set up from the bottom, NeedStep for each row. Without rows this is just
        // where the words end, 596 with rewards.
        var needs = rows < 1 ? end - gap : end - belowNeeds - NeedStep * rows;
        // With needs the words stop 4 earlier, which is gap less belowNeeds.
        Kutu(Bul(around, "txt_note"), around, QuestLeft, note, QuestWidth, needs - note - (rows < 1 ? 0 : gap - belowNeeds));
        GereksinimSatirlari(around, groups, QuestLeft, needs, QuestWidth);
        MobilSecenekListesi.KurSatirlar(w, null, 0, 0, 0, selectable: false, columns: 1);

        Entity? accept = Bul(around, AcceptButton), cancel = Bul(around, CancelButton), map = Bul(around, MapButton);
        // "No quest in progress." gives nothing, and there is nothing to cancel or to find.
        var isNote = quest is { QuestId: 0, CanAccept: false, CanClaim: false, Rewards.Count: 0 };
        // Shown or hidden on every run, since QuestWithChoice hides these lines and the second
        // panel.
        foreach (var part in s_rewards.Select(name => Bul(around, name)).Append(panels.ElementAtOrDefault(1)).Append(heading))
            GorunurYap(part, givesSomething);
        // This also brings back the cancel and map buttons that QuestWithChoice hides.
        foreach (var button in new[] { accept, cancel, map })
            GorunurYap(button, !isNote);
        if (accept is { Active: true })
        {
            // Three buttons and two gaps of 16 fill the panel's 679, so the last ends at 1404. The
            // captions for cancel and map are shorter here than on the wide buttons below.
            const float width = 215.66667f;
            KutuCocuklu(accept, around, QuestPanel, QuestButtons, width, QuestButtonHeight);
            KutuCocuklu(cancel, around, 956.6667f, QuestButtons, width, QuestButtonHeight);
            KutuCocuklu(map, around, 1188.3334f, QuestButtons, width, QuestButtonHeight);
            Name(cancel, Dil("Cancel", "İptal"));
            Name(map, Dil("Map", "Harita"));
            return;
        }
        // Two buttons of 331.5 and one gap of 16 fill the same 679.
        KutuCocuklu(cancel, around, QuestPanel, QuestButtons, 331.5f, QuestButtonHeight);
        KutuCocuklu(map, around, 1072.5f, QuestButtons, 331.5f, QuestButtonHeight);
        Name(cancel, Dil("Cancel quest", "İptal Et"));
        Name(map, Dil("Show on map", "Haritada göster"));
    }

    private static void Name(Entity? node, string caption)
    {
        if (Yazi(node) is { } text)
            text.Text = caption;
    }

    // Here everything has its place, so a long text does not push aside what is below it.
    private static void ScrollNote(Entity? note)
    {
        if (note?.Get<GuiText>() is not { } text)
            return;
        if (note.Get<MobilRefMetinBuyut>() is { } pusher)
            pusher.Enabled = false;
        text.Wrap = true;
        text.Align = TextAlign.Left | TextAlign.Top;
        MobilMetinKaydir.Bagla(text, null, null)?.OkGoster();
    }

    // The grounds at the right, from the top.
    private static List<Entity> QuestPanels(Entity around)
    {
        // Grounds of the same name at the left start before this X and are passed over.
        const float right = 700;
        List<Entity> nodes = [];
        around.Tree(nodes);
        return [.. nodes.Where(node => node is { Name: "div.sink", Rect: not null } && Yer(node, around).X > right).OrderBy(node => Yer(node, around).Y)];
    }

    // Only the daily quests have a tab, which leads back from them.
    private static void PlaceQuestTabs(Entity around)
    {
        foreach (var name in new[] { "tab_ana", "tab_haftalik", "tab_aylik" })
        {
            if (Bul(around, name) is { Active: true } tab)
                tab.Active = false;
        }
        if (Bul(around, "tab_gunluk") is not { } daily)
            return;
        var box = Yer(daily, around);
        // The tab is stretched over the whole list column but keeps its height and its Y.
        KutuCocuklu(daily, around, ListLeft, box.Y, ListWidth, box.Height);
        List<GuiText> captions = [];
        // Inactive captions are changed as well, so that none shows the old words once it is
        // turned on.
        daily.All(captions, inactive: true);
        // The tab names where it leads: back to the player's quests while the daily ones are
        // listed, otherwise to the daily ones.
        foreach (var caption in captions)
            caption.Text = COffline2622QuestView.ListsDailyQuests ? Dil("My quests", "Görevlerim") : Dil("Daily quests", "Günlük Görevler");
    }

    // A quest's name, and right of it how far it has come.
    private static void PlaceQuestRows(Entity around, float besideName, float countWidth)
    {
        const string row = "satir_gorev_";
        const float margin = 18, top = 4, height = 40;
        List<Entity> nodes = [];
        around.Tree(nodes);
        foreach (var node in nodes.Where(static node => node.Name.StartsWith(row, StringComparison.Ordinal)))
        {
            // What follows the prefix, such as "3" in "satir_gorev_3", also ends the names of the
            // row's two texts.
            var (box, number) = (Yer(node, around), node.Name[row.Length..]);
            var (name, count) = (Bul(node, "txt_gorev_ad_" + number), Bul(node, "txt_gorev_sayac_" + number));
            // A count that needs 100 where 86 is planned gets 14 more. The name loses those 14,
            // and the count grows to the left while its right edge stays.
            var more = Math.Max(0, MathF.Ceiling(EnPayli(Yazi(count))) - countWidth); // "10 / 10" needs it
            Kutu(name, around, box.X + margin, box.Y + top, box.Width - besideName - more, height);
            YaziAyar(name, MiddleLeft);
            Kutu(count, around, box.Max.X - margin - countWidth - more, box.Y + top, countWidth + more, height);
            YaziAyar(count, MiddleRight);
        }
    }

    /// <summary>
    /// Groups that are missing or hidden drop out, so they take no rows in the layout; the others
    /// keep the order of names.
    /// </summary>
    private static Entity?[] Shown(Entity around, string[] names) => [.. names.Select(name => Bul(around, name)).Where(static node => node is { ActiveInTree: true })];

    private static void HideDailyStatus(Entity around)
    {
        if (around.Child("mobil_gorev_durum") is { Active: true } status)
            status.Active = false;
    }
}
