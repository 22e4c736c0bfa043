/*
 * Keeps one box for each corpse that died less than 14 seconds ago and has a dropped item. Each
 * Update raises a stamp, marks the boxes of such corpses with it, and releases those left with an
 * older mark. Released boxes are switched off and wait in _free, where Acquire looks before it
 * spawns a new one.
 */
using System.Numerics;

namespace Velquor.View;

/// <summary>Puts a box beside every fresh corpse that has dropped something.</summary>
public sealed class LootBoxView(Entity parent)
{
    /// <summary>The longer side of a box on the ground.</summary>
    public const float BoxWidth = 1.2f;

    private const float SecondsShown = 14, LeastWidth = 0.01f;

    private readonly Entity _root = new("VelquorLootBoxes", parent);
    private readonly Dictionary<CPlayerNPC, Slot> _boxes = new(64);
    private readonly Stack<Entity> _free = new(16);

    // Measured on the first box
    private float? _scale;
    private int _stamp = 1;

    public static int Active { get; private set; }

    public static int Pooled { get; private set; }

    public static int Created { get; private set; }

    public void Update()
    {
        _stamp++;
        if (CGameBase.s_pOPMgr is { m_Corpses.Count: > 0 } others && VisualCatalogs.LootBox is { } template)
        {
            foreach (var (_, corpse) in others.m_Corpses)
            {
                if (corpse is { m_iDroppedItemID: > 0, m_fTimeAfterDeath: < SecondsShown })
                    PutBeside(corpse, template);
            }
        }
        // Runs even without corpses or a template, so leftover boxes still go. Dictionary allows
        // Remove during its own foreach, but not adding.
        foreach (var (corpse, slot) in _boxes)
        {
            if (slot.Stamp != _stamp && _boxes.Remove(corpse))
                Release(slot.Go);
        }
        Active = _boxes.Count;
    }

    public Entity Acquire(Template template)
    {
        // A kept box is reused whatever the template; the template matters only when the pool is
        // empty.
        var box = _free.TryPop(out var kept) ? kept : Make(template);
        Pooled = _free.Count;
        box.Active = true;
        return box;
    }

    public void Release(Entity? box)
    {
        if (!box)
            return;
        box.Active = false;
        _free.Push(box);
        Pooled = _free.Count;
    }

    public void Clear()
    {
        foreach (var slot in _boxes.Values)
            Release(slot.Go);
        _boxes.Clear();
        Active = 0;
    }

    /// <summary>
    /// Half sizes of 0.3 and 0.2 give a width of 0.6 and a scale of 2. Without bounds, or at a
    /// width of 0.01 or less, the scale stays 1, which avoids dividing by almost nothing.
    /// </summary>
    private static float ScaleOf(Entity box)
    {
        var origin = new Box(box.Position, default);
        var half = Box.Around(origin, box.WorldBounds() ?? origin).Half;
        return 2 * Math.Max(half.X, half.Z) is > LeastWidth and var width ? BoxWidth / width : 1;
    }

    private void PutBeside(CPlayerNPC corpse, Template template)
    {
        var box = _boxes.TryGetValue(corpse, out var slot) ? slot.Go : Acquire(template);
        // Renewing the stamp keeps the box through the sweep in Update.
        _boxes[corpse] = new Slot(box, _stamp);
        var place = CPlayerOtherMgr.LootBoxPos(corpse);
        (box.Position, box.Rotation) = (new Vector3(place.x, place.y, place.z), Quaternion.CreateFromAxisAngle(Vector3.UnitY, corpse.m_fYawCur));
    }

    // A still model: whatever else the template has stays off.
    private Entity Make(Template template)
    {
        var box = template.Spawn(_root);
        box.Name = "VelquorLootBox";
        var components = new List<Component>();
        box.All(components, inactive: true);
        foreach (var component in components.Where(component => component is not Renderer))
            component.Enabled = false;
        // Measured before any scaling and only once; later boxes share the result.
        box.LocalScale = new Vector3(_scale ??= ScaleOf(box));
        Created++;
        return box;
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => Active = Pooled = Created = 0;

    private readonly record struct Slot(Entity Go, int Stamp);
}
