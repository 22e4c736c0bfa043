namespace Velquor.UI.Mobil;

/// <summary>Marks what arranges a window inside a window whenever the game has placed it: static void Arrange(UiWindow around, Entity sub).</summary>
/// <param name="ids">The names of the inner windows' objects.</param>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ArrangesInnerAttribute(params string[] ids) : Attribute
{
    public IReadOnlyList<string> Ids { get; } = ids;
}
