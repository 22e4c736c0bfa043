namespace Velquor.Core;

public sealed partial class CUIStateBar : CQ7UIBase;
