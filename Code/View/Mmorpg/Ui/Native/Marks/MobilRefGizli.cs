namespace Velquor.View;

/// <summary>Marks an object that the mobile layout keeps hidden, whatever the game's side says. In English: "mobile reference: hidden".</summary>
public sealed class MobilRefGizli : Component;
