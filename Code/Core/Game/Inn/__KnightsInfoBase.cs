namespace Velquor.Core;

/// <summary>A clan and its name.</summary>
public class __KnightsInfoBase
{
    public int iID;
    public string szName = "";
}
