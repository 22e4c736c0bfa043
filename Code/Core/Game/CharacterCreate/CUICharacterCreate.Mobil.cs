namespace Velquor.Core;

// The newer layout for fingers: larger groups and arrows, and the classes in a grid below the races.
public sealed partial class CUICharacterCreate
{
    // In English: the scale of the name's group, the widening of the races' group, and the least width that an arrow takes touches in
    public const float MOBIL_AD_OLCEK25 = 2.6f, MOBIL_VOZ_GENIS25 = 1.3f;
    public const int MOBIL_DOKUNMA25 = 78;

    private const float LargestScale = 2.3f;
    private const int Unset = int.MinValue;

    // In English: "mobile class names".
    private static readonly (string En, string Tr)[] s_MobilSinifAd25 =
        [("Warrior", "Warrior"), ("Rogue", "Rogue"), ("Mage", "Mage"), ("Priest", "Priest"), ("Ostrel", "Ostrel")];

    /// <summary>A bit for each class that the grid was laid out with. In English: "mobile class signature".</summary>
    public int m_iMobilSinifImza25 = -1;

    /// <summary>The top of the grid.</summary>
    public int m_iMobilSinifY0 = Unset;

    /// <summary>Scales a control about its top left corner. In English: "scale in place".</summary>
    public static void OlcekleYerinde25(CQ7UIBase? control, float scale)
    {
        if (control?.GetPos() is { } corner)
            COfflineUI.MobilOlcekle25(control, scale, corner.x, corner.y, corner.x, corner.y);
    }

    /// <summary>The dark caption of a pressed button gets the words of its golden one, in white. In English: "selected text".</summary>
    public static void SeciliYazi25(CQ7UIBase? button)
    {
        const uint rgb = 0xFFFFFF, gold = 0xEAD262, dark = 0x4B4424, white = 0xFFFFFFFF;
        List<CQ7UIString> texts = [];
        Topla25(button, texts);
        var caption = texts.Find(text => (text.m_Color & rgb) == gold)?.m_szString;
        foreach (var text in texts.Where(text => (text.m_Color & rgb) == dark))
        {
            if (!string.IsNullOrEmpty(caption))
                text.SetString(caption);
            text.SetColor(white);
        }
    }

    /// <summary>Whether a point lies beside all groups. In English: "mobile: empty area".</summary>
    public bool MobilBosAlan25(_POINT point) => Under([m_pOffline2622Race, m_pOffline2622Class, m_pOffline2622Name, m_pPalette2622], point) == null;

    /// <summary>In English: "mobile: touch on the palette".</summary>
    public bool MobilPaletDokunus25(int flags, _POINT point) => Offline2622PaletteMouse(flags, point);

    /// <summary>A finger cannot hover: a tap on a race or class describes it. In English: "mobile description".</summary>
    public void MobilAciklama25(CQ7UIBase? sender)
    {
        if (!IsUsable(sender) || !m_pBtn_Races.Concat(m_pBtn_Classes).Contains(sender) || sender!.m_szToolTip.Trim() is not { Length: > 0 } tip)
            return;
        Describe(tip);
        m_pStr_Desc?.SetColor(DescriptionColor);
    }

    /// <summary>Once a frame: keeps the open classes in their grid, dressed like the races. In English: "mobile class frame".</summary>
    public void MobilSinifCerceve25()
    {
        if (Array.Find(m_pBtn_Races, button => button is { m_bVisible: true }) is not { } race)
            return;
        var shown = 0;
        for (var i = 0; i < Choices; i++)
        {
            if (m_pBtn_Classes[i] is not { m_bVisible: true } button)
                continue;
            shown |= 1 << i;
            var (english, turkish) = button.HasId("btn_class_amblet") ? ("Amblet", "Amblet") : s_MobilSinifAd25[i];
            UiNative25.Nodes?.DressLike(button, race, Q7Lang.L(english, turkish));
        }
        if (shown != m_iMobilSinifImza25)
            LayClassGrid(race);
        m_iMobilSinifImza25 = shown;
    }

    // In English: "collect".
    private static void Topla25(CQ7UIBase? control, List<CQ7UIString> texts)
    {
        if (control == null)
            return;
        if (control is CQ7UIString text)
            texts.Add(text);
        foreach (var child in control.m_Children)
            Topla25(child, texts);
    }

