namespace Velquor.Core;

public sealed partial class CUINotice : CQ7UIBase;
