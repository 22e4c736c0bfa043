namespace Velquor.UI.Mobil;

/// <summary>Marks what arranges windows for the phone whenever they open: static void Arrange(UiWindow w).</summary>
/// <param name="ids">The windows' ids; each window has one arrangement.</param>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ArrangesAttribute(params string[] ids) : Attribute
{
    public IReadOnlyList<string> Ids { get; } = ids;

    /// <summary>Arranges the windows again whenever what they hold has changed.</summary>
    public bool Watched { get; init; }
}
