/*
 * Shows one lesson at a time with its price, and asks the server to unlock it. OnOpen empties the
 * list and requests it; TakeLessons fills m_L, chooses m_iSec and redraws through Ciz, as paging
 * and changes of the bag do. Ciz hands the chosen lesson to Show, which enables the unlock button
 * only for a locked lesson whose price the player can pay. Ac asks for confirmation before it
 * sends the request, and the outcome comes back through TakeResult. The static entry points and
 * the message handlers share the panel in s_p.
 */
using System.Globalization;
using static Velquor.Core.CMobil25;

namespace Velquor.Core;

/// <summary>The class master's last lessons: each opens the skills of a level, for things and money that the player hands in.</summary>
public sealed partial class CUISkillUnlock25 : CUIMobil25, IFollowsBag
{
    /// <summary>
    /// The upper bound when counting the layout's rows; a layout may have fewer.
    /// </summary>
    private const int MostRows = 8;
    /// <summary>
    /// The row prefixes are completed with a number, and the same number joins an item's name to
    /// its count.
    /// </summary>
    private const string Cell = "yuva_yetenek", ItemRow = "txt_esya_", CountRow = "txt_adet_";

    // A count that is met, one that is short, and an empty row: green, red, white.
    private const uint YESIL = 0xFF8FE08A, KIRMIZI = 0xFFFF8A80, BEYAZ = 0xFFF1E7D0;

    /// <summary>
    /// May be null, so the message handlers and CantaDegisti test it before use.
    /// </summary>
    private static CUISkillUnlock25? s_p;

    /// <summary>
    /// An index into m_L. It stays 0 for an empty list, and Secili is then null.
    /// </summary>
    private int m_iSec; // Which one shows. In English: "choice".
    private CQ7UIImage? m_pSimge; // The skill's icon

    public override string PcId => "re_skunlock25";

    public override string MobilId => "mobil_skunlock";

    public override string Baslik => Title;

    private static string Title => Q7Lang.L("Skill unlock", "Yetenek kilidi");

    /// <summary>What shows, null for nothing. In English: "chosen".</summary>
    private Kayit? Secili => m_L.ElementAtOrDefault(m_iSec);

    public static CUISkillUnlock25? Get() => Get(ref s_p);

    public static void Open25() => OpenFor(0);

    /// <summary>Opens it with the lesson for the skills of a level; 0 for any.</summary>
    public static void OpenFor(int iSeviye)
    {
        if (Get() is not { } panel)
            return;
        // Set before opening, because TakeLessons reads it when the list arrives. If no lesson has
        // this level, it takes the first locked one, then the first not yet unlocked, then the
        // first of all.
        panel.m_iIstenenSeviye = iSeviye;
        panel.Open();
    }

    public static void Toggle25()
    {
        if (Get() is not { } panel)
            return;
        // Forgets the level of an earlier OpenFor, which would otherwise steer the choice again.
        panel.m_iIstenenSeviye = 0;
        panel.Toggle();
    }

    /// <summary>The bag has changed. In English: "the bag has changed".</summary>
    public static void CantaDegisti()
    {
        // A hidden panel needs no redraw, since opening it asks for the list and draws afresh.
        if (s_p is { IsShown: true } panel)
            panel.Ciz();
    }

    public override void OnLoaded()
    {
        base.OnLoaded();
        CokSatir("txt_ipucu");
        // The icon's cell and the skill's name act like the next button; OnSlot treats the three
        // alike.
        BindTap(Cell);
        BindTap("txt_yetenek");
    }

    public override void OnOpen()
    {
        m_L.Clear();
        // Until the reply comes an empty list means "not known yet", and ShowNothing must not say
        // that there is nothing to unlock.
        m_bListe = false;
        m_iSec = 0;
        Ciz();
        Txt(this, "txt_ipucu", Q7Lang.L("Loading...", "Yükleniyor..."));
        Send(SYS, Lessons);
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        switch (szID)
        {
            case "btn_iptal":
                Close();
                return true;
            case Cell or "txt_yetenek" or "btn_sonraki":
                Turn(1);
                return true;
            case "btn_onceki":
                Turn(-1);
                return true;
            case "btn_ac":
                Ac();
                return true;
            default:
                return false;
        }
    }

    protected override void Yazilar()
    {
        base.Yazilar();
        DugmeYazi("btn_ac", Q7Lang.L("Unlock", "Kilidi aç"));
        DugmeYazi("btn_iptal", Q7Lang.L("Cancel", "İptal"));
        Etiket("txt_b_esya", "Required items", "Gereken eşyalar");
    }

