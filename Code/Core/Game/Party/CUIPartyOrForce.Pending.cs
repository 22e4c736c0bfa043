namespace Velquor.Core;

public sealed partial class CUIPartyOrForce : CQ7UIBase
{
    public __InfoPartyOrForce? MemberInfoGetByID(int id, out int index)
    {
        index = -1;
        return null;
    }

    public bool MobilLider82(int id) => false;

    public void MemberInfoReInit()
    {
    }
}
