namespace Velquor.Core;

public sealed partial class CUIVanguard25 : CQ7UIBase;
