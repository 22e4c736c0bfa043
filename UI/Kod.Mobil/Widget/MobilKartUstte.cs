namespace Velquor.UI.Mobil;

/// <summary>Keeps an object in front of all windows. In English: "mobile card on top".</summary>
public sealed class MobilKartUstte : Component
{
    /// <summary>Where item cards stand. In English: "order".</summary>
    public const int Sira = 30000;

    /// <summary>What has a higher number lies in front.</summary>
    public int sira = Sira;

    /// <summary>Brings the object to its place. In English: "apply".</summary>
    public void Uygula()
    {
        var canvas = Entity.GetOrAdd<GuiCanvas>();
        (canvas.OwnOrder, canvas.Order) = (true, sira);
        Entity.GetOrAdd<GuiHits>();
    }

    protected override void OnEnable() => Uygula();
}
