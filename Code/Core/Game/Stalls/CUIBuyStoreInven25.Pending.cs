namespace Velquor.Core;

public sealed partial class CUIBuyStoreInven25 : CQ7UIBase;
