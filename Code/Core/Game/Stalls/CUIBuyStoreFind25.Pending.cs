namespace Velquor.Core;

public sealed partial class CUIBuyStoreFind25 : CQ7UIBase;
