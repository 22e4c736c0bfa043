using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>
/// A question with an OK and a cancel button, over all windows: for a number, or with boxes to tick. There is one at most, and a tap beside it
/// does nothing. In English: "mobile choice box".
/// </summary>
public sealed partial class MobilSecimKutu : Component
{
    private const string NodeName = "mobil_secim_kutu";

    // In English: "width", "padding", "button height" and "row".
    private const float EN = 900, PAY = 44, DUGME_BOY = 84, SATIR = 72;

    private const float TitleTop = 14, TitleWidth = 420, TitleHeight = 64, TitleDrop = 10;
    private const float MessageTop = 104, BelowMessage = 18, AboveButtons = 22, BelowButtons = 33;
    private const float TitleSize = 30, TextSize = 28;

    private static readonly Color s_curtain = new(0, 0, 0, 0.5f), s_cancel = Rgb(255, 150, 120);

    // In English: "cream", "gold" and "dark".
    private static readonly Color Krem = Rgb(255, 246, 192), Altin = Rgb(255, 214, 96), Koyu = Rgb(16, 16, 22);

    private RectNode _panel = null!;

    /// <summary>Whether a question is open.</summary>
    public static bool IsOpen => Find() != null;

    /// <summary>Has the game's questions asked here. In English: "connect".</summary>
    public static void Bagla()
    {
        CMobilSecim83.AdetSor = AdetSor;
        CMobilSecim83.TikSor = TikSor;
    }

    /// <summary>Drops the open question without an answer. In English: "close".</summary>
    [Reset(Lifetime.Character)]
    public static void Kapat() => Find()?.Destroy();

    private static Entity? Find() => Katman()?.Entity.Child(NodeName);

    // Where the pop-up windows are: around an open one or, when all are closed, around any. In English: "layer".
    private static RectNode? Katman()
    {
        var windows = new List<UiWindow>();
        World.Find(windows);
        windows.RemoveAll(window => window.Kind == WindowKind.Hud || window.Entity.Parent is not { ActiveInTree: true, Rect: not null });
        var window = windows.Find(window => window.IsOpen) ?? windows.LastOrDefault();
        return window?.Entity.Parent?.Rect;
    }

    // Everything but the answers. Null when there is no window to stand in front of. In English: "build".
    private static MobilSecimKutu? Kur(string? title, string? message, float extra, out float top)
    {
        top = 0;
        if (Katman() is not { } layer)
            return null;
        Kapat();
        var node = new Entity(NodeName, layer.Entity, rect: true, layer.Entity.Layer);
        Doldur(node.Rect!);
        node.SiblingIndex = layer.Entity.ChildCount - 1;
        node.Add<GuiImage>().Color = s_curtain;
        var box = node.Add<MobilSecimKutu>();
        var panel = box._panel = new Entity("panel", node, rect: true, node.Layer).Rect!;
        panel.Entity.Add<GuiImage>().Color = Koyu;
        AddFrame(panel);

        var plate = Kutu(panel, "baslik", (EN - TitleWidth) / 2, TitleTop, TitleWidth, TitleHeight);
        if (MobilPencereDuzen.SpriteBul("pl_std") is { } ground)
            Sliced(plate.Entity, ground);
        var caption = Yazi(plate, "yazi", Cevir(title), TitleSize, TextAlign.Center | TextAlign.Middle, Krem);
        caption.Bits = FontBits.Bold;
        Doldur(caption.Entity.Rect!);
        caption.Entity.Rect!.Pos = new Vector2(0, -TitleDrop);

        var text = Yazi(panel, "metin", Cevir(message), TextSize, TextAlign.Center | TextAlign.Top, Color.White);
        text.Wrap = true;
        var height = MathF.Ceiling(text.Preferred(text.Text, EN - 2 * PAY, float.PositiveInfinity).Y) + 6;
        Yerles(text.Entity.Rect!, PAY, MessageTop, EN - 2 * PAY, height);
        top = height + MessageTop + BelowMessage;
        panel.Size = new Vector2(EN, top + extra + AboveButtons + DUGME_BOY + BelowButtons);
        return box;
    }

    private static void AddFrame(RectNode panel)
    {
        const float around = 14;
        if (MobilPencereDuzen.SpriteBul("fr_pop") is not { } sprite)
            return;
        var frame = new Entity("cerceve", panel.Entity, rect: true, panel.Entity.Layer).Rect!;
        Doldur(frame);
        frame.OffsetMin = new Vector2(-around);
        frame.OffsetMax = new Vector2(around);
        Sliced(frame.Entity, sprite).FillCenter = false;
    }

    // The row at the lower edge. What follows may open the next question. In English: "buttons".
    private void Dugmeler(Action onOk)
    {
        const float width = 391;
        var y = _panel.Size.Y - DUGME_BOY - BelowButtons;
        Dugme(_panel, "btn_tamam", MobilPencereDuzen.Dil("OK", "Tamam"), PAY, y, width, DUGME_BOY, Color.White, () =>
        {
            Entity.Destroy();
            onOk();
        }, outlined: true);
        Dugme(_panel, "btn_iptal", MobilPencereDuzen.Dil("Cancel", "İptal"), EN - PAY - width, y, width, DUGME_BOY, s_cancel, Entity.Destroy, outlined: true);
    }
}
