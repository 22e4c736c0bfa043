namespace Ombra;

internal sealed class SceneData(int id, string name)
{
    internal readonly Scene Scene = new(id);
    internal readonly string Name = name;
    internal readonly SceneRoots Roots = new();
}
