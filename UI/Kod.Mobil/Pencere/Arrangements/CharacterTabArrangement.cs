/*
 * Fits the friends, titles and clan tabs to the size of their groups, placing the nodes of their
 * controls with Kutu25. MobilUnvanDuzen25 sets the box and the margins of a title's description,
 * and MobilUnvanAyrinti25 then measures the text in that box to place the effects below it, so it
 * must run after the first and again when the text changes. Methods that return a bool give false
 * when the node they depend on is missing, and change nothing then. Texts are shrunk by FitCaption
 * or wrapped by WrapFromTop.
 */
using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Places what the tabs of the character window draw, as far as it depends on their size or their texts.</summary>
internal sealed class CharacterTabArrangement : ICharacterTabArrangement
{
    private const string Scrolled = "mobil_metin_surukle", Mask = "mobil_metin_maske"; // In English: "text drag" and "text mask".
    private const string Description = "txt_unvan_aciklama", Effects = "txt_unvan_etki";
    private const float Margin = 23, ButtonHeight = 65, Gap = 10;
    private const TextAlign TopLeft = TextAlign.Left | TextAlign.Top;

    // Of the box that describes a title: its place and width, what is free at its sides, and the room above for the title's name.
    private const float DetailX = 306, DetailY = 65, DetailWidth = 270, Inside = 19, NameRoom = 58;

    public bool MobilArkadasDuzen25(CUIVarious window)
    {
        const float smallest = 20;
        string[] buttons = ["btn_arkadas_ekle", "btn_arkadas_sil", "btn_arkadas_parti"];
        if (YerliRt25(COfflineUI.Find(window, "grp_arkadas")) is not { } group)
            return false;
        // The widths with a gap of 10 put the buttons at 23, 253 and 403, ending at 576. A group
        // 600 high puts them at 512, which leaves 23 below.
        DugmeSirasi25(window, buttons, [220, 140, 173], group.Rect.Height - Margin - ButtonHeight);
        foreach (var button in buttons)
            FitCaption(YerliRt25(COfflineUI.Find(window, button))?.Entity, smallest);
        MobilRefYerlesim.SyncPort(group.Entity.Up<UiWindow>());
        return true;
    }

    public bool MobilUnvanDuzen25(CUIVarious window)
    {
        const float smallest = 18, applyWidth = 240, resetRow = 64;
        if (YerliRt25(COfflineUI.Find(window, "grp_unvan")) is not { } group)
            return false;
        var size = group.Rect.Size;
        var top = size.Y - Margin - ButtonHeight;
        // The strip above the button stays free: a group 700 high gives top 612 and height 612 -
        // 64 - 65 = 483, so the box ends at 548.
        var height = top - resetRow - DetailY;
        var detail = YerliRt25(COfflineUI.Find(window, Description));
        Kutu25(group.Entity.Child("zemin:" + Description)?.Rect, DetailX, DetailY, DetailWidth, height);
        Kutu25(detail, DetailX, DetailY, DetailWidth, height);
        if (detail?.Entity.Child(Mask)?.Rect is { } mask)
        {
            mask.Fill();
        }
        if (detail?.Entity.Get<GuiText>() is { } text)
        {
            text.Margins = new Vector4(Inside, NameRoom, Inside, 0);
            WrapFromTop(text);
            text.AutoSize = false;
            MobilYaziSerbest.Kur(detail.Entity);
        }
        HideResets(window);
        if (YerliRt25(COfflineUI.Find(window, "btn_unvan_uygula")) is { } apply)
        {
            Kutu25(apply, MathF.Round((size.X - applyWidth) / 2), top, applyWidth, apply.Rect.Height > 0 ? apply.Rect.Height : ButtonHeight);
            FitCaption(apply.Entity, smallest);
        }
        MobilRefYerlesim.SyncPort(group.Entity.Up<UiWindow>());
        return true;
    }

    public void MobilUnvanAyrinti25(CUIVarious window)
    {
        const float gap = 12, least = 60;
        if (YerliRt25(COfflineUI.Find(window, Description)) is not { } detail || YerliRt25(COfflineUI.Find(window, Effects)) is not { } effects || detail.Entity.Get<GuiText>() is not { } text)
            return;
        var width = detail.Rect.Width - 2 * Inside;
        var top = NameRoom + gap;
        // An empty text adds nothing. The top margin is NameRoom, which top already holds, so it
        // goes in as a negative to be counted once.
        if (text.Text.Length > 0)
            top += MobilPencereDuzen.YaziBoyu(text, detail.Rect.Width, -text.Margins.Y);
        // In a box 483 high with a text of 100, top is 170 and 294 are left; a long text still
        // leaves the effects 60.
        var height = Math.Max(least, detail.Rect.Height - top - Inside);
        Kutu25(effects, Inside, top, width, height);
        foreach (var scrolled in MobilPencereDuzen.ChildrenCalled(detail.Entity, Scrolled))
            Kutu25(scrolled.Rect, Inside, top, width, height);
        if (effects.Entity.Get<GuiText>() is { } shown)
            WrapFromTop(shown);
        ReachBelowRows(detail.Entity.Parent);
    }

