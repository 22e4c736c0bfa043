namespace Velquor.Core;

/// <summary>A clan as the list of clans tells of it.</summary>
public sealed class __KnightsInfoExt : __KnightsInfoBase
{
    public string szChiefName = "";
    public int iMemberCount, iPoint;
}
