using System.Collections;
using System.Numerics;

namespace Velquor.UI.Mobil;

/// <summary>The buttons over the world: they talk to townsfolk, use the things of a zone and take loot. In English: "mobile reference: open the NPC".</summary>
public sealed partial class MobilRefNpcAc : Component
{
    /// <summary>The button of the HUD's layout that all others are copies of.</summary>
    public const string TemplateId = "tpl_npc_ac";

    private const string Layer = "dunya_dugmeleri"; // In English: "buttons over the world".

    private const float TaramaSn = 0.5f; // In English: "seconds between searches".
    private const float FoldSeconds = 0.1f, UnfoldSeconds = 0.16f;
    private const float FoldedWidth = 0.2f, LeastChange = 0.001f;
    private const float Touchable = 0.5f;

    private static readonly Vector2 s_topLeft = new(0, 1);

    // For talk and objects, and for loot. In English: "chest".
    private readonly List<WorldButton> _pool = [], _sandik = [];

    // Made by Ensure.
    private UiWindow _hud = null!;
    private Entity _tpl = null!;
    private RectNode _hudRt = null!;
    private Entity _layer = null!;

    private double _nextSearch;
    private bool _gizli;

    /// <summary>Whether windows have taken their place. In English: "hidden".</summary>
    public bool Gizli
    {
        get => _gizli;
        set
        {
            if (_gizli == value)
                return;
            _gizli = value;
            if (value)
                return;
            _nextSearch = Clock.Unscaled + TaramaSn; // not before the HUD has settled
            Run(SearchSoonCo());
        }
    }

    private static CGameProcMain? Main => CGameProcedure.s_pProcMain;

    /// <summary>The buttons of a HUD; null when its layout has none.</summary>
    public static MobilRefNpcAc? Ensure(UiWindow? hud)
    {
        if (!hud || hud.Node(TemplateId) is not { Rect: not null } template)
            return null;
        var buttons = hud.Entity.GetOrAdd<MobilRefNpcAc>();
        buttons._hud = hud;
        buttons._tpl = template;
        buttons._hudRt = hud.Rect;
        buttons._layer = hud.Entity.Child(Layer) ?? NewLayer(hud.Entity);
        template.Active = false;
        buttons._nextSearch = Clock.Unscaled + TaramaSn;
        return buttons;
    }

    protected override void OnLateUpdate()
    {
        if (!_hud)
            return;
        if (Clock.Unscaled >= _nextSearch)
            Search();
        if (_pool.Count == 0 && _sandik.Count == 0 || WorldOverlay.Instance?.WorldCamera is not { Alive: true } camera)
            return;
        if (!_gizli)
            Follow(camera);
        foreach (var button in _pool)
        {
            if (button.Id != WorldButton.Free && button.Rect)
                Unfold(button, button.IsWanted && !button.IsBlocked && !_gizli);
        }
    }

    // The ring and the joystick have to take their places again first, or the buttons would avoid them where they stood beside the window.
    private IEnumerator SearchSoonCo()
    {
        yield return Wait.Frames(2);
        if (!_gizli)
            Search();
    }

    private void Search()
    {
        _nextSearch = Clock.Unscaled + TaramaSn;
        try
        {
            Guncelle();
        }
        catch (Exception e)
        {
            Log.warn("MobilRefNpcAc: {}", e.Message);
            Log.Fault(e);
        }
    }

    private void Follow(Camera camera)
    {
        PlaceLoot(camera);
        foreach (var button in _pool)
        {
            if (button.IsShown && !Place(button, camera))
                button.IsWanted = false;
        }
        AdVeAyir();
        HudKacin();
    }

    private static void Unfold(WorldButton button, bool on)
    {
        var step = Clock.RealDelta / (on ? UnfoldSeconds : FoldSeconds);
        var part = button.Unfolded = Math.Clamp(button.Unfolded + (on ? step : -step), 0, 1);
        button.Group.Alpha = part;
        button.Group.BlocksHits = button.Group.Interactable = on && part > Touchable;
        var entity = button.Rect.Entity;
        var width = FoldedWidth + (1 - FoldedWidth) * part * part * (3 - 2 * part);
        if (Math.Abs(entity.LocalScale.X - width) > LeastChange || !entity.LocalScale.Y.Equals(1))
            entity.LocalScale = new Vector3(width, 1, 1);
        if (part > 0 || button.IsWanted)
            return;
        button.Show(false);
        button.Id = WorldButton.Free;
        button.Shape = null;
    }

    // The buttons move all the time. A canvas of their own spares the rest of the HUD, behind which they lie.
    private static Entity NewLayer(Entity hud)
    {
        var layer = new Entity(Layer, hud, rect: true) { SiblingIndex = 0 };
        layer.Rect!.Fill();
        layer.Add<MobilRefDuzenli>();
        layer.Add<GuiCanvas>();
        layer.Add<GuiHits>();
        return layer;
    }

    private WorldButton NewButton(string name, Vector2 pivot, Action<WorldButton> pressed)
    {
        var node = _tpl.Clone(_layer, name);
        node.SiblingIndex = 0;
        node.Get<UiNodeMeta>()?.Destroy();
        node.Rect!.AnchorMin = node.Rect.AnchorMax = s_topLeft;
        node.Rect.Pivot = pivot;
        return new WorldButton(node, pressed);
    }
}
