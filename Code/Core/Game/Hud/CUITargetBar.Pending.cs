namespace Velquor.Core;

public sealed partial class CUITargetBar : CQ7UIBase;
