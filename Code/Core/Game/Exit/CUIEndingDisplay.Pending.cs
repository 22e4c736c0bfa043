namespace Velquor.Core;

public sealed partial class CUIEndingDisplay : CQ7UIBase;