    public void OnBagChanged() => CantaDegisti();

    protected override void Ciz()
    {
        LookAtBag();
        // Counts from one for the reader: index 0 of three lessons shows "1 / 3", and an empty
        // list shows nothing.
        Txt(this, "txt_sayfa", m_L.Count == 0 ? "" : string.Create(CultureInfo.InvariantCulture, $"{m_iSec + 1} / {m_L.Count}"));
        Etkin("btn_onceki", m_L.Count > 1);
        Etkin("btn_sonraki", m_L.Count > 1);
        if (Secili is { } lesson)
            Show(lesson);
        else
            ShowNothing();
    }

    /// <summary>How many of an item the player carries. In English: "count".</summary>
    private static int Sayi(uint item) =>
        Enumerable.Range(0, CUIMobilCanta25.CANTA).Select(Canta).OfType<__IconItemSkill>().Where(one => EsyaNo(one) == item)
            .Sum(one => Math.Max(1, one.iCount));

    /// <summary>What the player's class is called. In English: "name of the class".</summary>
    private static string SinifAdi() => (CGameBase.s_pPlayer == null ? 0 : (int)CGameBase.s_pPlayer.m_InfoBase.eClass % 100) switch
    {
        1 or 5 or 6 => Q7Lang.L("Warrior", "Savaşçı"),
        2 or 7 or 8 => Q7Lang.L("Rogue", "Rogue"),
        3 or 9 or 10 => Q7Lang.L("Mage", "Büyücü"),
        4 or 11 or 12 => Q7Lang.L("Priest", "Rahip"),
        _ => "",
    };

    private void Turn(int by)
    {
        if (m_L.Count < 2)
            return;
        // Wraps at both ends. Of three lessons, going back from index 0 gives (3 + 0 - 1) % 3 = 2,
        // and going on from 2 gives 6 % 3 = 0. Adding the count first keeps the remainder from
        // being negative.
        m_iSec = (m_L.Count + m_iSec + by) % m_L.Count;
        Ciz();
    }

    private void ShowNothing()
    {
        Simge(null);
        Txt(this, "txt_yetenek", m_bListe ? Q7Lang.L("No locked skill", "Kilitli yetenek yok") : "");
        Txt(this, "txt_bilgi", SinifAdi());
        // Empties the rows from the last to the first, so the layout is searched for their number
        // only once.
        for (var i = SatirSayisi() - 1; i >= 0; i--)
            Satir(i, "", "", BEYAZ);
        // After a failed request TakeLessons writes the reason over this text, which is why it
        // does so after Ciz.
        if (m_bListe)
            Txt(this, "txt_ipucu", Q7Lang.L("Your class has no skill that can be unlocked here.", "Sınıfının burada açılacak kilitli yeteneği yok."));
        Etkin("btn_ac", false);
    }

    private void Show(Kayit lesson)
    {
        var skill = Temsilci(lesson.Seviye);
        Simge(skill == null ? null : CGameBase.SkillIconFN25(skill, 0));
        // The representative skill lends its name and icon. When there is none, or its name is
        // empty, the level itself names the lesson.
        Txt(this, "txt_yetenek", skill is { szName.Length: > 0 }
            ? skill.szName
            : Q7Lang.Fill(Q7Lang.L("Level {0} master skill", "Sv. {0} usta yeteneği"), lesson.Seviye));
        string[] about =
        [
            Q7Lang.Fill(Q7Lang.L("Lv. {0}", "Sv. {0}"), lesson.Seviye), SinifAdi(),
            lesson.Durum switch
            {
                Unlocked => Q7Lang.L("unlocked", "açık"),
                LevelTooLow => Q7Lang.L("level too low", "seviye yetersiz"),
                _ => "",
            },
        ];
        // Empty parts are dropped so that no separator is left dangling: a locked lesson of level
        // 70 gives a warrior "Lv. 70 · Warrior".
        Txt(this, "txt_bilgi", string.Join(" · ", about.Where(part => part.Length > 0)));

        var (isComplete, extras) = ShowItems(lesson);
        if (lesson.Crell != 0)
        {
            // The money has no row of its own, so it is named in the hint whether the player has
            // enough or not.
            extras.Add(Q7Lang.Fill(Q7Lang.L("Crell {0} (you have {1})", "Crell {0} (sende {1})"), Num(lesson.Crell), Num(Crell())));
            // Added to the verdict on the items; one missing part is enough to disable the button.
            isComplete &= Crell() >= lesson.Crell;
        }
        var also = extras.Count == 0 ? "" : Q7Lang.L("Also: ", "Ayrıca: ") + string.Join(", ", extras);
        // The price that found no row comes first, then the server's words. An empty half leaves
        // no blank line.
        Txt(this, "txt_ipucu", string.Join("\n", new[] { also, lesson.Bilgi }.Where(part => part.Length > 0)));
        Etkin("btn_ac", lesson.Durum == Locked && isComplete);
    }

