namespace Velquor.UI.Mobil;

/// <summary>Keeps the field of the question for a quantity where the phone has it: the game moves it. In English: "mobile quantity box".</summary>
public sealed class MobilAdetKutusu : Component
{
    private const float Tolerance = 0.5f;

    private UiWindow? _w;

    /// <summary>In English: "set up".</summary>
    public void Kur(UiWindow w) => _w = w;

    protected override void OnLateUpdate()
    {
        if (!_w || !_w.IsOpen || MobilPencereDuzen.Bul(_w.Entity, MobilPencereDuzen.QuantityField) is not { } field)
            return;
        var (at, wanted) = (MobilPencereDuzen.Yer(field, _w.Entity), MobilPencereDuzen.QuantityBox);
        if (Differs(at.X, wanted.X) || Differs(at.Y, wanted.Y) || Differs(at.Width, wanted.Width) || Differs(at.Height, wanted.Height))
            MobilPencereDuzen.AdetKutusu(_w);
    }

    private static bool Differs(float a, float b) => Math.Abs(a - b) > Tolerance;
}
