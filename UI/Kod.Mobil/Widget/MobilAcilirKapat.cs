namespace Velquor.UI.Mobil;

/// <summary>Closes the list that drops down when its window does. In English: "close the drop-down".</summary>
public sealed class MobilAcilirKapat : Component
{
    protected override void OnDisable()
    {
        if (ReferenceEquals(MobilAcilirListe.Kok?.Entity, Entity))
            MobilAcilirListe.Kapat();
    }
}
