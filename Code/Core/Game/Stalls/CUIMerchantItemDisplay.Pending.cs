namespace Velquor.Core;

public sealed partial class CUIMerchantItemDisplay : CQ7UIBase;
