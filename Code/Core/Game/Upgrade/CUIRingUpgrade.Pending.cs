namespace Velquor.Core;

public sealed partial class CUIRingUpgrade : CQ7UIBase;
