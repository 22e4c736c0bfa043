using System.Globalization;
using System.Text.RegularExpressions;
using static Velquor.Core.ControlNumbers;

namespace Velquor.Core;

/// <summary>The base of panels in which the player picks items of the bag. In English: "mobile bag".</summary>
public abstract partial class CUIMobilCanta25 : CUIMobil25, IFollowsBag
{
    /// <summary>The cells of the bag, "canta_0" and so on. In English: "bag".</summary>
    public const int CANTA = 28;

    private const string Cell = "canta_";

    // What was picked, in that order, with the slot in which it lay. In English: "choice".
    private readonly List<Pick> m_Secim = [];

    // What was picked, and how much of it, when the bag was drawn last.
    private int _drawnChoice;

    // When the bag is looked at again; 0 for never. In English: "moment of drawing".
    private float m_fCizAn;

    /// <summary>How many items can be picked. In English: "greatest choice".</summary>
    public abstract int AzamiSecim { get; }

    /// <summary>What is picked. Another item may have come into the slot of a pick, and what is done to a pick may destroy it.</summary>
    protected IReadOnlyList<Pick> Picks
    {
        get
        {
            m_Secim.RemoveAll(pick => Canta(pick.Slot) is not { } item || EsyaNo(item) != pick.Item);
            return m_Secim;
        }
    }

    /// <summary>The grade that an item's name tells, 0 for none. In English: "its plus".</summary>
    public static int ArtiOf(uint item) =>
        int.TryParse(Grade().Match(ItemName(item)).Groups[1].ValueSpan, CultureInfo.InvariantCulture, out var grade) ? grade : 0;

    public override void OnLoaded()
    {
        base.OnLoaded();
        for (var slot = 0; slot < CANTA; slot++)
            BindTap(Numbered(Cell, slot));
        CokSatir("txt_bilgi");
    }

    public override void OnOpen()
    {
        m_Secim.Clear();
        CantaCiz();
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        var slot = Index(szID, Cell);
        if (slot < 0)
            return false;
        if (Canta(slot) is not { } item)
            return true;

        if (m_Secim.RemoveAll(pick => pick.Slot == slot) == 0)
        {
            if (Refusal(slot, item) is { } why)
            {
                Txt(this, "txt_bilgi", why);
                return true;
            }
            m_Secim.Add(new Pick(slot, EsyaNo(item)));
        }
        SecimDegisti();
        return true;
    }

    public override void Tick()
    {
        base.Tick();
        if (m_fCizAn <= 0 || TimeGet() < m_fCizAn)
            return;
        m_fCizAn = 0;
        if (m_bVisible)
            CantaYenile();
    }

    /// <summary>Looks at the bag again in so many seconds, when an answer has changed it. In English: "draw later".</summary>
    public void SonraCiz(float sn) => m_fCizAn = TimeGet() + sn;

    /// <summary>
    /// Drops the picks that no longer lie where they did. In English: "renew the bag". When all do, or there are none, the panel goes on saying
    /// what it said, which may be the answer that has changed the bag.
    /// </summary>
    public void CantaYenile()
    {
        if (ChoiceMark() != _drawnChoice)
        {
            SecimDegisti();
            return;
        }
        var said = Str("txt_bilgi")?.m_szString;
        Ciz();
        if (said != null)
            Txt(this, "txt_bilgi", said);
    }

    /// <summary>Picks what lies in a slot in place of all else, or nothing. In English: "choose".</summary>
    protected void Sec(int? slot = null)
    {
        m_Secim.Clear();
        if (slot is { } found && Canta(found) is { } item)
            m_Secim.Add(new Pick(found, EsyaNo(item)));
    }

    /// <summary>Why an item cannot be picked; null when it can. In English: "suitable".</summary>
    protected virtual string? Uygun(int iSlot, __IconItemSkill sp) => null;

    /// <summary>Things are moved in the bag beside the panel, loot comes, and a potion is drunk.</summary>
    public void OnBagChanged() => CantaYenile();

    /// <summary>The choice has changed. In English: "the choice has changed".</summary>
    protected virtual void SecimDegisti() => CantaCiz();

    protected override void Ciz() => CantaCiz();

    /// <summary>Shows the bag without what is picked, and the money. In English: "draw the bag".</summary>
    protected void CantaCiz()
    {
        var picked = Picks;
        for (var slot = 0; slot < CANTA; slot++)
            ShowOwn(Numbered(Cell, slot), picked.Any(pick => pick.Slot == slot) ? null : Canta(slot));
        Txt(this, "txt_crell", (Mobil ? "" : "Crell: ") + Num(Crell()));
        _drawnChoice = ChoiceMark();
    }

    /// <summary>Shows the picked items in cells of their own. In English: "draw the choice".</summary>
    protected void SecimCiz(string szPrefix, int iNodes)
    {
        var picked = Picks;
        for (var i = 0; i < iNodes; i++)
            ShowOwn(Numbered(szPrefix, i), i < picked.Count ? Canta(picked[i].Slot) : null);
    }

    /// <summary>Takes an item out of the choice when its cell was pressed; false for any other control. In English: "touch the choice".</summary>
    protected bool SecimDokun(string szID, string szPrefix)
    {
        var index = Index(szID, szPrefix);
        if (index < 0)
            return false;
        if (index < m_Secim.Count) // The cells show the picks as they were drawn, also those that lie there no more
        {
            m_Secim.RemoveAt(index);
            SecimDegisti();
        }
        return true;
    }

    [GeneratedRegex(@"\(\+(\d+)\)")]
    private static partial Regex Grade();

    private int ChoiceMark()
    {
        var mark = new HashCode();
        foreach (var pick in Picks)
        {
            mark.Add(pick);
            mark.Add(Canta(pick.Slot)!.iCount);
            mark.Add(Canta(pick.Slot)!.byFlag25);
        }
        return mark.ToHashCode();
    }

    private string? Refusal(int slot, __IconItemSkill item) =>
        Uygun(slot, item) ?? (Picks.Count < AzamiSecim ? null : Q7Lang.L("The selection is full.", "Seçim dolu."));

    /// <summary>A picked item: the number goes to the server with its slot, so that it refuses a slot that has changed.</summary>
    protected readonly record struct Pick(int Slot, uint Item);
}
