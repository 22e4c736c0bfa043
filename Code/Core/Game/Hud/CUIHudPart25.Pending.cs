namespace Velquor.Core;

public sealed partial class CUIHudPart25 : CQ7UIBase;
