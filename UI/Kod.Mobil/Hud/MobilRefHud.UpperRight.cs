namespace Velquor.UI.Mobil;

// The server's box and the camera's buttons, below the auto-hunt's bar.
public sealed partial class MobilRefHud
{
    /// <summary>How wide the server's box is. In English: "server's width".</summary>
    private const float SrvW = 369;

    private const float BelowEffects = 140;

    // In English: "upper right".
    private void UstSag()
    {
        if (Part(HuntBar) is not { } hunt || !_hud)
            return;
        // Dragged away, it leaves its place to the others, but for what it still covers.
        var (usual, bar) = (Varsayilan(hunt), hunt.Entity.Get<MobilRefAnchor>() is { kullanici: true } ? Kutu(hunt) : Varsayilan(hunt));
        var right = usual.Max.X;
        var top = BesideBar(usual.Y, Satir);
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
        if (_hud.Rt("kamera") is not { } camera)
            return;
        var size = camera.Rect.Size;
        var below = BesideBar(top + Satir + Ara, size.Y);
        // With several monsters on the bar the keys would lie on those of the skills, and go left of it.
        if (Part(SkillRing) is { } ring && below + size.Y > Varsayilan(ring).Y)
            Koy(camera.Entity, right - SrvW - 2 * Ara - size.X, BelowEffects, size.X, size.Y);
        else
            Koy(camera.Entity, right - size.X, below, size.X, size.Y);

        // As high as wanted, or below the bar if that lies there.
        float BesideBar(float wanted, float height) =>
            bar.X < right && bar.Max.X > right - SrvW && bar.Y < wanted + height && bar.Max.Y > wanted ? bar.Max.Y + Ara : wanted;
    }
}
