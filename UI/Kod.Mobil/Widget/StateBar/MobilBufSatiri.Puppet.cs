using System.Numerics;

namespace Velquor.UI.Mobil;

// The last card of the row: how long the player's puppet may still mind the stall.
public sealed partial class MobilBufSatiri
{
    private const float FirstRequest = 3, NextRequest = 4;
    private const int MostRequests = 10;

    // In English: "puppet" and "puppet's icon".
    private RectNode? _kukla;
    private GuiImage? _kuklaIkon;

    // For whom the server is asked, when next, how often it was, and how many answers there were before.
    // In English: "wanted", "wait", "try" and "first counter".
    private string? _kuklaIstenen;
    private double _kuklaBekle = -1;
    private int _kuklaDeneme, _kuklaSayac0;

    // Asks for the time of each new character until there is an answer.
    private void AskForPuppet()
    {
        if (CGameBase.s_pPlayer?.IDString() is not { Length: > 0 } name)
            return;
        if (name != _kuklaIstenen)
        {
            _kuklaIstenen = name;
            _kuklaDeneme = 0;
            _kuklaSayac0 = CUIMobilKukla25.s_iDurumSayac82;
            _kuklaBekle = Clock.Unscaled + FirstRequest;
        }
        if (CUIMobilKukla25.s_iDurumSayac82 != _kuklaSayac0 || _kuklaDeneme >= MostRequests || Clock.Unscaled < _kuklaBekle)
            return;
        _kuklaDeneme++;
        _kuklaBekle = Clock.Unscaled + NextRequest;
        CUIMobilKukla25.DurumIste79();
    }

    private void ShowPuppet(bool on)
    {
        if (_kukla && _kukla.Entity.Active != on)
            _kukla.Entity.Active = on;
    }

    private void PlacePuppet(Vector2 at, float scale, float seconds)
    {
        if (!_kukla || !_kuklaIkon)
            KuklaKur(_w!.Entity);
        Koy(_kukla!, at.X, at.Y, Boy / scale);
        var icon = _kuklaIkon!.Entity;
        icon.Rect!.Pos = new Vector2(IcPay, -IcPay) / scale;
        icon.Rect.Size = new Vector2((Boy - 2 * IcPay) / scale);
        if (_kukla!.Entity.Parent is { } parent && _kukla.Entity.SiblingIndex != parent.ChildCount - 1)
            _kukla.Entity.SiblingIndex = parent.ChildCount - 1;
        Sure(icon, seconds, scale);
        Tarama(icon, seconds, CUIMobilKukla25.KUKLA_SURE_MAX82);
    }

    // In English: "set up the puppet".
    private void KuklaKur(Entity window)
    {
        _kukla = new Entity("mobil_kukla82", window, rect: true, window.Layer).Rect!;
        _kukla.Entity.Add<GuiImage>().Sprite = CerceveSprite();
        var rect = new Entity("ikon", _kukla.Entity, rect: true, window.Layer).Rect!;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = s_topLeft;
        var icon = _kuklaIkon = rect.Entity.Add<GuiImage>();
        icon.Hits = icon.Enabled = false;
        MobilBufSurukle.Kur(_kukla.Entity, this).Kukla = true;
        if (CGameBase.s_pTbl_Items_Basic?.Find(CUIMobilKukla25.PARSOMEN79) is { } scroll)
            PortBridge.TexSprite(CGameBase.ItemIconFN(scroll.dwIDIcon), sprite => ItemPicture.Show(icon, sprite));
    }
}
