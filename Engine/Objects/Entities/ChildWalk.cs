namespace Ombra;

/// <summary>Walks the children of an entity by index.</summary>
public struct ChildWalk(Entity entity)
{
    private int next;

    public Entity Current { get; private set; } = null!;

    public bool MoveNext()
    {
        if (next >= entity.ChildCount)
            return false;
        Current = entity.ChildAt(next++);
        return true;
    }
}
