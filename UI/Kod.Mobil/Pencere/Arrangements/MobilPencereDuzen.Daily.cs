using System.Globalization;

namespace Velquor.UI.Mobil;

// The days of the attendance window, and the page of a daily quest.
public static partial class MobilPencereDuzen
{
    private const int Days = 30;
    private const string DayName = "group_daily_reward_";

    /// <summary>The cells of the days, each under the name of its number. In English: "daily boxes".</summary>
    public static Entity?[] GunlukKutular(Entity around)
    {
        var cells = new Entity?[Days];
        if (Bul(around, "group_daily_rewards") is not { } grid)
            return cells;
        for (var i = 0; i < Days; i++)
            cells[i] = COffline2622Attendance.MobilKutuYerli25(i) is Entity { Alive: true } cell && cell.IsUnder(around) ? cell : null;
        if (!Array.TrueForAll(cells, static cell => cell != null))
            ByName(grid, cells);
        for (var i = 0; i < Days; i++)
        {
            if (cells[i] is { } cell && cell.Name != DayName + i)
                cell.Name = DayName + i;
        }
        return cells;
    }

    /// <summary>Lays out the quest viewer for a daily quest. In English: "daily quest".</summary>
    /// <param name="w">The window.</param>
    /// <param name="quest">The quest that it shows.</param>
    /// <param name="panels">The grounds at its right, from the top.</param>
    /// <param name="heading">The heading of the rewards.</param>
    /// <param name="claim">The button that takes the reward.</param>
    /// <param name="teleport">Goes to the quest's place; a daily quest has none.</param>
    /// <param name="npc">Shows who gives the quest; nobody gives a daily one.</param>
    /// <param name="buttons">The top of the buttons' row.</param>
    public static void GunlukGorev(UiWindow w, COffline2622QuestView.Data quest, IReadOnlyList<Entity> panels, Entity? heading, Entity? claim, Entity? teleport, Entity? npc, float buttons)
    {
        const float left = 747;
        const float width = 633;
        var around = w.Entity;
        MobilSecenekListesi.Kur(w, null, -1, left, 280, width);
        Kutu(panels.ElementAtOrDefault(0), around, 725, 165, 679, 300);
        var note = Bul(around, "txt_note");
        Kutu(note, around, left, 226, width, 46);
        PlaceNeeds(around, left, width);
        ShowStatus(around, note?.Get<GuiText>(), left, width);

        if (panels.ElementAtOrDefault(1) is { } lower)
        {
            GorunurYap(lower, true);
            Kutu(lower, around, 725, 475, 679, buttons - 12 - 475);
        }
        if (heading)
        {
            GorunurYap(heading, true);
            Kutu(heading, around, left, 487, width, 40);
            YaziAyar(heading, MiddleLeft);
        }
        MobilSecenekListesi.KurSatirlar(w, quest.Rewards, left, 535, width, selectable: false, columns: 1);
        GorunurYap(teleport, false);
        GorunurYap(npc, false);
        if (!claim)
            return;
        GorunurYap(claim, claim.Active);
        if (!claim.Active)
            return;
        KutuCocuklu(claim, around, 914.5f, buttons, 300, 71);
        List<GuiText> captions = [];
        claim.All(captions, inactive: true);
        foreach (var caption in captions)
            caption.Text = Dil("Claim reward", "Ödülü al");
    }

    private static void ByName(Entity grid, Entity?[] cells)
    {
        Array.Clear(cells);
        Queue<Entity> spare = [];
        foreach (var child in grid)
        {
            if (!child.Name.StartsWith(DayName, StringComparison.Ordinal))
                continue;
            if (int.TryParse(child.Name.AsSpan(DayName.Length), NumberStyles.None, CultureInfo.InvariantCulture, out var day) && day < Days && cells[day] == null)
                cells[day] = child;
            else
                spare.Enqueue(child);
        }
        for (var i = 0; i < Days; i++)
        {
            if (cells[i] == null && spare.TryDequeue(out var cell))
                cells[i] = cell;
        }
    }

    private static void PlaceNeeds(Entity around, float left, float width)
    {
        const float top = 282;
        const string count = "txt_needs_count_0";
        if (Bul(around, "group_0") is not { } needs)
            return;
        GereksinimGruplari([needs]); // shows them again after a record that needs nothing
        var height = Yer(needs, around).Height;
        Kutu(needs, around, left, top, width, height);
        foreach (var child in needs)
        {
            var own = Yer(child, around).Height;
            var y = top + (height - own) / 2;
            if (IsSpan(child))
            {
                Kutu(child, around, left, y, 300, own);
                YaziAyar(child, MiddleLeft);
            }
            else if (child.Name == count || child.Name.StartsWith("zemin:" + count, StringComparison.Ordinal))
            {
                Kutu(child, around, 1080, y, 300, own);
            }
        }
    }

    private static void ShowStatus(Entity around, GuiText? note, float left, float width)
    {
        const string name = "mobil_gorev_durum";
        var text = around.Child(name)?.Get<GuiText>();
        if (text == null)
        {
            text = new Entity(name, around, rect: true).Add<GuiText>();
            if (note)
                text.Font = note.Font;
            text.Size = 30;
            text.Align = TextAlign.Left | TextAlign.Midline;
            text.Overflow = TextOverflow.Ellipsis;
            text.Hits = text.Wrap = text.Rich = text.ControlCodes = false;
            MobilYaziSerbest.Kur(text.Entity);
        }
        Kutu(text.Entity, around, left, 407, width, 46);
        text.Text = Q7Lang.FromGame(COffline2622QuestView.MobilGunlukDurum25);
        text.Color = COffline2622QuestView.MobilGunlukOdulHazir25 ? new Color(0.62f, 1, 0.62f) : new Color(0.85f, 0.82f, 0.72f);
        text.Entity.Active = true;
    }
}
