using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Tells what the player has got: a line for each item rises over the world and fades. In English: "mobile text of gains".</summary>
public sealed class MobilKazanimYazisi : Component
{
    private const float Sure = 2.2f, Solma = 0.6f; // In English: "time" and "fading".
    private const float Yukselme = 90, SatirBoy = 64, SimgeBoy = 56, YaziBoy = 34; // In English: "rise", "height of a line", "of its icon" and "of its text".
    private const float Merkez = 0.38f; // In English: "middle".
    private const float LineWidth = 900, IconGap = 12, UsualHeight = 1164;

    private static readonly Color s_color = new(1, 0.95f, 0.7f);

    private readonly List<Satir> _satirlar = []; // In English: "lines".
    private RectNode? _kok; // In English: "root".
    private UiSetRoot? _set;
    private FontFace? _font;

    /// <summary>The notices of a set of windows, made when there are none yet. In English: "set up".</summary>
    public static MobilKazanimYazisi? Kur(UiSetRoot? set, FontFace? font)
    {
        if (!set || set.Layers[(int)UiLayer.Overlay] is not { Alive: true } layer)
            return null;
        if (layer.Entity.Down<MobilKazanimYazisi>(inactive: true) is { } known)
            return known;
        var root = new Entity("MobilKazanim", layer.Entity, rect: true, UiSetRoot.UiLayerIndex).Rect!;
        root.Fill();
        var notices = root.Entity.Add<MobilKazanimYazisi>();
        notices._kok = root;
        notices._set = set;
        notices._font = font;
        CGameProcMain.MobilEsyaAlindi25 = notices.Goster;
        return notices;
    }

    /// <summary>Adds a line below which the earlier ones move. In English: "show".</summary>
    public void Goster(string icon, string text, int count)
    {
        if (string.IsNullOrEmpty(text) || !_kok)
            return;
        foreach (var line in _satirlar)
            line.Taban -= SatirBoy;
        var rect = new Entity("kazanim", _kok.Entity, rect: true, UiSetRoot.UiLayerIndex).Rect!;
        rect.AnchorMin = rect.AnchorMax = new Vector2(0.5f, 1);
        rect.Pivot = new Vector2(0.5f);
        rect.Size = new Vector2(LineWidth, SatirBoy);
        var group = rect.Entity.Add<GuiGroup>();
        group.BlocksHits = group.Interactable = false;
        var label = Write(rect.Entity, text);
        if (!string.IsNullOrEmpty(icon))
            ShowIcon(rect.Entity, label, icon);
        _satirlar.Add(new Satir(rect, group) { Taban = -Merkez * (_set ? _set.DesignH : UsualHeight) });
        Yerlestir();
        Enabled = true;
    }

    protected override void OnUpdate()
    {
        for (var i = _satirlar.Count - 1; i >= 0; i--)
        {
            var line = _satirlar[i];
            line.Kalan -= Clock.RealDelta;
            if (line.Kalan > 0)
                continue;
            if (line.Rt)
                line.Rt.Entity.Destroy();
            _satirlar.RemoveAt(i);
        }
        Yerlestir();
        if (_satirlar.Count == 0)
            Enabled = false;
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(CGameProcMain.MobilEsyaAlindi25?.Target, this))
            CGameProcMain.MobilEsyaAlindi25 = null;
    }

    private GuiText Write(Entity line, string text)
    {
        var rect = new Entity("yazi", line, rect: true, line.Layer).Rect!;
        rect.Fill();
        MobilYaziSerbest.Kur(rect.Entity);
        var label = rect.Entity.Add<GuiText>();
        if (_font)
            label.Font = _font;
        label.Text = text;
        label.Size = YaziBoy;
        label.Align = TextAlign.Center | TextAlign.Middle;
        label.Color = s_color;
        label.Bits = FontBits.Bold;
        label.Hits = label.Wrap = label.Rich = false;
        UiKontur.Ayarla(label, 0.35f, new Color32(0, 0, 0));
        return label;
    }

    // Icon and text together stand in the middle.
    private static void ShowIcon(Entity line, GuiText label, string icon)
    {
        var width = label.Preferred().X;
        var left = -(width + SimgeBoy + IconGap) / 2;
        var rect = new Entity("simge", line, rect: true, line.Layer).Rect!;
        rect.AnchorMin = rect.AnchorMax = new Vector2(0.5f);
        rect.Pivot = new Vector2(0, 0.5f);
        rect.Size = new Vector2(SimgeBoy);
        rect.Pos = new Vector2(left, 0);
        var image = rect.Entity.Add<GuiImage>();
        image.Hits = image.Enabled = false;
        PortBridge.TexSprite(icon, sprite => ItemPicture.Show(image, sprite, ItemPicture.IsOfItem(icon)));

        var text = label.Entity.Rect!;
        text.AnchorMin = text.AnchorMax = new Vector2(0.5f);
        text.Pivot = new Vector2(0, 0.5f);
        text.Size = new Vector2(width + 8, SatirBoy);
        text.Pos = new Vector2(left + SimgeBoy + IconGap, 0);
        label.Align = TextAlign.Left | TextAlign.Midline;
    }

    // In English: "place".
    private void Yerlestir()
    {
        foreach (var line in _satirlar)
        {
            if (!line.Rt)
                continue;
            line.Rt.Pos = new Vector2(0, (1 - Math.Clamp(line.Kalan / Sure, 0, 1)) * Yukselme + line.Taban);
            line.Grup.Alpha = Math.Clamp(line.Kalan / Solma, 0, 1);
        }
    }

    /// <summary>A line, the seconds that it has left, and where it began. In English: "line", "group", "left" and "ground".</summary>
    private sealed class Satir(RectNode rt, GuiGroup grup)
    {
        public readonly RectNode Rt = rt;
        public readonly GuiGroup Grup = grup;
        public float Kalan = Sure;
        public float Taban;
    }
}
