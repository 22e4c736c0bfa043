using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Frames the life and the name of the target by what it is, and shows the buttons that suit it. In English: "mobile target frame".</summary>
public sealed partial class MobilHedefCerceve : Component
{
    /// <summary>How large the window is. In English: "window's width" and "height".</summary>
    public const float PencereEn = 614, PencereBoy = 197;

    // Units of the window for one of a frame's picture, and where the middle of its band lies. In English: "scale" and "band's middle".
    private const float Olcek = PencereEn / 311;
    private const float BandOrta = 41;

    private const float NameHeight = 48, PercentHeight = 44, PercentGap = 2;
    private const float NameSize = 32, LeastNameSize = 22, ReadableNameSize = 26;
    private const float Outline = 0.25f;
    private const int Friend = 0, Enemy = 1, Other = 3;

    // A player of the own nation, one of the other, and all that are none. In English: "player", "enemy" and "monster".
    private static readonly Cerceve Oyuncu = new("frame_0_resim0", 231, 42, 22, 12, 204, 24);
    private static readonly Cerceve Dusman = new("frame_1_resim0", 255, 50, 36, 11, 218, 32);
    private static readonly Cerceve Canavar = new("frame_7_resim0", 311, 63, 45, 12, 240, 30);

    private static readonly string[] Atlaslar = ["ui_hud", "ui_ortak"];

    private UiWindow? _w;
    private GuiImage? _cerceve;
    private RectNode? _prg, _dolgu, _ad, _yuzde; // In English: "life", "its filling", "name" and "per cent".
    private GuiText? _adT, _yuzdeT;

    private int _sonCerceve = -1; // In English: "last frame".
    private float _bottom; // of all but the buttons
    private bool _dolguAyar; // In English: "the filling is set".

    // The name for which its size was found, and that size.
    private string _fittedName = "";
    private float _fittedWidth, _fittedSize;

    // What the target is to the player.
    private enum Tur
    {
        Oyuncu,
        Friendly,
        Canavar,
    }

    /// <summary>Hands over a sprite of the first atlas that has it; nothing happens when none has.</summary>
    public static void Sprite(string name, Action<Sprite> found) => Sprite(name, found, 0);

    /// <summary>Whether the target is one to fight; true without a target. In English: "the target is an enemy".</summary>
    public static bool HedefDusman() =>
        CGameProcedure.s_pProcMain == null || CGameBase.s_pPlayer is not { } own || CGameBase.s_pOPMgr?.CharacterGetByID(own.m_iIDTarget, true) is not { } target
        || own.IsHostileTarget(target);

    /// <summary>That of the present target; null while there is none.</summary>
    internal static MobilHedefCerceve? Shown =>
        CGameProcedure.s_pProcMain?.m_pUITargetBar is { m_bVisible: true } bar && PortBridge.Current is { } bridge && bridge.TryGetNode(bar, out var target)
            ? target.Get<MobilHedefCerceve>()
            : null;

    /// <summary>Whether the buttons for players show below the frame.</summary>
    internal bool HasButtons => _etk is { Entity.Active: true };

    /// <summary>What all that shows covers, in design pixels from the upper left corner of the screen.</summary>
    internal RectF Covered()
    {
        if (!_cerceve)
            return default;
        var (at, frame, scale) = (Entity.Rect!.Pos, _cerceve.Entity.Rect!, Entity.LocalScale.X);
        var bottom = HasButtons ? DugmeBoy - _etk!.Pos.Y : _bottom;
        return new RectF(at.X + frame.Pos.X * scale, -at.Y, frame.Size.X * scale, bottom * scale);
    }

    protected override void OnLateUpdate()
    {
        if (!_w)
            _w = Entity.Get<UiWindow>();
        if (!_w)
            return;
        FindParts();
        if (_adT && _adT.Color != Color.White)
            _adT.Color = Color.White;
        var frame = CGameProcedure.s_pProcMain?.m_pUITargetBar?.Frame25 ?? Other;
        Frame(frame is Friend or Enemy ? Tur.Oyuncu : HedefDusman() ? Tur.Canavar : Tur.Friendly, frame);
        HideOldLoot();
        Dugmeler82(frame);
        FitName();
        PaintFilling();
    }

    private static void Sprite(string name, Action<Sprite> found, int atlas)
    {
        if (atlas == Atlaslar.Length)
            return;
        UiAtlasBinder.AtlasSprite(Atlaslar[atlas], name, sprite =>
        {
            if (sprite)
                found(sprite);
            else
                Sprite(name, found, atlas + 1);
        });
    }

    private void FindParts()
    {
        _prg = Found(_prg, Entity, "prg_hp");
        _dolgu = Found(_dolgu, _prg?.Entity, "dolgu");
        _ad = Found(_ad, Entity, "name");
        _yuzde = Found(_yuzde, Entity, "txt_hp_yuzde");
        if (!_adT)
            _adT = _ad?.Entity.Get<GuiText>();
        if (!_yuzdeT)
            _yuzdeT = _yuzde?.Entity.Get<GuiText>();
        if (_cerceve)
            return;
        _cerceve = Piece("mobil_hedef_cerceve", Entity);
        _cerceve.Entity.SiblingIndex = 0;
    }

    private static RectNode? Found(RectNode? known, Entity? root, string name) => known ? known : MobilPencereDuzen.Bul(root, name)?.Rect;

