namespace Velquor.Core;

/// <summary>The looks, clan and rank of a player whom others see.</summary>
public class __InfoPlayerOther
{
    public int iFace;
    public int iHair;
    public int iCity;
    public string szKnights = ""; // The name of the clan
    public int iKnightsGrade;
    public int iKnightsRank;
    public int iRank;
    public int iTitle;

    /// <summary>Back to a player without clan and title; the rank stays.</summary>
    public virtual void Init()
    {
        szKnights = "";
        iFace = iHair = iCity = iKnightsGrade = iKnightsRank = iTitle = 0;
    }
}
