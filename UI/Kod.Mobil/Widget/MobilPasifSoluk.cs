namespace Velquor.UI.Mobil;

/// <summary>Dims a button while it is disabled. In English: "mobile: passive is pale".</summary>
public sealed class MobilPasifSoluk : Component
{
    private const float Pale = 0.45f;

    private GuiButton? _b;
    private GuiGroup? _cg;

    /// <summary>In English: "set up".</summary>
    public static void Kur(RectNode? r)
    {
        if (r && r.Entity.Get<MobilPasifSoluk>() == null)
            r.Entity.Add<MobilPasifSoluk>();
    }

    protected override void OnStart()
    {
        _b = Entity.Get<GuiButton>();
        _cg = Entity.GetOrAdd<GuiGroup>();
    }

    protected override void OnLateUpdate()
    {
        if (!_b || !_cg)
            return;
        var alpha = _b.Interactable ? 1 : Pale;
        if (!Num.Near(_cg.Alpha, alpha))
            _cg.Alpha = alpha;
    }
}
