namespace Velquor.UI.Mobil;

/// <summary>Tells what a box gives, below its contents, and keeps the window's title in one line. In English: "mobile box: details".</summary>
public sealed class MobilKutuAyrinti : Component
{
    private const float SmallestTitle = 10, LargestTitle = 18;

    private GuiText? _t;
    private GuiText? _baslik; // In English: "title".

    protected override void OnLateUpdate()
    {
        if (!_t)
            _t = Entity.Get<GuiText>();
        if (_t && _t.Text != COffline2622RightExchange.MobilAyrinti25)
            _t.Text = COffline2622RightExchange.MobilAyrinti25;
        if (!_baslik)
            _baslik = MobilPencereDuzen.Yazi(MobilPencereDuzen.Bul(Entity.Parent, "txt_title"));
        if (!_baslik)
            return;
        _baslik.Wrap = false;
        if (!_baslik.AutoSize)
        {
            (_baslik.AutoMin, _baslik.AutoMax) = (SmallestTitle, LargestTitle);
            _baslik.AutoSize = true;
        }
        _baslik.Overflow = TextOverflow.Overflow;
    }
}
