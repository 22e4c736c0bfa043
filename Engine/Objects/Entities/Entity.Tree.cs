namespace Ombra;

public sealed partial class Entity
{
    // Of a living entity: its index among its siblings.
    internal int Index;

    private Entity? parent;
    private SceneData? home; // none only in prototypes
    private EntityArray children;
    private int nameHash;

    public Entity? Parent => parent;

    public int ChildCount => children.Count;

    public Entity ChildAt(int index) => children[index];

    /// <summary>Walks the direct children by index, so they may change on the way.</summary>
    public ChildWalk GetEnumerator() => new(this);

    /// <summary>The first direct child of exactly this name.</summary>
    public Entity? Child(string name)
    {
        var hash = HashOf(name);
        for (var i = 0; i < children.Count; i++)
        {
            var child = children.Items![i];
            if (child.nameHash == hash && string.Equals(child.Name, name, StringComparison.Ordinal))
                return child;
        }
        return null;
    }

    /// <summary>Whether this is the given entity or stands somewhere below it.</summary>
    public bool IsUnder(Entity ancestor)
    {
        for (var e = this; e is not null; e = e.parent)
            if (ReferenceEquals(e, ancestor))
                return true;
        return false;
    }

    /// <summary>
    /// Makes this the last child of another entity, or a root. Without <paramref name="keepWorld"/> the local values stay as they are.
    /// An entity cannot go below itself or below a destroyed one: then nothing happens.
    /// </summary>
    public void SetParent(Entity? newParent, bool keepWorld = false)
    {
        if (!Alive || newParent is { Alive: false } || ReferenceEquals(newParent, parent))
            return;
        if (newParent is not null && newParent.IsUnder(this))
        {
            EngineLog.Error($"{this} cannot become a child of {newParent}, which is below it.");
            return;
        }
        MainThread.Check();
        Vector3 position = default, scale = default;
        Quaternion rotation = default;
        if (keepWorld)
        {
            position = Position;
            rotation = Rotation;
            scale = WorldScale;
        }

        var from = parent;
        Detach();
        Attach(newParent, newParent is not null ? newParent.home : home ?? World.MainData);
        MarkRect();
        if (Rect is not null)
            GuiTree.Resized(Rect);
        if (keepWorld)
        {
            Rotation = rotation;
            var above = newParent?.WorldScale ?? Vector3.One;
            LocalScale = new Vector3(Share(scale.X, above.X), Share(scale.Y, above.Y), Share(scale.Z, above.Z));
            Position = position;
        }
        if (from)
            GuiTree.Left(from);
        GuiTree.Ordered(this);
        Switch(home is not null && (parent is null || parent.inTree));

        static float Share(float whole, float part) => part == 0 ? 0 : whole / part;
    }

    /// <summary>The place among the siblings; setting it takes the entity out and puts it in at that final index.</summary>
    public int SiblingIndex
    {
        get => Index;
        set
        {
            if (!Alive)
                return;
            var count = parent is not null ? parent.children.Count : home?.Roots.Count ?? 1;
            value = Math.Clamp(value, 0, count - 1);
            if (value == Index)
                return;
            if (parent is not null)
                parent.children.Move(this, value);
            else
                home?.Roots.Items.Move(this, value);
            GuiTree.Ordered(this);
        }
    }

    private protected override void NameChanged() => nameHash = HashOf(Name);

    internal void MoveTo(SceneData scene)
    {
        if (parent is not null || ReferenceEquals(home, scene))
            return;
        Detach();
        Attach(null, scene);
    }

    private void Attach(Entity? newParent, SceneData? scene)
    {
        parent = newParent;
        if (newParent is not null)
            newParent.children.Add(this);
        else
            scene?.Roots.Items.Add(this);
        if (!ReferenceEquals(home, scene))
            SetHome(scene);
    }

    private void Detach()
    {
        if (parent is not null)
            parent.children.Remove(this);
        else
            home?.Roots.Items.Remove(this);
    }

    private void SetHome(SceneData? scene)
    {
        for (var i = 0; i < componentCount; i++)
        {
            var component = components[i];
            if (home is null)
                component.Type.Living.Add(component);
            else if (scene is null)
                component.Type.Living.RemoveAt(component.LivingAt);
        }
        home = scene;
        for (var i = 0; i < children.Count; i++)
            children.Items![i].SetHome(scene);
    }

    // Enough to tell most siblings apart without reading their names.
    private static int HashOf(string name) =>
        name.Length == 0 ? 0 : name.Length | name[0] << 8 | name[^1] << 16 | name[name.Length / 2] << 24;
}
