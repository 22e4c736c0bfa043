namespace Velquor.Core;

/// <summary>The engine's half of the character window's tabs on small screens. What is arranged once says whether it found what it arranges.</summary>
public interface ICharacterTabArrangement
{
    /// <summary>Puts the buttons of the friends' tab into a row, once.</summary>
    bool MobilArkadasDuzen25(CUIVarious window);

    /// <summary>Places what describes a title and the button that applies it, once.</summary>
    bool MobilUnvanDuzen25(CUIVarious window);

    /// <summary>Puts the effects of a title below its description.</summary>
    void MobilUnvanAyrinti25(CUIVarious window);

    /// <summary>Widens the line below the clan's name, once.</summary>
    bool MobilKlanSigdir25(CUIVarious window);

    /// <summary>Has the list of the clan's members scroll no farther than they reach.</summary>
    void FitClanMembers(CUIVarious window);

    /// <summary>Has buttons press that the layout has left without an action, once.</summary>
    void MobilOluDugmeler25(CUIVarious window);
}
