namespace Velquor.UI.Mobil;

/// <summary>Marks what a window gets each time it opens, before it is placed: static void SetUp(UiWindow w).</summary>
/// <param name="ids">The windows' ids; a window can have several.</param>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnOpeningAttribute(params string[] ids) : Attribute
{
    public IReadOnlyList<string> Ids { get; } = ids;

    /// <summary>Of several for one window the lower comes first.</summary>
    public int Turn { get; init; }
}
