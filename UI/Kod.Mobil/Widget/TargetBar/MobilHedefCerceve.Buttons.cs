using System.Numerics;

namespace Velquor.UI.Mobil;

// What can be pressed: the chest on a monster's frame, which tells its loot, and two buttons below that of a player.
public sealed partial class MobilHedefCerceve
{
    private const float DugmeEn = 230, DugmeBoy = 65, DugmeAra = 14; // In English: "button's width", "height" and "gap".

    private const float ChestReach = 12;

    // About which column of its picture a monster's frame is mirrored for townsfolk. In English: "x of the band's middle".
    private const float BantOrtaX = 142.5f;

    private GuiImage? _ayna, _sandik; // In English: "mirror" and "chest".
    private Entity? _eskiGanimet; // In English: "old loot button".
    private RectNode? _pm, _etk; // In English: "whisper" and "interact".
    private GuiText? _etkT;
    private bool? _isCaptionTurkish;
    private int _dugmeImza = int.MinValue; // In English: "buttons' signature".

    /// <summary>Opens the menu on the player who is the target. In English: "open the interaction".</summary>
    public static void EtkilesimAc82()
    {
        if (CGameBase.s_pPlayer is { } own && CGameBase.s_pOPMgr?.UPCGetByID(own.m_iIDTarget, false) is { } player)
            COffline2622MiniMenu.OpenFor(player, default);
    }

    private static void ShowLoot()
    {
        if (CGameProcedure.s_pProcMain is { } main)
            MobilRefKomut.Pencere(main, "loots");
    }

    // In English: "mirror and chest".
    private void AynaVeSandik(Cerceve record, Tur tur)
    {
        if (!_ayna)
        {
            _ayna = Piece("mobil_hedef_ayna", Entity);
            _ayna.Entity.SiblingIndex = _cerceve!.Entity.SiblingIndex + 1;
        }
        // Townsfolk have the right half alone, and its image in the mirror.
        var isMirrored = tur == Tur.Friendly && record == Canavar;
        _cerceve!.Mode = isMirrored ? GuiDraw.Filled : GuiDraw.Simple;
        _ayna.Entity.Active = isMirrored;
        var frame = _cerceve.Entity.Rect!;
        if (isMirrored)
        {
            var half = (record.W - BantOrtaX) / record.W;
            _ayna.Mode = GuiDraw.Filled;
            _cerceve.Fill = _ayna.Fill = GuiFill.Right;
            _cerceve.Amount = _ayna.Amount = half;
            var mirror = _ayna.Entity.Rect!;
            mirror.Pivot = new Vector2(BantOrtaX / record.W, 1);
            mirror.Size = frame.Size;
            mirror.Pos = frame.Pos + new Vector2(BantOrtaX * Olcek, 0);
            _ayna.Entity.LocalScale = new Vector3(-1, 1, 1);
        }
        PlaceChest(tur == Tur.Canavar && record == Canavar, frame.Pos);
    }

    private void PlaceChest(bool isShown, Vector2 frame)
    {
        if (!_sandik)
            _sandik = NewChest(Entity);
        var chest = _sandik.Entity.Parent!;
        chest.Active = isShown;
        if (!isShown)
            return;
        MobilStandart.Kutu(chest.Rect, frame.X + 3 * Olcek, -frame.Y, 42 * Olcek, 40 * Olcek);
        ToFront(chest.Rect);
    }

    private static GuiImage NewChest(Entity window)
    {
        var chest = new Entity("mobil_hedef_sandik", window, rect: true, window.Layer);
        var area = chest.Add<GuiImage>();
        area.Color = Color.Clear;
        area.HitInset = new Vector4(-ChestReach); // narrow screens show it smaller than a finger needs
        var sign = Piece("simge", chest);
        sign.KeepAspect = true;
        sign.Entity.Rect!.Pos = new Vector2(15, -7) * Olcek;
        sign.Entity.Rect.Size = new Vector2(25 * Olcek);
        Sprite("sandik", sprite => Show(sign, sprite));
        var button = chest.Add<GuiButton>();
        button.Target = sign;
        button.Clicked.Add(ShowLoot);
        return sign;
    }

    // The chest has taken its place.
    private void HideOldLoot()
    {
        if (!_eskiGanimet)
            _eskiGanimet = MobilPencereDuzen.Bul(Entity, "btn_ganimet");
        if (_eskiGanimet is { Active: true })
            _eskiGanimet.Active = false;
    }

    // In English: "buttons".
    private void Dugmeler82(int frame)
    {
        _pm = Found(_pm, Entity, "btn_pm");
        if (!_pm)
            return;
        var isPlayer = frame is Friend or Enemy && _pm.Entity.Active;
        if (!_etk)
            _etk = NewInteract(_pm.Entity, out _etkT);
        if (_etk.Entity.Active != isPlayer)
            _etk.Entity.Active = isPlayer;
        if (!isPlayer)
            return;
        if (_etkT && _isCaptionTurkish != Q7Lang.IsTurkish)
        {
            _isCaptionTurkish = Q7Lang.IsTurkish;
            _etkT.Text = MobilPencereDuzen.Dil("Interact", "Etkileşim");
        }

        // Below the frame or the percentage, whichever reaches lower, and beside the middle of the band.
        var record = frame == Enemy ? Dusman : Oyuncu;
        var at = _cerceve!.Entity.Rect!.Pos;
        var y = MathF.Round(Math.Max(record.H * Olcek, record.Y1 * Olcek + PercentGap + PercentHeight) - at.Y + 6);
        var middle = at.X + (record.X0 + record.X1) / 2 * Olcek;
        var x = MathF.Round(middle - DugmeEn - DugmeAra / 2);
        var signature = (int)(x * 10000 + y);
        if (signature == _dugmeImza && Math.Abs(_pm.Pos.X - x) <= 1)
            return;
        _dugmeImza = signature;
        MobilStandart.Kutu(_pm, x, y, DugmeEn, DugmeBoy);
        MobilStandart.Kutu(_etk, MathF.Round(middle + DugmeAra / 2), y, DugmeEn, DugmeBoy);
        MobilRefYerlesim.SyncPort(_w);
    }

    // Looks like the button for whispers, and has nothing else of it.
    private static RectNode NewInteract(Entity model, out GuiText? caption)
    {
        var copy = model.Clone(model.Parent, "btn_etkilesim82");
        var parts = new List<Component>();
        copy.All(parts, inactive: true);
        foreach (var part in parts)
        {
            if (part is not (GuiImage or GuiText or GuiButton))
                part.Destroy();
        }
        var button = copy.GetOrAdd<GuiButton>();
        button.Clicked.Add(EtkilesimAc82);
        caption = copy.Down<GuiText>(inactive: true);
        return copy.Rect!;
    }
}
