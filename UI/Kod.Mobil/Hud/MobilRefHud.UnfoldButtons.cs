using System.Numerics;

namespace Velquor.UI.Mobil;

// Chat and information fold into buttons, which can be dragged.
public sealed partial class MobilRefHud
{
    private const float SohbetAcW = 291, BilgiAcW = 194; // In English: "width of what opens the chat" and "the information".
    private const float ToggleWidth = 78, FoldTextSize = 32, FoldTextMargin = 8, FoldReach = 6, ArrowRoom = 60, ArrowRight = 10;
    private const string FoldTemplate = "tpl_npc_ac", Arrow = "ok";

    // What unfolds the chat and the information, the chat's text, and how the player has dragged them.
    private Entity? _sohbetAc, _bilgiAc;
    private GuiText? _sohbetAcYazi;
    private MobilDugmeTasi? _sohbetTasi, _bilgiTasi;

    // How many messages there were when the chat was seen last. In English: "first count".
    private int _sohbetSayac0;

    // The boxes would show through the open middle of the mirror.
    private bool IsMirrorOpen => LastOpen(Mirror) is not null;

    public void UnfoldChat()
    {
        _chatFolded = false;
        Duzenle();
    }

    // Whether a box is folded, or away for the mirror or the shifted ring. In English: "folded".
    private bool Katli(string id) => _behindRing.Contains(id) || (id == ChatBox ? _chatFolded || IsMirrorOpen : id == InfoBox && (_infoFolded || IsMirrorOpen));

    private void ShowBoxes()
    {
        foreach (var id in s_aboveStrip)
        {
            if (Part(id) is { } box)
                Show(GroupOf(box), _inGame && !Katli(id));
        }
    }

    // In English: "folding".
    private void Katlama()
    {
        if (!_hud || Part(ChatBox) is not { } chatBox || Part(InfoBox) is not { } infoBox)
            return;
        ShowBoxes();

        // A folded box leaves its button where its lowest row was.
        RectF chat = Kutu(chatBox), info = _infoHome ?? Kutu(infoBox);
        float chatTop = chat.Max.Y - Satir, infoTop = info.Max.Y - Satir, infoLeft = info.X;
        var chatAt = new Vector2(chat.X, chatTop) + SinirliKayma(_sohbetTasi, chat.X, chatTop, SohbetAcW, Satir);
        if (_chatFolded && infoLeft < chatAt.X + SohbetAcW + Ara && infoLeft + BilgiAcW > chatAt.X && Math.Abs(infoTop - chatAt.Y) < Satir)
            infoLeft = chatAt.X + SohbetAcW + Ara;
        var infoAt = new Vector2(infoLeft, infoTop) + SinirliKayma(_bilgiTasi, infoLeft, infoTop, BilgiAcW + Ara + ToggleWidth, Satir);
        ShowFolded(_sohbetAc, _chatFolded, chatAt, SohbetAcW);
        ShowFolded(_bilgiAc, _infoFolded, infoAt, BilgiAcW);

        var toggle = _hud.Node("btn_serit");
        if (_infoFolded)
        {
            Koy(toggle, infoAt.X + BilgiAcW + Ara, infoAt.Y, ToggleWidth, Satir);
        }
        else
        {
            var at = new Vector2(info.Max.X + Ara, info.Max.Y - Kucuk);
            if (BesideRing(at, new Vector2(Kucuk)) != at) // an enlarged box leaves no room there
                at = new Vector2(info.X, info.Y < Kucuk + Ara ? info.Max.Y + Ara : info.Y - Ara - Kucuk);
            Koy(toggle, at.X, at.Y, Kucuk, Kucuk);
        }
        SingleLines(toggle);

        SohbetAcYazi();
        BilgiOku();
        SohbetOku();
        UiYaziStandardi.Apply(_sohbetAcYazi, _hud);
        if (_bilgiAc?.Down<GuiText>(inactive: true) is not { } label)
            return;
        label.Text = InfoLabel;
        UiYaziStandardi.Apply(label, _hud);
    }

    private static string InfoLabel => MobilPencereDuzen.Dil("Info", "Bilgi");

    private void ShowFolded(Entity? button, bool folded, Vector2 at, float width)
    {
        if (!button)
            return;
        SetActive(button, _inGame && folded && !IsMirrorOpen);
        if (button.Active)
            Koy(button, at.X, at.Y, width, Satir);
    }

    // How far a button may stand from its usual place without leaving the safe area or lying below the ring. In English: "limited shift".
    private Vector2 SinirliKayma(MobilDugmeTasi? t, float x, float y, float w, float h)
    {
        if (!t)
            return default;
        if (Layer is not { } layer)
            return t.Kayma;
        var insets = _hud!.Set ? MobilRefYerlesim.Inset(_hud.Set) : default;
        var held = new Vector2(
            Math.Clamp(t.Kayma.X, insets.X - x, Math.Max(insets.X - x, layer.Rect.Width - insets.Z - w - x)),
            Math.Clamp(t.Kayma.Y, insets.Y - y, Math.Max(insets.Y - y, layer.Rect.Height - insets.W - h - y)));
        var usual = new Vector2(x, y);
        held = BesideRing(usual + held, new Vector2(w, h)) - usual;
        if (t.Entity.Active) // else the box may stand elsewhere when it is folded
            t.Kayma = held;
        return held;
    }

