namespace Velquor.Core;

/// <summary>The controls of the NPC menu that small screens arrange. The two lists grow with the menu.</summary>
public sealed record NpcMenuControls(
    CQ7UIBase Window, CQ7UIString? Name, CQ7UIString Talk, IReadOnlyList<CQ7UIBase> Rows, IReadOnlyList<CQ7UIString?> Choices, CQ7UIBase Bottom);
