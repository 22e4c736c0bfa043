namespace Velquor.Core;

/// <summary>The clock of the siege, and who holds the castle.</summary>
public sealed class COffline2622SiegeWarfare : COffline2622Window
{
    /// <summary>Puts the strip that drags the window where it now stands.</summary>
    public void FixPos() => Movable();

    /// <summary>The button takes its place.</summary>
    public override void Close() => COffline2622Siege.CloseWindow();

    internal void Hide() => base.Close();
}
