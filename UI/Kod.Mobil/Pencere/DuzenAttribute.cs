namespace Velquor.UI.Mobil;

/// <summary>Marks what arranges windows for the phone whenever they open: static void Arrange(UiWindow w). In English: "arrangement".</summary>
/// <param name="ids">The windows' ids; each window has one arrangement.</param>
[AttributeUsage(AttributeTargets.Method)]
public sealed class DuzenAttribute(params string[] ids) : Attribute
{
    public IReadOnlyList<string> Ids { get; } = ids;

    /// <summary>Arranges the windows again whenever what they hold has changed. In English: "watch".</summary>
    public bool Izle { get; init; }
}