    // A picture that comes later, held at its upper left corner.
    private static GuiImage Piece(string name, Entity parent)
    {
        var rect = new Entity(name, parent, rect: true, parent.Layer).Rect!;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(0, 1);
        var image = rect.Entity.Add<GuiImage>();
        image.Hits = image.Enabled = false;
        return image;
    }

    private void Frame(Tur tur, int frame)
    {
        var signature = (int)tur + 10 * frame;
        if (signature == _sonCerceve)
            return;
        _sonCerceve = signature;
        var record = frame switch { Friend => Oyuncu, Enemy => Dusman, _ => Canavar };
        Yerlestir(record);
        _cerceve!.Enabled = false;
        AynaVeSandik(record, tur);
        Ask(record.Resim, signature);
    }

    // Apart from what runs in every frame, which would allocate for the callback.
    private void Ask(string picture, int signature) => Sprite(picture, sprite =>
    {
        // Meanwhile the player may have chosen another target.
        if (_sonCerceve != signature || !_cerceve)
            return;
        Show(_cerceve, sprite);
        if (_ayna is { Entity.Active: true })
            Show(_ayna, sprite);
    });

    // In English: "place".
    private void Yerlestir(Cerceve record)
    {
        var frame = _cerceve!.Entity.Rect!;
        frame.Pos = new Vector2(MathF.Round((PencereEn - record.W * Olcek) / 2), -MathF.Round(BandOrta - (record.Y0 + record.Y1) / 2 * Olcek));
        frame.Size = new Vector2(MathF.Round(record.W * Olcek), MathF.Round(record.H * Olcek));

        var band = new RectF(frame.Pos.X + record.X0 * Olcek, record.Y0 * Olcek - frame.Pos.Y, (record.X1 - record.X0) * Olcek, (record.Y1 - record.Y0) * Olcek);
        Put(_prg, band.X + 2, band.Y + 2, band.Width - 4, band.Height - 4);
        if (_dolgu)
        {
            _dolgu.Fill();
        }
        Put(_ad, band.X + 8, band.Y + band.Height / 2 - NameHeight / 2, band.Width - 16, NameHeight);
        Write(_adT, TextOverflow.Ellipsis, FontBits.None);
        Put(_yuzde, band.X, band.Max.Y + PercentGap, band.Width, PercentHeight);
        Write(_yuzdeT, TextOverflow.Overflow, FontBits.Bold);
        _bottom = Math.Max(frame.Size.Y - frame.Pos.Y, band.Max.Y + PercentGap + PercentHeight);
        if (MobilPencereDuzen.Bul(Entity, "div.bar") is { } bar)
            bar.Active = false;
        ToFront(_ad);
        ToFront(_yuzde);
        MobilRefYerlesim.SyncPort(_w);
    }

    private void Put(RectNode? node, float x, float y, float width, float height) =>
        MobilPencereDuzen.Kutu(node?.Entity, Entity, MathF.Round(x), MathF.Round(y), MathF.Round(width), MathF.Round(height));

    private static void Write(GuiText? text, TextOverflow overflow, FontBits bits)
    {
        if (!text)
            return;
        text.Align = TextAlign.Center | TextAlign.Middle;
        text.Wrap = false;
        text.Overflow = overflow;
        text.Margins = default;
        text.Color = Color.White;
        text.Bits = bits;
        UiKontur.Ayarla(text, Outline, new Color32(0, 0, 0));
    }

    private static void ToFront(RectNode? node)
    {
        if (node)
            node.Entity.SiblingIndex = node.Entity.Parent!.ChildCount - 1;
    }

    private static void Show(GuiImage image, Sprite sprite)
    {
        image.Sprite = sprite;
        image.Color = Color.White;
        image.Enabled = true;
    }

    // Measured once for each name, since every write has the window drawn anew.
    private void FitName()
    {
        var room = _ad ? _ad.Rect.Width - 4 : 0;
        if (!_adT || room <= 10 || _adT.Text.Length == 0)
            return;
        if (_fittedName == _adT.Text && _fittedWidth.Equals(room) && _fittedSize.Equals(_adT.Size))
            return;
        var scale = UiYaziStandardi.Olcek(Entity, _w) is > 0 and var shown ? shown : 1;
        var size = UiYaziStandardi.Hedef(NameSize, scale, NameHeight);
        _adT.AutoSize = false;
        _adT.Size = size;
        var wanted = _adT.Preferred().X;
        // The trade before a name would make both too small to read. The button over his head leaves it out too.
        if (wanted * ReadableNameSize > room * size && MobilRefNpcAc.Kisa(_adT.Text) is var name && name != _adT.Text)
        {
            _adT.Text = name;
            wanted = _adT.Preferred().X;
        }
        if (wanted > room)
            _adT.Size = Math.Max(LeastNameSize, MathF.Floor(room * size / wanted * 10) / 10);
        _fittedName = _adT.Text;
        _fittedWidth = room;
        _fittedSize = _adT.Size;
    }

    // How much of it shows follows the game's bar.
    private void PaintFilling()
    {
        if (_dolguAyar || !_dolgu)
            return;
        _dolguAyar = true;
        Sprite("grpg_level_3_resim0", sprite =>
        {
            if (!_dolgu || _dolgu.Entity.Get<GuiImage>() is not { } filling)
                return;
            filling.Mode = GuiDraw.Filled;
            filling.Fill = GuiFill.Left;
            Show(filling, sprite);
        });
    }

    /// <summary>The picture of a frame, its size, and the band in it for life and name, from its upper left corner. In English: "frame".</summary>
    private readonly record struct Cerceve(string Resim, float W, float H, float X0, float Y0, float X1, float Y1);
}
