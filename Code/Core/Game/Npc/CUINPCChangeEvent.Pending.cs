/*
 * Both methods have empty bodies, so calling them has no effect.
 */
namespace Velquor.Core;

public sealed partial class CUINPCChangeEvent : CQ7UIBase
{
    public void Open()
    {
    }

    public void ReceivePriceFromServer(int iGold)
    {
    }
}
