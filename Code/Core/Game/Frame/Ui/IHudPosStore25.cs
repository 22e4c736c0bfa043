namespace Velquor.Core;

/// <summary>Keeps the places of the HUD's windows.</summary>
public interface IHudPosStore25
{
    /// <summary>The place of a window, null for none.</summary>
    string? Get(string player, string window);

    /// <summary>Keeps a place; an empty text forgets it.</summary>
    void Set(string player, string window, string text);

    /// <summary>Keeps the places of a player for his new name as well.</summary>
    void Carry(string before, string now);

    /// <summary>Forgets all places of a player.</summary>
    void ClearAll(string player);
}
