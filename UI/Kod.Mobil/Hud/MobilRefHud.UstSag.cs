namespace Velquor.UI.Mobil;

// The server's box and the camera's buttons, below the auto-hunt's bar. In English: "upper right".
public sealed partial class MobilRefHud
{
    /// <summary>How wide the server's box is. In English: "server's width".</summary>
    private const float SrvW = 369;

    // In English: "upper right".
    private void UstSag()
    {
        if (Part(HuntBar) is not { } hunt || !_hud)
            return;
        var bar = Varsayilan(hunt);
        // What the player has dragged away leaves its place free.
        var top = hunt.Entity.Get<MobilRefAnchor>() is { kullanici: true } ? bar.Y : bar.Max.Y + Ara;
        var right = bar.Max.X;
        if (_hud.Node("srv_kutu") is { } box)
        {
            Koy(box, right - SrvW, top, SrvW, Satir);
            MobilRefSunucu.DugmeDuzen(_hud.Rt("btn_srv"), SrvW, Satir);
            var server = _hud.Entity.Get<MobilRefSunucu>();
            if (server is null)
            {
                server = _hud.Entity.Add<MobilRefSunucu>();
                server.Bagla(this, _hud);
            }
            server.Yuvalar(this, right - SrvW, top + Satir, SrvW, Satir);
        }
        if (_hud.Rt("kamera") is { } camera)
            Koy(camera.Entity, right - camera.Rect.Width, top + Satir + Ara, camera.Rect.Width, camera.Rect.Height);
    }
}
