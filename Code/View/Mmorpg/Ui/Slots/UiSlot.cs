using System.Globalization;
using System.Numerics;

namespace Velquor.View;

/// <summary>A slot of a window, which shows what lies in it and tells its grid what the player does with it.</summary>
public sealed partial class UiSlot : Component
{
    private const string NoIcon = "ui/simge/esya/itemicon_noimage";

    private const string Hotkeys = "re_hotkey", Shop = "re_transaction", Loot = "re_droppeditem";

    // Windows in which a long press chooses what lies in a slot, and does not use it.
    private static readonly HashSet<string> s_UzunBasmaKart = ["re_skill"]; // In English: "long-press card".
    // In English: "touch card".
    private static readonly HashSet<string> s_DokunKart = [Shop, "re_warehouse", "re_cash_warehouse", "re_tradeinventory", "re_personaltrade"];

    /// <summary>What lies in it, how many of that, and a light over it.</summary>
    public GuiImage? icon;
    public GuiText? count;
    public GuiImage? highlight;

    /// <summary>What lies in it, where its grid does not know that.</summary>
    public object? Item { get; private set; }

    public UiSlotGrid? Grid { get; internal set; }

    /// <summary>Its number in the grid, which need not be its place in the list.</summary>
    public int Index { get; internal set; }

    private string? _iconAddress;

    public bool IsEmpty => !(Grid?.Occupied is { } occupied ? occupied(this) : Item != null);

    private string WindowId => Grid?.Window is { } window ? window.Id.Value : "";

    private bool UzunBasmaKart => Grid is { StickyHover: true } && s_UzunBasmaKart.Contains(WindowId); // In English: "long-press card".
    private bool DokunKart => Grid is { StickyHover: true } && s_DokunKart.Contains(WindowId); // In English: "touch card".
    private bool DukkanKart => WindowId == Shop; // In English: "shop card".
    private bool DukkanCoklu => DokunKart && CUITransactionDlg.MobilCokluSec25; // In English: "shop multi-select".
    private bool GanimetPenceresi => WindowId is Loot or Hotkeys; // In English: "loot window".
    private bool HalkaYuvasi => WindowId == Hotkeys; // In English: "ring slot".

    // Something dark lies over it that also keeps touches off.
    private bool Karartili => Entity.Get<MobilRefKarart>() is { Running: true, DokunusAcik: false }; // In English: "dimmed".

    /// <summary>Makes an object a slot, unless it is one.</summary>
    public static UiSlot Attach(Entity node, FontFace? font = null)
    {
        if (node.Get<UiSlot>() is { } known)
            return known;
        var slot = node.Add<UiSlot>();
        if (node.Get<GuiGraphic>() is { } ground)
            ground.Hits = true;
        else
            node.Add<GuiImage>().Color = Color.Clear;

        slot.icon = Cover("simge", node).Entity.Add<GuiImage>();
        slot.highlight = Cover("vurgu", node).Entity.Add<GuiImage>();
        slot.highlight.Color = new Color(1, 1, 0.6f, 0.25f);
        slot.icon.Hits = slot.icon.Enabled = slot.highlight.Hits = slot.highlight.Enabled = false;

        var corner = Cover("adet", node);
        (corner.OffsetMin, corner.OffsetMax) = (new Vector2(1), new Vector2(-2, -1));
        slot.count = corner.Entity.Add<GuiText>();
        if (font != null)
            slot.count.Font = font;
        slot.count.Size = 9;
        slot.count.Align = TextAlign.Right | TextAlign.Bottom;
        slot.count.Hits = false;
        slot.count.Wrap = false;
        slot.count.Overflow = TextOverflow.Overflow;
        UiYaziStandardi.Apply(slot.count);
        corner.Entity.Active = false;
        return slot;
    }

    /// <summary>Shows something.</summary>
    /// <param name="item">What it is; null for nothing.</param>
    /// <param name="address">Where its picture lies; null for none.</param>
    /// <param name="quantity">How many there are; a single one is not counted.</param>
    /// <param name="disabled">It cannot be used now.</param>
    public void Set(object? item, string? address, int quantity, bool disabled)
    {
        Item = item;
        if (icon)
        {
            ShowIcon(icon, address ?? "");
            var light = disabled ? 0.45f : 1;
            icon.Color = new Color(light, light, light);
        }
        if (!count)
            return;
        var isCounted = item != null && quantity >= 2;
        count.Entity.Active = isCounted;
        if (isCounted)
            count.Text = quantity.ToString(CultureInfo.InvariantCulture);
    }

    public void Clear() => Set(null, null, 1, false);

    /// <summary>Puts the frame of what is selected around the slot, or takes it away.</summary>
    public void SetHighlight(bool on)
    {
        if (highlight)
            highlight.Enabled = false;
        UiSecimCercevesi.Ayarla(Entity, on);
    }

    private void ShowIcon(GuiImage shown, string address)
    {
        if (address == (_iconAddress ?? ""))
            return;
        _iconAddress = address;
        (shown.Sprite, shown.Enabled) = (null, false);
        UiIcons.Get(address, NoIcon, sprite =>
        {
            // Meanwhile something else may lie there.
            if (shown && _iconAddress == address)
                (shown.Sprite, shown.Enabled) = (sprite, sprite);
        });
    }

    private static RectNode Cover(string name, Entity node)
    {
        var rect = new Entity(name, node, rect: true).Rect!;
        rect.Fill();
        return rect;
    }
}
