/*
 * Declares the shop window and the store's warning window as fields of CGameProcMain.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public CUIShoppingMall? m_pUIShoppingMall;
    public CUIOfflineDlgB? m_pUIStoreWarning;
}
