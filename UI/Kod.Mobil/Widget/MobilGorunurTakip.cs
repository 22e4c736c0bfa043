namespace Velquor.UI.Mobil;

/// <summary>Shows an object while another one shows. In English: "mobile: follow the visible".</summary>
public sealed class MobilGorunurTakip : Component
{
    /// <summary>The one that is followed. In English: "source".</summary>
    public Entity? Kaynak;

    protected override void OnLateUpdate()
    {
        if (!Kaynak)
            return;
        var group = Entity.GetOrAdd<GuiGroup>();
        group.Alpha = Kaynak.ActiveInTree ? 1 : 0;
        group.BlocksHits = false;
    }
}
