namespace Velquor.Core;

public sealed partial class CUILevelGuide : CQ7UIBase;
