using System.Numerics;

namespace Velquor.UI.Mobil;

// What lies inside the boxes of chat and information, whatever size the player has given them.
public sealed partial class MobilRefHud
{
    private const float InputShare = 0.6f, SendSignShare = 0.7f, BoxMargin = 6, TextMargin = 3, TextRight = 73, InputLeast = 18, InputMost = 30, LeastGrowth = 0.5f;
    private const float HandleAlpha = 0.3f, HandleSignAlpha = 0.55f, HandleSignShare = 0.72f;
    private const string Handle = "btn_buyut", FoldButton = "btn_katla", SendButton = "btn_gonder", InputRow = "base_chat", TabRow = "base_chat_top";

    private static readonly string[] s_tabs = ["btn_normal", "btn_shout", "btn_party_force", "btn_knights", "btn_sekme_sunucu"];

    // The windows that were laid out last, and what they were laid out for. In English: "window" and "signature".
    private UiWindow? _sohbetPencere86, _bilgiPencere86;
    private Vector3 _sohbetImza86, _bilgiImza86;

    // How high they were when their lines were broken last. In English: "last height".
    private float _sohbetSonH = -1, _bilgiSonH = -1;

    // In English: "inside the chat".
    private void SohbetIc()
    {
        if (Part(ChatBox) is not { } chat || IsLaidOut(chat, ref _sohbetPencere86, ref _sohbetImza86))
            return;
        var (width, height) = (chat.Rect.Rect.Width, chat.Rect.Rect.Height);
        var input = MathF.Round(Satir * InputShare);
        var body = Math.Max(height - Satir - input, Satir);
        MobilStandart.Kutu(chat.Rt("govde"), 0, 0, width, body);
        SetUpHandle(chat, width);
        MobilStandart.Kutu(chat.Rt(InputRow), 0, body, width, input);
        MobilStandart.Kutu(chat.Rt("edit0"), 0, 0, width - input, input);
        PlaceSendButton(chat.Rt(SendButton), width - input, input);
        MobilStandart.Kutu(chat.Rt("text0"), TextMargin, TextMargin - body, width - TextRight, body - 2 * TextMargin);
        MobilStandart.Kutu(chat.Rt(TabRow), 0, body + input, width, Satir);
        PlaceTabs(chat, width);
        PrepareInput(chat);
        MobilRefYerlesim.SyncPort(chat);
        if (Math.Abs(body - _sohbetSonH) <= LeastGrowth)
            return;
        _sohbetSonH = body;
        Run(BuyutPortCo(ChatBox, BoyutPort85(ChatBox), 0, null));
    }

    // In English: "inside the information".
    private void BilgiIc()
    {
        if (Part(InfoBox) is not { } info || IsLaidOut(info, ref _bilgiPencere86, ref _bilgiImza86))
            return;
        var (width, height) = (info.Rect.Rect.Width, info.Rect.Rect.Height);
        // The game places its lines from the corner of what they lie on, and only learns that of an object with a size of its own.
        MobilStandart.Kutu(info.Rt("base_msgwnd"), 0, 0, width, height);
        SetUpHandle(info, width);
        MobilStandart.Kutu(info.Rt(FoldButton), width - Kucuk - BoxMargin, height - Kucuk - BoxMargin, Kucuk, Kucuk);
        MobilStandart.Kutu(info.Rt("text_message"), TextMargin, TextMargin, width - TextRight, height - 2 * TextMargin);
        MobilRefYerlesim.SyncPort(info);
        if (Math.Abs(height - _bilgiSonH) <= LeastGrowth)
            return;
        _bilgiSonH = height;
        Run(BuyutPortCo(InfoBox, BoyutPort85(InfoBox), 0, null));
    }

    // In English: "signature of the inside".
    private static Vector3 IcImza86(UiWindow w) => new(w.Rect.Rect.Width, w.Rect.Rect.Height, UiYaziStandardi.Carpan);

    // Notes for what a box is laid out from now on.
    private static bool IsLaidOut(UiWindow w, ref UiWindow? last, ref Vector3 lastSignature)
    {
        var signature = IcImza86(w);
        if (last == w && Vector3.DistanceSquared(signature, lastSignature) < 1e-10f)
            return true;
        (last, lastSignature) = (w, signature);
        return false;
    }

