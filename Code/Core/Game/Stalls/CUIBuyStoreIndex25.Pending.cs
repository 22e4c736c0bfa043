namespace Velquor.Core;

public sealed partial class CUIBuyStoreIndex25 : CQ7UIBase;
