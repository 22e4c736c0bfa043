namespace Velquor.Core;

public sealed partial class CUIVipPassword25 : CQ7UIBase;