    // In English: "folding buttons".
    private void KatlamaDugmeleri()
    {
        if (_sohbetAc || _hud?.Node(FoldTemplate) is not { } template)
            return;
        _sohbetAc = KatlamaKopya(template, "duzen_sohbet_ac", "Sohbet", UnfoldChat);
        _sohbetAcYazi = _sohbetAc.Down<GuiText>(inactive: true);
        _bilgiAc = KatlamaKopya(template, "duzen_bilgi_ac", InfoLabel, () =>
        {
            _infoFolded = false;
            Duzenle();
        });
        _sohbetTasi = Draggable(_sohbetAc, "sohbet");
        _bilgiTasi = Draggable(_bilgiAc, "bilgi");
    }

    private MobilDugmeTasi Draggable(Entity button, string key)
    {
        var drag = button.Add<MobilDugmeTasi>();
        drag.anahtar = key;
        drag.Degisti = () => Guard(Katlama, "katli dugme tasi");
        drag.Yukle();
        return drag;
    }

    // A copy of a button of the layout that neither the game nor the router knows. In English: "copy for folding".
    private Entity KatlamaKopya(Entity template, string name, string text, Action tap)
    {
        var copy = template.Clone(_hud!.Entity, name);
        copy.Active = false;
        copy.LocalScale = Vector3.One;
        DestroyAll<UiNodeMeta>(copy);
        DestroyAll<MobilRefAction>(copy);
        if (copy.Get<MobilRefDuzenli>() is null)
            copy.Add<MobilRefDuzenli>();
        // Half the way to what stands beside it.
        if (copy.Get<GuiGraphic>() is { } ground)
            ground.HitInset = new Vector4(-FoldReach);
        copy.GetOrAdd<GuiButton>().Clicked.Add(() => Guard(tap, name));
        if (copy.Down<GuiText>(inactive: true) is { } label)
        {
            DestroyAll<UiYaziIz>(copy);
            label.AutoSize = false;
            label.Size = FoldTextSize;
            label.Margins = new Vector4(FoldTextMargin, 0, FoldTextMargin, 0);
            label.Text = text;
            TekSatir(label);
        }
        copy.SiblingIndex = int.MaxValue;
        return copy;
    }

    private static void DestroyAll<T>(Entity root) where T : Component
    {
        var found = new List<T>();
        root.All(found, inactive: true);
        found.ForEach(static component => component.Destroy());
    }

    // Tells on the folded chat how many messages came since. In English: "text that opens the chat".
    private void SohbetAcYazi()
    {
        if (!_chatFolded)
        {
            _sohbetSayac0 = CUIChat.s_iMobilIletiSayaci25;
            return;
        }
        if (!_sohbetAcYazi)
            return;
        var news = CUIChat.s_iMobilIletiSayaci25 - _sohbetSayac0;
        _sohbetAcYazi.Text = news < 1
            ? MobilPencereDuzen.Dil("Chat", "Sohbet")
            : MobilPencereDuzen.Dil("Chat ({0} new)", "Sohbet ({0} yeni)").Replace("{0}", $"{news}");
    }

    // The arrow of the send button stands on the folded boxes too. In English: "information's arrow".
    private void BilgiOku()
    {
        if (!_bilgiAc || _bilgiAc.Child(Arrow) is not null || Part(ChatBox)?.Node(SendButton) is not { } send)
            return;
        foreach (var child in send)
        {
            if (!child.Name.StartsWith("img", StringComparison.Ordinal) || child.Get<GuiImage>()?.Sprite is not { } sprite)
                continue;
            AddArrow(_bilgiAc, sprite);
            MakeArrowRoom(_bilgiAc.Down<GuiText>(inactive: true));
            return;
        }
    }

    // In English: "chat's arrow".
    private void SohbetOku()
    {
        if (!_sohbetAc || _sohbetAc.Child(Arrow) is not null || _bilgiAc?.Child(Arrow)?.Get<GuiImage>()?.Sprite is not { } sprite)
            return;
        var arrow = AddArrow(_sohbetAc, sprite);
        arrow.Pos += (new Vector2(0.5f) - arrow.Pivot) * arrow.Rect.Size;
        arrow.Pivot = new Vector2(0.5f);
        arrow.Entity.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 2);
        MakeArrowRoom(_sohbetAcYazi);
    }

    private static RectNode AddArrow(Entity button, Sprite sprite)
    {
        var arrow = new Entity(Arrow, button, rect: true, button.Layer);
        var image = arrow.Add<GuiImage>();
        image.Sprite = sprite;
        image.Hits = false;
        image.KeepAspect = true;
        MobilStandart.Kutu(arrow.Rect, 18, 16.5f, 38, 38);
        return arrow.Rect!;
    }

    private static void MakeArrowRoom(GuiText? label) => label?.Margins = label.Margins with { X = ArrowRoom, Z = ArrowRight };
}
