using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>Keeps some objects of a window in front of all others in it. In English: "mobile upper layer".</summary>
public sealed class MobilUstKatman : Component
{
    private const string LayerName = "mobil_ust_katman";

    // In English: "layer".
    private Entity? _kat;

    /// <summary>Moves objects of a window to the front, by their names. In English: "set up".</summary>
    public static void Kur(UiWindow? w, params IReadOnlyList<string> names)
    {
        if (!w)
            return;
        var owner = w.Entity.GetOrAdd<MobilUstKatman>();
        var layer = owner._kat ? owner._kat : owner._kat = NewLayer(w.Entity);
        foreach (var name in names)
        {
            if (MobilPencereDuzen.Bul(w.Entity, name) is { } node && !node.IsUnder(layer))
                node.SetParent(layer, keepWorld: true);
        }
        layer.SiblingIndex = int.MaxValue;
    }

    protected override void OnLateUpdate()
    {
        if (_kat)
            _kat.SiblingIndex = int.MaxValue;
    }

    private static Entity NewLayer(Entity window)
    {
        var layer = new Entity(LayerName, window, rect: true);
        var rect = layer.Rect!;
        rect.Pivot = new Vector2(0, 1);
        rect.Fill();
        return layer;
    }
}