    private static void SetUpHandle(UiWindow box, float width)
    {
        if (box.Rt(Handle) is not { } handle)
            return;
        MobilStandart.Kutu(handle, width - Kucuk - BoxMargin, BoxMargin, Kucuk, Kucuk);
        SaydamBuyut(handle);
        MobilHudBoyut.Kur(box, handle);
    }

    private static void PlaceSendButton(RectNode? button, float x, float side)
    {
        if (!button)
            return;
        MobilStandart.Kutu(button, x, 0, side, side);
        var sign = MathF.Round(side * SendSignShare);
        foreach (var child in button.Entity)
        {
            if (child.Name.StartsWith("img", StringComparison.Ordinal))
                MobilStandart.Kutu(child.Rect, (side - sign) / 2, (side - sign) / 2, sign, sign);
        }
    }

    private static void PlaceTabs(UiWindow chat, float width)
    {
        var room = width - Satir;
        var each = MathF.Floor(room / s_tabs.Length);
        for (var i = 0; i < s_tabs.Length; i++)
        {
            var isLast = i == s_tabs.Length - 1;
            MobilStandart.Kutu(chat.Rt(s_tabs[i]), each * i, 0, isLast ? room - each * i : each, Satir);
            SingleLines(chat.Node(s_tabs[i]));
        }
        MobilStandart.Kutu(chat.Rt(FoldButton), room, 0, Satir, Satir);
    }

    // The input row lies right above the tabs, which must not take its touches.
    private static void PrepareInput(UiWindow chat)
    {
        var graphics = new List<GuiGraphic>();
        chat.Node(TabRow)?.All(graphics, inactive: true);
        foreach (var graphic in graphics)
        {
            if (graphic is { Hits: true, HitInset.W: < 0 })
                graphic.HitInset = graphic.HitInset with { W = 0 };
        }
        if (chat.Node("edit0") is not { } input)
            return;
        // A finger that begins on the lines right above it scrolls them; only its taps are handed over.
        if (input.Get<GuiGraphic>() is { } ground)
            (ground.Hits, ground.HitInset) = (true, ground.HitInset with { W = 0 });
        var texts = new List<GuiText>();
        input.All(texts, inactive: true);
        foreach (var text in texts)
        {
            MobilYaziSerbest.Kur(text.Entity);
            text.AutoMin = InputLeast;
            text.AutoMax = InputMost;
            text.AutoSize = true;
            text.Wrap = false;
            text.Overflow = TextOverflow.Overflow;
        }
    }

    // The handle that enlarges a box hardly shows. In English: "transparent enlarger".
    private static void SaydamBuyut(RectNode handle)
    {
        if (handle.Entity.Get<GuiImage>() is { } own)
            SetColor(own, Color.White with { A = own.Sprite ? HandleAlpha : 0 });
        var graphics = new List<GuiGraphic>();
        foreach (var child in handle.Entity)
        {
            if (child.Name == "arkaplan" && child.Get<GuiImage>() is { } ground)
                SetColor(ground, Color.White with { A = HandleAlpha });
            child.All(graphics, inactive: true);
            foreach (var graphic in graphics)
            {
                if (graphic is GuiText || graphic.Name.StartsWith("glif", StringComparison.Ordinal))
                    SetColor(graphic, graphic.Color with { A = HandleSignAlpha });
            }
            if (child.Get<GuiText>() is not null && child.Rect is { } label)
                CoverHandle(label, MathF.Round(handle.Rect.Width * HandleSignShare));
        }
    }

    private static void CoverHandle(RectNode label, float sign)
    {
        label.Entity.LocalScale = Vector3.One;
        label.Fill();
        MobilYaziSerbest.Kur(label.Entity);
        foreach (var child in label.Entity)
        {
            if (child.Rect is { } glyph && child.Name.StartsWith("glif", StringComparison.Ordinal))
                Centre(glyph, new Vector2(sign));
        }
    }

    private static void Centre(RectNode rect, Vector2 size)
    {
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(0.5f);
        rect.Pos = default;
        rect.Size = size;
    }

    private static void SetColor(GuiGraphic graphic, Color color)
    {
        if (Vector4.Distance(graphic.Color.ToVector(), color.ToVector()) > 0.01f)
            graphic.Color = color;
    }
}
