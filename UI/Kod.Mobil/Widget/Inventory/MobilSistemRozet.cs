using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Tells on the button of the system's storage how many things wait there. In English: "mobile system badge".</summary>
public sealed class MobilSistemRozet : Component
{
    private const double SearchSeconds = 0.5;
    private const int MostShown = 99, DiscPixels = 64;
    private const float DiscRadius = 31, Side = 30, Inset = -9, TextSize = 19;

    private static readonly Color s_red = new Color32(200, 40, 30, 255);

    private static double s_araAn; // In English: "moment of the search".
    private static Sprite? s_daire; // In English: "disc".

    // The badge, its text, and the number that it shows. In English: "badge", "text" and "last".
    private Entity? _rozet;
    private GuiText? _yazi;
    private int _son = -1;

    /// <summary>Joins it to the game, with each new set of windows. In English: "reset".</summary>
    public static void Sifirla()
    {
        ResetStatics();
        CUIWareHouseDlg.RozetDegisti79 = Tak;
    }

    protected override void OnStart()
    {
        var rect = new Entity("mobil_rozet", Entity, rect: true, Entity.Layer).Rect!;
        rect.AnchorMin = rect.AnchorMax = Vector2.One;
        rect.Pos = new Vector2(Inset);
        rect.Size = new Vector2(Side);
        var disc = rect.Entity.Add<GuiImage>();
        disc.Sprite = Daire();
        disc.Color = s_red;
        disc.Hits = false;
        var label = new Entity("yazi", rect.Entity, rect: true).Rect!;
        label.Fill();
        label.Entity.Add<UiYaziIz>().muaf = true;
        MobilYaziSerbest.Kur(label.Entity);
        _yazi = label.Entity.Add<GuiText>();
        _yazi.Hits = _yazi.Wrap = false;
        _yazi.Align = TextAlign.Center | TextAlign.Middle;
        _yazi.Size = TextSize;
        _yazi.Bits = FontBits.Bold;
        _rozet = rect.Entity;
        _rozet.Active = false;
    }

    protected override void OnUpdate()
    {
        var count = CUIWareHouseDlg.s_iSistemDolu79;
        if (count == _son || !_rozet || !_yazi)
            return;
        _son = count;
        _rozet.Active = count > 0;
        _yazi.Text = count > MostShown ? $"{MostShown}+" : $"{count}";
    }

    // In English: "attach".
    private static void Tak()
    {
        if (Clock.Unscaled < s_araAn)
            return;
        s_araAn = Clock.Unscaled + SearchSeconds;
        var buttons = new List<GuiButton>();
        World.Find(buttons);
        foreach (var button in buttons)
        {
            if (button.Name == "btn_sistem" && button.Entity.Get<MobilSistemRozet>() is null)
                button.Entity.Add<MobilSistemRozet>();
        }
    }

    // The count may have come before the bag.
    [OnOpening("re_inventory")]
    private static void Attach(UiWindow w)
    {
        if (MobilPencereDuzen.Bul(w.Entity, "btn_sistem") is { } button && button.Get<MobilSistemRozet>() is null)
            button.Add<MobilSistemRozet>();
    }

    // A white disc whose edge fades out. In English: "disc".
    private static Sprite Daire()
    {
        if (s_daire)
            return s_daire;
        var pixels = new byte[DiscPixels * DiscPixels * 4];
        Array.Fill(pixels, byte.MaxValue);
        var middle = new Vector2((DiscPixels - 1) / 2f);
        for (var i = 0; i < DiscPixels * DiscPixels; i++)
        {
            var distance = Vector2.Distance(new Vector2(i % DiscPixels, i / DiscPixels), middle);
            pixels[i * 4 + 3] = (byte)(Math.Clamp(DiscRadius - distance, 0, 1) * byte.MaxValue);
        }
        var picture = new Texture(DiscPixels, DiscPixels);
        picture.Set(pixels);
        picture.Finish(true);
        return s_daire = new Sprite(picture, new RectF(0, 0, DiscPixels, DiscPixels), new Vector2(0.5f));
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_araAn = 0;
        s_daire = null;
    }
}
