namespace Velquor.View;

/// <summary>Marks an object that the HUD places itself. In English: "mobile reference: arranged".</summary>
public sealed class MobilRefDuzenli : Component;
