namespace Velquor.Core;

public sealed partial class CUIKnightsCrest : CQ7UIBase;