    public bool MobilKlanSigdir25(CUIVarious window)
    {
        const float widest = 576, right = 16;
        if (YerliRt25(COfflineUI.Find(window, "txt_klan_bilgi")) is not { } line)
            return false;
        // Only ever widens: in a group 640 wide with the line at 23 the room is 576 - 23 - 16 =
        // 537, and a longer line keeps its width.
        if (line.Entity.Parent?.Rect is { } around && IsPinned(line))
            line.Size = line.Size with { X = Math.Max(line.Size.X, Math.Min(around.Rect.Width, widest) - line.Pos.X - right) };
        return true;
    }

    public void FitClanMembers(CUIVarious window)
    {
        if (YerliRt25(COfflineUI.Find(window, "klan_satirlar")) is not { } rows)
            return;
        var shown = MobilPencereDuzen.ChildrenCalled(rows.Entity, "klan_satir_").Where(static row => row.Active);
        // The lowest edge of the rows that show, measured within their container; with no such row
        // the height is 0.
        rows.Size = rows.Size with { Y = shown.Select(row => MobilPencereDuzen.Yer(row, rows.Entity).Max.Y).DefaultIfEmpty().Max() };
    }

    public void MobilOluDugmeler25(CUIVarious window)
    {
        foreach (var id in (ReadOnlySpan<string>)["btn_arkadas_ekle", "btn_arkadas_sil"])
        {
            // A button that carries a MobilRefAction gets no further handler here.
            if (CMobilVeri25.YerliBul(window, id) is not Entity node || node.Get<GuiButton>() is not { } button || node.Get<MobilRefAction>() != null)
                continue;
            var name = id;
            button.Clicked.Add(() => window.MobilButton25(name, ""));
        }
    }

    // Copied rows reach as far as their template does between its neighbours, but below the last one there is room.
    private static void ReachBelowRows(Entity? group)
    {
        const float room = 10;
        // Positions grow upward, so the smallest Y belongs to the lowest row. A negative inset
        // reaches outward.
        if (MobilPencereDuzen.ChildrenCalled(group, "unvan_satir_").Where(static row => row.Active).MinBy(static row => row.Rect!.Pos.Y)?.Get<GuiGraphic>() is { } last)
            last.HitInset = last.HitInset with { Y = -room };
    }

    // The object of a control. In English: "native rectangle".
    private static RectNode? YerliRt25(CQ7UIBase? ui) => CMobilVeri25.Yerli(ui) is Entity node ? node.Rect : null;

    // Puts the upper left corner of a rectangle so far right of and below its anchor. In English: "box".
    private static void Kutu25(RectNode? r, float x, float y, float w, float h)
    {
        if (r == null || !IsPinned(r))
            return;
        // Pos is where the pivot lies, with Y upward. For a centred pivot, x 306, y 65 and 270 by
        // 483 give (441, -306.5); for a pivot at the upper left it is (306, -65).
        r.Pos = new Vector2(x + r.Pivot.X * w, -y - (1 - r.Pivot.Y) * h);
        r.Size = new Vector2(w, h);
    }

    // Places buttons side by side. In English: "row of buttons".
    private static void DugmeSirasi25(CUIVarious window, string[] ids, float[] enler, float y)
    {
        var x = Margin;
        for (var i = 0; i < ids.Length; i++)
        {
            // A missing button takes no room, so those after it move left.
            if (YerliRt25(COfflineUI.Find(window, ids[i])) is not { } button)
                continue;
            Kutu25(button, x, y, enler[i], button.Rect.Height > 0 ? button.Rect.Height : ButtonHeight);
            x += enler[i] + Gap;
        }
    }

    /// <summary>
    /// Anchors within 0.00001 of each other count as one point; the constant is that distance
    /// squared.
    /// </summary>
    private static bool IsPinned(RectNode r) => Vector2.DistanceSquared(r.AnchorMin, r.AnchorMax) < 1e-10f;

    private static void FitCaption(Entity? button, float smallest)
    {
        List<GuiText> texts = [];
        button?.All(texts, inactive: true);
        foreach (var text in texts)
        {
            text.Wrap = false;
            text.Overflow = TextOverflow.Overflow;
            // Such a text has its range already; taking it again could make a size that was shrunk
            // to fit the new maximum.
            if (text.AutoSize)
                continue;
            (text.AutoMin, text.AutoMax) = (smallest, text.Size);
            text.AutoSize = true;
        }
    }

    private static void WrapFromTop(GuiText text)
    {
        text.Wrap = true;
        text.Overflow = TextOverflow.Overflow;
        text.Align = TopLeft;
    }

    // One button applies and takes off, so the two that only take off are not needed.
    private static void HideResets(CUIVarious window)
    {
        foreach (var id in (ReadOnlySpan<string>)["btn_unvan_kapak_sifirla", "btn_unvan_yetenek_sifirla"])
        {
            if (COfflineUI.Find(window, id) is not { } button)
                continue;
            // The control's flag and the node are checked apart, as one may be off while the other
            // is still on.
            if (button.m_bVisible)
                button.SetVisible(false);
            if (YerliRt25(button)?.Entity is { Active: true } node)
                node.Active = false;
        }
    }
}
