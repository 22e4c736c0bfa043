/*
 * Gives the window an owner id and a Close without effect.
 */
namespace Velquor.Core;

public sealed partial class CUIBuyStoreInven25 : CQ7UIBase
{
    public int m_iMerchantID;

    public void Close(bool send)
    {
    }
}
