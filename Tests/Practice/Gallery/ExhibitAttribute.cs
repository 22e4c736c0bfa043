namespace Velquor.Tests.Practice;

/// <summary>
/// Marks a static method that opens a window for the gallery as the game does, fills it as a player would find it, and gives it back:
/// <c>static CQ7UIBase Name(WholeClient client)</c>. It stands with the tests of its feature. A layout may have several, or none:
/// then it is shown as its source has it. Nobody is in the world there, and no server answers: so it opens by its method, not by a chat word,
/// and is told what servers say.
/// </summary>
/// <param name="layout">The name of the layout's source, without ".json"; any other name for a window that the game puts together.</param>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class ExhibitAttribute(string layout) : Attribute
{
    public string Layout { get; } = layout;

    /// <summary>Phones open another window in this way.</summary>
    public bool IsForDesktops { get; init; }

    /// <summary>Desktops show nothing of the kind in this window.</summary>
    public bool IsForPhones { get; init; }

    /// <summary>The layout that phones have in place of the other one.</summary>
    public string? Phone { get; init; }

    /// <summary>Ids that the code asks for and does well without; "*" stands for any letters.</summary>
    public string[] Optional { get; init; } = [];
}
