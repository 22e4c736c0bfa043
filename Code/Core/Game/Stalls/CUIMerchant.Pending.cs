/*
 * Holds one static flag of the stall window, shared by its instances.
 */
namespace Velquor.Core;

public sealed partial class CUIMerchant : CQ7UIBase
{
    public static bool s_bTC25;
}
