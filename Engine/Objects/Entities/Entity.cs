namespace Ombra;

/// <summary>An object of the world or of a window, with its place, its children and its components.</summary>
public sealed partial class Entity : EngineObject
{
    private int layer;
    private string tag = "";
    private bool active = true, inTree, keepAcrossScenes;

    /// <summary>
    /// Makes an entity as the last child of <paramref name="parent"/>, or as a root of <see cref="World.Main"/>.
    /// <paramref name="rect"/> gives it a rectangle; layer -1 takes the parent's. Below a destroyed parent it is destroyed from the start.
    /// </summary>
    public Entity(string name, Entity? parent = null, bool rect = false, int layer = -1)
        : this(name, parent, rect, layer, World.MainData) { }

    private Entity(string name, Entity? parent, bool rect, int layer, SceneData? scene) : base(false)
    {
        MainThread.Check();
        Name = name;
        if (rect)
            Rect = new RectNode(this);
        this.layer = layer >= 0 ? layer & 31 : parent is null ? 0 : parent.layer;
        if (parent is { Alive: false })
        {
            this.parent = parent;
            MarkDead();
            Rect?.Kill();
            Index = -1;
            return;
        }
        Attach(parent, parent is null ? scene : parent.home);
        inTree = parent is null ? scene is not null : parent.inTree;
    }

    /// <summary>The root of a tree that only serves to be cloned: it belongs to no scene, and none of its hooks ever runs.</summary>
    internal static Entity Prototype(string name, bool rect = false, int layer = -1) => new(name, null, rect, layer, null);

    /// <summary>A root of the given scene.</summary>
    internal static Entity RootOf(Scene scene, string name, bool rect = false, int layer = -1) =>
        new(name, null, rect, layer, World.Data(scene) ?? World.MainData);

    /// <summary>Makes prototypes the roots of a scene; then run the hooks that they have missed.</summary>
    internal static void Enter(Scene scene, Entity[] prototypes)
    {
        foreach (var root in prototypes)
            root.MoveTo(World.Data(scene) ?? World.MainData);
        foreach (var root in prototypes)
        {
            GuiTree.Ordered(root);
            root.Switch(true);
        }
    }

    /// <summary>0 to 31.</summary>
    public int Layer
    {
        get => layer;
        set
        {
            if (Alive)
                layer = value & 31;
        }
    }

    public string Tag
    {
        get => tag;
        set
        {
            if (Alive)
                tag = value ?? "";
        }
    }

    /// <summary>The entity's own switch; it acts only while all ancestors are on.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value || !Alive)
                return;
            MainThread.Check();
            active = value;
            Switch(home is not null && (parent is null || parent.inTree));
        }
    }

    /// <summary>Whether this entity and all its ancestors are active.</summary>
    public bool ActiveInTree => inTree;

    public Scene Scene => home?.Scene ?? default;

    /// <summary>Set to true, it moves the entity's root out of its scene, so that the scene may go without it.</summary>
    public bool KeepAcrossScenes
    {
        get => keepAcrossScenes;
        set
        {
            if (keepAcrossScenes == value || !Alive)
                return;
            keepAcrossScenes = value;
            var root = this;
            while (root.parent is { } above)
                root = above;
            if (root.home is not null)
                root.MoveTo(value ? World.KeptData : World.MainData);
        }
    }

    /// <summary>Left out of <see cref="World"/>'s searches by type.</summary>
    public bool Hidden { get; set; }

    /// <summary>Left out when an ancestor is cloned.</summary>
    public bool NoClone { get; set; }

    /// <summary>The entity's rectangle, when it was made with one.</summary>
    public RectNode? Rect { get; private set; }
}