    // What finds no row is told elsewhere.
    private (bool IsComplete, List<string> Extras) ShowItems(Kayit lesson)
    {
        var rows = SatirSayisi();
        var isComplete = true;
        var extras = new List<string>();
        foreach (var (i, (item, need)) in lesson.Esya.Index())
        {
            var have = Sayi(item);
            // Every item is checked, also those beyond the last row, so a shortage that shows only
            // in the hint still counts.
            isComplete &= have >= need;
            // What the player has is capped at the need: 12 of 5 shows "5 / 5" in green, and 2 of
            // 5 shows "2 / 5" in red.
            var count = $"{Num(Math.Min(have, need))} / {Num(need)}";
            // With four rows and six items, the last two go to the hint.
            if (i < rows)
                Satir(i, ItemName(item), count, have < need ? KIRMIZI : YESIL);
            else
                extras.Add($"{ItemName(item)} {count}");
        }
        // Clears what a lesson with more items has left in the remaining rows.
        for (var i = lesson.Esya.Count; i < rows; i++)
            Satir(i, "", "", BEYAZ);
        return (isComplete, extras);
    }

    /// <summary>How many items the layout has rows for. In English: "number of rows".</summary>
    private int SatirSayisi()
    {
        var count = 0;
        // Counts from 0 up to the first number that has no label, so a gap in the numbering hides
        // the rows behind it.
        while (count < MostRows && Str(ControlNumbers.Numbered(ItemRow, count)) != null)
            count++;
        return count;
    }

    /// <summary>Fills a row. In English: "row".</summary>
    private void Satir(int i, string name, string count, uint renk)
    {
        Txt(this, ControlNumbers.Numbered(ItemRow, i), name);
        Txt(this, ControlNumbers.Numbered(CountRow, i), count);
        // Only the count is coloured, not the name.
        Str(ControlNumbers.Numbered(CountRow, i))?.SetColor(renk);
    }

    /// <summary>Asks whether to hand in what is needed. In English: "unlock".</summary>
    private void Ac()
    {
        if (Secili is not { } lesson)
            return;
        // An open lesson, or one above the player's level, is explained in the hint, and nothing
        // is asked or sent.
        if (lesson.Durum != Locked)
        {
            Txt(this, "txt_ipucu", lesson.Durum == LevelTooLow
                ? Q7Lang.Fill(Q7Lang.L("You must be level {0}.", "Seviye {0} olmalısın."), lesson.Seviye)
                : AlreadyUnlocked);
            return;
        }
        // Lists the full need of each item, not the capped count of the rows, since this is what
        // the player agrees to spend.
        var spent = lesson.Esya.Select(part => Q7Lang.Fill("{0} × {1}", ItemName(part.Esya), part.Adet)).ToList();
        if (lesson.Crell != 0)
            spent.Add(Num(lesson.Crell) + " Crell");
        // The request is sent only from the callback. It keeps the lesson that was asked about, so
        // a new list arriving behind the prompt cannot change which one is sent.
        COffline2622Prompt.Choose(Baslik, Q7Lang.Fill(Q7Lang.L(
            "Unlock the level {0} skills? These will be spent: {1}. This cannot be undone.",
            "Sv. {0} yeteneklerinin kilidi açılsın mı? Harcanacak: {1}. Bu işlem geri alınamaz."), lesson.Seviye, string.Join(", ", spent)),
            () => Send(SYS, Unlock, new Body().U16(lesson.Gorev)), null);
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire()
    {
        // The chat words only open the panel, while the key below also closes it. Both ask for no
        // particular level.
        ChatCommandWords.Register(Open25, "skunlock", "kilit", "yetenekkilidi");
        PanelKeys.Register(Toggle25, "skunlock");
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics()
    {
        WindowSetUp.Drop(ref s_p);
        s_Temsilci.Clear();
        // No class has the number -1, not even the 0 used without a player, so the next call of
        // Temsilci starts its cache afresh.
        s_iTemsilciSinif = -1;
    }
}
