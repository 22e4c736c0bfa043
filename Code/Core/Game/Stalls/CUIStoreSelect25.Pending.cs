namespace Velquor.Core;

public sealed partial class CUIStoreSelect25 : CQ7UIBase;