    // In English: "the region for the tree".
    private static void BolgeAgac25(CQ7UIBase control, _RECT region)
    {
        control.SetRegion(region);
        foreach (var child in control.m_Children)
            BolgeAgac25(child, region);
    }

    // Makes a group as high as the screen allows, and gives the factor.
    private static float Heighten(CQ7UIBase? group)
    {
        const int margins = 40;
        var scale = group == null ? 1 : Math.Min(LargestScale, (float)(ScreenHeight - margins) / Math.Max(1, group.GetHeight()));
        OlcekleYerinde25(group, scale);
        return scale;
    }

    private static int MiddleOf(CQ7UIBase control) => (control.m_rcRegion.left + control.m_rcRegion.right) / 2;

    // In English: "mobile: enlarge".
    private void MobilBuyut25()
    {
        const int largestArrow = 58, arrowGap = 4;
        var rowHeight = RowHeight();
        Heighten(m_pOffline2622Race);
        COfflineUI.MobilGenislet25(m_pOffline2622Race, MOBIL_VOZ_GENIS25, m_pOffline2622Race?.m_rcRegion.left ?? 0,
            control => control.m_szID.StartsWith("btn_class_", StringComparison.Ordinal));
        var row = (int)MathF.Round(Heighten(m_pOffline2622Class) * rowHeight);
        OlcekleYerinde25(m_pOffline2622Name, MOBIL_AD_OLCEK25);

        var size = Math.Min(largestArrow, row - arrowGap);
        foreach (var stat in CreationStat.All)
        {
            OkBuyut25(stat.MinusId, size, 0, row);
            OkBuyut25(stat.PlusId, size, 0, row);
        }
        foreach (var (left, right) in new[] { ("btn_face_left", "btn_face_right"), ("btn_hair_left", "btn_hair_right") })
        {
            OkAyir25(left, right, size);
            OkBuyut25(left, size, -1, row);
            OkBuyut25(right, size, 1, row);
        }
        foreach (var race in CreationChoices.Vantiel.Races.Concat(CreationChoices.Dorvask.Races))
            SeciliYazi25(OfflineFind(this, race.Id));
    }

    // How far the arrows of neighbouring stats stand apart in the layout.
    private int RowHeight()
    {
        const int least = 24;
        var tops = CreationStat.All.Select(stat => OfflineFind(this, stat.PlusId)?.m_rcRegion.top).OfType<int>().Order().ToList();
        return Math.Max(least, tops.Zip(tops.Skip(1), static (upper, lower) => lower - upper).DefaultIfEmpty(least).Min());
    }

    // In English: "enlarge the arrow". It takes touches further out towards its side.
    private void OkBuyut25(string id, int size, int side, int row)
    {
        if (OfflineFind(this, id) is not { } arrow || Math.Min(arrow.GetWidth(), arrow.GetHeight()) < 1)
            return;
        COfflineUI.MobilBuyutMerkez25(arrow, (float)size / Math.Max(arrow.GetWidth(), arrow.GetHeight()));
        COfflineUI.MobilDokunma25(arrow, MOBIL_DOKUNMA25, row, side);
    }

    // In English: "separate the arrows".
    private void OkAyir25(string leftId, string rightId, int size)
    {
        const int gap = 14;
        if (OfflineFind(this, leftId) is not { } left || OfflineFind(this, rightId) is not { } right)
            return;
        var each = Math.Max(0, size + gap + MiddleOf(left) - MiddleOf(right)) / 2;
        left.MoveOffset(-each, 0);
        right.MoveOffset(each, 0);
    }

    private void LayClassGrid(CQ7UIButton race)
    {
        const int columns = 2, leastGap = 4;
        var buttons = m_pBtn_Classes.OfType<CQ7UIButton>().ToList();
        if (buttons.Count == 0)
            return;
        m_iMobilSinifY0 = buttons.Min(button => button.m_rcRegion.top); // one of them always stays in the first row
        buttons.RemoveAll(button => !button.m_bVisible);
        var (height, gap) = (race.GetHeight(), Math.Max(leastGap, race.GetHeight() / 10));
        var width = buttons.Count < columns ? race.GetWidth() : (race.GetWidth() - gap) / columns;
        foreach (var (i, button) in buttons.Index())
        {
            var (x, y) = (race.m_rcRegion.left + i % columns * (width + gap), m_iMobilSinifY0 + i / columns * (height + gap));
            BolgeAgac25(button, new _RECT(x, y, x + width, y + height));
        }
    }
}
