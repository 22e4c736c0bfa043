namespace Velquor.Core;

public sealed partial class CUIMailList25 : CQ7UIBase;
