using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Has a tap on the zone's map choose the place next to it: the rows of the list are low for a finger.</summary>
public sealed class MapTap : Component, IPointerClick
{
    private const string NodeName = "mobil_harita_dokun";

    /// <summary>Lays the area that takes the taps over the map. In English: "set up".</summary>
    [OnOpening("re_map1024")]
    internal static void Kur(UiWindow w)
    {
        if (MobilPencereDuzen.Bul(w.Entity, "area_client") is not { } map || map.Child(NodeName) is not null)
            return;
        var rect = new Entity(NodeName, map, rect: true).Rect!;
        rect.AnchorMin = rect.AnchorMax = new Vector2(0.5f);
        rect.Size = new Vector2(Math.Min(map.Rect!.Rect.Width, map.Rect.Rect.Height));
        rect.Entity.Add<GuiImage>().Color = Color.Clear;
        rect.Entity.Add<MapTap>();
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (Entity.Rect is not { } rect || !GuiMath.ScreenToLocal(rect, e.PressPosition, out var at))
            return;
        var share = (at - rect.Rect.Min) / rect.Rect.Size;
        COffline2622GlobalMap.s_pInstance?.SelectNear(share.X, share.Y);
    }
}
