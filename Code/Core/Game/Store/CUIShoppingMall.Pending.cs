namespace Velquor.Core;

public sealed partial class CUIShoppingMall : CQ7UIBase;
