namespace Velquor.UI.Mobil;

/// <summary>The buttons that talk to townsfolk and take loot. In English: "mobile reference: open the NPC".</summary>
public sealed partial class MobilRefNpcAc : Component
{
    /// <summary>Whether windows have taken their place. In English: "hidden".</summary>
    public bool Gizli { get; set; }

    public static MobilRefNpcAc Ensure(UiWindow hud) => hud.Entity.Get<MobilRefNpcAc>() ?? hud.Entity.Add<MobilRefNpcAc>();
}
