namespace Velquor.UI.Mobil;

/// <summary>
/// Lets touches left of the bag through to what lies behind while its panel of costumes is closed. While it is open nothing gets through between the two.
/// In English: "mobile: touches of the inventory".
/// </summary>
public sealed class MobilEnvanterDokunma : Component
{
    private const float BeforeBody = 6;

    /// <summary>The bag. In English: "window".</summary>
    public UiWindow? Pencere;

    private Entity? _panel, _govde; // In English of the second: "body".
    private GuiGraphic? _kok; // In English: "root".
    private int _son = -1; // In English: "the last one": 1 for an open panel, 0 for a closed one, -1 before the first.

    protected override void OnLateUpdate()
    {
        if (!Pencere || !Pencere.IsOpen)
            return;
        if (!_kok)
            _kok = Pencere.Entity.Get<GuiGraphic>();
        if (!_panel)
            _panel = MobilPencereDuzen.Bul(Pencere.Entity, "base_cos");
        if (!_govde)
            _govde = Pencere.Entity.Child("mobil_pencere_opak");
        if (!_kok || !_govde)
            return;
        var isOpen = _panel is { Alive: true, ActiveInTree: true } ? 1 : 0;
        if (isOpen == _son)
            return;
        _son = isOpen;
        _kok.HitInset = _kok.HitInset with { X = isOpen == 1 ? 0 : Math.Max(0, MobilPencereDuzen.Yer(_govde, Pencere.Entity).X - BeforeBody) };
    }

    protected override void OnDisable() => _son = -1;
}
