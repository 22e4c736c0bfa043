namespace Velquor.Core;

public sealed partial class CUIKnights : CQ7UIBase;
